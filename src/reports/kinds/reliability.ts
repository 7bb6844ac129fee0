import type { Party } from "../../core/records/party.ts";
import { type CollectionSettings, defaultCollectionSettings } from "../../core/records/settings.ts";
import { sumBy } from "../../core/values/numbers.ts";
import { ledgerDays } from "../../core/values/recordDays.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { hasCollectionTerms } from "../../parties/collectionAlerts.ts";
import type { ReportBuilder, ReportReading } from "../reportFrame.ts";

/** In the order in which they are listed: who needs a look comes first. */
const verdicts = ["متأخر", "متوسط", "محتاج مدة تحصيل", "بيانات قليلة", "منتظم"] as const;
type Verdict = (typeof verdicts)[number];

/** How promptly each customer has paid. */
export const reliability: ReportBuilder = (frame, { parties, ct }) => {
  const hasTerms = Boolean(ct && (hasCollectionTerms(ct) || Object.keys(ct.per).length > 0));
  const rows = parties
    .flatMap((party) => {
      if (party.k === "s") return [];
      const { delays, open } = payments(party, frame.today);
      if (delays.length === 0 && open.length === 0) return [];
      const term = hasTerms ? termOf(party, ct) : undefined;
      const onTime = delays.filter((delay) => term !== undefined && delay <= term).length;
      const late = open.filter((day) => term !== undefined && frame.today - day > term).length;
      const verdict = judge(delays.length, onTime, late, term);
      return [{ party, delays, open, term, onTime, late, verdict }];
    })
    .sort((a, b) => verdicts.indexOf(a.verdict) - verdicts.indexOf(b.verdict) || b.late - a.late);
  return frame.close(
    "التزام العملاء بالسداد",
    "من الحركة المسجلة بس. للقراءة قبل ما تدّي ائتمان جديد.",
    [
      {
        h: "العملاء",
        head: [
          "العميل",
          "فواتير اتسددت",
          "متوسط أيام السداد",
          "سددوا في الميعاد",
          "مفتوحة",
          "مفتوحة متأخرة",
          "الحكم",
        ],
        rows: rows.map(({ party, delays, open, term, onTime, late, verdict }) => () => [
          party.name,
          String(delays.length),
          String(delays.length && Math.round(sumBy(delays, (delay) => delay) / delays.length)),
          term === undefined ? "-" : `${onTime}/${delays.length}`,
          String(open.length),
          term === undefined ? "-" : String(late),
          verdict,
        ]),
        cols: ["name", "sum", "sum", "text", "sum", "sum", "tag"],
      },
    ],
    [
      "الحساب من تواريخ الفواتير والدفعات المسجلة بس (الدفعة بتسدد أقدم فاتورة أول). بند من غير تاريخ مفهوم مش داخل. التصنيف محتاج 3 فواتير مسددة على الأقل.",
      ...(hasTerms
        ? []
        : [
            "مدة التحصيل لسه ما اتأكدتش من «موعد التحصيل التلقائي» في تقرير أرصدة العملاء، فمفيش حكم متأخر/منتظم، بس متوسط أيام السداد.",
          ]),
    ],
    rows.length === 0
      ? []
      : [
          {
            label: "العملاء",
            value: String(rows.length),
            parts: verdicts
              .map((label) => ({
                label,
                value: String(rows.filter(({ verdict }) => verdict === label).length),
              }))
              .filter(({ value }) => value !== "0"),
          },
        ],
  );
};

function termOf(
  { id }: Party,
  ct: CollectionSettings = defaultCollectionSettings,
): number | undefined {
  const own = ct.per[id] ?? 0;
  if (own > 0) return own;
  return hasCollectionTerms(ct) ? ct.def : undefined;
}

function judge(settled: number, onTime: number, late: number, term: number | undefined): Verdict {
  if (settled < 3) return "بيانات قليلة";
  if (term === undefined) return "محتاج مدة تحصيل";
  const share = onTime / settled;
  if (share >= 0.8 && late === 0) return "منتظم";
  return share < 0.5 || late > 1 ? "متأخر" : "متوسط";
}

/** Less than half a cent is settled. */
const settledRest = 0.004;

export const readPayments: ReportReading = ({ today }, { parties }) =>
  parties.map((party) => () => payments(party, today));

/** After how many days each settled invoice was paid, and the days of the open ones. */
const payments = rememberLast((party: Party, today: number) => {
  const days = ledgerDays(party, today);
  const dated = party.e
    .flatMap(({ db, cr }, i) => {
      const day = days[i];
      return day === undefined ? [] : [{ day, db, cr }];
    })
    .sort((a, b) => a.day - b.day);
  const delays: number[] = [];
  const open: { day: number; rest: number }[] = [];
  let next = 0;
  // Paid in advance: it settles the next invoices on their own day.
  let left = 0;
  const settle = (day: number) => {
    while (left > settledRest && next < open.length) {
      const invoice = open[next]!;
      const part = Math.min(left, invoice.rest);
      left -= part;
      invoice.rest -= part;
      if (invoice.rest > settledRest) break;
      delays.push(Math.max(0, day - invoice.day));
      next++;
    }
  };
  for (const { day, db, cr } of dated) {
    if (db > 0) {
      open.push({ day, rest: db });
      settle(day);
    }
    if (cr > 0) {
      left += cr;
      settle(day);
    }
  }
  return { delays, open: open.slice(next).map((invoice) => invoice.day) };
});
