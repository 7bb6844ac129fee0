import type { Party } from "../../core/records/party.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { normalizeArabic } from "../../core/values/textKeys.ts";
import type { Sheet } from "../../import/readers/sheet.ts";

/** A number that waits for the user's word. */
export interface PhoneFillRow {
  /** Party id and name. */
  id: string;
  name: string;
  ph: string;
}

export interface PhoneFillPlan {
  rows: PhoneFillRow[];
  /** Rows with a number and a name. */
  read: number;
  /** Their account has a number already. */
  numbered: number;
  /** Several accounts have the name. */
  repeated: number;
  /** No account has a name of the row. */
  unknown: number;
}

/** Which accounts without a number get one from the sheets. Only whole names count, and the first row of a name. */
export function planPhoneFill(
  sheets: readonly Pick<Sheet, "rows">[],
  parties: readonly Party[],
): PhoneFillPlan {
  const byName = groupBy(parties, ({ name }) => normalizeArabic(name));
  const planned = new Map<string, PhoneFillRow>();
  const plan = { read: 0, numbered: 0, repeated: 0, unknown: 0 };
  for (const row of sheets.flatMap(({ rows }) => rows)) {
    const cells = Array.from(row, (cell) => cell.trim());
    const ph = phoneIn(cells);
    const texts = cells.filter((cell) => /[\u0600-\u06ffa-z]/i.test(cell));
    if (!ph || texts.length === 0) continue;
    plan.read++;
    // A row holds addresses and notes too: its name is the text that an account is called.
    const name = texts.map(normalizeArabic).find((text) => byName.has(text));
    const [party, another] = byName.get(name ?? "") ?? [];
    if (!party) plan.unknown++;
    else if (another) plan.repeated++;
    else if (party.ph) plan.numbered++;
    else if (!planned.has(party.id)) planned.set(party.id, { id: party.id, name: party.name, ph });
  }
  return { rows: [...planned.values()], ...plan };
}

/** National ids and account codes stand beside the phone: a number written as one comes first. */
function phoneIn(cells: readonly string[]): string | undefined {
  const numbers = cells.filter(isNumber).map(phoneOf);
  return [clearPhone, foreignPhone, localPhone]
    .map((form) => numbers.find((number) => form.test(number)))
    .find(Boolean);
}

const clearPhone = /^(?:\+\d{8,15}|0\d{8,14}|20(?:1\d{9}|[2-9]\d{8}))$/;
/**
 * A spreadsheet drops the + of +966: numbers of Arab countries, Turkey and China. Most bank accounts begin otherwise,
 * and so does every barcode of 13 digits.
 */
const foreignPhone = /^(?:(?:2[14]|9[067])\d{9,10}|(?:861|964)\d{10})$/;
/** Without its area code or country: no account code begins like this in most books. */
const localPhone = /^[2-9]\d{7}$/;

const isNumber = (cell: string) =>
  /^\+?[0-9\s\-().]{8,18}$/.test(cell) && !isDate(cell) && !isAmount(cell);

/** 01-05-2026, 5.1.2026 or 2026-05-01 */
function isDate(cell: string): boolean {
  const [, a, b] =
    /^(\d{1,2})[-. ](\d{1,2})[-. ]\d{4}$/.exec(cell) ??
    /^\d{4}[-. ](\d{1,2})[-. ](\d{1,2})$/.exec(cell) ??
    [];
  const parts = [Number(a), Number(b)];
  return Math.min(...parts) <= 12 && Math.max(...parts) <= 31;
}

/** A balance such as 125000.75 may stand before the phone. */
const isAmount = (cell: string) => /^[1-9]\d*\.\d{1,2}$/.test(cell);

function phoneOf(cell: string): string {
  const phone = cell.replace(/[^0-9+]/g, "");
  // A spreadsheet takes an Egyptian mobile for a number and drops its 0.
  return /^1[0125]\d{8}$/.test(phone) ? `0${phone}` : phone;
}

/** What the plan comes to: one sentence in pieces. */
export const phoneFillText = ({
  rows,
  read,
  numbered,
  repeated,
  unknown,
}: PhoneFillPlan): string[] => [
  `اتقرا ${read} صف فيه رقم. هيتضاف ${rows.length} رقم لحسابات مالهاش رقم`,
  ...(numbered ? [`، و${numbered} حساب عنده رقم فعلا (مش هيتغير)`] : []),
  ...(repeated ? [`، و${repeated} اسم متكرر اتسابوا`] : []),
  ...(unknown ? [`، و${unknown} صف اسمه مش في الحسابات`] : []),
  ".",
];

/** For every party: its number of the plan, unless it got one in the meantime. */
export function withPlannedPhones(rows: readonly PhoneFillRow[]): (party: Party) => Party {
  const phones = new Map(rows.map(({ id, ph }) => [id, ph]));
  return (party) => {
    const ph = party.ph ? undefined : phones.get(party.id);
    return ph ? { ...party, ph } : party;
  };
}
