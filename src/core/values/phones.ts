import { normalizeDigits } from "./dates.ts";

/** A phone as typed, as an international number without "+"; a local one is Egyptian. "" when it holds no digit. */
export function normalizePhone(phone: string | null | undefined): string {
  const digits = normalizeDigits(phone ?? "").replace(/[^0-9]/g, "");
  if (digits.startsWith("00")) return digits.slice(2);
  return digits.startsWith("0") ? `20${digits.slice(1)}` : digits;
}
