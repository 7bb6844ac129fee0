const typing = "input, textarea, select, [contenteditable]";

/** The keys and the mouse button that work on every screen. Returns the way to stop listening. */
export function listenToShortcuts(goBack: () => void): () => void {
  const onKey = (event: KeyboardEvent) => {
    const isTyping = event.target instanceof Element && event.target.closest(typing) !== null;
    if (event.altKey && event.key === "ArrowLeft") {
      event.preventDefault();
      goBack();
    } else if ((event.ctrlKey || event.metaKey) && keyOf(event) === "k") {
      event.preventDefault();
      focusQuickFind();
    } else if (event.key === "/" && !isTyping) {
      if (focusQuickFind()) event.preventDefault();
    } else if (event.altKey && /^[1-6]$/.test(keyOf(event)) && !isTyping) {
      const link = document.querySelectorAll<HTMLElement>(".tx-side > div:first-child a")[
        Number(keyOf(event)) - 1
      ];
      if (!link) return;
      event.preventDefault();
      link.click();
    }
  };
  const onMouse = (event: MouseEvent) => {
    if (event.button !== 3) return;
    event.preventDefault();
    goBack();
  };
  window.addEventListener("keydown", onKey);
  window.addEventListener("mouseup", onMouse);
  return () => {
    window.removeEventListener("keydown", onKey);
    window.removeEventListener("mouseup", onMouse);
  };
}

/** On an Arabic keyboard the key's place tells which one is meant. */
const keyOf = ({ key, code }: KeyboardEvent) =>
  /^[a-z0-9]$/i.test(key) ? key.toLowerCase() : code.replace(/^(?:Key|Digit)/, "").toLowerCase();

function focusQuickFind(): boolean {
  const box = document.querySelector<HTMLInputElement>(".tx-find input");
  box?.focus();
  box?.select();
  return box !== null;
}
