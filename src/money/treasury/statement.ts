import type { Cell } from "../../core/paper/csv.ts";
import type { PrintDocument } from "../../core/paper/printDocument.ts";
import type { CashBox } from "../../core/records/cash.ts";
import { currencyName, signedMoneyText } from "../../core/values/currencies.ts";
import { formatDayDate, shownDate } from "../../core/values/dates.ts";
import { formatSigned, round2, sumBy } from "../../core/values/numbers.ts";
import { type Period, periodDays } from "../../core/values/periods.ts";
import { dayNumber, dayOfRecord } from "../../core/values/recordDays.ts";
import type { BoxLine } from "./cashBoxes.ts";

export interface StatementFilter extends Period {
  search: string;
}

/** The lines to show. One without a readable date is never hidden by the dates. */
export function filterLines(
  lines: BoxLine[],
  { search, ...period }: StatementFilter,
  now = new Date(),
): BoxLine[] {
  const text = search.trim();
  const isWhole = !period.from && !period.to;
  if (!text && isWhole) return lines;
  const [first, last] = periodDays(period, now);
  const today = dayNumber(now);
  return lines.filter(({ entry }) => {
    if (!entry.t.includes(text)) return false;
    const day = isWhole ? undefined : dayOfRecord(entry, today);
    return day === undefined || (day >= first && day <= last);
  });
}

export const lineTotals = (lines: readonly BoxLine[]) => ({
  inn: round2(sumBy(lines, ({ entry }) => entry.inn)),
  out: round2(sumBy(lines, ({ entry }) => entry.out)),
  /** After the last line shown. */
  balance: lines.at(-1)?.balance ?? 0,
});

export const statementColumns = ["التاريخ", "بيان المعاملة", "وارد", "صادر", "الرصيد"];

const boxTitle = ({ name, cur }: CashBox) => `${name} (${currencyName(cur)})`;

export function statementGrid(box: CashBox, lines: readonly BoxLine[], now = new Date()): Cell[][] {
  const { inn, out, balance } = lineTotals(lines);
  return [
    [boxTitle(box)],
    ["إجمالي وارد", inn, "إجمالي صادر", out, "الرصيد", balance],
    [],
    statementColumns,
    ...lines.map(({ entry, balance: after }): Cell[] => [
      shownDate(entry, now),
      entry.t,
      entry.inn || "",
      entry.out || "",
      after,
    ]),
  ];
}

export function statementPaper(
  box: CashBox,
  lines: readonly BoxLine[],
  { search, from, to }: StatementFilter,
  now: Date,
): PrintDocument {
  const totals = lineTotals(lines);
  const money = (amount: number) => signedMoneyText(amount, box.cur);
  const filters = [
    from && `من ${from}`,
    to && `إلى ${to}`,
    search.trim() && `بحث: ${search.trim()}`,
  ];
  const sum = (amount: number) => (amount ? formatSigned(amount) : "");
  return {
    title: "كشف الخزينة",
    meta: [
      boxTitle(box),
      `التاريخ: ${formatDayDate(now.getTime())}`,
      filters.filter(Boolean).join(" · "),
    ].filter(Boolean),
    blocks: [
      {
        k: "kv",
        strong: true,
        items: [
          ["إجمالي وارد", money(totals.inn)],
          ["إجمالي صادر", money(totals.out)],
          ["الرصيد", money(totals.balance)],
        ],
      },
      {
        k: "table",
        head: statementColumns,
        w: [0.14, 0.36, 0.16, 0.16, 0.18],
        tc: 1,
        rows: lines.map(({ entry, balance }) => [
          shownDate(entry, now),
          entry.hl ? `★ ${entry.t}` : entry.t,
          sum(entry.inn),
          sum(entry.out),
          formatSigned(balance),
        ]),
        foot: [
          "",
          "الإجمالي",
          formatSigned(totals.inn),
          formatSigned(totals.out),
          formatSigned(totals.balance),
        ],
      },
    ],
  };
}
