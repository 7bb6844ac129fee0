import { isValidElement, type ReactNode } from "react";

interface RowProps {
  icon?: ReactNode;
  /** Colour of the icon: green, blue, orange, red or purple. */
  tone?: "g" | "b" | "o" | "r" | "p" | undefined;
  title: ReactNode;
  small?: ReactNode;
  end?: ReactNode;
  endSmall?: ReactNode;
  onClick?: (() => void) | undefined;
  /** Marks the row whose details stand beside the list. */
  selected?: boolean | undefined;
}

export function Row({ icon, tone, title, small, end, endSmall, onClick, selected }: RowProps) {
  const content = (
    <>
      {icon}
      <span className="tx-body">
        <b dir={isName(title) ? "auto" : undefined}>{title}</b>
        {small && <small>{small}</small>}
      </span>
      {(end ?? endSmall) !== undefined && (
        <span className="tx-sum">
          {end}
          {endSmall && <small>{endSmall}</small>}
        </span>
      )}
    </>
  );
  const className = tone ? `tx-row is-${tone}` : "tx-row";
  return (
    <li>
      {onClick ? (
        <button type="button" className={className} aria-pressed={selected} onClick={onClick}>
          {content}
        </button>
      ) : (
        <div className={className}>{content}</div>
      )}
    </li>
  );
}

/** A name alone runs as its own language does, so that dots stand at its end. */
const isName = (title: ReactNode) =>
  isValidElement<{ "data-nolang"?: string }>(title) && title.props["data-nolang"] !== undefined;
