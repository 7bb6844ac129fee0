import { appDisplayName } from "../../core/appInfo.ts";
import { companyHeader, companyLine } from "../../core/forms/company.ts";
import type { Cell } from "../../core/paper/csv.ts";
import type { StatementModel } from "../../core/paper/statementModel.ts";
import type { Party, TrustLevel } from "../../core/records/party.ts";
import { currencyName, moneyText } from "../../core/values/currencies.ts";
import { formatDayDate } from "../../core/values/dates.ts";
import { formatMoney, formatQuantity, formatSigned } from "../../core/values/numbers.ts";
import { balanceState, type Statement } from "./buildStatement.ts";

/** What every output tells beside the figures. */
export interface StatementHead {
  party: Party;
  /** The period and branch in words. */
  period: string;
  /** Empty when the user leaves them out. */
  contacts: readonly string[];
  /** The safety class in words, "" when it stays inside the house. */
  safety: string;
}

export const safetyClasses: Record<TrustLevel, string> = {
  w: "قائمة بيضاء (موثوق)",
  r: "قائمة حمراء",
  y: "تحت المراقبة",
  "": "",
};

export function contactLines({ biz, ph, bk, bank, swift }: Party): string[] {
  const account = [`البنك: ${bk}`, bank && `حساب ${bank}`, swift && `SWIFT ${swift}`];
  return [
    biz ? `النشاط: ${biz}` : "",
    ph ? `التليفون: ${ph}` : "",
    bk ? account.filter(Boolean).join(" - ") : "",
  ].filter(Boolean);
}

export const finalBalanceText = (balance: number, cur: string) =>
  `${moneyText(balance, cur)} ${balanceState(balance)}`;

export const statementFileName = ({ name }: Party, extension: string) =>
  `كشف-${name}-${new Date().toISOString().slice(0, 10)}.${extension}`;

export const statementModel = (
  { opening, rows, debit, credit, last }: Statement,
  { party: { name, cur, gm }, period }: StatementHead,
): StatementModel => ({
  gdir: gm === "r" ? "r" : "o",
  name,
  cur,
  per: period,
  opening,
  rows,
  tdb: debit,
  tcr: credit,
  last,
  state: balanceState(last),
});

const hasGoods = ({ rows }: Statement) => rows.some(({ qi, qo }) => qi > 0 || qo > 0);

const headings = (goods: boolean) => [
  "م",
  "التاريخ",
  "البيان",
  ...(goods ? ["وارد", "صادر", "السعر"] : []),
  "مدين",
  "دائن",
  "الرصيد",
];

/** The statement as a spreadsheet: sums stay numbers. */
export function statementGrid(
  statement: Statement,
  from: string,
  { party, period, contacts, safety }: StatementHead,
): Cell[][] {
  const { opening, rows, debit, credit, last, ageing } = statement;
  const goods = hasGoods(statement);
  const noGoods = goods ? ["", "", ""] : [];
  const company = companyLine();
  const grid: Cell[][] = [
    [appDisplayName],
    ...(company ? [[company]] : []),
    ["كشف حساب"],
    [party.name],
    ["العملة", currencyName(party.cur)],
    ...contacts.map((line) => [line]),
    ...(safety ? [["تصنيف الأمان", safety]] : []),
    ["تاريخ الكشف", formatDayDate(Date.now())],
    [period],
    [],
    headings(goods),
  ];
  if (opening !== null) grid.push(["", from, "رصيد أول الفترة", ...noGoods, "", "", opening]);
  for (const [index, { d, t, qi, qo, p, db, cr, bal }] of rows.entries())
    grid.push([
      index + 1,
      d,
      t,
      ...(goods ? [qi || "", qo || "", p || ""] : []),
      db || "",
      cr || "",
      bal,
    ]);
  grid.push(
    [],
    ["", "", "الإجمالي", ...noGoods, debit, credit, last],
    ["الرصيد النهائي", finalBalanceText(last, party.cur)],
  );
  if (ageing) {
    const { b0, b1, b2, und } = ageing;
    grid.push(
      [],
      ["أعمار الدين"],
      ["0 إلى 30 يوم", b0],
      ["31 إلى 60 يوم", b1],
      ["أكتر من 60 يوم", b2],
    );
    if (und) grid.push(["بدون تاريخ", und]);
  }
  return grid;
}

/** The statement as a message. */
export function statementText(
  statement: Statement,
  { party, period }: Pick<StatementHead, "party" | "period">,
): string {
  const { opening, rows, debit, credit, last } = statement;
  const goods = hasGoods(statement);
  const sum = (value: number) => (value ? formatSigned(value) : "");
  const quantity = (value: number) => (value ? formatQuantity(value) : "");
  const company = companyHeader.name ? `${companyHeader.name} — ` : "";
  return [
    `كشف حساب: ${party.name}`,
    `${company}العملة: ${currencyName(party.cur)} — ${period} — ${formatDayDate(Date.now())}`,
    ...(opening === null ? [] : [`رصيد أول الفترة: ${formatSigned(opening)}`]),
    headings(goods).join("\t"),
    ...rows.map(({ d, t, qi, qo, p, db, cr, bal }, index) =>
      [
        index + 1,
        d,
        t,
        ...(goods ? [quantity(qi), quantity(qo), p || ""] : []),
        sum(db),
        sum(cr),
        formatSigned(bal),
      ].join("\t"),
    ),
    `إجمالي مدين: ${formatMoney(debit)} — إجمالي دائن: ${formatMoney(credit)}`,
    `الرصيد النهائي: ${finalBalanceText(last, party.cur)}`,
  ].join("\n");
}
