/** A touched number is marked, so that the next one takes its place: 10 behind 250 would be 25010. */
export function markNumbers(): () => void {
  let left: Element | null = null;
  const leave = () => {
    left = document.activeElement;
  };
  const mark = ({ target }: FocusEvent) => {
    // Who comes back from another window goes on typing.
    const isNumber = target instanceof HTMLInputElement && target.classList.contains("is-num");
    if (isNumber && target !== left) target.select();
    left = null;
  };
  window.addEventListener("blur", leave);
  document.addEventListener("focusin", mark);
  return () => {
    window.removeEventListener("blur", leave);
    document.removeEventListener("focusin", mark);
  };
}
