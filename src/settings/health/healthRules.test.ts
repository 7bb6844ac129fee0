import { expect, test } from "vitest";

import { cashBox, documentRecord, entry, item, party, stockMove } from "../../../test/builders.ts";
import { mainWarehouse } from "../../core/records/settings.ts";
import { dayMs } from "../../core/values/dates.ts";
import { isEmptyEntry } from "./emptyEntries.ts";
import { type HealthData, lookForFindings } from "./healthRules.ts";

const now = Date.UTC(2026, 2, 5);
const sound: HealthData = {
  parties: [party({ e: [entry({ db: 100 })] })],
  inv: [item({ m: [stockMove({ qi: 5 })] })],
  cash: [cashBox()],
  dues: [],
  chqs: [],
  docs: [documentRecord()],
  deals: [],
  whs: [mainWarehouse],
  bkLast: now,
  slotBytes: [1000, 0, 0],
  backupOn: true,
};

const healthFindings = (data: HealthData) =>
  [...lookForFindings(data, now)].filter((finding) => finding !== undefined);

test.each([
  [{ db: 0, cr: 0, qi: undefined, qo: undefined }, true],
  [{ db: 0, cr: 0, qi: 1, qo: 0 }, false],
  [{ db: "مية", cr: "" }, true],
  [{ db: "100" }, false],
])("the entry %o is empty: %s", (fields, isEmpty) => {
  expect(isEmptyEntry(fields as never)).toBe(isEmpty);
});

const manyEntries = Array.from({ length: 31 }, (_, i) => entry({ id: `e-${i}`, db: 1 }));

test.each<[finding: string, data: Partial<HealthData>, items: number]>([
  ["nan", { parties: [party({ e: [entry({ db: Number.NaN, qi: 5 })] })], docs: [] }, 1],
  ["room", { slotBytes: [1e12, 0, 0] }, 1],
  ["backup", { parties: [party({ e: manyEntries })], bkLast: now - 8 * dayMs }, 1],
  ["warehouse", { inv: [item({ m: [stockMove({ qi: 5, w: "gone" })] })] }, 1],
  ["cash", { cash: [cashBox({ e: [{ id: "x", d: "1/1", t: "", inn: 0, out: 5 }] })] }, 1],
  ["stock", { inv: [item({ m: [stockMove({ qo: 5 })] })] }, 1],
  ["empty", { parties: [party({ e: [entry()] })] }, 1],
  ["dates", { parties: [party({ e: [entry({ db: 1, d: "امبارح" })] })] }, 1],
  ["names", { parties: [party(), party({ id: "c-2", name: "احمد " })] }, 2],
  ["numbers", { docs: [documentRecord(), documentRecord({ id: "doc-2" })] }, 2],
])("finds only %s", (id, data, items) => {
  const found = healthFindings({ ...sound, ...data });
  expect(found.map((finding) => [finding.id, finding.items.length])).toEqual([[id, items]]);
});

test("sound books have no findings", () => expect(healthFindings(sound)).toEqual([]));

test("an open due of a deleted account is found, a finished one is not", () => {
  const due = { dir: "in", amt: 5, cur: "EGP", due: "1/3/2026", note: "", ts: 0 } as const;
  const dues = [
    { ...due, id: "d-1", party: "gone", st: "p" as const },
    { ...due, id: "d-2", party: "gone", st: "d" as const },
    { ...due, id: "d-3", party: "c-1", st: "p" as const },
  ];
  const [found] = healthFindings({ ...sound, dues });
  expect([found?.id, found?.items.length]).toEqual(["links", 1]);
});
