import { expect, test } from "vitest";

import type { Document } from "../../core/records/document.ts";
import { salesWithoutStockMoves } from "./salesWithoutStockMoves.ts";

const document = (id: string, kind: Document["kind"], ...names: string[]) =>
  ({ id, kind, lines: names.map((n) => ({ n, q: 1, p: 1 })) }) as Document;

test("finds the lines whose goods never moved", () => {
  const sale = document("doc-1", "inv", "بن", "سكر");
  const documents = [
    sale,
    document("doc-2", "inv"),
    document("doc-3", "qt", "بن"),
    document("doc-4", "inv", "شاي"),
  ];
  const moves = ["mv-doc-1-1", "mv-doc-4-0"].map((id) => ({ id, d: "", t: "", qi: 0, qo: 1 }));
  const items = [{ id: "i", name: "", unit: "", m: moves }];
  expect(salesWithoutStockMoves(documents, items)).toEqual([
    { d: sale, miss: [{ l: sale.lines[0], i: 0 }] },
  ]);
  expect(salesWithoutStockMoves(documents, [])).toHaveLength(2);
});
