import { expect, test } from "vitest";

import { completeList, shapeOf } from "../../core/records/complete.ts";
import { normalizeSettings, type Settings } from "../../core/records/settings.ts";
import { storeList, type StoreRow } from "../storeList.ts";
import { completeRecords } from "./completeRecords.ts";

const oddValues = [null, 7, 1e300, "7", true, {}, [null, 7, {}]];
// The archive's index has a reader of its own.
const fields = Object.values<StoreRow>(storeList).flatMap(({ backup, fallback }) =>
  backup && backup !== "arch" && Array.isArray(fallback) ? [backup] : [],
);

const kindOf = (value: unknown) => (Array.isArray(value) ? "list" : typeof value);

test.each([...new Set(fields)])(
  "whatever a field of %s holds, it comes out as its kind",
  (list) => {
    const [empty = {}] = completeRecords(list, [{}]);
    expect(Object.keys(empty)).not.toEqual([]);
    for (const field of Object.keys(empty))
      for (const odd of oddValues) {
        const [record] = completeRecords(list, [{ ...empty, [field]: odd }]);
        expect(kindOf(record?.[field]), `${field}: ${JSON.stringify(odd)}`).toBe(
          kindOf(empty[field]),
        );
      }
  },
);

test("a whole record stays the same object, and what nobody knows stays in it", () => {
  const records = completeRecords("docs", [{ kind: "from tomorrow", future: { a: null } }]);
  expect(records[0]).toMatchObject({ kind: "from tomorrow", future: { a: null } });
  expect(completeRecords("docs", records)).toBe(records);
});

test("records that no shape describes stay as they are, in a list of any", () => {
  const shape = shapeOf({ any: [{}], texts: [""] });
  const record = { any: [{ x: null }], texts: ["a"] };
  expect(completeList([record], shape, "")).toEqual([record]);
  const odd = { any: ["a", { x: 1 }], texts: [5, "a", null] };
  expect(completeList([odd], shape, "")).toEqual([{ any: [{ x: 1 }], texts: ["a"] }]);
});

test("sums come as they are: a number in a text counts, what nobody can read is seen", () => {
  const e = [{ id: "e-1", ts: "x", db: "١٢٫٥", cr: "كتير", br: null }, null];
  const [account] = completeRecords("customers", [{ id: "c-1", ph: 100, nt: null, e }]);
  expect(account).toMatchObject({ ph: "100", e: [{ db: 12.5, cr: "كتير" }] });
  expect(JSON.stringify(account)).not.toMatch(/null|ts|br/);
});

test("the bin keeps no row whose record is missing, and completes the others", () => {
  const rows = [
    { id: "1", kind: "party", p: {} },
    { id: "2", kind: "party", p: { c: { id: "c-1" } } },
    { id: "3", kind: "from tomorrow", p: { x: null } },
  ];
  const bin = completeRecords("bin", rows);
  expect(bin.map(({ id }) => id)).toEqual(["2", "3"]);
  expect(bin[0]).toMatchObject({ p: { c: { name: "", e: [] } } });
});

test("a workbook has a sheet that the grid can draw", () => {
  const sheets = [{ id: "sh-1", rows: 1e9, cols: -4, cells: { A1: { v: 5, s: null }, B1: 7 } }];
  const [bare, huge] = completeRecords("sht", [{ id: "wb-1" }, { id: "wb-2", sheets }]);
  expect(bare).toMatchObject({ sheets: [{ id: "wb-1-1", rows: 30, cols: 8, cells: {} }] });
  expect(huge).toMatchObject({ sheets: [{ rows: 500, cols: 1, cells: { A1: { v: "5" } } }] });
});

test.each<[string, object, Partial<Settings>]>([
  ["null", { ct: null, br: null, co: null, cur: null, wh: null }, { cur: {}, bc: "EGP" }],
  [
    "half a part",
    { ct: { def: 5, per: { a: null, b: 9 }, lg: 3 }, cur: { SAR: 5, AED: { n: "درهم" } } },
    { ct: { def: 5, per: { b: 9 }, ov: {} }, cur: { AED: { n: "درهم" } } },
  ],
  ["lists of nonsense", { wh: [null, 5, { id: "w-1" }] }, { wh: [{ id: "w-1", name: "" }] }],
])("settings with %s are whole", (_, stored, part) => {
  const settings = normalizeSettings({ m26: true, ...stored } as Partial<Settings>);
  expect(settings).toMatchObject(part);
  expect(settings.co.name).toBe("");
  expect(JSON.stringify(settings)).not.toContain("null");
});
