import { appDisplayName } from "../../core/appInfo.ts";
import { type Cell, toCsv } from "../../core/paper/csv.ts";
import { todayDashed } from "../../core/paper/fileNames.ts";
import type { PrintBlock, PrintDocument, TableBlock } from "../../core/paper/printDocument.ts";
import { moneyText, currencySymbol } from "../../core/values/currencies.ts";
import { formatDayDate } from "../../core/values/dates.ts";
import { formatMoney, formatSigned } from "../../core/values/numbers.ts";
import type { AccountantNote } from "./accountantNotes.ts";
import { financialPosition } from "./cashFlow.ts";
import { customerAnalysis, purchaseDay } from "./customerAnalysis.ts";
import { handoverChecklist } from "./handoverChecklist.ts";
import { creditMarked, type PackData, type PackScope } from "./pack.ts";
import { packVat } from "./packVat.ts";
import { balanceTotals, owedSums, partyLedger, trialBalance } from "./trialBalance.ts";

/** What leaves the program: the books, the period, and what goes with them in words. */
export interface Pack {
  data: PackData;
  scope: PackScope;
  notes: readonly AccountantNote[];
  /** What the figures leave out, a line each. */
  gaps: readonly string[];
}

const kindWord = ({ sup }: { sup: boolean }) => (sup ? "مورد" : "عميل");
const checkWord = ({ ok }: { ok: boolean }) => (ok ? "سليم" : "يحتاج مراجعة");
const noteWord = ({ done }: AccountantNote) => (done ? "تم" : "مفتوحة");

const metaLines = ({ text, code }: PackScope) => [
  `الفترة: ${text}`,
  `العملة: ${code}`,
  `التاريخ: ${todayDashed().replaceAll("-", "/")}`,
];

const table = (
  title: string,
  head: string[],
  w: number[],
  rest: Partial<TableBlock>,
): TableBlock => ({
  k: "table",
  title,
  head,
  w,
  tc: 0,
  rows: [],
  ...rest,
});
const text = (s: string): PrintBlock => ({ k: "text", s });

export function packDocument({ data, scope, notes, gaps }: Pack): PrintDocument {
  const { code } = scope;
  const balances = trialBalance(data.parties, scope);
  const totals = balanceTotals(balances);
  const { receivable, payable } = owedSums(balances);
  const { sales, purchases, net, gaps: vatGaps } = packVat(data.docs, scope);
  const vatCells = ({ n, base, tax, tot }: typeof sales) => [
    String(n),
    ...[base, tax, tot].map(formatMoney),
  ];
  return {
    title: "حزمة المحاسب القانوني",
    meta: metaLines(scope),
    sign: ["توقيع المحاسب القانوني", "اعتماد صاحب النشاط"],
    blocks: [
      {
        k: "kv",
        strong: true,
        items: [
          ["العملة", code],
          ["مستحق لنا (عملاء)", moneyText(receivable, code)],
          ["مستحق علينا (موردين)", moneyText(payable, code)],
          ["مبيعات بالفواتير", `${sales.n} فاتورة · ${moneyText(sales.tot, code)}`],
          ["مشتريات بالفواتير", `${purchases.n} فاتورة · ${moneyText(purchases.tot, code)}`],
        ],
      },
      table(
        "ميزان المراجعة بالأرصدة",
        ["م", "الحساب", "النوع", "رصيد أول", "مدين", "دائن", "رصيد آخر"],
        [0.06, 0.28, 0.09, 0.14, 0.14, 0.14, 0.15],
        {
          tc: 1,
          rows: balances.map((row, i) => [
            String(i + 1),
            row.c.name,
            kindWord(row),
            creditMarked(row.op),
            formatMoney(row.db),
            formatMoney(row.cr),
            creditMarked(row.cl),
          ]),
          foot: [
            "",
            "الإجمالي",
            "",
            creditMarked(totals.op),
            formatMoney(totals.db),
            formatMoney(totals.cr),
            creditMarked(totals.cl),
          ],
        },
      ),
      table(
        "ضريبة القيمة المضافة (محسوبة من إجمالي الفاتورة ونسبة الضريبة المكتوبة عليها)",
        ["البند", "عدد", "قبل الضريبة", "الضريبة", "الإجمالي"],
        [0.3, 0.1, 0.2, 0.2, 0.2],
        {
          rows: [
            ["مبيعات (ضريبة مخرجات)", ...vatCells(sales)],
            ["مشتريات (ضريبة مدخلات)", ...vatCells(purchases)],
          ],
          foot: ["الصافي المستحق للمصلحة", "", "", creditMarked(net), ""],
        },
      ),
      ...[...gaps, ...vatGaps].map(text),
      table("قائمة المراجعة", ["البند", "الحالة"], [0.7, 0.3], {
        rows: handoverChecklist(data, scope.today).map((row) => [
          row.detail ? `${row.label} — ${row.detail}` : row.label,
          checkWord(row),
        ]),
      }),
      ...(notes.length > 0
        ? [
            table("ملاحظات المحاسب", ["الملاحظة", "التاريخ", "الحالة"], [0.65, 0.17, 0.18], {
              rows: notes.map((note) => [note.t, formatDayDate(note.d), noteWord(note)]),
            }),
          ]
        : []),
      text(
        "الأرقام من بيانات التطبيق كما هي. الضريبة تقدير حسابي من الفواتير المسجلة وليست إقرارًا ضريبيًا. مفيش قيود تسوية أو إقفال فترة في الملف ده.",
      ),
    ],
  };
}

export function statementsDocument({ data, scope, gaps }: Pack): PrintDocument {
  const { code } = scope;
  const position = financialPosition(data, trialBalance(data.parties, scope), scope);
  const { flows, totals, receivable, payable, stock, assets, net } = position;
  const { unpriced } = stock;
  const flowCells = ({ op, inn, out, cl }: typeof totals) => [
    formatSigned(op),
    formatMoney(inn),
    formatMoney(out),
    formatSigned(cl),
  ];
  return {
    title: "القوائم المالية المبسطة",
    meta: metaLines(scope),
    sign: ["توقيع المحاسب", "اعتماد صاحب النشاط"],
    blocks: [
      table(`قائمة المركز المالي في ${scope.endText} (${code})`, ["البند", "المبلغ"], [0.7, 0.3], {
        rows: [
          ["الأصول", ""],
          ["النقدية والبنوك والخزائن", formatSigned(totals.cl)],
          ["مستحق لنا (أرصدة العملاء المدينة)", formatMoney(receivable)],
          ["المخزون بمتوسط تكلفة الشراء (الرصيد الحالي)", formatMoney(stock.value)],
          ["إجمالي الأصول", formatSigned(assets)],
          ["الالتزامات", ""],
          ["مستحق علينا (الموردين والأرصدة الدائنة)", formatMoney(payable)],
          ["إجمالي الالتزامات", formatMoney(payable)],
        ],
        foot: [
          "صافي المركز (الأصول ناقص الالتزامات)",
          `${formatSigned(net)} ${currencySymbol(code)}`,
        ],
      }),
      table(
        `قائمة التدفقات النقدية للفترة ${scope.text}`,
        ["الخزينة", "رصيد أول", "وارد", "صادر", "رصيد آخر"],
        [0.3, 0.17, 0.17, 0.17, 0.19],
        {
          rows: flows.map((row) => [row.b.name, ...flowCells(row)]),
          foot: ["الإجمالي", ...flowCells(totals)],
        },
      ),
      text(
        [
          `للعلم: أوراق قبض معلقة ${moneyText(position.chequesIn, code)}، وأوراق دفع معلقة ${moneyText(position.chequesOut, code)}، وهي غير داخلة في الإجمالي فوق.`,
          ...(unpriced > 0
            ? [`${unpriced} صنف في المخزن من غير تكلفة شراء بنفس العملة مش محسوب قيمته.`]
            : []),
          "الأرقام من بيانات التطبيق كما هي، من غير قيود تسوية أو إهلاك. قائمة للمراجعة وليست قوائم مالية معتمدة.",
        ].join(" "),
      ),
      ...gaps.map(text),
    ],
  };
}

/** The whole pack with the ledger of every account, as lines of a spreadsheet: sums are numbers, with their sign. */
export function packSheet({ data, scope, notes, gaps }: Pack): Cell[][] {
  const balances = trialBalance(data.parties, scope);
  const totals = balanceTotals(balances);
  const { sales, purchases, net, gaps: vatGaps } = packVat(data.docs, scope);
  const vatLine = (name: string, { n, base, tax, tot }: typeof sales) => [name, n, base, tax, tot];
  return [
    [appDisplayName],
    ["حزمة المحاسب القانوني"],
    ["الفترة", scope.text, "العملة", scope.code],
    [],
    ["ميزان المراجعة"],
    ["الحساب", "النوع", "رصيد أول", "مدين", "دائن", "رصيد آخر"],
    ...balances.map((row) => [row.c.name, kindWord(row), row.op, row.db, row.cr, row.cl]),
    ["الإجمالي", "", totals.op, totals.db, totals.cr, totals.cl],
    [],
    ["الضريبة"],
    ["البند", "عدد", "قبل الضريبة", "الضريبة", "الإجمالي"],
    vatLine("مبيعات", sales),
    vatLine("مشتريات", purchases),
    ["الصافي", "", "", net, ""],
    ...[...gaps, ...vatGaps].map((line) => [line]),
    [],
    ["دفتر الأستاذ"],
    ["الحساب", "التاريخ", "البيان", "مدين", "دائن", "الرصيد"],
    ...data.parties.flatMap((party) => {
      if (party.cur !== scope.code) return [];
      const { opening, rows } = partyLedger(party, scope);
      if (opening === 0 && rows.length === 0) return [];
      return [
        [party.name, "", "رصيد أول المدة", "", "", opening],
        ...rows.map(({ d, n, db, cr, b }) => [party.name, d, n, db, cr, b]),
      ];
    }),
    [],
    ["قائمة المراجعة"],
    ...handoverChecklist(data, scope.today).map((row) => [row.label, checkWord(row), row.detail]),
    ...(notes.length > 0
      ? [
          [],
          ["ملاحظات المحاسب"],
          ...notes.map((note) => [note.t, formatDayDate(note.d), noteWord(note)]),
        ]
      : []),
  ];
}

/** Every customer of the currency with what he bought. */
export const customerCsv = ({ data, scope, gaps }: Omit<Pack, "notes">) =>
  toCsv([
    ["العميل", "مبيعات الفترة", "عدد الفواتير", "آخر شراء"],
    ...customerAnalysis(data.parties, data.docs, scope).rows.map(({ c, sales, n, last }) => [
      c.name,
      sales,
      n,
      last === undefined ? "مفيش" : purchaseDay(last),
    ]),
    ...gaps.map((line) => [line]),
  ]);
