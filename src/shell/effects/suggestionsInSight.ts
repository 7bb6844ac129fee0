/** What bars cover at the foot of a phone, and two of the names that are offered. */
const barsHeight = 150;
const twoRows = 96;

/** Above a phone's keyboard the names offered for a field would lie behind the bars: the field then moves to the top. */
export function keepSuggestionsInSight(): () => void {
  const look = ({ target }: Event) => {
    const field = target instanceof Element && target.closest(".tx-name, .tx-combo");
    if (!field || matchMedia("(min-width: 1000px)").matches) return;
    requestAnimationFrame(() => {
      const list = field.querySelector(".tx-suggest")?.getBoundingClientRect();
      if (list && list.top + twoRows > lowestInSight()) field.scrollIntoView({ block: "start" });
    });
  };
  window.addEventListener("input", look);
  return () => window.removeEventListener("input", look);
}

/** Some keyboards make the page lower, others lie over it. */
function lowestInSight(): number {
  const { offsetTop = 0, height = innerHeight } = visualViewport ?? {};
  return Math.min(innerHeight - barsHeight, offsetTop + height);
}
