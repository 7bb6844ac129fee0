import type { ImportKind, ImportRow } from "../../core/records/imports.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { normalizeArabicKey, normalizeSearchWords } from "../../core/values/textKeys.ts";
import { isNear, netOf } from "../balanceCheck.ts";
import { plainCell } from "./cellAmount.ts";

/** A first line of this kind is no movement: it says what stood before. */
export const isBalance = (text: string) =>
  /^(?:(?:ال)?رصيد|ما قبله|(?:opening|previous) balance|balance (?:b\/?[df]|brought))(?!\p{L})/u.test(
    normalizeArabicKey(plainCell(text)),
  );

/** A last line of this kind closes a month or a year: it takes away what is still owed. */
const isCarriedOver = (text: string) =>
  /^(?!.*حساب)(?:رصيد(?: في| حتي)?\P{L}*$|(?:رصيد (?:ختامي|اخر|نهايه|نهايي|(?:مدين |داين )?(?:مرحل|منقول|مدور))|مرحل|ترحيل|تدوير|closing balance|(?:balance )?carried|balance c)(?!\p{L}))/u.test(
    normalizeSearchWords(plainCell(text)),
  );

/** Whether a line carries money or goods. */
export const isMovement = ({ qi, qo, db, cr }: ImportRow) => Boolean(qi || qo || db || cr);

export interface Fit {
  /** The movements, the oldest first, their balances on the side that the lines lead to. */
  rows: ImportRow[];
  /** What stood before them. */
  opening?: ImportRow | undefined;
  /** Texts of lines that carry money and are none: they close the year. */
  leftOut: string[];
  /** All lines lead to the last balance. */
  isProven: boolean;
  /** Every balance stands on the other side than its lines lead to. */
  isTurned: boolean;
  /** Lines that state another balance than those before lead to. */
  faults: ImportRow[];
}

/**
 * Statements write balances without their side, begin in the middle of a year, or with the newest line. The first way
 * that leaves the fewest balances wrong is right.
 */
export function fitBalances(lines: readonly ImportRow[], kind: ImportKind): Fit {
  let best: Fit | undefined;
  for (const fit of waysToRead(lines, kind)) {
    if (!best || fit.faults.length < best.faults.length) best = fit;
    if (best.faults.length === 0) break;
  }
  return best!;
}

function* waysToRead(lines: readonly ImportRow[], kind: ImportKind): Generator<Fit> {
  const [first] = lines;
  const own = first && isBalance(first.t) ? netOf(first, kind) : 0;
  if (own) {
    yield follow(lines.slice(1), kind, openingRow(first!, own, kind));
    return;
  }
  const orders = [lines, [...lines].reverse()];
  for (const order of orders) yield follow(order, kind);
  for (const order of orders)
    for (const opening of heldBefore(order, kind)) yield follow(order, kind, opening);
}

/** The first balance holds more than the lines up to it moved: one alone tells that only where it is called so. */
function heldBefore(lines: readonly ImportRow[], kind: ImportKind): ImportRow[] {
  const place = lines.findIndex(({ bal }) => bal !== undefined);
  const [first] = lines;
  const isTold = lines.some(({ bal }, other) => other > place && bal !== undefined);
  if (!first || place < 0 || !(isTold || isBalance(first.t))) return [];
  const bal = lines[place]!.bal!;
  const moved = sumBy(lines.slice(0, place + 1), (row) => netOf(row, kind));
  const named = isMovement(first) ? { ...first, t: "رصيد سابق" } : first;
  return [bal, -bal].map((one) => openingRow(named, round2(one - moved), kind));
}

function openingRow({ d, t }: ImportRow, bal: number, kind: ImportKind): ImportRow {
  const [plus, minus] = [Math.max(bal, 0), Math.max(-bal, 0)];
  const sides = kind === "cash" ? { qi: plus, qo: minus } : { db: plus, cr: minus };
  return { d, t, qi: 0, qo: 0, p: 0, db: 0, cr: 0, ...sides, bal };
}

/** One way to read the lines: in this order, and from this balance on. */
function follow(lines: readonly ImportRow[], kind: ImportKind, opening?: ImportRow): Fit {
  const faults: ImportRow[] = [];
  const turned: boolean[] = [];
  let running = opening?.bal ?? 0;
  const rows = lines.map((row) => {
    const expected = round2(running + netOf(row, kind));
    const { bal = expected } = row;
    // Only a balance without its sign may stand for either side.
    const isOther = bal > 0 && isNear(-bal, expected);
    const isRight = isOther || isNear(bal, expected);
    if (!isRight) faults.push(row);
    if (row.bal) turned.push(isOther);
    running = isRight ? expected : bal;
    return row.bal === undefined ? { ...row } : { ...row, bal: isOther ? -bal : bal };
  });
  // Notes may follow.
  const last = lines.filter((row) => isMovement(row) || row.bal !== undefined).at(-1);
  const isProven = faults.length === 0 && last?.bal !== undefined;
  const moved = rows.filter(isMovement);
  const end = moved.at(-1);
  const isClosed = isProven && end?.bal === 0 && isCarriedOver(end.t);
  return {
    rows: isClosed ? moved.slice(0, -1) : moved,
    opening,
    leftOut: isClosed ? [end.t] : [],
    isProven,
    isTurned: turned.length > 1 && turned.every(Boolean),
    faults,
  };
}
