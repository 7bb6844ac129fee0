/*
 * Checks how typed numbers are read and priced, how invoices are made and copied, and that message
 * and print document give the same totals. The tests share one line, one store and one invoice,
 * and vary them by spreading instead of changing them. Ids come from a counting helper and the
 * date is fixed, so the expected texts do not depend on the day of the run.
 */
import { expect, test } from "vitest";

import { countingIds } from "../../../test/builders.ts";
import {
  emptyExportInvoices,
  emptyExportLine,
  normalizeExportInvoices,
} from "../../core/records/exportInvoice.ts";
import { exportInvoicePrint, exportInvoiceText } from "./exportInvoicePaper.ts";
import {
  bagsText,
  copyExportInvoice,
  exportInvoiceTotals,
  exportLineTotals,
  hasUnclearNumber,
  newExportInvoice,
  readExportDate,
} from "./exportInvoices.ts";

/**
 * 40 bags of 25 kg make 1,000 kg, exactly one ton, so a price per ton is also the line total.
 */
const line = { ...emptyExportLine, b: "40", kpb: "25 kg", d: "Sesame", p: "420" };
/**
 * The blank line in the address and the empty bank fields are there to be dropped from the
 * message.
 */
const store = {
  ...emptyExportInvoices,
  sell: { n: "Nile Co", a: "Cairo\n\nEgypt", email: "info@example.com" },
  banks: [{ id: "xb-1", l: "CIB", iban: "EG12", an: "", no: "", bk: "CIB", sw: "" }],
};
/**
 * Months count from 0 in Date, so 10 is November.
 */
const fresh = newExportInvoice(store, countingIds(), new Date(2026, 10, 5));
const invoice = {
  ...fresh,
  ref: "KSA",
  cons: { n: "Al Noor", a: "Jeddah" },
  lines: [line, { ...line, p: "0.4525", basis: "kg" }],
};

// "0,45" is read as a decimal, but "1,500" as fifteen hundred: 1,000 bags of 25 kg are 25 tons,
// times 1,500 is 37,500. A missing weight gives 0 per ton, yet 40 × 420 = 16,800 per bag. A price
// in words gives 0 and still ok, because ok speaks only of the weight.
test.each([
  { fields: {}, tot: 420, ok: true },
  { fields: { p: "11", basis: "bag" }, tot: 440, ok: true },
  { fields: { p: "0,45", basis: "kg" }, tot: 450, ok: true },
  { fields: { b: "١٬٠٠٠", p: "1,500" }, tot: 37_500, ok: true },
  { fields: { kpb: "" }, tot: 0, ok: false },
  { fields: { kpb: "", basis: "bag" }, tot: 16_800, ok: true },
  { fields: { p: "on request" }, tot: 0, ok: true },
])("$fields come to $tot", ({ fields, tot, ok }) => {
  expect(exportLineTotals({ ...line, ...fields })).toMatchObject({ tot, ok });
});

// The first date has its month in words and the second is all digits, day first, so both branches
// of readExportDate are covered.
test.each([fresh.d, "5/11/2026"])("the date %s stands in its field", (text) => {
  expect(readExportDate(text)).toEqual(new Date(2026, 10, 5));
});

test("a new invoice takes seller, bank and terms; a copy keeps all but its reference", () => {
  expect(fresh).toMatchObject({
    d: "5 NOV 2026",
    sell: { n: "Nile Co" },
    email: "info@example.com",
    bank: { iban: "EG12" },
    cur: "USD",
    lines: [emptyExportLine],
  });
  // The copy keeps its date and its link to the shipment; only the reference is blanked.
  const copy = copyExportInvoice({ ...invoice, shp: "s-1" }, countingIds());
  expect(copy).toMatchObject({ ref: "", d: invoice.d, shp: "s-1", lines: invoice.lines });
});

test("message and paper tell the same goods and the same total", () => {
  expect(exportInvoiceTotals(invoice)).toEqual({ bags: 80, kg: 2000, tot: 872.5 });
  expect(bagsText(line)).toBe("40 Bags (1,000 Kg)");
  // Notify is absent for want of a name. Of the two empty strings after the bank, one closes its
  // section and the other follows the terms, which are blank here.
  expect(exportInvoiceText(invoice)).toBe(
    [
      "INVOICE KSA",
      "Date: 5 NOV 2026",
      "",
      "Consignee: Al Noor",
      "Jeddah",
      "",
      "Seller | Shipper: Nile Co",
      "Cairo",
      "Egypt",
      "info@example.com",
      "",
      "Bank Account",
      "IBAN: EG12",
      "Bank Name: CIB",
      "",
      "",
      "1) 40 Bags (1,000 Kg) - Sesame: $420/ton = $420",
      "2) 40 Bags (1,000 Kg) - Sesame: $0.4525/kg = $452.5",
      "",
      "TOTAL = 80 Bags | 2,000 Kg",
      "TOTAL = $872.5",
    ].join("\n"),
  );
  const { meta, blocks } = exportInvoicePrint(invoice);
  expect(meta).toEqual(["Invoice: KSA", "Date: 5 NOV 2026"]);
  expect(blocks.at(-1)).toMatchObject({ foot: ["80 Bags | 2,000 Kg", "TOTAL", "", "$872.5"] });
});

// Records broken inside must come out complete enough for exportInvoiceText to run on them without
// throwing.
test.each([null, 7, [], { recs: [null, { id: "x-1", lines: null, bank: null, cons: 5 }] }])(
  "a stored value of %o opens",
  (stored) => {
    const { recs, dflt } = normalizeExportInvoices(stored);
    expect(dflt.cur).toBe("USD");
    expect(recs.map(exportInvoiceText).every((text) => text.startsWith("INVOICE"))).toBe(true);
  },
);

test("a word may follow a number, but no letter stand for a digit", () => {
  const isUnclear = (b: string) => hasUnclearNumber({ lines: [{ ...emptyExportLine, b }] });
  for (const text of ["", "40", "1,000", "25 kg", "25kg", "٢٥ كجم"])
    expect(isUnclear(text)).toBe(false);
  // In "42O" a single letter touches the digits and is not taken for a word, while "25kg" above
  // ends in two letters and passes.
  for (const text of ["1O0", "42O", "12,5", "12,5 kg", "kg"]) expect(isUnclear(text)).toBe(true);
});
