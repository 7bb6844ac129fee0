import { expect, test } from "vitest";

import { loadEnglish } from "../../core/language/translate.ts";
import type { Document, DocumentKind } from "../../core/records/document.ts";
import {
  documentTitle,
  documentTotalLabel,
  isItemDocument,
  isPurchaseDocument,
  isReturnDocument,
  isStockDocument,
} from "./documentKinds.ts";
import { documentNumber } from "./documentNumber.ts";
import {
  balanceAfterDocument,
  documentCashAmount,
  documentLedgerSums,
  documentTotals,
  paymentStatus,
} from "./documentTotals.ts";

await loadEnglish();

test.each([
  {
    name: "discount, then VAT",
    lines: [
      [2, 10],
      [1, 5.5],
    ],
    disc: 5.5,
    vat: 14,
    totals: [25.5, 20, 2.8, 22.8],
  },
  { name: "discount above the goods", lines: [[1, 10]], disc: 11, vat: 14, totals: [10, 0, 0, 0] },
  { name: "discount below 0", lines: [[1, 100]], disc: -50, vat: 0, totals: [100, 100, 0, 100] },
  { name: "voucher", lines: [], disc: 0, vat: 0, totals: [0, 0, 0, 0] },
  {
    name: "weighed goods",
    lines: [
      [0.125, 3.3],
      [1.005, 10],
    ],
    disc: 0,
    vat: 14,
    totals: [10.46, 10.46, 1.46, 11.92],
  },
])("totals: $name", ({ lines, disc, vat, totals }) => {
  const rows = lines.map(([q = 0, p = 0]) => ({ q, p }));
  const [sub, base, tax, total] = totals;
  expect(documentTotals(rows, disc, vat)).toEqual({ sub, base, vat: tax, total });
});

const all: DocumentKind[] = ["inv", "pinv", "qt", "sret", "pret", "rcpt", "pay"];

test.each([
  { test: isItemDocument, kinds: ["inv", "pinv", "qt", "sret", "pret"] },
  { test: isStockDocument, kinds: ["inv", "pinv", "sret", "pret"] },
  { test: isPurchaseDocument, kinds: ["pinv", "pret"] },
  { test: isReturnDocument, kinds: ["sret", "pret"] },
])("$test.name", ({ test: is, kinds }) => {
  expect(all.filter((kind) => is({ kind }))).toEqual(kinds);
});

test.each<[DocumentKind, { db: number; cr: number }, cash: number, balance: number]>([
  ["inv", { db: 100, cr: 30 }, 30, 120],
  ["pinv", { db: 30, cr: 100 }, 30, -20],
  ["sret", { db: 30, cr: 100 }, 30, -20],
  ["pret", { db: 100, cr: 30 }, 30, 120],
  ["rcpt", { db: 0, cr: 100 }, 100, -50],
  ["pay", { db: 100, cr: 0 }, 100, 150],
])("%s of 100 in an account of 50", (kind, sums, cash, balance) => {
  const document = { kind, total: 100, paid: kind === "rcpt" || kind === "pay" ? 0 : 30 };
  expect(documentLedgerSums(document)).toEqual(sums);
  expect(documentCashAmount(document)).toBe(cash);
  expect(balanceAfterDocument(document, 50)).toBe(balance);
});

test("a quotation leaves account and cash alone", () => {
  const quotation = { kind: "qt", total: 100, paid: 0 } as const;
  expect(balanceAfterDocument(quotation, 50)).toBe(50);
  expect(documentCashAmount(quotation)).toBe(0);
});

test.each([
  ["inv", 99.996, "cash"],
  ["inv", 0.004, "credit"],
  ["pinv", 40, "part"],
  ["inv", undefined, "na"],
  ["qt", 0, "vch"],
  ["sret", 100, "vch"],
  ["pay", 0, "vch"],
])("%s of 100 with %s paid is %s", (kind, paid, status) => {
  expect(paymentStatus({ kind, paid, total: 100 } as Document)).toBe(status);
});

const numbered = (...numbers: string[]) =>
  numbers.map((no) => ({ no, kind: no.startsWith("ف") ? ("inv" as const) : ("rcpt" as const) }));

test.each<{ name: string; kind: DocumentKind; live: string[]; no: string }>([
  { name: "the first", kind: "rcpt", live: ["ف-0001"], no: "س-0001" },
  {
    name: "behind three",
    kind: "inv",
    live: ["ف-0001", "ف-0002", "س-0001", "ف-0003"],
    no: "ف-0004",
  },
  { name: "the last was deleted", kind: "inv", live: ["ف-0001", "ف-0002"], no: "ف-0003" },
  { name: "one between was deleted", kind: "inv", live: ["ف-0001", "ف-0003"], no: "ف-0004" },
  { name: "two in a row are taken", kind: "inv", live: ["ف-0003", "ف-0004"], no: "ف-0005" },
])("number: $name", ({ kind, live, no }) => {
  expect(documentNumber(kind, numbered(...live))).toBe(no);
});

test("numbers grow beyond four digits", () => {
  const invoices = numbered(...Array.from({ length: 9999 }, (_, i) => `ف-${i}`));
  expect(documentNumber("inv", invoices)).toBe("ف-10000");
});

test("titles in both languages", () => {
  expect(all.map((kind) => documentTitle({ kind }, "en"))).toEqual([
    "Invoice",
    "Purchase invoice",
    "Price quotation",
    "Sales return",
    "Purchase return",
    "Receipt voucher",
    "Cash payment voucher",
  ]);
  expect(documentTitle({ kind: "new" as DocumentKind })).toBe("سند قبض");
  expect(documentTotalLabel({ kind: "pret" })).toBe("إجمالي المرتجع");
});
