import type { ReportSection } from "../../core/paper/reportModel.ts";
import type { CashBox } from "../../core/records/cash.ts";
import type { Document, DocumentKind } from "../../core/records/document.ts";
import type { Party } from "../../core/records/party.ts";
import { currencyName, currencySymbol } from "../../core/values/currencies.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { ledgerDays } from "../../core/values/recordDays.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { otherSideOf } from "../../core/values/transferSides.ts";
import type { OtherSales } from "../../core/values/vocabulary.ts";
import {
  type ReportBand,
  type ReportBuilder,
  type ReportFrame,
  type ReportReading,
  signed,
} from "../reportFrame.ts";
import { generalExpenses } from "./generalExpenses.ts";
import { total } from "./sums.ts";

const paperNames: readonly (readonly [DocumentKind, string])[] = [
  ["inv", "فواتير بيع"],
  ["pinv", "فواتير شراء"],
  ["rcpt", "سندات قبض"],
  ["pay", "سندات صرف"],
];

/** Their money is in this report all the same. */
const otherSalesNotes = {
  "": undefined,
  cashier: "بيع الكاشير مش داخل في «فواتير بيع»: فلوسه في الخزينة وحسابات العملاء.",
  scale: "بيع ميزان البسكول مش داخل في «فواتير بيع»: قيمته في حسابات العملاء.",
  both: "بيع الكاشير وميزان البسكول مش داخل في «فواتير بيع»: فلوسه في الخزينة وحسابات العملاء.",
} satisfies Record<OtherSales, string | undefined>;

/** What an account or a box held before the period, what came and went in it, and what it holds then. */
interface Turnover {
  opening: number;
  inn: number;
  out: number;
}

/** All that happened in a period, each currency apart. */
export const periodSummary: ReportBuilder = (frame, data) => {
  const { parties, cash, docs = [], otherSales = "" } = data;
  const documents = frame.inPeriod(docs);
  const accounts = parties.map((party) => ({
    party,
    sums: accountTurnover(party, frame.first, frame.last, frame.today),
  }));
  const currencies = new Set([
    ...documents.map(({ cur }) => cur),
    ...accounts.filter(({ sums }) => sums.isTouched).map(({ party }) => party.cur),
    ...cash.map(({ cur }) => cur),
  ]);

  const secs: ReportSection[] = [];
  const bands: ReportBand[] = [];
  for (const cur of [...currencies].sort()) {
    const unit = currencySymbol(cur);
    const title = (text: string) => `${currencyName(cur)} (${unit}): ${text}`;
    const papers = paperSums(documents, cur);
    secs.push({
      h: title("الفواتير والسندات"),
      head: ["البند", `المبلغ ${unit}`],
      rows: papers.map(({ name, count, sum }) => () => [`${name} (${count})`, signed(sum)]),
      cols: ["word", "key"],
    });

    const own = accounts.filter(({ party }) => party.cur === cur);
    if (own.length > 0) secs.push(accountSection(title("حسابات العملاء والموردين"), own));

    const boxes = cash.filter((box) => box.cur === cur);
    const [sales] = papers;
    const band = { label: `${sales!.name} ${unit}`, value: signed(sales!.sum), unit };
    if (boxes.length === 0) {
      bands.push(band);
      continue;
    }
    const { section, sums, moved } = cashSection(frame, title("الخزينة والبنوك"), boxes);
    secs.push(section);
    bands.push({
      ...band,
      parts: [
        { label: "داخل", value: signed(sums.inn) },
        { label: "خارج", value: signed(sums.out) },
        ...(moved ? [{ label: "منهم تحويلات بين الحسابات", value: signed(moved) }] : []),
        { label: "في الخزينة آخر الفترة", value: signed(closingOf(sums)) },
      ],
    });
    const spent = expenseSection(frame, title("المصروفات حسب التصنيف"), boxes);
    if (spent) secs.push(spent);
  }
  if (secs.length === 0)
    secs.push({ h: "مفيش بيانات", head: ["البند"], rows: [() => ["لسه مفيش حركات مسجلة"]] });
  const lead = otherSalesNotes[otherSales];
  return {
    title: "تقرير مالي للفترة",
    sub: frame.periodText,
    secs,
    notes: [
      ...(lead ? [lead] : []),
      "كل عملة لوحدها من غير تحويل. الرصيد الموجب عليه، والسالب له.",
      "الأرقام من الفواتير والسندات وحسابات العملاء والخزينة المسجلة في البرنامج، بدون أي تقدير. التواريخ بدون سنة بتتحسب على سنة تسجيلها.",
      ...(cash.length === 0 ? ["مفيش خزينة أو بنك متسجل، فقسم الخزينة مش ظاهر."] : []),
    ],
    bands,
    lead,
  };
};

const closingOf = ({ opening, inn, out }: Turnover) => round2(opening + inn - out);

function paperSums(documents: readonly Document[], cur: string) {
  return paperNames.map(([kind, name]) => {
    const found = documents.filter((document) => document.kind === kind && document.cur === cur);
    return { name, count: found.length, sum: sumBy(found, (document) => document.total) };
  });
}

const accountTurnover = rememberLast((party: Party, first: number, last: number, today: number) =>
  turnover(party, "db", "cr", { first, last, today }),
);

export const readAccounts: ReportReading = ({ first, last, today }, { parties }) =>
  parties.map((party) => () => accountTurnover(party, first, last, today));

/** `inn` and `out` name the fields of a line that count as such. A day that cannot be read lies in every period. */
function turnover<Field extends string>(
  ledger: { e: readonly (Record<Field, number> & { id?: string; d?: string })[] },
  inn: Field,
  out: Field,
  { first, last, today }: Pick<ReportFrame, "first" | "last" | "today">,
): Turnover & { isTouched: boolean } {
  const days = ledgerDays(ledger, today);
  const sums = { opening: 0, inn: 0, out: 0, isTouched: false };
  ledger.e.forEach((line, i) => {
    const day = days[i] ?? first;
    const isEarlier = day < first;
    if (!isEarlier && day > last) return;
    sums.isTouched = true;
    if (isEarlier) sums.opening += line[inn] - line[out];
    else {
      sums.inn += line[inn];
      sums.out += line[out];
    }
  });
  return sums;
}

const addUp = (turnovers: readonly Turnover[]): Turnover => ({
  opening: sumBy(turnovers, ({ opening }) => opening),
  inn: sumBy(turnovers, ({ inn }) => inn),
  out: sumBy(turnovers, ({ out }) => out),
});

const turnoverCells = (sums: Turnover) =>
  [sums.opening, sums.inn, sums.out, closingOf(sums)].map(signed);

function accountSection(
  h: string,
  accounts: readonly { party: Party; sums: Turnover }[],
): ReportSection {
  const row = (name: string, isSupplier: boolean) => {
    const side = accounts.filter(({ party }) => (party.k === "s") === isSupplier);
    const sums = addUp(side.map((account) => account.sums));
    return () => [`${name} (${side.length})`, ...turnoverCells(sums)];
  };
  return {
    h,
    head: ["الحساب", "رصيد أول الفترة", "مدين", "دائن", "رصيد آخر الفترة"],
    rows: [row("العملاء", false), row("الموردين", true)],
    cols: ["word", "sum", "sum", "sum", "key"],
  };
}

function cashSection(frame: ReportFrame, h: string, boxes: readonly CashBox[]) {
  const rows = boxes.map((box) => ({
    name: box.name,
    sums: turnover(box, "inn", "out", frame),
  }));
  const sums = addUp(rows.map((row) => row.sums));
  const moved = movedBetween(boxes, frame);
  const section: ReportSection = {
    h,
    head: ["الحساب", "أول الفترة", "داخل", "خارج", "آخر الفترة"],
    rows: rows.map((row) => () => [row.name, ...turnoverCells(row.sums)]),
    // Who gets the report as a file sees no key figures.
    foot: [
      moved ? `الإجمالي (اتنقل ${signed(moved)} بين الحسابات)` : "الإجمالي",
      ...turnoverCells(sums),
    ],
    cols: ["name", "sum", "sum", "sum", "key"],
  };
  return { section, sums, moved };
}

/** Money that went from one of the boxes to another: it came into one and went out of the other. */
function movedBetween(boxes: readonly CashBox[], { today, isIn }: ReportFrame): number {
  const sides = boxes.flatMap((box) => {
    const days = ledgerDays(box, today);
    return box.e.filter(({ id }, i) => isIn(days[i]) && otherSideOf(id));
  });
  const ids = new Set(sides.map(({ id }) => id));
  return sumBy(sides, ({ id, inn }) => (ids.has(otherSideOf(id)!) ? inn : 0));
}

function expenseSection(
  frame: ReportFrame,
  h: string,
  boxes: readonly CashBox[],
): ReportSection | undefined {
  const sums = new Map<string, number>();
  for (const { category, entry } of generalExpenses(frame, boxes))
    sums.set(category, round2((sums.get(category) ?? 0) + entry.out));
  if (sums.size === 0) return undefined;
  return {
    h,
    head: ["التصنيف", `المبلغ ${currencySymbol(boxes[0]!.cur)}`],
    rows: [...sums]
      .sort((a, b) => b[1] - a[1])
      .map(([name, sum]) => () => [name, signed(sum)]),
    foot: ["الإجمالي", signed(total(sums.values()))],
    cols: ["word", "key"],
  };
}
