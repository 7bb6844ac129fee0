import { expect, test } from "vitest";

import {
  after,
  books,
  cashBox,
  entry,
  importGroup,
  importRow,
  item,
  moment,
  party,
  stockMove,
} from "../../../test/builders.ts";
import type { BinEntry } from "../../core/records/access.ts";
import type { ImportGroup } from "../../core/records/imports.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { recordDate } from "../../core/values/dates.ts";
import { dayOfRecord } from "../../core/values/recordDays.ts";
import { accountKeys, knownRows } from "../../import/knownRows.ts";
import type { Books } from "../storeList.ts";
import {
  commitImportBatch,
  importRows,
  undoImportBatch,
  undoImportedFile,
} from "./importPosting.ts";
import { deleteParty } from "./partyPosting.ts";

const file = (group?: ImportGroup) => ({
  file: "كشف.xlsx",
  sheet: "",
  fmt: "",
  kd: "led" as const,
  read: 1,
  saved: 1,
  dup: 0,
  target: "",
  st: "saved" as const,
  why: "",
  group,
  ...(group && { part: [0, group.rows.length] as [number, number] }),
});

const shop = books({
  slot1: [party({ e: [entry({ id: "e-old", db: 70 })] })],
  cash: [cashBox()],
  items: [item({ m: [stockMove({ qi: 5 })] })],
});
const rows = (...amounts: number[]) => amounts.map((db) => importRow({ db }));

test("a batch counts its lines and tells where they went; a gone account is left out", () => {
  const groups = [
    importGroup({ name: " منى ", rows: rows(1, 2, 3), fl: ["a", "b"] }),
    importGroup({ pid: "gone", rows: rows(9) }),
    importGroup({ pid: "c-1", rows: rows(4, -500), fl: ["b"] }),
  ];
  const files = groups.map((group) => file(group));
  const now = after(shop, commitImportBatch(shop, { groups, files }, moment()));
  const [batch] = now.importBatches;
  expect(batch).toMatchObject({
    n: 5,
    accts: 2,
    files: 2,
  });
  expect([batch?.made.length, batch?.eids.length]).toEqual([1, 5]);
  expect(batch?.items.map(({ n, k, nw }) => [n, k, nw])).toEqual([
    ["منى", 3, true],
    ["أحمد", 2, false],
  ]);
  expect(now.importedFiles.map(({ es, pid, nw }) => [es, pid, nw])).toEqual([
    [[0, 3], batch?.made[0], true],
    [undefined, undefined, undefined],
    [[3, 5], "c-1", undefined],
  ]);
  expect(now.slot1[0]?.e.at(-1)).toMatchObject({ db: 0, cr: 500 });
});

test("stock rows find their item by name, cost money and know their day", () => {
  const stock = [
    importRow({ t: "سُكَّر", qi: 2, p: 7 }),
    importRow({ t: "زيت  ذرة", qi: 1, sp: 9 }),
    importRow({ t: "زيت ذرة", qi: 1, p: 3, cc: "KWD" }),
    importRow({ t: "قميص", names: ["قميص XL", "قميص"], qi: 1 }),
    importRow({ t: "سكر الأسرة", names: ["سكر الأسرة", "سكر"], qi: 1 }),
  ];
  const shirt = item({ id: "i-2", name: "قميص XL" });
  const before = { ...shop, items: [...shop.items, shirt] };
  const groups = [importGroup({ kind: "stk", pid: "w-2", rows: stock })];
  const { items } = after(before, commitImportBatch(before, { groups, files: [] }, moment()));
  expect(items.map(({ name, unit, sp, m }) => [name, unit, sp, m.length])).toEqual([
    ["سكر", "كيلو", undefined, 3],
    ["قميص XL", "كيلو", undefined, 1],
    ["زيت  ذرة", "قطعة", 9, 2],
  ]);
  const [, move] = items[0]?.m ?? [];
  expect(move).toMatchObject({ c: 7, cc: "USD", w: "w-2" });
  expect(items[2]?.m[1]).toMatchObject({ c: 3, cc: "KWD" });
  const nextYear = dayOfRecord(move!, 20_900);
  expect(nextYear).toBe(dayOfRecord({ d: "5/3/2026" }, 20_900));
});

test.each([
  { name: "sold since their list was undone", typed: {}, m: [{ qo: 1 }], price: 34 },
  { name: "that came in otherwise", typed: {}, m: [{ qi: 4 }, { qo: 1 }], price: 30 },
  { name: "typed by hand", typed: { ts: 5 }, m: [{ qo: 1 }], price: 30 },
  { name: "typed on an invoice", typed: { unit: "" }, m: [{ qo: 1 }], price: 30 },
  { name: "typed for goods of a section", typed: { sec: "بقالة" }, m: [{ qo: 1 }], price: 30 },
])("goods at 30 $name cost $price after a list with 34", ({ typed, m, price }) => {
  const sugar = item({ name: "سكر", sp: 30, ...typed, m: m.map((move) => stockMove(move)) });
  const groups = [importGroup({ kind: "stk", rows: [importRow({ t: "سكر", qi: 9, sp: 34 })] })];
  const held = books({ items: [sugar] });
  const { items } = after(held, commitImportBatch(held, { groups, files: [] }, moment()));
  expect(items[0]?.sp).toBe(price);
});

test("several sizes are goods of their own beside an item of their plain name", () => {
  const sizes = ["قميص M", "قميص L"];
  const rows = sizes.map((t) => importRow({ t, names: [t, "قميص"], qi: 3 }));
  const groups = [importGroup({ kind: "stk", rows })];
  const held = books({ items: [item({ name: "قميص" })] });
  const { items } = after(held, commitImportBatch(held, { groups, files: [] }, moment()));
  expect(items.map(({ name, m }) => [name, m.length])).toEqual([
    ["قميص", 0],
    ["قميص M", 1],
    ["قميص L", 1],
  ]);
});

test("one statement opens an account, or joins one", () => {
  const target = { name: " منى ", cur: "EGP", sup: true };
  const opened = after(shop, importRows(shop, { target, rows: rows(5) }, moment()));
  const made = [...opened.slot1, ...opened.slot2, ...opened.slot3].find(({ k }) => k === "s");
  expect(made).toMatchObject({ name: "منى", e: [{ db: 5 }] });
  expect(made?.e[0]).not.toHaveProperty("ts");
  expect(importRows(shop, { target: { id: "gone" }, rows: rows(5) }, moment()).ok).toBe(false);
  expect(importRows(shop, { target: { ...target, name: " " }, rows: [] }, moment()).ok).toBe(false);
});

test("lines without a year that come in on 31 December lie behind, and are known next year", () => {
  const now = new Date(2026, 11, 31, 18);
  const newId = () => `e-${now.getTime().toString(36)}0000`;
  const rows = ["1/1", "5/3", "31/12"].map((d) => importRow({ d, db: 400 }));
  const event = { target: { name: "منى", cur: "EGP", sup: false }, rows };
  const { slot1 } = after(books(), importRows(books(), event, moment({ now, newId })));
  const [account] = slot1;
  expect(account?.e.map(({ d }) => d)).toEqual(["1/1/2026", "5/3/2026", "31/12/2026"]);
  expect(account?.e.filter((line) => recordDate(line, now)! > now)).toEqual([]);
  // Read anew a year later, from the same file.
  const again = rows.map((row) => ({ ...row }));
  expect(knownRows(again, accountKeys(account!)).size).toBe(3);
});

const one = importGroup({ pid: "c-1", rows: rows(4, 5) });
const two = importGroup({ name: "منى", rows: rows(6) });
const saved = after(
  shop,
  commitImportBatch(shop, { groups: [one, two], files: [file(one), file(two)] }, moment()),
);
const batchId = saved.importBatches[0]?.id ?? "";

test("one file is taken back by itself, then the rest", () => {
  const fileId = saved.importedFiles[1]?.id ?? "";
  const left = after(saved, undoImportedFile(saved, fileId));
  expect([...left.slot2, ...left.slot3]).toEqual([]);
  expect(left.slot1[0]?.e).toHaveLength(3);
  expect(undoImportedFile(left, fileId).ok).toBe(false);
  const ofAnother = { ...saved.importedFiles[0]!, id: "if-0", bid: "b-0" };
  const now = { ...left, importedFiles: [...left.importedFiles, ofAnother] };
  const undone = after(now, undoImportBatch(now, batchId));
  expect(undone.slot1).toEqual(shop.slot1);
  expect(undone.importedFiles.filter((record) => !record.undone)).toEqual([ofAnother]);
  expect(undoImportBatch(undone, batchId).ok).toBe(false);
});

test("what was typed on a batch's accounts and items since, or for them, outlives it", () => {
  const groups = [two, importGroup({ kind: "stk", rows: [importRow({ t: "زيت", qi: 1, sp: 9 })] })];
  const now = after(books(), commitImportBatch(books(), { groups, files: [] }, moment()));
  const [{ id: partyId }, { id: itemId }] = [now.slot1[0]!, now.items[0]!];
  const leftWith = (typed: Partial<Party & StockItem>, others: Partial<Books> = {}) => {
    const filled = {
      ...now,
      ...others,
      slot1: now.slot1.map((account) => ({ ...account, ...typed })),
      items: now.items.map((record) => ({ ...record, ...typed })),
    };
    const { slot1, items } = after(filled, undoImportBatch(filled, now.importBatches[0]!.id));
    return [...slot1.map(({ e }) => e), ...items.map(({ m }) => m)];
  };
  expect(leftWith({})).toEqual([]);
  expect(leftWith({ ph: "", min: 0, blk: false, inc: [] })).toEqual([]);
  const incident = { id: "ic-1", k: "late", d: "", s: "", n: "" } as const;
  // A corrected price tells itself by the time of the change.
  for (const typed of [{ bank: "EG38" }, { trust: "r" as const }, { inc: [incident] }, { ts: 5 }])
    expect(leftWith(typed)).toEqual([[], []]);

  const cheques = [{ id: "q-1", party: partyId }] as Books["cheques"];
  const priceLists = { lists: [], px: { "pl-1": { [itemId]: 8.5 } } };
  expect(leftWith({}, { cheques, priceLists })).toEqual([[], []]);
});

test("a batch is taken out of the recycle bin too, and leaves nothing there itself", () => {
  const [account] = saved.slot1;
  const binRow = { id: "bn", at: 0, label: "", why: "" };
  const bin: BinEntry[] = [
    { ...binRow, kind: "party", p: { c: account } },
    { ...binRow, kind: "ledger", p: { pid: "c-1", e: account?.e[1], mv: [] } },
  ];
  const now = { ...after(saved, deleteParty(saved, "c-1")), bin };
  const undone = after(now, undoImportBatch(now, batchId));
  expect(undone.bin).toEqual([{ ...binRow, kind: "party", p: { c: shop.slot1[0] } }]);
  // Only what says why it goes is kept there.
  expect(undoImportBatch(saved, batchId)).not.toHaveProperty("audit");
});

test("lines that went into the archive keep the batch", () => {
  const archived = (at: number) => ({
    ...saved,
    slot1: [party({ e: [entry({ id: "e-arch-ar-1-c-1", db: 79 })] })],
    archive: [
      {
        id: "ar-1",
        from: 2020,
        to: 2020,
        at,
        n: 1,
        accs: 1,
        bl: 1 as const,
        tot: { db: 0, cr: 0, qi: 0, qo: 0 },
      },
    ],
  });
  const savedAt = moment().now.getTime();
  expect(undoImportBatch(archived(savedAt + 1), batchId).ok).toBe(false);
  expect(undoImportBatch(archived(savedAt - 1), batchId).ok).toBe(true);
});
