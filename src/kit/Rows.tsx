import type { ReactNode } from "react";

/** A list with hairlines; holds `Row`s. */
export function Rows({ children }: { children: ReactNode }) {
  return <ul className="tx-rows">{children}</ul>;
}
