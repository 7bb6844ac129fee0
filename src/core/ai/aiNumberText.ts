import { parseAmount } from "../values/numbers.ts";

/** A number of an AI answer as the text of a field; "" for what is none. */
export function aiNumberText(value: unknown): string {
  if (typeof value === "number") return Number.isFinite(value) ? String(value) : "";
  const amount = typeof value === "string" ? parseAmount(value) : 0;
  return amount === 0 ? "" : String(amount);
}
