import type { CashBox } from "../../core/records/cash.ts";
import type { CapturePlan, CapturePlanRow, DirectPostRecord } from "../../core/records/imports.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { currencyName, currencyNames } from "../../core/values/currencies.ts";
import { daysBetween, parseDayMonth } from "../../core/values/dates.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { formatMoney, parseAmount, round2, sumBy } from "../../core/values/numbers.ts";
import { remember } from "../../core/values/remember.ts";
import { itemStock } from "../../core/values/stock.ts";
import { normalizeNameStrict } from "../../core/values/textKeys.ts";
import { plainCell } from "../readers/cellAmount.ts";
import { type CaptureLine, isFilled, isWronglyAdded } from "./captureLines.ts";

/** What the AI read on a paper, with the names as they stand there. */
export interface CaptureReading {
  /** "invoice", or anything else. */
  rtype: string;
  /** "cash", "credit" or "". */
  pay: string;
  name: string;
  cur: string;
  items: readonly CaptureLine[];
  tot: string;
  notes: string;
  no: string;
  d: string;
}

export interface CaptureBooks {
  parties: readonly Party[];
  items: readonly StockItem[];
  boxes: readonly CashBox[];
  log: readonly DirectPostRecord[];
}

export type PlanAnswer = { ok: true; plan: CapturePlan } | { ok: false; why: string[] };

const sameTotal = 0.5;
const sameInvoiceMs = 600_000;

/** An invoice that can be posted as it stands, or every reason why the user has to look at it first. */
export function buildCapturePlan(
  reading: CaptureReading,
  { parties, items, boxes, log }: CaptureBooks,
  now: number,
): PlanAnswer {
  if (reading.rtype !== "invoice") return { ok: false, why: ["نوع الورقة مش واضح كفاتورة"] };
  const why: string[] = [];
  const { cur } = reading;
  const notes = reading.notes.trim();
  if (notes) why.push(`القراءة سابت ملاحظة: ${notes}`);
  if (!Object.hasOwn(currencyNames, cur)) why.push("العملة مش واضحة في الورقة");
  const d = reading.d.trim();
  if (d && !isLikelyDate(d, new Date(now))) why.push(`التاريخ مش واضح في الورقة: ${d}`);

  const rows = planRows(reading.items, why);
  const total = round2(sumBy(rows, ({ t }) => t));
  const paperTotal = parseAmount(reading.tot);
  if (rows.length > 0 && paperTotal > 0 && Math.abs(total - paperTotal) > sameTotal)
    why.push(
      `مجموع البنود ${formatMoney(total)} وإجمالي الورقة ${formatMoney(paperTotal)} مش متطابقين`,
    );

  const isCash = reading.pay === "cash";
  const customer = isCash && !reading.name.trim() ? undefined : customerOf(reading, parties, why);
  const stocked = isCash ? withItems(rows, items, why) : rows;
  const bid = isCash && cur ? boxOf(cur, boxes, why) : "";
  const no = plainCell(reading.no);
  const plan: CapturePlan = {
    mode: isCash ? "cash" : "credit",
    pid: customer?.id ?? "",
    pname: customer?.name ?? "",
    d,
    no,
    cur,
    rows: stocked,
    total,
    bid,
  };
  const isPosted = log.some((record) => isSamePosting(record, plan, now));
  if (rows.length > 0 && (isPosted || (customer && hasInvoiceNumber(customer, no))))
    why.push(no ? `الفاتورة دي اتسجلت قبل كده (رقم ${no})` : "الفاتورة دي اتسجلت قبل كده");
  return why.length > 0 ? { ok: false, why } : { ok: true, plan };
}

const longestPastDays = 3660;

/** A day that is in the calendar, neither ahead nor long ago: one figure that is read wrongly moves it by years. */
function isLikelyDate(text: string, now: Date): boolean {
  const date = parseDayMonth(text, now);
  if (!date) return false;
  const [day, month] = text.split(/[/.-]/).map(Number);
  const past = daysBetween(date, now);
  return (
    date.getDate() === day && date.getMonth() + 1 === month && past >= -1 && past <= longestPastDays
  );
}

function planRows(lines: readonly CaptureLine[], why: string[]): CapturePlanRow[] {
  const filled = lines.filter(isFilled);
  if (filled.length === 0) why.push("مفيش بنود مقروءة");
  return filled.flatMap((line, index) => {
    const [n, q, p, t] = [line.n.trim(), ...[line.q, line.p, line.t].map(parseAmount)] as [
      string,
      number,
      number,
      number,
    ];
    if (!n || q <= 0 || (p <= 0 && t <= 0)) {
      why.push(`البند ${index + 1} ناقص (اسم أو كمية أو سعر)`);
      return [];
    }
    if (isWronglyAdded(line)) {
      why.push(`البند ${index + 1}: الكمية × السعر مش بيساوي الإجمالي`);
      return [];
    }
    return { n, q, p: p > 0 ? p : round2(t / q), t: t > 0 ? t : round2(q * p) };
  });
}

function customerOf({ name, cur }: CaptureReading, parties: readonly Party[], why: string[]) {
  const found = matchCaptureCustomer(name, parties);
  if ("why" in found) {
    why.push(found.why);
    return undefined;
  }
  const { p: party } = found;
  if (party.k === "s") why.push(`"${party.name}" مورد مش عميل`);
  else if (cur && party.cur !== cur)
    why.push(
      `عملة الورقة ${currencyName(cur)} وحساب ${party.name} بعملة ${currencyName(party.cur)}`,
    );
  return party;
}

const strictWords = remember<{ name: string }, string[]>(({ name }) =>
  normalizeNameStrict(name).split(" ").filter(Boolean),
);

/** The one account that a name on paper means, word by word. */
export function matchCaptureCustomer(
  name: string,
  parties: readonly Party[],
): { p: Party } | { why: string } {
  const read = strictWords({ name });
  if (read.length === 0) return { why: "اسم العميل مش مكتوب في الورقة" };
  const readName = read.join(" ");
  const fitting = parties.filter((party) => {
    const words = strictWords(party);
    if (words.length === 0) return false;
    if (words.join(" ") === readName) return true;
    if (words.length > 1 && standInOrder(words, read)) return true;
    return read.length > 1 && standInOrder(read, words);
  });
  const [party, other] = fitting;
  if (!party) return { why: `العميل "${name}" مش موجود في حساباتك` };
  return other ? { why: `الاسم "${name}" ينطبق على أكتر من حساب` } : { p: party };
}

/** Whether the words of a name stand in a text one after the other. Others may stand between. */
function standInOrder(words: readonly string[], text: readonly string[]): boolean {
  let found = 0;
  for (const word of text) if (word === words[found]) found++;
  return found === words.length;
}

const strictName = remember<StockItem, string>((item) => normalizeNameStrict(item.name));

/** The goods of a cash sale leave the stock: each row needs its one item, and all of them enough of it. */
function withItems(
  rows: readonly CapturePlanRow[],
  items: readonly StockItem[],
  why: string[],
): CapturePlanRow[] {
  const byName = groupBy(items, strictName);
  const wanted = new Map<StockItem, number>();
  return rows.map((row) => {
    const [item, other] = byName.get(normalizeNameStrict(row.n)) ?? [];
    if (!item) why.push(`الصنف "${row.n}" مش موجود في المخزن`);
    if (item && other) why.push(`الصنف "${row.n}" ينطبق على أكتر من صنف في المخزن`);
    if (!item || other) return row;
    const quantity = (wanted.get(item) ?? 0) + row.q;
    wanted.set(item, quantity);
    const stock = itemStock(item);
    if (quantity > stock + 1e-9)
      why.push(`الكمية المطلوبة من "${item.name}" أكبر من الرصيد (${stock})`);
    return { ...row, iid: item.id };
  });
}

function boxOf(cur: string, boxes: readonly CashBox[], why: string[]): string {
  const [box, other] = boxes.filter((one) => one.cur === cur);
  if (other) why.push(`في أكتر من خزينة بعملة ${currencyName(cur)}: اختار الخزينة`);
  else if (!box) why.push(`مفيش خزينة بعملة ${currencyName(cur)}`);
  return box && !other ? box.id : "";
}

function isSamePosting(record: DirectPostRecord, plan: CapturePlan, now: number): boolean {
  const { undone, pid, total, no, at } = record;
  if (undone || pid !== plan.pid || Math.abs(total - plan.total) > 0.01) return false;
  return plan.no ? plainCell(no) === plan.no : now - at < sameInvoiceMs;
}

/** Posted by hand, or by an earlier photo. */
// No phrases: words of stored lines.
const hasInvoiceNumber = ({ e }: Party, no: string) =>
  no !== "" &&
  e.some(({ t }) =>
    ["فاتورة رقم ", "فاتورة مصورة رقم "].some((words) =>
      plainCell(t)
        .split(words + no)
        .slice(1)
        .some((rest) => !/^\d/.test(rest)),
    ),
  );
