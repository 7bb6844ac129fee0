import { expect, test } from "vitest";

import type { ImportBatch, ImportedFileRecord } from "../../core/records/imports.ts";
import { canUndo, fileCounts, type FileFilter, filterFiles } from "./fileLog.ts";

const now = Date.UTC(2026, 2, 5);
const hour = 3_600_000;
const record = (fields: Partial<ImportedFileRecord>): ImportedFileRecord => ({
  id: "if-1",
  bid: "b-1",
  at: now - hour,
  file: "كشف.xlsx",
  sheet: "",
  fmt: "",
  kd: "led",
  read: 5,
  saved: 5,
  dup: 0,
  target: "",
  st: "saved",
  why: "",
  ...fields,
});
const records = [
  record({ id: "new", target: "مؤسسة أحمد" }),
  record({ id: "old", at: now - 30 * hour, file: "جرد ٢٠٢٦.xls" }),
  record({ id: "failed", st: "failed", saved: 0, undone: true }),
];

test("counts files and what became of them", () => {
  expect(fileCounts(records)).toEqual({
    files: 2,
    saved: 2,
    rows: 10,
    dup: 0,
    failed: 1,
    undone: 1,
  });
});

test.each<[Partial<FileFilter>, string[]]>([
  [{}, ["new", "old", "failed"]],
  [{ status: "failed" }, []],
  [{ status: "undone" }, ["failed"]],
  [{ time: "day" }, ["new", "failed"]],
  [{ target: "مؤسسة أحمد" }, ["new"]],
  [{ search: " مؤسسه احمد " }, ["new"]],
  [{ search: "2026" }, ["old"]],
])("the filter %j finds %j", (fields, ids) => {
  const filter: FileFilter = { search: "", status: "all", time: "all", target: "", ...fields };
  expect(filterFiles(records, filter, now).map(({ id }) => id)).toEqual(ids);
});

test("a file is taken back by itself only while its batch stands", () => {
  const batch = { id: "b-1" } as ImportBatch;
  expect(canUndo(record({ es: [0, 5] }), [batch])).toBe(true);
  expect(canUndo(record({ cbx: 0 }), [batch])).toBe(true);
  expect(canUndo(record({}), [batch])).toBe(false);
  expect(canUndo(record({ es: [0, 5] }), [])).toBe(false);
  expect(canUndo(record({ es: [0, 5] }), [{ ...batch, undone: true }])).toBe(false);
});
