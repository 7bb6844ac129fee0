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

test("follows each posting and its undoing", () => {
  const documents = ["doc-1", "doc-2"].map((id) => document(id, "inv", "بن"));
  const move = (id: string) => ({ id, d: "", t: "", qi: 0, qo: 1 });
  const item = { id: "i", name: "", unit: "", m: [move("mv-e-mjh1q8zkabcd")] };
  const posted = { ...item, m: [...item.m, move("mv-doc-1-0")] };
  const other = { ...item, id: "i-2", m: [move("mv-doc-2-0")] };
  const missing = [[item], [posted], [posted, other], [item, other], [other], [other, posted]].map(
    (items) => salesWithoutStockMoves(documents, items).map(({ d }) => d.id),
  );
  expect(missing).toEqual([["doc-1", "doc-2"], ["doc-2"], [], ["doc-1"], ["doc-1"], []]);
});

test("looks at new and changed sales only, and misses none", () => {
  const [sale, next] = [document("doc-1", "inv", "بن"), document("doc-2", "inv", "بن")];
  const longer = document("doc-1", "inv", "بن", "سكر");
  const move = { id: "mv-doc-1-0", d: "", t: "", qi: 0, qo: 1 };
  const items = [{ id: "i", name: "", unit: "", m: [move] }];
  const missing = [[sale], [sale, next], [longer, next], [next], [next, sale]].map((documents) =>
    salesWithoutStockMoves(documents, items).map(({ d }) => d),
  );
  expect(missing).toEqual([[], [next], [longer, next], [next], [next]]);
});
