import type { ReactNode } from "react";

import { Glyph } from "../../core/icons/Glyph.tsx";
import { isoDate } from "../../core/values/dates.ts";
import { monthLabel } from "./staff.ts";

interface PeriodStepProps {
  title: ReactNode;
  small?: ReactNode;
  /** What screen readers call the buttons. */
  labels: readonly [before: string, after: string];
  onStep: (by: 1 | -1) => void;
  /** Nothing lies behind it. */
  isLast?: boolean;
}

/** A day or a month, and the way to its neighbours. */
export const PeriodStep = ({ title, small, labels, onStep, isLast }: PeriodStepProps) => (
  <div className="tx-day">
    <button
      type="button"
      className="tx-iconbtn"
      aria-label={labels[0]}
      title={labels[0]}
      onClick={() => onStep(-1)}
    >
      <Glyph n="fwd" s={20} />
    </button>
    <b aria-live="polite">
      {title}
      {small && <small>{small}</small>}
    </b>
    <button
      type="button"
      className="tx-iconbtn"
      aria-label={labels[1]}
      title={labels[1]}
      disabled={isLast}
      onClick={() => onStep(1)}
    >
      <Glyph n="fwd" s={20} />
    </button>
  </div>
);

interface MonthStepProps {
  /** yyyy-mm */
  ym: string;
  onChange: (ym: string) => void;
}

export const MonthStep = ({ ym, onChange }: MonthStepProps) => (
  <PeriodStep
    title={monthLabel(ym)}
    labels={["الشهر اللي قبله", "الشهر اللي بعده"]}
    onStep={(by) => onChange(monthAfter(ym, by))}
  />
);

function monthAfter(ym: string, by: number): string {
  const [year = 0, month = 0] = ym.split("-").map(Number);
  return isoDate(new Date(year, month - 1 + by, 1)).slice(0, 7);
}

export const thisMonth = () => isoDate(new Date()).slice(0, 7);
