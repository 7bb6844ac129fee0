/**
 * A touched number is marked, so that the next one takes its place: 10 behind 250 would be 25010. The next press
 * may mark a part of it; none carries it into another field.
 */
export function markNumbers(): () => void {
  let left: Element | null = null;
  const leave = () => {
    left = document.activeElement;
  };
  const mark = ({ target }: FocusEvent) => {
    // Who comes back from another window goes on typing.
    if (isNumber(target) && target !== left) {
      target.select();
      // A press that slips marks only a part, and Safari places its caret when the press ends.
      const markAgain = (event: Event) => {
        refuse(event);
        if (document.activeElement === target) target.select();
      };
      if (target.matches(":active"))
        document.addEventListener("mouseup", markAgain, { once: true });
    }
    left = null;
  };
  const stop = new AbortController();
  const options = { signal: stop.signal };
  window.addEventListener("blur", leave, options);
  document.addEventListener("focusin", mark, options);
  document.addEventListener("mousedown", unmark, options);
  document.addEventListener("dragstart", refuse, options);
  return () => stop.abort();
}

const isNumber = (target: EventTarget | null): target is HTMLInputElement =>
  target instanceof HTMLInputElement && target.classList.contains("is-num");

/** The next press begins anew; one for the menu (on a Mac with Ctrl) copies, or pastes over the whole. */
function unmark({ target, button, ctrlKey }: MouseEvent) {
  if (isNumber(target) && button === 0 && !ctrlKey) target.selectionStart = target.selectionEnd;
}

function refuse(event: Event) {
  if (isNumber(event.target)) event.preventDefault();
}
