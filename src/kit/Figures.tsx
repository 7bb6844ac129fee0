/*
 * Lays out labelled figures in a grid whose column count goes to the stylesheet as a variable. A
 * figure with a handler becomes a button, any other a plain box with the same content.
 */
import type { CSSProperties, ReactNode } from "react";

import { classes } from "./classes.ts";
import { Sum } from "./Sum.tsx";

interface Figure {
  /**
   * Also the key in the list, so no two figures may share it.
   */
  label: string;
  value: ReactNode;
  unit?: ReactNode;
  /** Wants a look. */
  wait?: boolean | undefined;
  /** Wants it now. */
  bad?: boolean | undefined;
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
      {items.map(({ label, value, unit, wait, bad, onClick }) => {
        // Bad outranks wait: a figure with both gets only "is-bad".
        const className = classes("tx-kpi", bad ? "is-bad" : wait && "is-wait");
        const content = (
          <>
            <small>{label}</small>
            <b>
              <Sum value={value} unit={unit} />
            </b>
          </>
        );
        // Without a handler there is no button, so the keyboard doesn't stop at a figure that does
        // nothing.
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
