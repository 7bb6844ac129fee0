import type { ErrorRecord } from "../../core/records/health.ts";

/** The newest first, thirty kept. */
export const addError = (
  errors: readonly ErrorRecord[],
  text: string,
  time: number,
): ErrorRecord[] => [{ t: time, m: text.slice(0, 220) }, ...errors].slice(0, 30);
