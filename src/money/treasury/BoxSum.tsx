import { formatMoney } from "../../core/values/numbers.ts";
import { Sum } from "../../kit/Sum.tsx";

/** The unit of a large balance, which has no sign either. */
export const balanceUnit = (amount: number, symbol: string) =>
  amount < 0 ? (
    <>
      <span>{symbol}</span> بالسالب
    </>
  ) : (
    symbol
  );

/** What lies in a box. The figure has no sign: a word says when more went out than there was. */
export const BoxSum = ({ amount, unit }: { amount: number; unit?: string | undefined }) => (
  <span className={amount < 0 ? "tx-boxsum tx-is-out" : "tx-boxsum"}>
    <Sum value={formatMoney(amount)} unit={unit} />
    {amount < 0 && <small> بالسالب</small>}
  </span>
);
