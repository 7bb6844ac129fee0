import { expect, test, vi } from "vitest";

import {
  cashBox,
  cashEntry,
  entry,
  importRow,
  item,
  party,
  stockMove,
} from "../../../test/builders.ts";
import type { CashBox } from "../../core/records/cash.ts";
import type { ImportedFileRecord, ImportRow } from "../../core/records/imports.ts";
import type { LedgerEntry } from "../../core/records/party.ts";
import { baseCurrency } from "../../core/values/currencies.ts";
import { batchEvent, countAccounts } from "./batchEvent.ts";
import { type RunProgress, startBatchRead } from "./batchRun.ts";
import { checkGroups, isCommittable, targetOf } from "./groupCheck.ts";
import { moreText } from "./groupDoubts.ts";
import type { Accounts, Grouping, PreviewGroup } from "./previewGroup.ts";
import { buildPreviewGroups, withTarget } from "./previewGroups.ts";
import type { ImportReading } from "./readFile.ts";

let count = 0;
const reading = (fields: Partial<ImportReading> = {}): ImportReading => ({
  id: `u-${++count}`,
  file: `${fields.name ?? "كشف"}.xlsx`,
  sheet: "",
  ok: true,
  msg: "",
  rows: [importRow({ db: count })],
  name: "كشف",
  cur: "EGP",
  kind: "led",
  fmt: "",
  ...fields,
});
const rows = (...amounts: number[]) => amounts.map((db) => importRow({ db }));

const accounts = {
  parties: [
    party({ name: "مؤسسة الوادي" }),
    party({ id: "c-2", name: "مطعم البركة", cur: "USD" }),
    party({ id: "c-3", name: "مطعم البركة الجديد" }),
  ],
  boxes: [cashBox({ name: "بنك مصر" })],
  items: [],
  business: "مؤسسة النجاح",
};
const each: Grouping = { mode: "each", name: "", target: "new" };
const preview = (readings: ImportReading[], grouping = each, log: ImportedFileRecord[] = []) =>
  buildPreviewGroups(readings, grouping, accounts, log);

const checkGroup = (group: PreviewGroup, held: Accounts) => checkGroups([group], held).get(group)!;

test.each([
  { name: "مؤسسة السلام", pid: "c-1", use: false },
  { name: "مؤسسة الوادي", pid: "c-1", use: true },
  { name: "الوادي مؤسسة", pid: "c-1", use: false },
  { name: "كشف حساب مطعم البركة 2026", pid: "c-2", use: true },
  { name: "مطعم البركة الجديد", pid: "c-3", use: true },
  { name: "مطعم البركة الجديد مارس", pid: "c-3", use: true },
  { name: "مطعم البركة الوادي", pid: "c-2", use: false },
  { name: "منى", pid: "new", use: true },
  { name: "دفتر الأستاذ - الخزينة", pid: "new", use: false },
])("the file $name is proposed for $pid, ticked: $use", ({ name, pid, use }) => {
  expect(preview([reading({ name })])).toMatchObject([{ pid, use }]);
});

test.each([
  ["كشف حساب منى فبراير", "c-0"],
  ["منى", "a doubtful one"],
  ["كشف حساب منى مارس", "c-0"],
  ["كشف حساب منى فهمي", "a doubtful one"],
  ["العملاء فبراير - هدى سالم", "c-1"],
  ["العملاء فبراير - أحمد فهمي", "c-2"],
  ["العملاء فبراير - أحمد فهمي السباك", "a doubtful one"],
  ["الموردين - هدى سالم", "a doubtful one"],
  ["أحمد فهمي نهائي - الملخص", "a doubtful one"],
  ["صيدلية مايو", "a doubtful one"],
  ["صيدلية أكتوبر فبراير", "c-3"],
  ["أحمد فهمي مارس", "c-2"],
  ["أحمد فهمي مارس شهر 2", "a doubtful one"],
  ["محل 5 2-2026", "a doubtful one"],
  ["محل 2 شهر 5", "c-4"],
  ["الحاج سمير فبراير", "c-5"],
  ["الحاج سمير عبده", "a doubtful one"],
  ["سعاد يناير", "c-7"],
  ["كشف حساب (3)", "a doubtful one"],
  ["سمير (1)", "a doubtful one"],
  ["أحمد فهمي (1)", "a doubtful one"],
])("beside accounts that are called after their files, %s means %s", (name, pid) => {
  const parties = [
    "كشف حساب منى يناير",
    "العملاء يناير - هدى سالم",
    "أحمد فهمي",
    "صيدلية أكتوبر",
    "محل 2",
    "سمير",
    "سعاد",
    "سعاد يناير",
    "كشف حساب",
  ].map((known, at) => party({ id: `c-${at}`, name: known, e: [entry({ d: "5/01/2026" })] }));
  // Chosen by hand.
  const log = [
    { file: "الحاج سمير يناير.xlsx", sheet: "", pid: "c-5", st: "saved" },
    { file: "صيدلية أكتوبر.xlsx", sheet: "", pid: "c-3", st: "saved" },
    { file: "العملاء يناير.xlsx", sheet: "أحمد فهمي", pid: "c-2", st: "saved" },
  ];
  const [file, sheet = ""] = name.split(" - ");
  const [group] = buildPreviewGroups(
    [reading({ name, file: `${file}.xlsx`, sheet, rows: [importRow({ d: "5/2/2026" })] })],
    each,
    { ...accounts, parties },
    log as ImportedFileRecord[],
  );
  expect(group?.doubtful ? "a doubtful one" : group?.pid).toBe(pid);
});

test.each([
  { why: "begins with what is owed there", fields: { opening: importRow({ db: 50 }) }, use: true },
  { why: "has the line from there", held: rows(50), use: true },
  { why: "is the next customer's", use: false },
])("a program's second export that $why is ticked: $use", ({ held = [], fields, use }) => {
  const parties = [party({ name: "كشف عميل", e: [entry({ d: "5/3/2026", db: 50 })] })];
  const payment = importRow({ d: "6/3/2026", t: "دفعة", cr: 9 });
  const second = reading({ name: "كشف عميل (1)", rows: [...held, payment], ...fields });
  expect(buildPreviewGroups([second], each, { ...accounts, parties }, [])).toMatchObject([{ use }]);
});

test("files of one clear account merge, and of equal lines as many stay as one file has", () => {
  const grouping: Grouping = { ...each, mode: "byname" };
  const readings = [
    reading({ name: "كشف مطعم البركة 1-2026", rows: rows(1, 1, 2) }),
    reading({ name: "كشف مطعم البركة 2-2026", rows: rows(1, 1, 1, 3) }),
    reading({ name: "مؤسسة السلام" }),
    reading({ name: "مؤسسة النور" }),
  ];
  expect(preview(readings, grouping)).toMatchObject([
    { pid: "c-2", from: 2, dup: 2, rows: rows(1, 1, 2, 1, 3) },
    { from: 1 },
    { from: 1 },
  ]);
});

test("all files in one account, by kind", () => {
  const grouping: Grouping = { mode: "one", name: " ", target: "c-1" };
  const stock = reading({ kind: "stk", rows: [importRow({ t: "سكر", qi: 1 })] });
  const groups = preview([reading(), stock, reading(), { ...stock, id: "u-x" }], grouping);
  expect(groups).toMatchObject([
    { pid: "c-1", name: "حساب مستورد", from: 2 },
    { pid: "main", name: "أصناف مستوردة", rows: [{}, {}] },
  ]);
});

test("pages of a scan are one account, and each keeps its own lines in the log", () => {
  const pages = [rows(1, 1), rows(1, 2)].map((page) => reading({ scan: "u-scan", rows: page }));
  const groups = preview(pages);
  expect(groups).toMatchObject([{ from: 1, dup: 0, rows: rows(1, 1, 1, 2) }]);
  const { files } = batchEvent(groups, pages, accounts);
  expect(files).toMatchObject([
    { part: [0, 2], saved: 2 },
    { part: [2, 4], saved: 2 },
  ]);
});

test("doubtful groups come unticked and say why", () => {
  const twice = [reading({ name: "منى", rows: rows(7, 8) }), reading({ rows: rows(8, 7) })];
  const [first, second] = preview(twice);
  expect([first?.use, second?.use]).toEqual([true, false]);
  expect(second?.warnings).toEqual([{ text: "نفس الحركات موجودة في", of: "منى" }]);
  const fees = accounts.parties.map(({ name }) => reading({ name, rows: rows(7, 8) }));
  expect(preview(fees).map(({ use }) => use)).toEqual([true, true, true]);
  expect(preview(fees.slice(1)).map(({ use }) => use)).toEqual([true, false]);
  const newcomer = reading({ name: "مطعم البركة الوادي", rows: rows(7, 8) });
  expect(preview([newcomer, ...fees]).map(({ use }) => use)).toEqual([false, true, true, true]);
  // New customers owe one fee, but copies of a statement are no customers.
  const usesOf = (lines: ImportRow[]) =>
    preview(["كريم", "عمر", "نور", "نور (1)"].map((name) => reading({ name, rows: lines }))).map(
      ({ use }) => use,
    );
  expect(usesOf([importRow({ db: 7 }), importRow({ cr: 7 })])).toEqual([true, true, true, false]);
  expect(usesOf(rows(7, 8))).toEqual([true, false, false, false]);

  const known = { file: "منى.xlsx", sheet: "", read: 2, st: "saved" } as ImportedFileRecord;
  expect(preview(twice, each, [known])[0]).toMatchObject({
    use: false,
    warnings: [{ text: "الملف ده اتستورد قبل كده" }],
  });
  for (const other of [{ undone: true }, { st: "dup" }, { file: "منى (1).xlsx" }] as const)
    expect(preview(twice, each, [{ ...known, ...other }])[0]?.use).toBe(true);
  expect(preview([reading({ isGuess: true })])[0]?.use).toBe(false);

  const [pounds] = preview([reading({ isCurrencyRead: true })]);
  expect(withTarget(pounds!, "c-2", accounts).use).toBe(false);
  expect(withTarget(pounds!, "c-1", accounts).use).toBe(true);

  // Whose file it is was the only question, and is answered; that of its columns is not.
  const asked = { name: "مؤسسة السلام" };
  const [near, guessed] = [asked, { ...asked, isGuess: true }].flatMap((fields) =>
    preview([reading(fields)]),
  );
  expect(near?.use).toBe(false);
  expect(withTarget(near!, "new", accounts).use).toBe(true);
  expect(withTarget(guessed!, "new", accounts).use).toBe(false);
});

test("rows that the account holds are left out as often as it holds them", () => {
  const held = { ...accounts, parties: [party({ e: [entry({ d: "05/03/2026", cr: 5 })] })] };
  const [group] = preview([reading({ rows: rows(-5, -5, 6) })]);
  const known = withTarget(group!, "c-1", held);
  expect(checkGroup(known, held)).toMatchObject({ known: 1, net: 1, fresh: rows(-5, 6) });
});

test("two statements of one account that share a month bring it once", () => {
  const january = importRow({ d: "5/1/2026", db: 100 });
  const march = importRow({ d: "5/3/2026", db: 30 });
  const april = importRow({ d: "5/4/2026", db: 7 });
  const statements = [
    [january, march],
    [{ ...march }, april],
  ].map((lines) => reading({ name: "مؤسسة الوادي", rows: lines }));
  const groups = preview(statements);
  const checks = [...checkGroups(groups, accounts).values()];
  expect(checks).toMatchObject([{ net: 130 }, { net: 7, known: 0, repeated: 1 }]);
  expect(batchEvent(groups, statements, accounts).groups[1]?.rows).toEqual([april]);
  const [first, second] = groups;
  const alone = [{ ...first!, use: false }, second!];
  expect(checkGroups(alone, accounts).get(second!)).toMatchObject({ net: 37, repeated: 0 });
});

test("a statement that only says what stood before opens an account with it", () => {
  const opening = importRow({ t: "رصيد سابق", db: 100, bal: 100 });
  const [group] = preview([reading({ opening, rows: [] })]);
  expect(checkGroup(group!, accounts).fresh).toEqual([opening]);
});

test("only a new account begins with the balance before the first line", () => {
  const opening = importRow({ t: "رصيد سابق", db: 100, bal: 100 });
  const [group] = preview([reading({ opening, rows: [importRow({ db: 5, bal: 105 })] })]);
  expect(checkGroup(group!, accounts)).toMatchObject({ net: 105, mismatches: 0 });
  const known = withTarget(group!, "c-1", accounts);
  expect(checkGroup(known, accounts).net).toBe(5);
});

test.each([
  { why: "has grown", change: {}, use: true },
  { why: "has grown beside a payment typed here", typed: { t: "كاش", cr: 3 }, use: true },
  { why: "holds a payment typed here in other words", typed: { t: "كاش", db: 5 }, use: false },
  { why: "had a sum corrected", change: { db: 9 }, use: false },
  { why: "had a text corrected", change: { t: "أسمنت" }, use: false },
  { why: "had a date corrected", change: { d: "2/1/2026" }, use: false },
])("a statement that $why is ticked: $use", ({ change, typed, use }) => {
  const first = { d: "1/1/2026", t: "بضاعة", db: 7 };
  const second = { d: "3/1/2026", t: "بضاعة", db: 8 };
  const own = typed ? [entry({ d: "5/01/2026", ts: 1, ...typed })] : [];
  const parties = [party({ name: "منى", e: [entry(first), entry(second), ...own] })];
  let bal = 0;
  const lines = [{ ...first, ...change }, second, { d: "5/1/2026", t: "دفعة", db: 5 }];
  const read = lines.map((line) => importRow({ ...line, bal: (bal += line.db) }));
  const readings = [reading({ name: "منى", rows: read })];
  expect(buildPreviewGroups(readings, each, { ...accounts, parties }, [])).toMatchObject([{ use }]);
});

test.each([
  { why: "has grown", amounts: [50, 30, 12, 5], use: false },
  { why: "has grown at its top", amounts: [5, 50, 30, 12], use: false },
  { why: "has the same single row", amounts: [30], use: false },
  { why: "begins with the same change in the drawer", amounts: [50, 40, 12], use: true },
])("a cash book without dates that $why is ticked: $use", ({ amounts, use }) => {
  const held = [50, 30, 12].map((inn) => cashEntry({ t: "بيع", inn }));
  const rows = amounts.map((qi) => importRow({ d: "", t: "بيع", qi }));
  const boxes = [cashBox({ name: "الدرج", e: held })];
  const readings = [reading({ kind: "cash", name: "الدرج", rows })];
  const log = [{ file: "الدرج.xlsx", sheet: "", read: 3, st: "saved" } as ImportedFileRecord];
  expect(buildPreviewGroups(readings, each, { ...accounts, boxes }, log)).toMatchObject([{ use }]);
});

test("a new month's sheet is ticked beside those that came before, but not for a new account", () => {
  const months = ["يناير", "فبراير"].map((sheet) =>
    reading({ name: "منى", sheet, scan: "u-scan" }),
  );
  const log = [{ file: "منى.xlsx", sheet: "يناير", read: 1, st: "saved" } as ImportedFileRecord];
  const parties = [party({ name: "منى", e: months[0]!.rows.map((row) => entry(row)) })];
  const useFor = (held: Accounts) => buildPreviewGroups(months, each, held, log)[0]?.use;
  expect([useFor({ ...accounts, parties }), useFor(accounts)]).toEqual([true, false]);
});

test("next month's stock list comes unticked, until a second one was added: those are deliveries", () => {
  const list = reading({ name: "المخزن فبراير", kind: "stk", rows: rows(1, 2, 3) });
  const first = { bid: "b-1", file: "المخزن.xlsx", sheet: "", kd: "stk", read: 2, st: "saved" };
  const items = [item({ name: list.rows[0]!.t, m: [stockMove({ qi: 5 })] })];
  const useAfter = (...files: object[]) =>
    buildPreviewGroups([list], each, { ...accounts, items }, files as ImportedFileRecord[])[0]?.use;
  const second = { ...first, bid: "b-2", file: "المخزن (1).xlsx" };
  expect(useAfter(first)).toBe(false);
  expect(useAfter({ ...first, sheet: "رف 2" }, first)).toBe(false);
  expect(useAfter({ ...second, undone: true }, first)).toBe(false);
  expect(useAfter(second, first)).toBe(true);
  expect(useAfter({ ...first, file: "توريد.xlsx" })).toBe(true);
  expect(useAfter({ ...first, kd: "led" })).toBe(true);
  expect(preview([{ ...list, kind: "led" }], each, [first as ImportedFileRecord])[0]?.use).toBe(
    true,
  );
});

test.each([
  { list: "جرد 31-12-2026", name: "سُكّر", qi: 5, use: false },
  { list: "المخزن - الجرد", name: "سكر", qi: 5, use: false },
  { list: "جرد 31-12-2026", name: "سكر", qi: 0, use: true },
  { list: "جرد 31-12-2026", name: "ملح", qi: 5, use: true },
  { list: "فاتورة 31", name: "سكر", qi: 5, use: true },
])("$list with sugar is ticked beside $qi of $name in stock: $use", ({ list, name, qi, use }) => {
  const sugar = importRow({ t: "سكر 1 كجم", names: ["سكر 1 كجم", "سكر"], qi: 4 });
  const read = reading({ name: list, kind: "stk", rows: [sugar] });
  const held = { ...accounts, items: [item({ name, m: [stockMove({ qi, w: "w-2" })] })] };
  const [group] = buildPreviewGroups([read], each, held, []);
  expect(group).toMatchObject({ use });
  expect(withTarget(group!, "w-2", held)).toMatchObject({ use });
  expect(withTarget(group!, "w-3", held)).toMatchObject({ use: true, warnings: [] });
});

test.each([
  { name: "what there is, but for the sales of a week", stock: [101, 46, 28], use: false },
  { name: "a delivery", stock: [8, 46, 3], use: true },
])("a list with $name is ticked: $use", ({ stock, use }) => {
  const goods = ["سكر", "زيت", "شاي"];
  const list = goods.map((t, place) => importRow({ t, qi: [120, 46, 33][place]! }));
  const items = goods.map((name, place) => item({ name, m: [stockMove({ qi: stock[place]! })] }));
  const prices = reading({ file: "أسعار جديدة.xlsx", kind: "stk", rows: list });
  expect(buildPreviewGroups([prices], each, { ...accounts, items }, [])).toMatchObject([{ use }]);
});

test("a file that comes again brings back no line that was deleted, not even its last one", () => {
  const [held, deleted] = [1, 2].map((db) => ({ d: `${db}/3/2026`, t: "بضاعة", db }));
  const parties = [party({ name: "منى", e: [entry(held)] })];
  const readings = [reading({ name: "منى", rows: [importRow(held), importRow(deleted)] })];
  const useAfter = (day: number) => {
    const saved = { file: "منى.xlsx", sheet: "", read: 2, st: "saved" } as ImportedFileRecord;
    const log = [{ ...saved, at: new Date(2026, 2, day).getTime() }];
    return buildPreviewGroups(readings, each, { ...accounts, parties }, log)[0]?.use;
  };
  expect(useAfter(2)).toBe(false);
  // A bank's last thirty days: as many rows as last week, but a new one among them.
  expect(useAfter(1)).toBe(true);
});

test("a book that comes again is proposed for the account that it went to, whatever that is called", () => {
  const sales = [1, 2, 3, 4].map((qi) => importRow({ d: `${qi}/3/2026`, t: "بيع", qi }));
  const undated = sales.map((row) => ({ ...row, d: "" }));
  const opening = importRow({ t: "رصيد سابق", db: 500 });
  const invoices = [1, 2].map((db) => importRow({ d: `${db}/3/2026`, t: "فاتورة", db }));
  const e = sales.slice(0, 3).map(({ d, t, qi }) => cashEntry({ d, t, inn: qi }));
  const held = {
    items: [],
    business: "",
    boxes: [
      cashBox({ id: "b-1", name: "الدرج", e }),
      cashBox({ id: "b-2", name: "البيت", e: e.map((line) => ({ ...line, d: "5/03" })) }),
      cashBox({ id: "b-3", name: "المحل", e }),
    ],
    parties: [party({ name: "منى", e: [opening, invoices[0]!].map((row) => entry(row)) })],
  };
  const at = new Date(2026, 2, 5).getTime();
  const log = [
    { file: "خزينة.xlsx", sheet: "", pid: "b-1", at },
    { file: "مصروف.xlsx", sheet: "يومي", pid: "b-2", at },
    { file: "فرع.xlsx", sheet: "", pid: "b-1", at },
    { file: "فرع (1).xlsx", sheet: "", pid: "b-3", at },
    { file: "محل 1_2026-02-28.xlsx", sheet: "", pid: "b-1", at },
    { file: "كشف حساب.xlsx", sheet: "", pid: "c-1", at },
  ].map((file) => ({ ...file, st: "saved" })) as ImportedFileRecord[];
  const statement = { kind: "led", name: "كشف حساب", rows: invoices } as const;
  const cases: [again: Partial<ImportReading>, account?: string][] = [
    [{}, "الدرج"],
    [{ name: "خزينة (1)" }, "الدرج"],
    [{ name: "خزينة ٢٠٢٦-٣-٥" }, "الدرج"],
    [{ name: "خزينة 5.3.26" }, "الدرج"],
    [{ name: "محل 1_2026-03-31" }, "الدرج"],
    [{ name: "محل 1-31-03-2026" }, "الدرج"],
    [{ name: "محل 1-2026-03" }, "الدرج"],
    [{ name: "خزينة شهر 3" }, "الدرج"],
    [{ name: "خزينة مارس 2026" }, "الدرج"],
    [{ name: "خزينة 2026-03" }, "الدرج"],
    [{ name: "خزينه ٠٣-٢٠٢٦" }, "الدرج"],
    [{ file: "خزينة.csv" }, "الدرج"],
    [{ sheet: "مارس" }, "الدرج"],
    [{ rows: [...sales].reverse() }, "الدرج"],
    [{ opening: importRow({ t: "رصيد سابق", qi: 70 }) }, "الدرج"],
    [{ name: "مصروف", sheet: "يومي", rows: undated }, "البيت"],
    [{ ...statement, opening }, "منى"],
    // Of another file, sheet or customer, or of one of two: equal lines tell nothing.
    [{ name: "خزينة الفرع" }],
    [{ name: "خزينة 2026" }],
    [{ name: "محل 2_2026-02-28" }],
    [{ name: "مصروف", sheet: "شهري", rows: undated }],
    [{ name: "فرع" }],
    [statement],
    [{ rows: sales.slice(0, 1) }],
    [{ rows: sales.slice(1) }],
  ];
  for (const [again, account] of cases) {
    const book = reading({ kind: "cash", name: "خزينة", rows: sales, ...again });
    const [group] = buildPreviewGroups([book], each, held, log);
    const { use, warnings } = group!;
    expect({ again, use, warnings, account: targetOf(group!, held)?.name }).toEqual({
      again,
      use: !account,
      warnings: account ? [{ text: moreText }] : [],
      account,
    });
  }
  // A cash book that has grown: the box has all lines of the last file, and of two the one that has them.
  const find = (read: number, boxes: readonly CashBox[], files = log, name = "فرع (2)") =>
    buildPreviewGroups(
      [reading({ kind: "cash", name, rows: sales })],
      each,
      { ...held, boxes },
      files.map((file) => ({ ...file, read })),
    )[0];
  const other = { ...held.boxes[2]!, e: [...e, cashEntry({ d: "4/3/2026", t: "بيع", inn: 4 })] };
  expect(find(3, [held.boxes[0]!, other])).toMatchObject({ pid: "b-1", use: true, warnings: [] });
  // Not where a line was deleted, or typed here too: it would come back, or stand there twice.
  expect(find(4, held.boxes.slice(0, 1))).toMatchObject({ pid: "b-1", use: false });
  const typed = { ...held.boxes[0]!, e: [...e, cashEntry({ d: "3/3/2026", t: "كاش", inn: 9 })] };
  expect(find(3, [typed])).toMatchObject({ pid: "b-1", use: false });
  // Nor does it go into another box that only ends where it begins.
  const empty = { ...other, e: [cashEntry({ d: "1/2/2026", inn: 5, out: 5 })] };
  expect(find(3, [typed, empty], log, "فرع مارس")).toMatchObject({ pid: "b-1", use: false });
  // A workbook's first sheet may be too short to tell: in a new box all of it would stand twice.
  const sheets = [sales.slice(0, 2), sales].map((part) =>
    reading({ kind: "cash", name: "خزينة", scan: "u-scan", rows: part }),
  );
  expect(buildPreviewGroups(sheets, each, held, [{ ...log[0]!, read: 3 }])).toMatchObject([
    { pid: "new", use: false, warnings: [{ of: "الدرج" }] },
  ]);
  // A workbook that gets a sheet each month.
  const byMonth = [sales.slice(0, 2), sales.slice(2, 3), sales.slice(3)].map((part, at) =>
    reading({ kind: "cash", name: "خزينة", sheet: `شهر ${at}`, scan: "u-scan", rows: part }),
  );
  const files = [1, 0].map((at) => ({ ...log[0]!, sheet: `شهر ${at}`, read: 2 - at }));
  const [workbook] = buildPreviewGroups(byMonth, each, held, files);
  expect(workbook).toMatchObject({ pid: "b-1", use: true });
  // Another device has the box, but no log of its files.
  expect(find(3, held.boxes.slice(0, 1), [])).toMatchObject({ pid: "b-1", use: false });
  // One new account for all files would hold it again, the account that has it would not.
  const inOne = (target: string) =>
    buildPreviewGroups(
      [reading({ ...statement, opening })],
      { ...each, mode: "one", target },
      held,
      log,
    )[0];
  expect(inOne("new")).toMatchObject({ pid: "new", use: false, warnings: [{ of: "منى" }] });
  expect(inOne("c-1")).toMatchObject({ pid: "c-1", use: true, warnings: [] });
});

test("the earliest file of a merged account gives its opening balance", () => {
  const opening = importRow({ d: "1/1/2026", t: "رصيد سابق", db: 100 });
  const later = reading({ name: "منى", opening });
  const before = reading({ name: "منى", rows: [importRow({ d: "1/2/2025", db: 100 })] });
  const [group] = preview([later, before], { ...each, mode: "byname" });
  expect(group?.opening).toBeUndefined();
  expect(group?.info).toContain("رصيد سابق 100");

  const inBox = { ...later, kind: "cash", opening: importRow({ t: "رصيد سابق", qi: 70 }) } as const;
  const [box] = preview([inBox, { ...before, kind: "cash" }], { ...each, mode: "byname" });
  expect(box?.info).toContain("رصيد سابق 70");
});

test("the log tells of every reading", () => {
  const readings = [
    reading({ name: "منى", rows: rows(1, 2) }),
    reading({ name: "هدى" }),
    reading({ name: "نور" }),
    reading({ ok: false, msg: "تعذرت", rows: [] }),
  ];
  const groups = preview(readings);
  groups[1]!.use = false;
  groups[2]!.rows = [];
  const isSaved = groups.map((group) =>
    isCommittable(group, checkGroup(group, accounts), accounts),
  );
  expect(isSaved).toEqual([true, false, false]);
  const event = batchEvent(groups, readings, accounts);
  expect(event.groups).toMatchObject([{ pid: "", name: "منى", rows: rows(1, 2) }]);
  expect(event.files).toMatchObject([
    { st: "saved", read: 2, saved: 2, target: "منى", part: [0, 2] },
    { st: "dup", saved: 0, dup: 1, why: "الحساب كان مقفول وقت الحفظ" },
    { st: "dup", why: "كل الصفوف كانت موجودة في الحساب قبل كده" },
    { st: "failed", why: "تعذرت", target: "" },
  ]);
});

const csv = (name: string, text = "التاريخ,البيان,مدين\n5/3,فاتورة,10") => new File([text], name);
const settings = { key: { k: "", m: "" }, usesAi: false, kind: "auto" } as const;

test("a run reads what it can and says of the rest why not", async () => {
  const seen: RunProgress[] = [];
  const files = [csv("منى.csv"), csv("فاضي.csv", "\n"), csv("صورة.png"), csv("صفوف.csv", "a,b")];
  const run = startBatchRead(files, settings, (progress) => seen.push(progress));
  const readings = (await run.readings) ?? [];
  expect(readings.filter(({ ok }) => ok)).toMatchObject([{ name: "منى", rows: [{ db: 10 }] }]);
  expect(readings.filter(({ ok }) => !ok).map(({ msg }) => msg)).toEqual([
    expect.stringMatching(/^الملف فاضي/),
    "الصور محتاجة مفتاح القراءة الذكية (من الإعدادات).",
    expect.stringMatching(/^الشيت ده مش شكل كشف حساب/),
  ]);
  expect(seen.at(-1)).toMatchObject({ running: false, done: 4, rows: 1, states: [2, 3, 3, 3] });
});

test.each([
  ["الاسم,الرصيد\nمحمد علي,5000", false],
  ["الاسم,الرصيد,الوحدة\nسكر,40,كيلو", true],
  ["الصنف,الرصيد\nسكر,40", true],
])("names with balances alone may be customers: %j is ticked: %s", async (text, use) => {
  const readings =
    (await startBatchRead([csv("أرصدة.csv", text)], settings, vi.fn()).readings) ?? [];
  expect(preview(readings)).toMatchObject([{ kind: "stk", use }]);
});

test.each([
  ["خزينة الجنيه.csv", "EGP", true],
  ["خزينة جنيه - دولار.csv", baseCurrency, false],
  ["الدرج.csv", baseCurrency, false],
])("the cash box %s is in %s, as its name tells: %s", async (name, cur, isCurrencyRead) => {
  const file = csv(name, "التاريخ,البيان,وارد,منصرف\n5/3,مبيعات,10,");
  const [box] = (await startBatchRead([file], settings, vi.fn()).readings) ?? [];
  expect(box).toMatchObject({ kind: "cash", cur });
  expect(box?.isCurrencyRead === true).toBe(isCurrencyRead);
});

test("a file that goes on with another one comes unticked: in two accounts its balance would count twice", () => {
  const january = reading({ rows: [importRow({ d: "5/1/2026", db: 70 })] });
  const opening = importRow({ t: "رصيد سابق", db: 70, bal: 70 });
  const february = reading({ opening, rows: [importRow({ d: "5/2/2026", db: 8 })] });
  expect(preview([january, february])).toMatchObject([{ use: true }, { use: false }]);
  const known = { ...january, name: "مؤسسة الوادي" };
  expect(preview([known, february])).toMatchObject([{ use: true }, { use: false }]);
  const undated = { ...february, rows: [importRow({ d: "", db: 8 })] };
  expect(preview([january, undated])).toMatchObject([{ use: true }, { use: false }]);
  const inBox = { ...february, kind: "cash", opening: importRow({ qi: 70 }) } as const;
  expect(preview([january, inBox])).toMatchObject([{ use: true }, { use: true }]);
});

test("several months of a new customer are no accounts of their own", () => {
  const months = ["هدى فبراير", "هدى يناير", "نور يناير", "كشف حساب", "كشف حساب (1)"].map((name) =>
    reading({ name, rows: [importRow({ d: name.includes("فبراير") ? "5/2/2026" : "5/1/2026" })] }),
  );
  months.forEach(({ rows: [row] }, at) => (row!.db = at));
  expect(preview(months).map(({ use }) => use)).toEqual([false, true, true, true, true]);
  expect(preview(months)[0]?.warnings).toMatchObject([{ of: "هدى يناير" }]);
});

test("next month's book goes on where the last one ended, or asks: a new account would count the balance again", () => {
  const lines = [
    { d: "1/1/2026", db: 90, inn: 90 },
    { d: "31/1/2026", cr: 40, out: 40 },
  ];
  const held = {
    items: [],
    business: "",
    boxes: [
      ...["الدرج", "البيت", "المحل"].map((name) =>
        cashBox({ id: name, name, e: lines.map((line) => cashEntry(line)) }),
      ),
      cashBox({ id: "البنك", name: "البنك", e: [cashEntry({ d: "1/1/2026", inn: 71 })] }),
      cashBox({ id: "العهدة", name: "العهدة", e: [cashEntry({ d: "1/1/2026", inn: 9, out: 9 })] }),
    ],
    parties: ["منى", "هدى", "نور"].map((name) =>
      party({ id: name, name, e: lines.map((line) => entry(line)) }),
    ),
  };
  const log = [
    { file: "خزينة يناير 2026.xlsx", sheet: "", pid: "الدرج" },
    { file: "بنك.xlsx", sheet: "", pid: "البنك" },
    { file: "عهدة يناير.xlsx", sheet: "", pid: "العهدة" },
    { file: "صندوق.xlsx", sheet: "", pid: "البيت" },
    { file: "صندوق (1).xlsx", sheet: "", pid: "البنك" },
    { file: "فرع.xlsx", sheet: "", pid: "البيت" },
    { file: "فرع (1).xlsx", sheet: "", pid: "المحل" },
    { file: "كشف حساب.xlsx", sheet: "", pid: "منى" },
    { file: "كشف حساب (1).xlsx", sheet: "", pid: "هدى" },
    { file: "إيجار.xlsx", sheet: "", pid: "نور" },
  ].map((file) => ({ ...file, st: "saved" })) as ImportedFileRecord[];
  const next: Partial<ImportReading> = {
    kind: "cash",
    name: "خزينة فبراير 2026",
    opening: importRow({ t: "رصيد سابق", qi: 50, db: 50 }),
    rows: [importRow({ d: "1/2/2026", qi: 5, db: 5 })],
  };
  const statement: Partial<ImportReading> = { kind: "led", name: "كشف حساب (2)" };
  const sameDays = { rows: [importRow({ d: "5/1/2026", qi: 5, db: 5 })] };
  const cases: [change: Partial<ImportReading>, account: string | undefined, asks?: string][] = [
    [{}, "الدرج"],
    [{ name: "بنك (1)", opening: importRow({ t: "رصيد سابق", qi: 71 }) }, "البنك"],
    [{ name: "عهدة فبراير", opening: undefined }, "العهدة"],
    [{ name: "البيت", file: "خزينة فبراير.xlsx" }, "البيت"],
    // Of several boxes the one that ends so.
    [{ name: "صندوق (2)", opening: importRow({ t: "رصيد سابق", qi: 71 }) }, "البنك"],
    // A branch may have the same change in its drawer.
    [{ name: "خزينة (1)" }, undefined, "الدرج"],
    [sameDays, undefined, "الدرج"],
    [{ opening: importRow({ t: "رصيد سابق", qi: 20 }) }, undefined, "الدرج"],
    [{ name: "فرع فبراير" }, undefined, "البيت، المحل"],
    [{ name: "محفظة" }, undefined, "الدرج، البيت، المحل"],
    [{ name: "محفظة", ...sameDays }, undefined],
    [statement, undefined, "منى، هدى"],
    [{ ...statement, rows: [importRow({ d: "", db: 5 })] }, undefined, "منى، هدى"],
    [{ ...statement, ...sameDays }, undefined],
    [{ ...statement, name: "إيجار فبراير" }, undefined, "نور"],
    [{ ...statement, name: "سعاد" }, undefined],
  ];
  for (const [change, account, asks] of cases) {
    const [group] = buildPreviewGroups([reading({ ...next, ...change })], each, held, log);
    const { use, warnings } = group!;
    expect({ change, use, account: targetOf(group!, held)?.name, of: warnings[0]?.of }).toEqual({
      change,
      use: !asks,
      account,
      of: asks,
    });
  }

  const [branch] = buildPreviewGroups([reading({ ...next, name: "فرع فبراير" })], each, held, log);
  expect(withTarget(branch!, "البيت", held).warnings).toEqual([]);

  // Several months at once: no account has had the balance of the later ones yet.
  const later = { opening: importRow({ qi: 55, db: 55 }), rows: [importRow({ d: "1/3/2026" })] };
  for (const change of [{}, { kind: "led", name: "نور" }] as const) {
    const months = [{ ...next, ...later }, next].map((month) => reading({ ...month, ...change }));
    const home = { use: true, pid: change.name ?? "الدرج", warnings: [] };
    const both = buildPreviewGroups(months, each, held, log);
    expect(both).toMatchObject([home, home]);
    expect(countAccounts(both)).toBe(1);
    const list = reading({ kind: "stk", rows: [importRow({ d: "", t: "سكر", qi: 1 })] });
    const around = buildPreviewGroups([months[0]!, list, months[1]!], each, held, log);
    expect(around).toMatchObject([home, { kind: "stk" }, home]);
    // The later one waits for the month before.
    const inDollars = { ...months[1]!, isCurrencyRead: true, cur: "USD" };
    const groups = buildPreviewGroups([months[0]!, inDollars], each, held, log);
    expect(groups).toMatchObject([{ use: false }, { use: false }]);
    const ticked = groups.map((group) => ({ ...group, use: true }));
    expect(checkGroups(ticked, held).get(ticked[0]!)?.doubt).toBeUndefined();
    expect(withTarget(ticked[0]!, home.pid, held, ticked).use).toBe(true);
    const third = { ...months[0]!, id: "u-3", rows: [importRow({ d: "1/4/2026" })] };
    const all = buildPreviewGroups([third, ...months], each, held, log);
    expect(all).toMatchObject([home, home, home]);
    // Not where a month between them is missing.
    const gap = { ...third, opening: importRow({ qi: 70, db: 70 }) };
    expect(buildPreviewGroups([gap, months[1]!], each, held, log)[0]?.use).toBe(false);
  }

  // Of two drawers with the same change none is sent there; a drawer that keeps it has the same each month.
  const month = (name: string, m: number, qi = 5) =>
    reading({ ...next, name, rows: [importRow({ d: `2/${m}/2026`, qi, qo: 5 })] });
  const homesOf = (books: ImportReading[], mode: Grouping["mode"] = "each") =>
    buildPreviewGroups(books, { ...each, mode }, held, log).map(({ pid, use }) => use && pid);
  const february = month("خزينة فبراير", 2);
  expect(homesOf([february, { ...february, id: "u-4" }])).toEqual(["الدرج", false]);
  expect(homesOf([february, month("خزينة فبراير (1)", 2, 7)])).toEqual([false, false]);
  expect(homesOf([month("خزينة فبراير", 2, 7), month("خزينة مارس", 3)])).toEqual([false, false]);
  expect(homesOf([month("خزينة مارس", 3), february])).toEqual(["الدرج", "الدرج"]);
  const other = { ...month("عهدة فبراير", 3), opening: undefined };
  expect(homesOf([february, other])).toEqual(["الدرج", "العهدة"]);
  expect(homesOf([february, month("خزينة مارس", 3)], "one")).toEqual(["الدرج"]);
  expect(homesOf([february, month("محفظة", 3)], "one")).toEqual([false]);
});

test("unticked where the account speaks against the rows", () => {
  const opening = importRow({ t: "رصيد سابق", db: 100 });
  const [group] = preview([reading({ opening, rows: [importRow({ d: "1/1", db: 5 })] })]);
  const useFor = (...e: LedgerEntry[]) =>
    withTarget(group!, "c-1", { ...accounts, parties: [party({ e })] }).use;
  expect(useFor(entry({ db: 100 }))).toBe(true);
  expect(useFor(entry({ db: 70 }))).toBe(false);
  expect(useFor(entry({ db: 100 }), entry({ d: "1/1/2019", db: 5 }))).toBe(false);
});

test("a stopped run keeps what it read, one that was left gives nothing", async () => {
  const files = Array.from({ length: 900 }, (_, index) => csv(`${index}.csv`));
  const stopped = startBatchRead(files, settings, ({ done }) => done > 0 && stopped.stop());
  const readings = (await stopped.readings) ?? [];
  expect(readings.length).toBeGreaterThan(0);
  expect(readings.length).toBeLessThan(900);

  // What the AI answers after that still comes in, also of a file that takes too long for all of its sheets.
  const answer = { rows: [{ date: "5/3/2026", description: "بضاعة", debit: 9 }] };
  const parts = [{ text: JSON.stringify(answer) }];
  vi.useFakeTimers({ shouldAdvanceTime: true });
  vi.stubGlobal("fetch", async () => {
    asked.stop();
    await vi.advanceTimersByTimeAsync(24_000);
    return Response.json({ candidates: [{ content: { parts } }] });
  });
  const usingAi = { ...settings, key: { k: "key", m: "" }, usesAi: true };
  const sheet =
    '<Worksheet Name="أ"><Table><Row><Cell><Data>a</Data></Cell></Row></Table></Worksheet>';
  const book = csv("ورق.xls", `<?xml version="1.0"?><Workbook>${sheet.repeat(5)}</Workbook>`);
  const asked = startBatchRead([book], usingAi, vi.fn());
  const read = { ok: true, rows: [{ db: 9 }] };
  expect(await asked.readings).toMatchObject([read, read, read, { ok: false }]);
  vi.useRealTimers();
  vi.unstubAllGlobals();

  const onProgress = vi.fn<(progress: RunProgress) => void>();
  const left = startBatchRead(files, settings, onProgress);
  left.leave();
  expect(await left.readings).toBeUndefined();
});
