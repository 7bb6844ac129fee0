import type { ReactNode } from "react";

interface EmptyProps {
  icon?: ReactNode;
  title: ReactNode;
  /** What to do next, in words or as a button. */
  children?: ReactNode;
}

export function Empty({ icon, title, children }: EmptyProps) {
  return (
    <div className="tx-empty">
      {icon}
      <b>{title}</b>
      {children}
    </div>
  );
}
