/** Puts a text on the clipboard; false when the device refuses. `near` stands in the same dialog as the pressed button. */
export async function copyText(text: string, near: Element = document.body): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    // Old web views and pages opened from a file have no clipboard interface.
    return copyBySelection(text, near);
  }
}

function copyBySelection(text: string, near: Element): boolean {
  const focused = document.activeElement;
  const area = document.createElement("textarea");
  area.value = text;
  area.readOnly = true; // keeps the keyboard of a phone shut
  area.className = "tx-sr";
  // Outside an open dialog nothing can be selected.
  (near.closest("dialog") ?? document.body).append(area);
  area.select();
  const copied = document.execCommand("copy");
  area.remove();
  if (focused instanceof HTMLElement) focused.focus({ preventScroll: true });
  return copied;
}
