import { beforeAll, expect, test } from "vitest";

import { cashBox, cashEntry, documentRecord, entry, party } from "../../test/builders.ts";
import { writtenRows } from "../core/paper/reportModel.ts";
import type { CashBox } from "../core/records/cash.ts";
import type { Party } from "../core/records/party.ts";
import { cashBalance, partyBalance } from "../core/values/balances.ts";
import { setBaseCurrency } from "../core/values/currencies.ts";
import { formatDayMonthYear, isoDate } from "../core/values/dates.ts";
import { cashFlow } from "./accountant/cashFlow.ts";
import { packScope } from "./accountant/pack.ts";
import { packVat } from "./accountant/packVat.ts";
import { trialBalance } from "./accountant/trialBalance.ts";
import { buildReport } from "./buildReport.ts";

const now = new Date(2026, 11, 31, 18);
const inPiastres = (amount: number) => Math.round(amount * 100);
const timeOf = ({ d }: { d: string }) => {
  const [day, month, year] = d.split("/").map(Number);
  return new Date(year!, month! - 1, day).getTime();
};

/** Books of two years that are always the same for a seed. */
function generatedBooks(seed: number) {
  let state = seed;
  const below = (limit: number) => (state = (state * 48_271) % 2_147_483_647) % limit;
  const amount = () => below(5_000_000) / 100;
  const d = () => `${1 + below(28)}/${1 + below(12)}/${2025 + below(2)}`;
  const many = <Made>(make: (i: number) => Made) => Array.from({ length: 12 }, (_, i) => make(i));
  const cur = () => ["EGP", "USD"][below(2)]!;
  const parties = many((i) =>
    party({
      id: `c-${i}`,
      cur: cur(),
      ...(i % 3 === 0 && { k: "s" as const }),
      e: many((n) => entry({ id: `e-${i}-${n}`, d: d(), db: amount(), cr: amount() })),
    }),
  );
  const cash = many((i) =>
    cashBox({
      id: `k-${i}`,
      cur: cur(),
      e: many((n) => cashEntry({ id: `ce-${i}-${n}`, d: d(), inn: amount(), out: amount() })),
    }),
  );
  const docs = many((i) =>
    documentRecord({
      id: `doc-${i}`,
      d: d(),
      cur: cur(),
      kind: below(2) ? "inv" : "pinv",
      vr: below(2) * 14,
      total: amount(),
    }),
  );
  const days = [timeOf({ d: d() }), timeOf({ d: d() })].sort((a, b) => a - b);
  return { parties, cash, docs, start: new Date(days[0]!), end: new Date(days[1]!) };
}

/** Line by line in whole piastres: nothing is remembered, and no fraction is lost. */
function recount<Line extends { d: string }>(
  lines: readonly Line[],
  { start, end }: { start: Date; end: Date },
  read: (line: Line) => readonly [number, number],
) {
  const sums = { before: 0, inn: 0, out: 0 };
  for (const line of lines) {
    const time = timeOf(line);
    const [inn, out] = read(line).map(inPiastres) as [number, number];
    if (time < start.getTime()) sums.before += inn - out;
    else if (time <= end.getTime()) {
      sums.inn += inn;
      sums.out += out;
    }
  }
  return [sums.before, sums.inn, sums.out, sums.before + sums.inn - sums.out];
}

const ofParty = (account: Party, period: { start: Date; end: Date }) =>
  recount(account.e, period, ({ db, cr }) => [db, cr]);
const ofBox = (box: CashBox, period: { start: Date; end: Date }) =>
  recount(box.e, period, ({ inn, out }) => [inn, out]);
const read = (texts: readonly string[]) =>
  texts.map((text) => inPiastres(Number(text.replaceAll(",", ""))));

beforeAll(() => setBaseCurrency("EGP"));

test.each([1, 20, 300, 4000, 50_000])(
  "sums agree to the piastre with a slow recount (%i)",
  (seed) => {
    const { parties, cash, docs, ...period } = generatedBooks(seed);
    const scope = packScope(isoDate(period.start), isoDate(period.end), "EGP", now);
    const own = <Held extends { cur: string }>(list: readonly Held[]) =>
      list.filter(({ cur }) => cur === "EGP");

    const balances = trialBalance(parties, scope);
    expect(balances.map(({ op, db, cr, cl }) => [op, db, cr, cl].map(inPiastres))).toEqual(
      own(parties)
        .map((account) => ofParty(account, period))
        .filter((sums) => sums.some(Boolean)),
    );
    const flows = cashFlow(cash, scope);
    expect(flows.map(({ op, inn, out, cl }) => [op, inn, out, cl].map(inPiastres))).toEqual(
      own(cash).map((box) => ofBox(box, period)),
    );
    const invoices = own(docs).filter(
      (document) => timeOf(document) >= +period.start && timeOf(document) <= +period.end,
    );
    const { sales, purchases } = packVat(docs, scope);
    expect(inPiastres(sales.tot + purchases.tot)).toBe(
      invoices.reduce((sum, { total }) => sum + inPiastres(total), 0),
    );

    const data = { parties, cash, docs, inv: [], deals: [], ships: [], rate: null };
    const [from, to] = [formatDayMonthYear(period.start), formatDayMonthYear(period.end)];
    const boxes = buildReport("cash", from, to, data, now).secs[0]!;
    expect(writtenRows(boxes).map((row) => read(row.slice(2, 6)))).toEqual(
      cash.map((box) => ofBox(box, period)),
    );
    const consolidated = buildReport("cons", "", "", data, now).secs.flatMap(writtenRows);
    const sum = (amounts: readonly number[]) => amounts.reduce((all, amount) => all + amount, 0);
    expect(sum(consolidated.map((row) => read([row[3]!])[0]!))).toBe(
      sum(parties.map((account) => inPiastres(partyBalance(account)))),
    );
    const closing = writtenRows(buildReport("cash", "", "", data, now).secs[0]!).map(
      (row) => row[5]!,
    );
    expect(read(closing)).toEqual(cash.map((box) => inPiastres(cashBalance(box))));
  },
);
