import { expect, test } from "vitest";

import { books, documentRecord, item, party, stockMove } from "../../test/builders.ts";
import { defaultSettings } from "../core/records/settings.ts";
import { usedCurrencies } from "./usedCurrencies.ts";

test("every currency of an amount counts, wherever it stands", () => {
  const cost = { id: "x-1", t: "شحن", cur: "CNY", amt: 5 };
  const shipment = { id: "sh-1", no: "1", d: "", eta: "", st: "", costs: [cost], note: "" };
  const shop = books({
    slot2: [party({ cur: "SAR" })],
    documents: [documentRecord({ cur: "AED" })],
    items: [item({ m: [stockMove({ qi: 1, c: 2, cc: "EUR" })] })],
    shipments: [shipment],
    settings: { ...defaultSettings, bc: "KWD" },
  });
  expect(usedCurrencies(shop).sort()).toEqual(["AED", "CNY", "EGP", "EUR", "KWD", "SAR"]);
});
