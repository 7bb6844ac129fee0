import type { ReportSection } from "../../core/paper/reportModel.ts";
import type { Party } from "../../core/records/party.ts";
import { defaultCollectionSettings } from "../../core/records/settings.ts";
import { currencyName } from "../../core/values/currencies.ts";
import { addDays, dateOfDay, formatDayMonthYear } from "../../core/values/dates.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { ledgerDays } from "../../core/values/recordDays.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { earliestDues, hasCollectionTerms, lastDebitDay } from "../../parties/collectionAlerts.ts";
import {
  plain,
  type ReportBuilder,
  type ReportData,
  type ReportFrame,
  type ReportReading,
  signed,
} from "../reportFrame.ts";

const sideOf = (balance: number) => {
  if (balance > 0) return "عليه (لنا)";
  return balance < 0 ? "له (علينا)" : "متزن";
};

/** What everybody owed on a day, and when it is expected. */
export const balances: ReportBuilder = (frame, data) => {
  const { convert, inBase, asOf, today, unit } = frame;
  const { ct = defaultCollectionSettings, parties } = data;
  const dateOf = collectionDates(frame, data);

  const figures = parties.map((party) => {
    const balance = balanceOn(party, asOf, today);
    return { party, balance, worth: convert(balance, party.cur) };
  });
  const sideRows = (isSupplier: boolean) =>
    figures.filter(({ party }) => (party.k === "s") === isSupplier);
  const [customers, suppliers] = [sideRows(false), sideRows(true)];
  const worthOf = (rows: typeof figures) => round2(sumBy(rows, ({ worth }) => worth));
  const totals = { customers: worthOf(customers), suppliers: worthOf(suppliers) };

  const cells = ({ party, balance }: (typeof figures)[number]) => [
    party.name,
    party.ph || "-",
    currencyName(party.cur),
    plain(balance),
    sideOf(balance),
  ];
  const head = ["الاسم", "التليفون", "العملة", "الرصيد", "الحالة"];
  const worthTitle = inBase(frame.baseName);
  const secs: ReportSection[] = [
    {
      h: "العملاء",
      head: [...head, "موعد التحصيل", worthTitle],
      rows: customers.map((row) => () => [
        ...cells(row),
        dateOf(row.party, row.balance),
        signed(row.worth),
      ]),
      foot: ["الإجمالي", "", "", "", "", "", signed(totals.customers)],
      w: [0.17, 0.15, 0.08, 0.12, 0.12, 0.23, 0.13],
      cols: ["name", "text", "word", "key", "side", "word", "key"],
    },
    {
      h: "الموردين",
      head: [...head, worthTitle],
      rows: suppliers.map((row) => () => [...cells(row), signed(row.worth)]),
      foot: ["الإجمالي", "", "", "", "", signed(totals.suppliers)],
      w: [0.22, 0.17, 0.1, 0.18, 0.17, 0.16],
      cols: ["name", "text", "word", "key", "side", "key"],
    },
  ];
  const band = (name: string, sum: number) => ({
    label: `${name}: ${sideOf(sum)}`,
    value: plain(sum),
    unit,
  });
  return frame.close(
    "أرصدة العملاء والموردين",
    `الأرصدة حتى ${frame.asOfText}`,
    secs,
    [
      "موعد التحصيل: الموعد المسجل في «مواعيد التحصيل» لو موجود (مسجل).",
      hasCollectionTerms(ct)
        ? `غير كده بيتحسب من تاريخ آخر فاتورة على العميل + مدة السداد اللي سجلتها (${defaultTerm(ct)} يوم).`
        : "العميل اللي مالوش موعد مسجل ولا مدة سداد متسجلة بيظهر له تاريخ (تقديري) من مدة افتراضية مؤقتة، وده مش موعد متفق عليه ومفيش عليه تنبيه.",
      "التاريخ اللي اتكتب بإيدك بيظهر جنبه (معدّل).",
    ],
    [
      {
        ...band("العملاء", totals.customers),
        parts: [band("الموردين", totals.suppliers)],
      },
    ],
  );
};

const balanceOn = rememberLast((party: Party, asOf: number, today: number) => {
  const days = ledgerDays(party, today);
  let sum = 0;
  party.e.forEach(({ db, cr }, i) => {
    if ((days[i] ?? asOf) <= asOf) sum += db - cr;
  });
  return round2(sum);
});

export const readBalances: ReportReading = ({ asOf, today }, { parties }) =>
  parties.map((party) => () => balanceOn(party, asOf, today));

const defaultTerm = ({ def }: { def: number }) => (def > 0 ? def : defaultCollectionSettings.def);

/** When a customer's balance is to be collected, in words: typed, registered, or worked out from the last debit. */
function collectionDates(
  { now, today, asOf }: ReportFrame,
  { ct = defaultCollectionSettings, dues = [] }: ReportData,
) {
  const registered = earliestDues(dues, now.getTime());
  const isAgreed = hasCollectionTerms(ct);
  return (party: Party, balance: number): string => {
    if (balance <= 0) return "-";
    const typed = (ct.ov[party.id] ?? "").trim();
    if (typed) return `${typed} (معدّل)`;
    const due = registered.get(party.id);
    if (due) return `${formatDayMonthYear(due)} (مسجل)`;
    const last = dateOfDay(lastDebitDay(party, asOf, today));
    if (!last) return "-";
    const own = ct.per[party.id] ?? 0;
    const date = formatDayMonthYear(addDays(last, own > 0 ? own : defaultTerm(ct)));
    return own > 0 || isAgreed ? date : `${date} (تقديري)`;
  };
}
