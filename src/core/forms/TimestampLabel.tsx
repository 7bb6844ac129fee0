import { displayLocale } from "../language/language.ts";

// Made once: a formatter costs more than a whole row of a ledger. Its digits are those of the sums beside it.
const format = new Intl.DateTimeFormat(`${displayLocale}-u-nu-latn`, {
  day: "numeric",
  month: "short",
  year: "numeric",
  hour: "numeric",
  minute: "2-digit",
});

/** When a record was written; nothing for old records without a time. */
export function TimestampLabel({ ts }: { ts?: number | undefined }) {
  return ts ? <span className="tx-ts">{format.format(ts)}</span> : null;
}
