import type { CSSProperties, ReactNode } from "react";

import { Sum } from "./Sum.tsx";

interface Figure {
  label: string;
  value: ReactNode;
  unit?: ReactNode;
  /** Wants a look. */
  wait?: boolean | undefined;
  onClick?: (() => void) | undefined;
}

interface FiguresProps {
  items: readonly Figure[];
  /** On a wide screen; a phone shows two. */
  columns?: number | undefined;
}

export function Figures({ items, columns = 3 }: FiguresProps) {
  return (
    <div className="tx-kpis" style={{ "--cols": columns } as CSSProperties}>
      {items.map(({ label, value, unit, wait, onClick }) => {
        const className = wait ? "tx-kpi is-wait" : "tx-kpi";
        const content = (
          <>
            <small>{label}</small>
            <b>
              <Sum value={value} unit={unit} />
            </b>
          </>
        );
        return onClick ? (
          <button key={label} type="button" className={className} onClick={onClick}>
            {content}
          </button>
        ) : (
          <div key={label} className={className}>
            {content}
          </div>
        );
      })}
    </div>
  );
}
