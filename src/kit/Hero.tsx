import type { ReactNode } from "react";

import { Sum } from "./Sum.tsx";

interface HeroProps {
  label: string;
  value: ReactNode;
  unit?: ReactNode;
  /** The line above: a greeting and the date. */
  top?: ReactNode;
  parts?: readonly HeroPart[] | undefined;
  /** One band over a list. */
  low?: boolean | undefined;
  children?: ReactNode;
}

interface HeroPart {
  label: string;
  value: ReactNode;
  unit?: ReactNode;
  /** Its share of the bar above the parts; without shares there is no bar. */
  share?: number | undefined;
  /** The sum of which the others are parts: its share is what they leave, so the bar stays empty there. */
  isWhole?: boolean;
}

/** The one figure for which the screen was opened. */
export function Hero({ label, value, unit, top, parts = [], low, children }: HeroProps) {
  const hasBar = parts.some(({ share }) => share);
  return (
    <section className={low ? "tx-hero is-low" : "tx-hero"} aria-label={label}>
      {top && <div className="tx-hero-top">{top}</div>}
      <div>
        <small>{label}</small>
        <strong className="tx-hero-fig">
          <Sum value={value} unit={unit} />
        </strong>
      </div>
      {hasBar && (
        <div className="tx-split" aria-hidden="true">
          {parts.map((part, index) => (
            <i
              key={part.label}
              className={part.isWhole ? "tx-rest" : `tx-p${index + 1}`}
              style={{ flexGrow: Math.abs(part.share ?? 0) }}
            />
          ))}
        </div>
      )}
      {parts.length > 0 && (
        <dl className="tx-parts">
          {parts.map((part, index) => (
            <div key={part.label}>
              <dt className={hasBar && !part.isWhole ? `tx-p${index + 1}` : undefined}>
                {part.label}
              </dt>
              <dd>
                <Sum value={part.value} unit={part.unit} />
              </dd>
            </div>
          ))}
        </dl>
      )}
      {children}
    </section>
  );
}
