import type { ReactNode } from "react";

interface RowProps {
  icon?: ReactNode;
  title: ReactNode;
  small?: ReactNode;
  end?: ReactNode;
  endSmall?: ReactNode;
  onClick?: (() => void) | undefined;
  /** Marks the row whose details stand beside the list. */
  selected?: boolean | undefined;
}

export function Row({ icon, title, small, end, endSmall, onClick, selected }: RowProps) {
  const content = (
    <>
      {icon}
      <span className="tx-body">
        <b>{title}</b>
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
  return (
    <li>
      {onClick ? (
        <button type="button" className="tx-row" aria-pressed={selected} onClick={onClick}>
          {content}
        </button>
      ) : (
        <div className="tx-row">{content}</div>
      )}
    </li>
  );
}
