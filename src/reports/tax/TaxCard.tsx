import { type ReactNode, useId } from "react";

import { Glyph } from "../../core/icons/Glyph.tsx";
import { Sum } from "../../kit/Sum.tsx";

interface TaxCardProps {
  title: string;
  small: string;
  isOpen: boolean;
  onToggle: () => void;
  children: ReactNode;
}

/** A card that opens under its heading; the screen keeps one open at a time. */
export function TaxCard({ title, small, isOpen, onToggle, children }: TaxCardProps) {
  const id = useId();
  return (
    <section className="tx-group tx-tax-card">
      <button
        type="button"
        aria-expanded={isOpen}
        aria-controls={isOpen ? id : undefined}
        onClick={onToggle}
      >
        <span>
          <b>{title}</b>
          <small className="tx-soft">{small}</small>
        </span>
        <Glyph n={isOpen ? "up" : "dn"} s={18} />
      </button>
      {isOpen && (
        <div id={id} className="tx-stack tx-tx-b">
          {children}
        </div>
      )}
    </section>
  );
}

interface ResultsProps {
  rows: readonly { label: string; value: string; unit?: string; isTotal?: boolean }[];
}

/** Results as lines: what it is, and how much. */
export const Results = ({ rows }: ResultsProps) => (
  <dl className="tx-sums tx-tx-bk">
    {rows.map(({ label, value, unit, isTotal }) => (
      <div key={label} className={isTotal ? "is-total" : undefined}>
        <dt>{label}</dt>
        <dd>
          <Sum value={value} unit={unit} />
        </dd>
      </div>
    ))}
  </dl>
);
