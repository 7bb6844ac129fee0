/*
 * Puts the numbers of a chain check into one text for the reader. Faults outrank a sound chain,
 * and a log without chained entries gets its own wording.
 */
import type { ChainCheck } from "../../core/access/activityLog.ts";

/** What the check of the log's chain means to its reader. */
export function chainText({ chained, old, bad, gaps }: ChainCheck): string {
  // A count of zero yields false and is dropped, so bad 1 with gaps 0 names one fault and needs no
  // joining word.
  const faults = [
    bad > 0 && `${bad} عملية اتغيّرت بعد تسجيلها`,
    gaps > 0 && `${gaps} عملية ناقصة`,
  ].filter(Boolean);
  const verdict =
    faults.length > 0
      ? `تنبيه: السجل فيه ${faults.join(" و")}. ممكن يكون من دمج أجهزة، راجع.`
      : chained > 0
        ? `السجل سليم: ${chained} عملية متسلسلة ومفيش أي تعديل أو نقص.`
        : "السجل بيبدأ التأمين من أول عملية جديدة.";
  return old > 0 ? `${verdict} (${old} عملية قديمة قبل التأمين)` : verdict;
}
