import { timestamp } from "../language/dayTexts.ts";

/** When a record was written; nothing for old records without a time. */
export function TimestampLabel({ ts }: { ts?: number | undefined }) {
  return ts ? <span className="tx-ts">{timestamp(ts)}</span> : null;
}
