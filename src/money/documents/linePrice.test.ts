import { expect, test } from "vitest";

import { documentRecord, entry, item, party } from "../../../test/builders.ts";
import type { DocumentKind } from "../../core/records/document.ts";
import { setBaseCurrency } from "../../core/values/currencies.ts";
import type { DocumentGround } from "./documentDraft.ts";
import { blankLine, convertedForm, emptyDocumentForm, type LineForm } from "./documentForm.ts";
import { pricedLines } from "./linePrice.ts";

setBaseCurrency("EGP");

const atTill = (name: string, p: number) =>
  entry({ id: `e-${name}-${p}`, ts: 7, t: `كاشير - ${name}`, qo: 2, db: 2 * p, p });
const byInvoice = entry({ id: "e-9", t: "فاتورة رقم ف-0001", db: 34 });
const lines = [34, 0].map((p) => ({ id: "i-1", n: "سكر", q: 1, p })); // and a gift
const invoice = documentRecord({ eids: ["e-9"], lines });
const inSale = documentRecord({ id: "doc-2", eids: ["e-8"], lines, disc: 17 });
const reduced = entry({ id: "e-8", t: "فاتورة رقم ف-0002", db: 17 });
const ground: DocumentGround = {
  parties: [],
  boxes: [],
  items: [item({ sp: 40 }), item({ id: "i-2", name: "رز", sp: 25 })],
  whs: [],
  vatRate: 0,
  documents: [invoice, inSale],
};
const pricesOf = (kind: DocumentKind, customer = party(), typed: Partial<LineForm>[] = [{}]) => {
  const form = { ...emptyDocumentForm(), pid: customer.id };
  form.lines = typed.map((line) => ({ ...blankLine(), n: "سكر", ...line }));
  return pricedLines(kind, form, { ...ground, parties: [customer] }).map(({ p }) => p);
};

test.each([
  { bought: "at the till", e: [byInvoice, atTill("سكر", 28), atTill("شاي", 9)], price: "28" },
  { bought: "by invoice", e: [atTill("سكر", 28), byInvoice], price: "34" },
  { bought: "in a sale", e: [atTill("سكر", 28), reduced], price: "17" },
  {
    bought: "at the till with a discount",
    e: [reduced, atTill("شاي", 44), atTill("سكر", 28), entry({ ts: 7, t: "خصم - كاشير", cr: 36 })],
    price: "21",
  },
  { bought: "elsewhere", e: [atTill("سكر نبات", 20)], price: "40" },
])("goods that were $bought come back at $price", ({ e, price }) => {
  expect(pricesOf("sret", party({ e }))).toEqual([price]);
  expect(pricesOf("inv", party({ e }))).toEqual(["40"]);
});

test("goods scanned into the return of an invoice leave its discount to the paper", () => {
  const customer = party({ e: [reduced] });
  const form = { ...convertedForm(emptyDocumentForm(), inSale), pid: customer.id };
  form.lines = [{ ...blankLine(), n: "سكر" }];
  const [line] = pricedLines("sret", form, { ...ground, parties: [customer] });
  expect(line?.p).toBe("34");
});

test.each<[string, DocumentKind, Partial<LineForm>, string]>([
  ["a typed price stays", "inv", { p: "30", own: "25" }, "30"],
  ["one that came with other goods goes", "inv", { p: "25", own: "25" }, "40"],
  ["a sale price is none of a purchase", "pinv", { p: "40", own: "40" }, ""],
])("%s", (_, kind, line, price) => {
  expect(pricesOf(kind, party(), [line])).toEqual([price]);
});

test("a quoted price stays with its goods and in its currency", () => {
  const quoted = documentRecord({ kind: "qt", lines: [{ id: "i-1", n: "سكر", q: 1, p: 35 }] });
  const [line] = convertedForm(emptyDocumentForm(), quoted).lines;
  const others = { ...line, id: "i-2", n: "رز" };
  expect(pricesOf("inv", party(), [{ ...line }, others])).toEqual(["35", "25"]);
  expect(pricesOf("inv", party({ cur: "USD" }), [{ ...line }])).toEqual([""]);
});
