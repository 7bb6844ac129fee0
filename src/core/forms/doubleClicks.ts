import { message } from "../messages.ts";

const controls = "button, a, label, summary";

/**
 * The second press of a double click is for what had the first. It is dropped where something else has moved to that
 * place, where the button means something else by now, and where the first press was already answered with "done".
 */
export function holdDoubleClicks(): () => void {
  // Phones don't count presses: `detail` stays 1.
  const isPhone = matchMedia("(pointer: coarse)").matches;
  let last = { time: -Infinity, x: 0, y: 0, ...seenAt(0, 0) };
  const look = (event: MouseEvent) => {
    const { type, detail, timeStamp: time, clientX: x, clientY: y } = event;
    // Keys and scripts press what they mean.
    if (detail === 0) return;
    const isNear = Math.hypot(x - last.x, y - last.y) < 20;
    const isSecond = isNear && (detail > 1 || (isPhone && time - last.time < 500));
    if (isSecond && hasChanged(last, seenAt(last.x, last.y))) {
      last.time = time;
      event.preventDefault();
      event.stopPropagation();
    } else if (type === "click") last = { time, x, y, ...seenAt(x, y) };
  };
  // The finger's way down alone would take the focus from the form that has just opened, or open a list.
  const types = ["mousedown", "click"] as const;
  for (const type of types) window.addEventListener(type, look, true);
  return () => types.forEach((type) => window.removeEventListener(type, look, true));
}

type Seen = ReturnType<typeof seenAt>;

function seenAt(x: number, y: number) {
  const control = document.elementFromPoint(x, y)?.closest(controls);
  return { control, words: control?.textContent, told: message.get() };
}

const hasChanged = (before: Seen, now: Seen) =>
  now.control !== before.control ||
  now.words !== before.words ||
  (now.told !== before.told && now.told.tone === "done");
