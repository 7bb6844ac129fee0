import { formatSigned } from "../core/values/numbers.ts";

/** A loss is seen by its colour and its minus. */
export const Signed = ({ amount }: { amount: number }) => (
  <span className={amount < 0 ? "tx-is-out" : undefined}>{formatSigned(amount)}</span>
);
