import { expect, test } from "vitest";

import { documentRecord, entry, item, party } from "../../../test/builders.ts";
import { paidPrice } from "./paidPrice.ts";

const atTill = (name: string, p: number) =>
  entry({ id: `e-${name}-${p}`, t: `كاشير - ${name}`, qo: 2, db: 2 * p, p });
const byInvoice = entry({ id: "e-9", t: "فاتورة رقم ف-0001", db: 34 });
const lines = [34, 0].map((p) => ({ id: "i-1", n: "سكر", q: 1, p })); // and a gift
const invoice = documentRecord({ eids: ["e-9"], lines });

test.each([
  { bought: "at the till", e: [byInvoice, atTill("سكر", 28), atTill("شاي", 9)], price: 28 },
  { bought: "by invoice", e: [atTill("سكر", 28), byInvoice], price: 34 },
  { bought: "elsewhere", e: [atTill("سكر نبات", 20)], price: undefined },
])("goods that were $bought come back at $price", ({ e, price }) => {
  const customer = party({ e });
  expect(paidPrice({ kind: "sret", party: customer }, item(), [invoice])).toBe(price);
  expect(paidPrice({ kind: "inv", party: customer }, item(), [invoice])).toBeUndefined();
});
