import type { ReactNode } from "react";

/** A bold line and what belongs to it. */
export const Part = ({ title, children }: { title: ReactNode; children: ReactNode }) => (
  <div className="tx-piece">
    <b>{title}</b>
    {children}
  </div>
);
