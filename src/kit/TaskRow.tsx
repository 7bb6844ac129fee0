import type { ReactNode } from "react";

interface TaskRowProps {
  title: ReactNode;
  small?: ReactNode;
  isDone: boolean;
  /** Names of the round tick before and after. */
  tickLabels: readonly [open: string, done: string];
  onToggle: () => void;
  /** At the end of the line: an hour, a share, buttons. */
  end?: ReactNode;
}

/** Something to do, with a large round tick. */
export function TaskRow({ title, small, isDone, tickLabels, onToggle, end }: TaskRowProps) {
  return (
    <li className={isDone ? "tx-task is-done" : "tx-task"}>
      <button
        type="button"
        className="tx-tick"
        aria-label={tickLabels[isDone ? 1 : 0]}
        aria-pressed={isDone}
        onClick={onToggle}
      />
      <span>
        <b>{title}</b>
        {small && <small>{small}</small>}
      </span>
      {end}
    </li>
  );
}
