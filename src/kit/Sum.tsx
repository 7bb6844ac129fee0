import type { ReactNode } from "react";

/** A figure that reads left to right, with its small currency. */
export function Sum({ value, unit }: { value: ReactNode; unit?: ReactNode }) {
  return (
    <>
      <bdi className="tx-n">{value}</bdi>
      {unit && (
        <>
          {" "}
          <span className="tx-cur">{unit}</span>
        </>
      )}
    </>
  );
}
