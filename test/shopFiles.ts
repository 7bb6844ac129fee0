import type { ImportKind } from "../src/core/records/imports.ts";

/** A small file as a shopkeeper brings it, and what it must bring into the books. */
export interface ShopFile {
  name: string;
  /** Cells are parted by "|", a merged cell leaves empty ones behind it. */
  lines: string[];
  /** What it is read as; without one it is none of the kinds that we read and gives no rows. */
  kind?: ImportKind;
  /**
   * What a new account or warehouse holds afterwards: owed by the customer, money in the box, or pieces in stock. The
   * balance before the first line counts too.
   */
  sum: number;
}

/** The file as a picker gives it. */
export const shopFile = ({ name, lines }: ShopFile) => new File([shopFileText(lines)], name);

const shopFileText = (lines: readonly string[]) =>
  lines
    .map((line) =>
      line
        .split("|")
        .map((cell) => cell.trim())
        .join("\t"),
    )
    .join("\r\n");

export const shopFiles: ShopFile[] = [
  {
    name: "محلات النور.csv",
    kind: "led",
    sum: 600,
    lines: [
      "م | التاريخ | البيان | مدين | دائن | الرصيد",
      "1 | 1/2/2026 | فاتورة 15 | 1,000 | | 1,000",
      "2 | 5/2/2026 | دفعة نقدي | | 400 | 600",
      " | | الإجمالي | 1,000 | 400 | 600",
    ],
  },
  {
    name: "بأرقام عربية.csv",
    kind: "led",
    sum: 1000.5,
    lines: [
      "التاريخ | البيان | عليه | له",
      "١/٢/٢٠٢٦ | فاتورة | ١٬٢٥٠٫٥٠ |",
      "٥/٢/٢٠٢٦ | دفعة | | ٢٥٠",
    ],
  },
  {
    name: "Al Nour Stores.csv",
    kind: "led",
    sum: 600,
    lines: [
      "Date | Description | Debit | Credit",
      "1/2/2026 | Invoice 15 | 1,000.00 |",
      "5/2/2026 | Payment | | 400.00",
    ],
  },
  {
    name: "نقط بين الآلاف.csv",
    kind: "led",
    sum: 1_251_000.5,
    lines: [
      "التاريخ | البيان | مدين | دائن",
      "23.12.2026 | فاتورة | 1.250.000 |",
      "24-Dec-26 | فاتورة | 1.250,50 |",
      "25 ديسمبر 2026 | دفعة | | 250",
    ],
  },
  {
    name: "بضاعة وحساب.csv",
    kind: "led",
    sum: 200,
    lines: [
      "التاريخ | الصنف | وارد | صادر | السعر | مدين | دائن",
      "1/2/2026 | أسمنت | | 10 | 20 | 200 |",
      " | رمل | | 2 | 50 | 100 |",
      "2/2/2026 | نقدي | | | | | 100",
      " | الاجمالي | | 12 | | 300 | 100",
    ],
  },
  {
    name: "من غير عناوين.csv",
    kind: "led",
    sum: 30,
    lines: ["5/1/2026 | بضاعة | 10 | | 5 | 50 |", "6/1/2026 | دفعة | | | | | 20"],
  },
  {
    name: "يومية الخزنة.csv",
    kind: "cash",
    sum: 200,
    lines: [
      "التاريخ | البيان | وارد | منصرف | الرصيد",
      "1/2/2026 | مبيعات | 300 | | 300",
      "2/2/2026 | كهرباء | | 100 | 200",
    ],
  },
  {
    name: "حساب البنك.csv",
    kind: "cash",
    sum: -300,
    lines: [
      "تاريخ العملية | الوصف | سحب | إيداع",
      "05/01/2026 | ماكينة | 500.00 |",
      "06/01/2026 | تحويل | | 200.00",
    ],
  },
  {
    name: "جرد المخزن.csv",
    kind: "stk",
    sum: 45,
    lines: [
      "م | كود الصنف | اسم الصنف | الوحدة | المورد | سعر الشراء | سعر البيع | الكمية",
      "1 | K7 | سكر | كيلو | شركة النور | 20 | 25 | 40",
      "2 | K8 | ملح | كيس | شركة النور | 2 | 3 | 5",
      " | | الإجمالي | | | | | 45",
    ],
  },
];
