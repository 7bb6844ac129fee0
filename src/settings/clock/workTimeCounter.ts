import { isoDate } from "../../core/values/dates.ts";
import { loadRunOptions } from "../runOptions.ts";
import { readClockSettings } from "./clockSettings.ts";
import { keepUsage, readUsage, withWorkTime } from "./workTime.ts";

const tickSeconds = 5;
const keptEverySeconds = 30;
const activities = ["pointerdown", "keydown", "touchstart", "scroll", "wheel"];

/** Counts the time in which the page is seen and the user does something. Returns the way to stop. */
export function startWorkTimeCounter(): () => void {
  let lastActivity = Date.now();
  let pending = 0;
  const noteActivity = () => {
    lastActivity = Date.now();
  };
  const keep = () => {
    // A refused write waits for the next: nobody is told of a lost half minute.
    if (pending > 0 && keepUsage(withWorkTime(readUsage(), isoDate(new Date()), pending)))
      pending = 0;
  };
  const tick = () => {
    const isIdle = Date.now() - lastActivity >= loadRunOptions().idleSec * 1000;
    if (document.visibilityState !== "visible" || isIdle || !readClockSettings().usgOn) return;
    pending += tickSeconds;
    if (pending >= keptEverySeconds) keep();
  };
  const keepWhenHidden = () => {
    if (document.visibilityState === "hidden") keep();
  };

  const timer = setInterval(tick, tickSeconds * 1000);
  for (const name of activities) window.addEventListener(name, noteActivity, { passive: true });
  document.addEventListener("visibilitychange", keepWhenHidden);
  window.addEventListener("pagehide", keep);
  return () => {
    clearInterval(timer);
    for (const name of activities) window.removeEventListener(name, noteActivity);
    document.removeEventListener("visibilitychange", keepWhenHidden);
    window.removeEventListener("pagehide", keep);
    keep();
  };
}
