import type { ReactNode } from "react";

interface UnfoldProps {
  title: ReactNode;
  /** Says beside the title what waits inside, such as a count or the present value. */
  hint?: ReactNode;
  /** How it starts. */
  open?: boolean | undefined;
  children: ReactNode;
}

/** A card of one line that opens to its whole: what is wanted once a month is no longer in the way. */
export const Unfold = ({ title, hint, children, ...rest }: UnfoldProps) => (
  <details className="tx-group tx-unfold" {...rest}>
    <summary>
      <h2>{title}</h2>
      {hint && <span className="tx-soft">{hint}</span>}
      <svg className="tx-gl" width="20" height="20" viewBox="0 0 24 24" aria-hidden="true">
        <path d="M6 9l6 6 6-6" />
      </svg>
    </summary>
    <div className="tx-unfold-in">{children}</div>
  </details>
);
