import type { SectionId } from "../../core/navigation/sectionTable.ts";
import type { Document } from "../../core/records/document.ts";
import type { Due } from "../../core/records/due.ts";
import type { Cheque } from "../../core/records/money.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { sumByCurrency } from "../../core/values/currencies.ts";
import { daysBetween } from "../../core/values/dates.ts";
import { dueDate } from "../../core/values/dues.ts";
import { formatCount, formatMoney, formatQuantity } from "../../core/values/numbers.ts";
import { dayNumber, dayOfRecord } from "../../core/values/recordDays.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { isLowStock, itemStock } from "../../core/values/stock.ts";
import {
  nameKey,
  normalizeArabic,
  normalizeArabicKey,
  partySearchKey,
  uniqueValues,
} from "../../core/values/textKeys.ts";
import { type OtherSales, otherSalesNotes } from "../../core/values/vocabulary.ts";
import { quantityText } from "../../inventory/stockItems.ts";
import { chequeDate } from "../../money/cheques/cheques.ts";
import { cachedPartyAging } from "../../parties/debtAges.ts";
import { dotted, type FindHit, money, name, partyKind, type Pieces } from "../find/findHit.ts";
import type { QueryPlan, QueryPlanType } from "./queryPlan.ts";
import { parseQuestionByRules } from "./questionRules.ts";

export interface AskedBooks {
  parties: readonly Party[];
  docs: readonly Document[];
  dues: readonly Due[];
  chqs: readonly Cheque[];
  inv: readonly StockItem[];
  /** Sales of the cashier are no invoices: an answer about sales says so. */
  otherSales: OtherSales;
  /** A debt is overdue after so many days. */
  od: number;
}

export interface Answer {
  /** Of all rows, shown or not. */
  count: number;
  rows: FindHit[];
  /** By currency code; those of dues and cheques also by direction, behind a blank: "EGP (تحصيل)". */
  totals: ReadonlyMap<string, number>;
  /** What to know about it. */
  notes: readonly string[];
}

export const mostRows = 30;

/** The screen that shows the same records: whoever may not open it gets no answer out of them. */
const sectionOf: Record<Exclude<QueryPlanType, "text">, SectionId> = {
  debtors: "ledger",
  creditors: "ledger",
  sales: "docs",
  purchases: "docs",
  lowstock: "inv",
  dues: "due",
  cheques: "chq",
  party: "ledger",
};

/** Answers a plan out of the books. `question` is searched where the plan names nobody. */
export function answerQueryPlan(
  plan: QueryPlan,
  question: string,
  books: AskedBooks,
  canOpen: (section: SectionId) => boolean,
  now = new Date(),
): Answer {
  const { t } = plan;
  if (t === "text" || !canOpen(sectionOf[t])) return nothing;
  if (t === "lowstock") return lowStock(books);
  if (t === "party") return namedParties(plan.name ?? plan.text ?? question, books);
  const named = partiesIn(question, books.parties);
  const answered = answers[t](plan, books, now, named);
  return named.size > 0 ? { ...answered, notes: [allAccountsNote, ...answered.notes] } : answered;
}

const answers = {
  debtors: balances,
  creditors: balances,
  sales: invoices,
  purchases: invoices,
  dues,
  cheques,
};

const allAccountsNote = "الإجابة دي عن كل الحسابات، مش حساب واحد. افتح الحساب علشان تشوفه لوحده.";

/** Whose first or second name stands in the question, "ل", "ب" or "و" before it or not: «بعت لمنى كام». */
function partiesIn(question: string, parties: readonly Party[]): ReadonlySet<Party> {
  const asked = ` ${normalizeArabic(question)}`;
  const bare = asked.replace(/ ل(?=ل)/g, " ا").replace(/ [وبل](?=\p{L}{2})/gu, " ");
  // Whoever asks for «مبيعات» means no account «مبيعات نقدية».
  const called = uniqueValues((asked + bare).split(betweenWords)).filter(
    (word) => word.length > 1 && !parseQuestionByRules(word),
  );
  const isCalled = (party: Party) => {
    const whole = nameKey(party);
    return called.some(
      (word) => whole.includes(word) && whole.split(betweenWords, 2).includes(word),
    );
  };
  return new Set(parties.filter(isCalled));
}

const betweenWords = /[^\p{L}\p{N}]+/u;

const nothing: Answer = { count: 0, rows: [], totals: new Map(), notes: [] };

/** Only the rows that are shown are written out. */
const answer = <Item>(
  items: readonly Item[],
  row: (item: Item) => FindHit,
  totals: ReadonlyMap<string, number> = new Map<string, number>(),
  notes: readonly string[] = [],
): Answer => ({ count: items.length, rows: items.slice(0, mostRows).map(row), totals, notes });

const isOfCurrency =
  ({ cur: wanted }: QueryPlan) =>
  ({ cur }: { cur: string }) =>
    !wanted || cur === wanted;

const balanceNote = "الأرصدة دي لحد النهارده، مش لفترة.";

/** Whoever the question names comes first: among all others he is out of sight. */
function balances(
  plan: QueryPlan,
  { parties, od }: AskedBooks,
  now: Date,
  named: ReadonlySet<Party>,
): Answer {
  const isDebt = plan.t === "debtors";
  const isOverdue = isDebt && plan.over === true;
  const overdueOf = (party: Party) => cachedPartyAging(party, party.k === "s", od, now).over;
  const amountOf = (party: Party) => (isOverdue ? overdueOf(party) : Math.abs(partyBalance(party)));

  const found = parties
    .filter(isOfCurrency(plan))
    .filter((party) => (isDebt ? partyBalance(party) > 0 : partyBalance(party) < 0))
    .map((party) => ({ party, amount: amountOf(party) }))
    .filter(({ amount }) => amount > 0)
    .sort((a, b) => Number(named.has(b.party)) - Number(named.has(a.party)) || b.amount - a.amount);

  const row = ({ party, amount }: { party: Party; amount: number }): FindHit => {
    const overdue = isDebt ? overdueOf(party) : 0;
    return {
      key: party.id,
      title: [name(party.name)],
      small: dotted(
        [partyKind(party)],
        [name(party.ph ?? "")],
        isDebt ? ["الرصيد ", money(partyBalance(party), party.cur)] : [],
        overdue > 0 ? ["متأخر ", formatMoney(overdue), ` (أكتر من ${od} يوم)`] : [],
      ),
      amount: [money(amount, party.cur)],
      target: { party: party.id },
    };
  };
  const totals = sumByCurrency(found, ({ party: { cur }, amount }) => ({ cur, amount }));
  return answer(found, row, totals, plan.from || plan.to ? [balanceNote] : []);
}

/** Whether a day lies in the plan's period; without a date only where it has none. */
function periodOf({ from, to }: QueryPlan) {
  const first = from ? dayNumber(from) : -Infinity;
  const last = to ? dayNumber(to) : Infinity;
  return (day: number | undefined) =>
    day === undefined ? !from && !to : day >= first && day <= last;
}

const invoiceNote = "من الفواتير المسجلة في البرنامج بس.";

function invoices(plan: QueryPlan, { docs, otherSales }: AskedBooks, now: Date): Answer {
  const kind = plan.t === "sales" ? "inv" : "pinv";
  const isWanted = isOfCurrency(plan);
  const isInPeriod = periodOf(plan);
  const today = dayNumber(now);
  const found = docs
    .filter(
      (document) =>
        document.kind === kind && isWanted(document) && isInPeriod(dayOfRecord(document, today)),
    )
    .reverse();
  const row = ({ id, no, pn, d, total, cur }: Document): FindHit => ({
    key: id,
    title: dotted([name(no)], [name(pn)]),
    small: [d],
    amount: [money(total, cur)],
    target: { section: "docs" },
  });
  const totals = sumByCurrency(found, ({ cur, total }) => ({ cur, amount: total }));
  const notes =
    kind === "inv" && otherSales ? [invoiceNote, otherSalesNotes[otherSales]] : [invoiceNote];
  return answer(found, row, totals, notes);
}

const noMinimumNote =
  "مفيش أصناف ليها حد أدنى. اضبط الحد الأدنى لكل صنف في المخزن علشان أعرف أنبهك.";

function lowStock({ inv }: AskedBooks): Answer {
  const share = (item: StockItem) => itemStock(item) / (item.min ?? 1);
  const found = inv.filter(isLowStock).sort((a, b) => share(a) - share(b));
  const row = (item: StockItem): FindHit => ({
    key: item.id,
    title: [name(item.name)],
    small: dotted(
      ["الرصيد ", name(quantityText(itemStock(item), item.unit))],
      ["الحد الأدنى ", formatQuantity(item.min ?? 0)],
    ),
    target: { section: "inv" },
  });
  return answer(found, row, undefined, inv.some(({ min }) => min) ? [] : [noMinimumNote]);
}

interface Pending {
  cur: string;
  dir: "in" | "out";
  st: string;
  amt: number;
}

interface Dated<Item> {
  item: Item;
  date: Date | null;
  /** Until it is due; negative when that is past. */
  days: number | null;
}

/** What is still open and passes the plan's filters, the earliest first; what has no readable date leads. */
function pending<Item extends Pending>(
  items: readonly Item[],
  plan: QueryPlan,
  now: Date,
  dateOf: (item: Item) => Date | null,
): Dated<Item>[] {
  const isInPeriod = periodOf(plan);
  return items
    .filter(({ st, dir }) => st === "p" && (!plan.dir || dir === plan.dir))
    .filter(isOfCurrency(plan))
    .map((item) => {
      const date = dateOf(item);
      return { item, date, days: date && daysBetween(now, date) };
    })
    .filter(({ date, days }) =>
      plan.over ? days !== null && days < 0 : isInPeriod(date ? dayNumber(date) : undefined),
    )
    .sort((a, b) => (a.date?.getTime() ?? 0) - (b.date?.getTime() ?? 0));
}

const sumsByDirection = <Item extends Pending>(
  found: readonly Dated<Item>[],
  marks: { in: string; out: string },
) =>
  sumByCurrency(found, ({ item: { cur, dir, amt } }) => ({
    cur: `${cur} ${dir === "in" ? marks.in : marks.out}`,
    amount: amt,
  }));

const partyName = (parties: readonly Party[], id: string): Pieces => {
  const party = findRecord(parties, id);
  return [party ? name(party.name) : "محذوف"];
};

function dues(plan: QueryPlan, { dues: all, parties }: AskedBooks, now: Date): Answer {
  const found = pending(all, plan, now, (due) => dueDate(due, now));
  const row = ({ item, days }: Dated<Due>): FindHit => ({
    key: item.id,
    title: partyName(parties, item.party),
    small: dotted(
      [item.dir === "in" ? "تحصيل" : "سداد"],
      [item.due],
      days !== null && days < 0 ? [`متأخر ${-days} يوم`] : [],
    ),
    amount: [money(item.amt, item.cur)],
    target: { section: "due" },
  });
  return answer(found, row, sumsByDirection(found, { in: "(تحصيل)", out: "(سداد)" }));
}

function cheques(plan: QueryPlan, { chqs, parties }: AskedBooks, now: Date): Answer {
  const found = pending(chqs, plan, now, (cheque) => chequeDate(cheque, now));
  const row = ({ item }: Dated<Cheque>): FindHit => ({
    key: item.id,
    title: dotted([item.no ? name(item.no) : "شيك"], partyName(parties, item.party)),
    small: dotted(
      [item.dir === "in" ? "وارد" : "صادر"],
      [name(item.bank)],
      item.due ? ["استحقاق ", item.due] : [],
    ),
    amount: [money(item.amt, item.cur)],
    target: { section: "chq" },
  });
  return answer(found, row, sumsByDirection(found, { in: "(لينا)", out: "(علينا)" }));
}

const mostParties = 200;

function namedParties(text: string, { parties }: AskedBooks): Answer {
  const searched = normalizeArabicKey(text);
  const key = normalizeArabic(searched);
  const found = parties
    .filter((party) => partySearchKey(party).includes(key) || party.ph?.includes(searched))
    .slice(0, mostParties);
  return answer(found, (party) => {
    const balance = partyBalance(party);
    const side = balance > 0 ? ["عليه", " "] : balance < 0 ? ["له", " "] : [];
    return {
      key: party.id,
      title: [name(party.name)],
      small: [partyKind(party), " · ", `${formatCount(party.e.length)} حركة`],
      amount: [...side, money(balance, party.cur)],
      target: { party: party.id },
    };
  });
}
