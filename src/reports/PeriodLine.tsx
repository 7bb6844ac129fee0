import type { ReactNode } from "react";

import { Glyph } from "../core/icons/Glyph.tsx";

interface PeriodLineProps {
  /** The period in words. */
  text: string;
  /** Its date fields. */
  children: ReactNode;
}

/** The period in one line; its date fields open on touch. */
export const PeriodLine = ({ text, children }: PeriodLineProps) => (
  <details className="tx-group tx-unfold ac-noprint">
    <summary>
      <Glyph n="calendar" s={20} />
      <b>{text}</b>
      <span className="tx-link">غيّر التاريخ</span>
      <Glyph n="dn" />
    </summary>
    <div className="tx-unfold-in">
      <div className="tx-fields">{children}</div>
    </div>
  </details>
);
