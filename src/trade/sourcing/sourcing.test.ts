import { expect, test } from "vitest";

import { documentRecord, entry, item, party, stockMove } from "../../../test/builders.ts";
import {
  findItemsToBuy,
  localSupplier,
  ownContacts,
  pastSuppliers,
  priceRequestText,
  shortItems,
  worldCompanies,
} from "./sourcing.ts";

const rice = item({ id: "i-1", name: "أرز مصري", m: [stockMove({ qi: 5 })], min: 10 });
const now = new Date(2026, 0, 10);

test("short is what has moved and is down to its level, the emptiest first", () => {
  const sold = item({ id: "i-2", m: [stockMove({ qi: 2, qo: 2 })] });
  const plenty = item({ id: "i-3", m: [stockMove({ qi: 1 })] });
  const untouched = item({ id: "i-4", min: 5 });
  expect(shortItems([rice, plenty, untouched, sold])).toEqual([sold, rice]);
  const many = Array.from({ length: 50 }, (_, i) => item({ id: `i-${i}`, m: [stockMove()] }));
  expect(shortItems(many)).toHaveLength(40);
  expect(findItemsToBuy([rice, plenty], "ارز")).toEqual([rice]);
  expect(findItemsToBuy([rice], "  ")).toEqual([]);
});

test("a supplier's deliveries are counted once each, and the latest gives the price", () => {
  const invoice = (id: string, pid: string, d: string, p: number) =>
    documentRecord({
      id,
      kind: "pinv",
      pid,
      pn: pid,
      d,
      lines: [{ n: "ارز مصرى", q: 1, p }],
      eids: [`e-${id}`],
    });
  const documents = [
    invoice("doc-1", "s-1", "20/12", 30),
    invoice("doc-2", "s-1", "5/1", 32),
    invoice("doc-3", "s-2", "bad date", 10),
    invoice("doc-4", "s-2", "2/1/2026", 0),
    documentRecord({ kind: "inv", lines: [{ n: "أرز مصري", q: 1, p: 99 }] }),
  ];
  const delivered = { t: "توريد أرز مصري", qi: 4 };
  const parties = [
    party({
      id: "s-1",
      name: "الشرق",
      k: "s",
      e: [
        entry({ id: "e-doc-1", ...delivered, p: 50 }),
        entry({ id: "e-own", ...delivered, p: 31, d: "1/1" }),
        entry({ id: "e-paid", t: "أرز مصري", db: 5 }),
      ],
    }),
    party({ id: "s-3", k: "s", e: [entry({ ...delivered, p: 20, d: "20/12" })] }),
    party({ id: "c-1", e: [entry({ ...delivered, p: 1 })] }),
  ];
  const found = pastSuppliers(rice, documents, parties, now);
  expect(found.map(({ id, count, d, price }) => [id, count, d, price])).toEqual([
    ["s-1", 3, "5/1", 32],
    ["s-2", 2, "2/1/2026", 0],
    ["s-3", 1, "20/12/2025", 20],
  ]);
});

test("a contact speaks of the item by any of its longer words", () => {
  const supplier = localSupplier("dr-1", rice.name, { name: " حسن ", phone: "010", note: "" });
  expect(supplier.name).toBe("حسن");
  const own = [supplier, { ...supplier, id: "dr-2", cats: "حديد" }, { ...supplier, seed: true }];
  expect(ownContacts(rice, own)).toEqual([supplier]);
  const companies = worldCompanies(rice, []);
  expect(companies).toHaveLength(5);
  const [first] = companies;
  const kept = worldCompanies(rice, [{ ...supplier, name: first![0] }]);
  expect(kept.map(([name]) => name)).not.toContain(first![0]);
  expect(ownContacts(item({ name: "بن" }), own)).toEqual([]);
  expect(priceRequestText("سكر", "حسن").split("\n")).toHaveLength(3);
});
