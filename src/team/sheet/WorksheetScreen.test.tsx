/*
 * Drives the worksheet screen in a browser page, by clicks and typing, and checks both what is
 * shown and what ends up in the stored workbooks. A live value at module level plays the device:
 * the screen reads it, writes through a change function that can be told to refuse, and is drawn
 * again when the value is set. The tests share that value, so each one fills it before drawing.
 * The later tests replace fetch, so that answers to a typed command are made up here.
 */
import { afterEach, expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";

import { live, useLive } from "../../core/live.ts";
import type { Tell } from "../../core/messages.ts";
import type { Change } from "../../core/records/change.ts";
import type { SheetCell, Workbook } from "../../core/records/worksheet.ts";
import { draw, loadStyles } from "../../kit/testPage.tsx";
import { WorksheetScreen } from "./WorksheetScreen.tsx";

/**
 * One sheet of 6 rows and 3 columns, so row 6 is the last, which the keyboard test and the phone
 * test count on. Cells are given as plain texts and get no style.
 */
const workbook = (id: string, cells: Record<string, string> = {}): Workbook => ({
  id,
  name: `ملف ${id}`,
  ts: 0,
  sheets: [
    {
      id: `sh-${id}`,
      name: "أولى",
      rows: 6,
      cols: 3,
      cells: Object.fromEntries(Object.entries(cells).map(([key, v]) => [key, { v }])),
    },
  ],
});

/** What the device holds, and why it takes no more. */
const device = live<Workbook[]>([]);
let refusal = "";
const onMsg = vi.fn<Tell>();

/**
 * Keeps the contract the screen relies on: the step runs on the newest list, and the result tells
 * whether it was stored. While there is a refusal the step isn't run at all.
 */
const change: Change<Workbook[]> = (step) => {
  if (!refusal) device.set(step(device.get()));
  return !refusal;
};
const gem = { k: "AIza-0123456789._abc", m: "" };

const Device = () => (
  <WorksheetScreen books={useLive(device)} onChange={change} gem={gem} onMsg={onMsg} />
);

/**
 * The books are set before the first drawing, so the screen never starts from those of the test
 * before.
 */
const start = (...books: Workbook[]) => {
  device.set(books);
  draw(<Device />);
};

afterEach(() => {
  refusal = "";
  vi.restoreAllMocks();
  onMsg.mockClear();
});

/**
 * A locator looks the element up at each use, so one constant serves all the tests, even after the
 * screen is drawn anew.
 */
const bar = page.getByLabelText("محتوى الخلية");
const press = (name: string) => page.getByRole("button", { name, exact: true }).click();
/**
 * Columns count from 0 but rows from 1, because row 0 is the header: cell(0, 1) is A1 and cell(1,
 * 6) is B6.
 */
const cell = (column: number, row: number) =>
  page.getByRole("row").nth(row).getByRole("gridcell").nth(column);
/**
 * Reads the first sheet of a file only, and leaves styles out, so a test can compare what was
 * typed.
 */
const cellsOf = (index = 0) =>
  Object.fromEntries(
    Object.entries(device.get()[index]!.sheets[0]!.cells).map(
      ([key, { v }]: [string, SheetCell]) => [key, v],
    ),
  );

test("numbers go down a column without the mouse, and are taken back one by one", async () => {
  await loadStyles();
  start(workbook("1", { A2: "9", B6: "=SUM(A1:A6)" }));
  await cell(0, 1).click();
  await userEvent.keyboard("1{Enter}2{Enter}3{Enter}4{Enter}5{Enter}");
  expect(cellsOf()).toEqual({ A1: "1", A2: "2", A3: "3", A4: "4", A5: "5", B6: "=SUM(A1:A6)" });
  // 1 + 2 + 3 + 4 + 5, with A6 still empty. The old 9 in A2 was replaced by the 2.
  await expect.element(cell(1, 6)).toHaveTextContent("15");
  // The last row has none below it.
  await userEvent.keyboard("6{Enter}7{Enter}");
  // Enter on A6 stays there, so the 7 replaces the 6.
  expect(cellsOf()).toMatchObject({ A5: "5", A6: "7" });
  // Seven entries were stored. Six steps back leave just the first, and A2 has its 9 again; the
  // seventh uses up the history.
  for (let step = 0; step < 6; step++) await press("تراجع");
  expect(cellsOf()).toEqual({ A1: "1", A2: "9", B6: "=SUM(A1:A6)" });
  await press("تراجع");
  await expect.element(page.getByRole("button", { name: "تراجع" })).toBeDisabled();
});

test("what was typed is stored once when the cell is left, and one touch takes it back", async () => {
  start(workbook("1"));
  // No cell was clicked before: A1 is the chosen one when the sheet opens.
  await bar.fill("=1+1");
  await cell(1, 2).click();
  expect(cellsOf()).toEqual({ A1: "=1+1" });
  await press("تراجع");
  await expect.element(page.getByRole("button", { name: "تراجع" })).toBeDisabled();

  await cell(0, 1).click();
  await bar.fill("5");
  // Undo while the 5 is still being typed must drop it for good. If the draft survived, leaving
  // the cell below would store it after all.
  await press("تراجع");
  expect(cellsOf()).toEqual({});
  await expect.element(bar).toHaveValue("");
  await cell(1, 2).click();
  expect(cellsOf()).toEqual({});

  await bar.fill("آخر");
  // The cell is never left here. A page that goes away has to store the draft by itself, and so
  // does a screen that is replaced by another, as further down.
  dispatchEvent(new Event("pagehide"));
  expect(cellsOf()).toEqual({ B2: "آخر" });
  await bar.fill("آخر كلمة");
  draw(<p>قسم تاني</p>);
  expect(cellsOf()).toEqual({ B2: "آخر كلمة" });
});

test("what the device refuses stays in the bar, at its cell", async () => {
  start(workbook("1"));
  await bar.fill("1500");
  // Refuses only from here on, so the typing goes through and the storing on leaving A1 fails.
  refusal = "الذاكرة مليانة";
  await cell(1, 2).click();
  await expect.element(bar).toHaveValue("1500");
  refusal = "";
  await userEvent.keyboard("{Tab}");
  await cell(1, 2).click();
  // The 1500 lands in A1, where it was typed, although B2 was clicked twice meanwhile.
  expect(cellsOf()).toEqual({ A1: "1500" });
});

test("with a phone's keyboard open the chosen cell stands above the tab bar", async () => {
  await loadStyles();
  await page.viewport(360, 740);
  const tabBar = <nav className="tx-tabbar">القائمة</nav>;
  device.set([workbook("1")]);
  draw([<Device key="sheet" />, tabBar]);
  // A6 is in the lowest row, the first to be covered when the page gets shorter.
  await cell(0, 6).click();
  await bar.fill("5");
  // The lower height plays the open keyboard.
  await page.viewport(360, 400);
  // The gap between the bottom of the cell and the top of the tab bar; below 0 the bar covers the
  // cell.
  const room = () =>
    document.querySelector(".tx-tabbar")!.getBoundingClientRect().top -
    cell(0, 6).element().getBoundingClientRect().bottom;
  await expect.poll(room).toBeGreaterThanOrEqual(0);
  // The size outlasts the test, so the page is made larger again for those that follow.
  await page.viewport(414, 896);
});

test("the tools style the chosen cell; a name that was changed stays when a step is taken back", async () => {
  start(workbook("1", { A1: "1234.5" }));
  await press("مبلغ");
  await expect.element(cell(0, 1)).toHaveTextContent("1,234.50");
  await press("مبلغ");
  await press("عريض");
  await press("لون #1f6b4f");
  // The second press on the money format left "t" rather than no format. The green brought its
  // white text in the same patch, so one step back removes both.
  expect(device.get()[0]!.sheets[0]!.cells.A1!.s).toEqual({
    nf: "t",
    b: 1,
    bg: "#1f6b4f",
    fg: "#ffffff",
  });
  const name = page.getByLabelText("اسم الملف");
  await name.fill("");
  await expect.element(name).toHaveValue("");
  await name.fill("م");
  // Takes back the colour, the last change to a cell, and not the name, which was changed after
  // it.
  await press("تراجع");
  expect(device.get()[0]).toMatchObject({
    name: "م",
    sheets: [{ cells: { A1: { s: { b: 1 } } } }],
  });
  // Needs its own check, because toMatchObject passes when the style has more fields than
  // expected.
  expect(device.get()[0]!.sheets[0]!.cells.A1!.s!.bg).toBeUndefined();
  await press("مسح الخلية");
  expect(cellsOf()).toEqual({});
});

test("sheets and files come and go; the last sheet stays", async () => {
  start();
  await press("ملف جديد");
  await press("كشف مرتبات");
  await press("حذف الورقة دي");
  expect(onMsg).toHaveBeenCalledWith("لازم يفضل ورقة واحدة على الأقل.");
  await press("+ ورقة");
  await expect
    .element(page.getByRole("tab", { name: "ورقة 2" }))
    .toHaveAttribute("aria-selected", "true");
  await bar.fill("x");
  await page.getByRole("tab", { name: "المرتبات" }).click();
  // The x was still in the bar when the other tab was pressed. It must be stored in the sheet
  // where it was typed, the second one.
  expect(device.get()[0]!.sheets[1]!.cells).toEqual({ A1: { v: "x" } });
  await press("حذف الورقة دي");
  expect(device.get()[0]!.sheets.map(({ name }) => name)).toEqual(["ورقة 2"]);
  await press("ملف جديد");
  await press("ملف فاضي");
  // A new file goes to the front of the list.
  expect(device.get().map(({ name }) => name)).toEqual(["ملف جديد", "كشف مرتبات"]);
  await press("حذف الملف");
  // The first press only asks for confirmation, so both files are still there.
  expect(device.get().length).toBe(2);
  await press("اضغط تاني للتأكيد");
  expect(device.get().map(({ name }) => name)).toEqual(["كشف مرتبات"]);
});

const reply = (text: string) =>
  new Response(JSON.stringify({ candidates: [{ content: { parts: [{ text }] } }] }));
const total = { op: "set", cell: "A2", v: "=A1*2" };
const command = page.getByLabelText("الأمر", { exact: true });
const ask = async () => {
  await command.fill("ضاعف الرقم");
  await press("نفّذ");
};

// In each case, left is what remains in the command box: nothing once a step was carried out,
// otherwise the command, so that it can be corrected and sent again.
test.each([
  {
    title: "right and wrong steps",
    answer: JSON.stringify({ say: "ضاعفته.", ops: [total, { op: "explode" }] }),
    says: "ضاعفته. (اتنفذ 1 خطوة، و1 اتجاهلت. تقدر تتراجع)",
    cells: { A1: "5", A2: "=A1*2" },
    left: "",
  },
  {
    title: "no steps",
    answer: '{"ops":[],"say":"أي رقم؟"}',
    says: "أي رقم؟ (ما اتنفذش حاجة)",
    cells: { A1: "5" },
    left: "ضاعف الرقم",
  },
  {
    title: "nonsense",
    answer: "{",
    says: "تعذرت القراءة بالذكاء الاصطناعي",
    cells: { A1: "5" },
    left: "ضاعف الرقم",
  },
])("an answer with $title", async ({ answer, says, cells, left }) => {
  const service = vi.spyOn(globalThis, "fetch").mockResolvedValue(reply(answer));
  start(workbook("1", { A1: "5" }));
  await ask();
  await expect.element(page.getByText(says)).toBeInTheDocument();
  expect(cellsOf()).toEqual(cells);
  await expect.element(command).toHaveValue(left);
  expect(service.mock.calls[0]![1]!.body).toContain("A1=5");
  const undo = page.getByRole("button", { name: "تراجع" });
  // Undo is open only if the answer changed something, and one press takes the whole answer back.
  expect((undo.element() as HTMLButtonElement).disabled).toBe(left !== "");
  if (!left) await undo.click();
  expect(cellsOf()).toEqual({ A1: "5" });
});

test("a late answer keeps what was typed meanwhile, and changes no file that isn't open", async () => {
  // Holds the resolve function of the latest request, so the test decides when the answer comes.
  // Until fetch is called it does nothing.
  let answer = (_response: Response) => {};
  vi.spyOn(globalThis, "fetch").mockImplementation(
    () => new Promise((resolve) => (answer = resolve)),
  );
  const late = () => answer(reply(JSON.stringify({ say: "تم.", ops: [total] })));
  start(workbook("1", { A1: "5" }), workbook("2"));
  await ask();
  await bar.fill("7");
  await cell(1, 1).click();
  late();
  await expect.element(page.getByText("تم. (اتنفذ 1 خطوة. تقدر تتراجع)")).toBeInTheDocument();
  // The steps were applied to the sheet as it stood when the answer came, so the 7 typed during
  // the wait is kept.
  expect(cellsOf()).toEqual({ A1: "7", A2: "=A1*2" });

  await ask();
  await page.getByLabelText("اختار الملف").selectOptions("ملف 2");
  late();
  await expect.element(page.getByText("فتحت حاجة تانية", { exact: false })).toBeInTheDocument();
  // The answer was asked for file 1, but file 2 is open by now and must stay empty.
  expect([cellsOf(0), cellsOf(1)]).toEqual([{ A1: "7", A2: "=A1*2" }, {}]);
});
