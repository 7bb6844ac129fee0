import { expect, test } from "vitest";

import { documentRecord } from "../../../test/builders.ts";
import type { Document } from "../../core/records/document.ts";
import {
  type DocumentFilters,
  documentListTotals,
  filterDocuments,
  noFilters,
} from "./documentList.ts";

const document = (id: string, fields: Partial<Document>) =>
  documentRecord({ id, total: 100, ...fields });
const documents = [
  document("cash", { paid: 100, d: "1/3/2026" }),
  document("credit", { d: "5/3" }),
  document("part", { paid: 40, cur: "USD", d: "6/3/2026" }),
  document("bought", { kind: "pinv", d: "أول مارس" }),
  document("quoted", { kind: "qt" }),
  document("returned", { kind: "pret" }),
  document("paid", { kind: "pay" }),
];

test.each<[Partial<DocumentFilters>, string[]]>([
  [{}, ["paid", "returned", "quoted", "bought", "part", "credit", "cash"]],
  [{ status: "sc" }, ["cash"]],
  [{ status: "sk" }, ["credit"]],
  [{ status: "pk" }, ["bought"]],
  [{ status: "part" }, ["part"]],
  [{ status: "vch" }, ["paid"]],
  [{ status: "qt" }, ["quoted"]],
  [{ status: "ret" }, ["returned"]],
  [{ cur: "USD" }, ["part"]],
  [{ cur: "USD", status: "sk" }, []],
  [{ from: "2/3/2026", to: "5/3/2026" }, ["paid", "returned", "quoted", "credit"]],
  [{ to: "1/3/2026" }, ["cash"]],
])("%o shows the newest first", (filters, ids) => {
  const found = filterDocuments(documents, { ...noFilters, ...filters }, new Date(2026, 5, 1));
  expect(found.map(({ id }) => id)).toEqual(ids);
});

test("totals by currency and kind", () => {
  expect(documentListTotals(documents)).toEqual([
    { cur: "EGP", kind: "inv", total: 200, paid: 100, rest: 100 },
    { cur: "USD", kind: "inv", total: 100, paid: 40, rest: 60 },
    { cur: "EGP", kind: "pinv", total: 100, paid: 0, rest: 100 },
  ]);
});
