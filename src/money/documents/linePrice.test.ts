import { expect, test } from "vitest";

import { documentRecord, item } from "../../../test/builders.ts";
import type { DocumentKind } from "../../core/records/document.ts";
import { setBaseCurrency } from "../../core/values/currencies.ts";
import { blankLine, convertedForm, emptyDocumentForm, type LineForm } from "./documentForm.ts";
import { pricedLine } from "./linePrice.ts";

setBaseCurrency("EGP");

const items = [item({ sp: 40 }), item({ id: "i-2", name: "رز", sp: 25 })];
const priceOf = (line: Partial<LineForm>, kind: DocumentKind = "inv", cur = "EGP") =>
  pricedLine({ ...blankLine(), n: "سكر", ...line }, { kind, cur }, items).p;

test.each<[string, DocumentKind, Partial<LineForm>, string]>([
  ["a typed price stays", "inv", { p: "30", own: "25" }, "30"],
  ["one that came with other goods goes", "inv", { p: "25", own: "25" }, "40"],
  ["a sale price is none of a purchase", "pinv", { p: "40", own: "40" }, ""],
  ["nor of goods that come back", "sret", { p: "40", own: "40" }, ""],
])("%s", (_, kind, line, price) => {
  expect(priceOf(line, kind)).toBe(price);
});

test("a quoted price stays with its goods and in its currency", () => {
  const quoted = documentRecord({ kind: "qt", lines: [{ id: "i-1", n: "سكر", q: 1, p: 35 }] });
  const [line] = convertedForm(emptyDocumentForm(), quoted).lines;
  expect(priceOf(line!)).toBe("35");
  expect(priceOf({ ...line, id: "i-2", n: "رز" })).toBe("25");
  expect(priceOf(line!, "inv", "USD")).toBe("");
});
