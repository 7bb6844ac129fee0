import { useState } from "react";

import { classes } from "../../kit/classes.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { ClockFace } from "./ClockFace.tsx";
import { ClockPanel } from "./ClockPanel.tsx";
import { clockStyles, useClockSettings } from "./clockSettings.ts";
import { useWorkTime } from "./useWorkTime.ts";

/** The clock of the first screen. It stands there twice, and shows itself at the place that was chosen. */
export function HomeClock({ at = "top" }: { at?: "top" | "bot" }) {
  const [clock, change] = useClockSettings();
  const [isOpen, setOpen] = useState(false);
  if (!clock.show)
    return at === "top" ? null : (
      <PlainButton variant="ghost" className="tx-clock-back" onClick={() => change({ show: true })}>
        إظهار الساعة في الرئيسية
      </PlainButton>
    );
  if ((at === "bot") !== (clock.bot === true)) return null;
  const style = clockStyles.some(([id]) => id === clock.st) ? clock.st : "classic";
  return (
    <div className="tx-homeclock">
      <button
        type="button"
        className={classes("tx-clock", `is-${style}`, !clock.usgOn && "is-alone")}
        aria-label="الساعة، اضغط للإعدادات"
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
      >
        <ClockFace clock={clock} />
        {clock.usgOn && <WorkedToday weekStart={clock.wks} />}
      </button>
      {isOpen && <ClockPanel clock={clock} change={change} />}
    </div>
  );
}

function WorkedToday({ weekStart }: { weekStart: number }) {
  const { day } = useWorkTime(weekStart);
  return (
    <small className="tx-clock-work">
      <span>اشتغلت النهارده</span> <b>{day}</b>
      <span> · اضغط على الساعة للإعدادات</span>
    </small>
  );
}
