// A scanner on a cable or radio types its code like a keyboard, only faster than any hand, and ends with Enter.

const longestPauseMs = 50;
// Outside of fields no hand types. There the Enter of a scanner that was not heard would press a button.
const pauseOutsideMs = 200;
// Two digits and Enter roll off a quick hand almost as fast: in a field they have to come at a scanner's own pace.
const ownPaceMs = 35;

/** Reads keys with their times, and whether they go into a field: gives the code at the Enter that ends one. */
export function newKeyReader() {
  let code = "";
  let start = 0;
  let last = 0;
  return (key: string, time: number, isInField: boolean): string | undefined => {
    if (time - last > (isInField ? longestPauseMs : pauseOutsideMs) || key === "Tab") code = "";
    last = time;
    if (!code) start = time;
    // Shift and its like come between the letters of a code.
    if (key.length === 1) code += key;
    if (key !== "Enter") return undefined;
    const isScan =
      !isInField ||
      code.length > 2 ||
      (code.length > 1 && (time - start) / code.length <= ownPaceMs);
    // A space that ticked a box is none.
    const done = (isScan && code.trim()) || undefined;
    code = "";
    return done;
  };
}

/**
 * Hands over the codes of such a scanner, wherever the focus is; a field that had it gets back its text of before, and
 * what was marked in it: the next amount still takes the place of the last one.
 * What `isCode` refuses stays what it was: quick typing. Returns the way to stop listening.
 */
export function listenToScanner(
  onCode: (code: string) => void,
  isCode: (code: string) => boolean,
): () => void {
  const read = newKeyReader();
  let before: ReturnType<typeof textBefore>;
  let last = 0;
  const onKey = (event: KeyboardEvent) => {
    if (event.ctrlKey || event.altKey || event.metaKey || event.isComposing) return;
    const time = event.timeStamp;
    if (time - last > longestPauseMs) before = textBefore(event.target);
    last = event.key === "Enter" || event.key === "Tab" ? 0 : time;
    const code = read(event.key, time, before !== undefined);
    if (!code) return;
    const isMeant = isCode(code);
    // Quick typing ends in its field; outside of one its Enter would press whatever button has the focus.
    if (!isMeant && before) return;
    event.preventDefault();
    event.stopPropagation();
    if (!isMeant) return;
    if (before) putBack(before);
    onCode(code);
  };
  document.addEventListener("keydown", onKey, true);
  return () => document.removeEventListener("keydown", onKey, true);
}

// Nobody types into a choice or a tick.
const textBefore = (target: EventTarget | null) =>
  target instanceof HTMLTextAreaElement ||
  (target instanceof HTMLInputElement && !["radio", "checkbox"].includes(target.type))
    ? { field: target, text: target.value, start: target.selectionStart, end: target.selectionEnd }
    : undefined;

/** As if the user had typed it: the component behind the field hears of it. */
function putBack({ field, text, start, end }: NonNullable<ReturnType<typeof textBefore>>): void {
  const prototype = field instanceof HTMLInputElement ? HTMLInputElement : HTMLTextAreaElement;
  Object.getOwnPropertyDescriptor(prototype.prototype, "value")?.set?.call(field, text);
  field.dispatchEvent(new Event("input", { bubbles: true }));
  // A date has no text to mark.
  if (start !== null) field.setSelectionRange(start, end);
}
