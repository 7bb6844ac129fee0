import { message } from "../messages.ts";

const controls = "button, a, label, summary";
const switchedOn = ":has(:checked), [open] > *, [aria-expanded=true], [aria-pressed=true]";

/**
 * The second press of a double click is for what had the first. It is dropped where something else has moved to that
 * place, where it would switch off again what the first switched on, where the button means something else by now, and
 * where the first press was already answered with "done".
 */
export function holdDoubleClicks(): () => void {
  // Phones don't count presses: `detail` stays 1.
  const isPhone = matchMedia("(pointer: coarse)").matches;
  let last = { time: -Infinity, x: 0, y: 0, ...seenAt(0, 0) };
  let isDropped = false;
  // Decided on the way down: that alone would take the focus from a form that has just opened, or open a list.
  const look = ({ detail, timeStamp: time, clientX: x, clientY: y }: MouseEvent) => {
    const isNear = Math.hypot(x - last.x, y - last.y) < 20;
    const isSecond = isNear && (detail > 1 || (isPhone && time - last.time < 500));
    isDropped = isSecond && hasChanged(last, seenAt(last.x, last.y));
    last = isDropped ? { ...last, time } : { time, x, y, ...seenAt(x, y) };
  };
  const drop = (event: MouseEvent) => {
    // Keys and scripts press what they mean.
    if (!isDropped || event.detail === 0) return;
    event.preventDefault();
    event.stopPropagation();
  };
  const stop = new AbortController();
  const options = { capture: true, signal: stop.signal };
  window.addEventListener("mousedown", look, options);
  for (const type of ["mousedown", "click"] as const) window.addEventListener(type, drop, options);
  return () => stop.abort();
}

type Seen = ReturnType<typeof seenAt>;

function seenAt(x: number, y: number) {
  const control = document.elementFromPoint(x, y)?.closest(controls);
  const isOn = control?.matches(switchedOn);
  return { control, isOn, words: control?.textContent, told: message.get() };
}

const hasChanged = (before: Seen, now: Seen) =>
  now.control !== before.control ||
  now.isOn !== before.isOn ||
  now.words !== before.words ||
  (now.told !== before.told && now.told.tone === "done");
