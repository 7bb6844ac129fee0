import type { Deletion } from "../../core/records/change.ts";
import type { Party, PartyIncident, TrustLevel } from "../../core/records/party.ts";
import { trustLevel } from "../../core/values/balances.ts";
import { todayShort } from "../../core/values/dates.ts";
import type { NewId } from "../../core/values/ids.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { remember } from "../../core/values/remember.ts";
import { normalizeArabicBasic } from "../../core/values/textKeys.ts";
import { partiesByName } from "../partiesByName.ts";

export const trustLevels: readonly {
  level: TrustLevel;
  label: string;
  subtitle: string;
  icon: string;
}[] = [
  { level: "r", label: "القائمة الحمراء", subtitle: "التعامل معهم خطر", icon: "alert" },
  { level: "y", label: "تحت المراقبة", subtitle: "تعامل بحذر", icon: "eye" },
  { level: "w", label: "القائمة البيضاء", subtitle: "موثوقين", icon: "ok" },
  { level: "", label: "غير مصنف", subtitle: "محتاج مراجعة", icon: "info" },
];

export const incidentKinds: readonly { value: PartyIncident["k"]; label: string }[] = [
  { value: "late", label: "تعثر في السداد" },
  { value: "fraud", label: "نصب / احتيال" },
  { value: "chq", label: "شيك مرتجع" },
  { value: "good", label: "تعامل ناجح والتزام" },
  { value: "oth", label: "أخرى" },
];

export const phoneDigits = (text: string) =>
  text.replace(/[٠-٩]/g, (digit) => String(digit.charCodeAt(0) - 0x660)).replace(/[^0-9]/g, "");

export const searchKeys = remember(({ name, ph = "" }: Party) => ({
  name: normalizeArabicBasic(name),
  phone: phoneDigits(ph),
}));

/** Every party that fits the search, whatever its level; without one those of the level. By name. */
export function findTrusted(
  parties: readonly Party[],
  level: TrustLevel,
  search: string,
): readonly Party[] {
  const name = normalizeArabicBasic(search);
  const digits = phoneDigits(search);
  const fits = (party: Party) => {
    const keys = searchKeys(party);
    return keys.name.includes(name) || (digits.length >= 3 && keys.phone.includes(digits));
  };
  const byName = partiesByName(parties);
  return search.trim() ? byName.filter(fits) : ofLevel(byName, level);
}

const ofLevel = (parties: readonly Party[], level: TrustLevel) =>
  parties.filter((party) => trustLevel(party) === level);

export const countLevels = (parties: readonly Party[]): Record<TrustLevel, number> => {
  const counts = { r: 0, y: 0, w: 0, "": 0 };
  for (const party of parties) counts[trustLevel(party)]++;
  return counts;
};

/** A lighter level also lifts a block. */
export function withTrustLevel(party: Party, level: TrustLevel, now = new Date()): Party {
  return {
    ...party,
    trust: level,
    wlv: level === "y" ? "y" : "r",
    wdt: level && (party.wdt || todayShort(now)),
    ...(level !== "r" && { blk: false }),
  };
}

/** An incident as it is typed. */
/** Changes the newest record of a party; false when it was not stored. */
export type UpdateParty = (
  partyId: string,
  change: (party: Party) => Party,
  deletion?: Deletion,
) => boolean;

export interface IncidentForm {
  kind: PartyIncident["k"];
  date: string;
  amount: string;
  source: string;
  details: string;
}

export const emptyIncidentForm: IncidentForm = {
  kind: "late",
  date: "",
  amount: "",
  source: "",
  details: "",
};

/** Null while the form says nothing but a kind. */
export function readIncident(
  form: IncidentForm,
  newId: NewId,
  now = new Date(),
): PartyIncident | null {
  const a = typedAmount(form.amount);
  const s = form.source.trim();
  const n = form.details.trim();
  if (!s && !n && a === 0) return null;
  const d = form.date.trim() || todayShort(now);
  return { id: newId("i"), k: form.kind, d, ...(a > 0 && { a }), s, n };
}

export const withIncident = (party: Party, incident: PartyIncident): Party => ({
  ...party,
  inc: [...(party.inc ?? []), incident],
});

export const withoutIncident = (party: Party, incidentId: string): Party => ({
  ...party,
  inc: (party.inc ?? []).filter(({ id }) => id !== incidentId),
});
