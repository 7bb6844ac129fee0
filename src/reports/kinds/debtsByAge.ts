import type { ReportSection } from "../../core/paper/reportModel.ts";
import type { Party } from "../../core/records/party.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { currencyName } from "../../core/values/currencies.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { undatedDays } from "../../core/values/vocabulary.ts";
import { openInvoices } from "../../parties/debtAges.ts";
import {
  plain,
  plainOrDash,
  type ReportBand,
  type ReportBuilder,
  type ReportFrame,
  type ReportReading,
  signed,
} from "../reportFrame.ts";

const ages = [
  { label: "0-30", until: 30 },
  { label: "31-60", until: 60 },
  { label: "61-90", until: 90 },
  { label: "أكثر من 90", until: Infinity },
];

/** How long debts have been open: customers' to us, and ours to suppliers. */
export const debtsByAge: ReportBuilder = (frame, { parties }) => {
  const customers = ageSection(frame, parties, false);
  const suppliers = ageSection(frame, parties, true);
  return frame.close(
    "أعمار الديون",
    `بتاريخ ${frame.todayText}`,
    [customers.section, suppliers.section],
    [
      "بيتم سداد أقدم الفواتير أول بأول (الأقدم أولا) من الدفعات المسجلة. الحركة بدون تاريخ مفهوم بتتحسب في أكبر عمر.",
    ],
    [...customers.bands, ...suppliers.bands],
  );
};

function ageSection(frame: ReportFrame, parties: readonly Party[], isSupplierSide: boolean) {
  const { convert, inBase, unit } = frame;
  const rows = parties.flatMap((party) => {
    if ((party.k === "s") !== isSupplierSide) return [];
    const debt = partyAges(party, frame.now.getTime());
    if (debt.total === 0 && debt.advance === 0) return [];
    const worth = debt.sums.map((sum) => convert(sum, party.cur));
    return [{ party, ...debt, worth, whole: sumBy(worth, (sum) => sum) }];
  });
  const foot = ages.map((_, age) => round2(sumBy(rows, ({ worth }) => worth[age]!)));
  const total = round2(sumBy(rows, ({ whole }) => whole));
  const h = isSupplierSide ? "مستحقات الموردين (علينا)" : "ديون العملاء (لنا)";
  const labels = ages.map(({ label }) => label);
  const section: ReportSection = {
    h,
    head: ["الاسم", "العملة", ...labels, "الإجمالي", "دفعات زيادة", inBase("الإجمالي")],
    rows: rows.map(({ party, sums, total: open, advance, whole }) => () => [
      party.name,
      currencyName(party.cur),
      ...sums.map(plainOrDash),
      plain(open),
      plainOrDash(advance),
      signed(whole),
    ]),
    foot: [inBase("الإجمالي"), "", ...foot.map(signed), "", "", signed(total)],
    cols: ["name", "word", "sum", "sum", "sum", "sum", "key", "sum", "key"],
  };
  const bands: ReportBand[] =
    total > 0
      ? [
          {
            label: h,
            value: signed(total),
            unit,
            ages: labels.map((label, age) => ({ label, sum: foot[age]! })),
          },
        ]
      : [];
  return { section, bands };
}

export const readAges: ReportReading = ({ now }, { parties }) =>
  parties.map((party) => () => partyAges(party, now.getTime()));

/** Open amounts by age, and what was paid over them. */
const partyAges = rememberLast((party: Party, day: number) => {
  const isSupplier = party.k === "s";
  const sums = ages.map(() => 0);
  for (const { rest, days } of openInvoices(party, isSupplier, day)) {
    const age = ages.findIndex(({ until }) => (days ?? undatedDays) <= until);
    sums[age]! += rest;
  }
  const rounded = sums.map(round2);
  const balance = partyBalance(party);
  return {
    sums: rounded,
    total: round2(sumBy(rounded, (sum) => sum)),
    advance: Math.max(0, isSupplier ? balance : -balance),
  };
});
