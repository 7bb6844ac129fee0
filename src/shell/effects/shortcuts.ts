const typing = "input, textarea, select, [contenteditable]";

/** The keys and the mouse button that work on every screen. Returns the way to stop listening. */
export function listenToShortcuts(goBack: () => void): () => void {
  const onKey = (event: KeyboardEvent) => {
    const isTyping = event.target instanceof Element && event.target.closest(typing) !== null;
    if (event.altKey && event.key === "ArrowLeft") {
      event.preventDefault();
      goBack();
    } else if ((event.ctrlKey || event.metaKey) && event.key.toLowerCase() === "k") {
      event.preventDefault();
      focusQuickFind();
    } else if (event.key === "/" && !isTyping) {
      if (focusQuickFind()) event.preventDefault();
    } else if (event.altKey && /^[1-6]$/.test(event.key) && !isTyping) {
      const link = document.querySelectorAll<HTMLElement>(".tx-side > div:first-child a")[
        Number(event.key) - 1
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

function focusQuickFind(): boolean {
  const box = document.querySelector<HTMLInputElement>(".tx-find input");
  box?.focus();
  box?.select();
  return box !== null;
}
