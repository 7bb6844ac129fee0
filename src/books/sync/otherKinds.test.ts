import { afterEach, expect, test, vi } from "vitest";

import { after, books, countingIds } from "../../../test/builders.ts";
import { demoShop } from "../../../test/demoShop.ts";
import { dailyToolsKey } from "../../core/records/dailyTools.ts";
import { emptyExportInvoices } from "../../core/records/exportInvoice.ts";
import { defaultSettings } from "../../core/records/settings.ts";
import { cashBalance } from "../../core/values/balances.ts";
import { sumBy } from "../../core/values/numbers.ts";
import { nextSaleNumber } from "../../money/cashier/sale.ts";
import { newExportInvoice } from "../../trade/exportInvoice/exportInvoices.ts";
import { undoPayrollPosting } from "../postings/payrollPosting.ts";
import { type Books, storeList, type StoreName, type StoreRow } from "../storeList.ts";
import { backupText } from "./backupText.ts";
import { planMerge } from "./mergeBackupText.ts";
import { planRestore } from "./planRestore.ts";

// Room for a shop of some months: the tests run without a database.
vi.hoisted(() => Object.assign(globalThis, { tabrixStandalone: true }));

const stored = demoShop();
const rows = Object.entries<StoreRow>(storeList);
const old = books({
  ...Object.fromEntries(
    rows.flatMap(([name, { key }]) => (key in stored ? [[name, stored[key]]] : [])),
  ),
  exportInvoices: {
    ...emptyExportInvoices,
    recs: [newExportInvoice(emptyExportInvoices, countingIds())],
  },
  priceLists: { lists: [{ id: "pl-1", name: "جملة" }], px: { "pl-1": { "i-1": 95.5 } } },
});
const file = backupText(old);
const others = rows
  .filter(([, { merge }]) => merge === "ifNone")
  .map(([name]) => name as StoreName);

const now = Date.now();
function merged(here: Books, text = file) {
  const plan = planMerge(text, here, now);
  if (!plan.ok) throw new Error(plan.reason);
  return { ...plan, books: { ...here, ...plan.changes } };
}

const othersOf = (here: Books) => Object.fromEntries(others.map((name) => [name, here[name]]));

afterEach(() => vi.unstubAllGlobals());

test("a new device gets the same records by a merge as by a full restore, and goes on with them", () => {
  const { answer, books: device } = merged(books());
  const restore = planRestore(file, books());
  const restored = restore.ok ? restore.changesOf(books(), now) : {};
  expect(others.filter((name) => old[name] === books()[name])).toEqual([]);
  expect(othersOf(device)).toEqual(othersOf({ ...books(), ...restored }));
  expect(answer).toEqual({
    text: "تم دمج الملف مع بياناتك الحالية. ما اتمسحش حاجة.",
    isWarning: false,
  });
  expect(nextSaleNumber(device.posLog)).toBe(nextSaleNumber(old.posLog));

  // A salary that the old device paid can be taken back here.
  const [month] = device.payroll;
  const [employeeId, row] = Object.entries(month!.r).find(([, { px }]) => px)!;
  const undone = after(device, undoPayrollPosting(device, { ym: month!.ym, employeeId }));
  const money = ({ cash }: Books) => sumBy(cash, cashBalance);
  expect(money(undone) - money(device)).toBe(Number(row.px?.b));
});

test.each<[string, Partial<Books>, string[]]>([
  ["the same records", old, []],
  ["more than the file", { ...old, notes: [{ ...old.notes[0]!, id: "n-new" }, ...old.notes] }, []],
  ["a sale of its own", { posLog: [{ ...old.posLog[0]!, no: 1, at: now }] }, []],
  ["notes of its own", { notes: [{ ...old.notes[0]!, id: "n-new" }] }, ["ملاحظات"]],
  [
    "employees without salaries",
    { staff: { emps: [{ id: "em-new", name: "علي", cur: "EGP" }], att: {} } },
    ["الموظفين والمرتبات"],
  ],
  [
    "an older state of an order, and no employee any more",
    {
      orders: [{ ...old.orders[0]!, st: "اتلغى" }],
      staff: { emps: [], att: { "2026-03-05": {} } },
    },
    ["الطلبات"],
  ],
  [
    "nothing but its shop's new name",
    { settings: { ...defaultSettings, co: { ...defaultSettings.co, name: "محل السلام" } } },
    ["الإعدادات"],
  ],
])("a device with %s keeps them and says what it left out", (_what, fields, leftOut) => {
  const here = books(fields);
  const { answer, books: device } = merged(here);
  const names = /على الجهاز ده: ([^.]*)\./.exec(answer.text)?.[1]?.split(" · ") ?? [];
  expect(names).toEqual(leftOut);
  expect(answer.isWarning).toBe(leftOut.length > 0);
  expect(device.settings.co.name).toBe(
    (leftOut.includes("الإعدادات") ? here : old).settings.co.name,
  );
  for (const name of ["notes", "orders"] as const)
    expect(device[name]).toEqual(here[name].length > 0 ? here[name] : old[name]);
  const ofEmployees = here.staff.emps.length > 0 ? here : old;
  expect([device.staff, device.payroll]).toEqual([ofEmployees.staff, ofEmployees.payroll]);
});

test("odd values in a file bring nothing that a screen can't read", () => {
  const odd = { hr: null, pay: {}, pl: [], notes: [null, 7, { t: 5 }], xin: "x", mkc: { reps: 3 } };
  const { books: device } = merged(books(), JSON.stringify({ v: 7, customers: [], ...odd }));
  const notes = [{ id: "notes-2", t: "5", b: "", c: "", pin: false, ts: 0 }];
  expect(othersOf(device)).toEqual({ ...othersOf(books()), notes });
});

test("what single screens keep comes too, where nothing is", () => {
  const device = new Map([[dailyToolsKey, JSON.stringify(stored[dailyToolsKey])]]);
  const open = () =>
    vi.stubGlobal("localStorage", { getItem: (key: string) => device.get(key) ?? null });
  open();
  const text = backupText(old);
  device.clear();
  expect(Object.keys(merged(books(), text).areas)).toEqual(["dtk"]);
  device.set(dailyToolsKey, JSON.stringify({ tk: [], cv: "خبرة 5 سنين" }));
  const { areas, answer } = merged(books(), text);
  expect(areas).toEqual({});
  expect(answer.text).toContain("مهامي اليومية");
});
