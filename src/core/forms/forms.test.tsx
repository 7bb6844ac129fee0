import { useState } from "react";
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";

import { draw } from "../../kit/testPage.tsx";
import { loggedInUser } from "../access/currentUser.ts";
import {
  answerPinRequest,
  registerPinDialog,
  removeDeletePin,
  saveDeletePin,
} from "../access/deletePin.ts";
import { good, showMessage } from "../messages.ts";
import type { UserRecord } from "../records/access.ts";
import { parseDayMonth } from "../values/dates.ts";
import { Button } from "./Button.tsx";
import { DateField } from "./DateField.tsx";
import { DeleteInTwo } from "./DeleteInTwo.tsx";
import { holdDoubleClicks } from "./doubleClicks.ts";
import { markNumbers } from "./markNumbers.ts";
import { NewRecord } from "./NewRecord.tsx";
import { Section } from "./Section.tsx";

const openDialog = vi.fn<() => void>();
const press = (name: string) => page.getByRole("button", { name }).click();
/** A right PIN opens the way for some seconds: they are over for the next test. */
function typeRightPin() {
  const clock = vi.spyOn(Date, "now").mockReturnValue(0);
  answerPinRequest(true);
  clock.mockRestore();
}
let takeDialogAway: () => void;

beforeEach(() => {
  saveDeletePin("4711");
  takeDialogAway = registerPinDialog(openDialog);
});
afterEach(() => {
  takeDialogAway();
  removeDeletePin();
  loggedInUser.set(null);
  openDialog.mockReset();
});

test("after the PIN the newest handler runs, not that of the click", async () => {
  const old = vi.fn<() => void>();
  const newest = vi.fn<() => void>();
  const drawButton = (onClick: () => void) =>
    draw(<Button onClick={onClick}>{["🗑", " حذف ", 3]}</Button>);

  drawButton(old);
  await press("حذف");
  answerPinRequest(false);
  await press("حذف");
  drawButton(newest); // records of another device arrived meanwhile
  expect([old, newest].map(({ mock }) => mock.calls.length)).toEqual([0, 0]);
  typeRightPin();
  await expect.poll(() => newest.mock.calls.length).toBe(1);
  expect(old).not.toHaveBeenCalled();
  expect(openDialog).toHaveBeenCalledTimes(2);
});

test("nothing runs when the button is gone by the time of the PIN", async () => {
  const onClick = vi.fn<() => void>();
  draw(<Button onClick={onClick}>حذف</Button>);
  await press("حذف");
  draw(null);
  typeRightPin();
  await new Promise((resolve) => setTimeout(resolve));
  expect(onClick).not.toHaveBeenCalled();
});

test.each([
  { perms: [], seen: ["حفظ", "مسح"], groups: 0 },
  { perms: ["del"], seen: ["حذف", "تعديل", "حفظ", "مسح"], groups: 1 },
])("with the rights [$perms] the user sees $seen", ({ perms, seen, groups }) => {
  loggedInUser.set({ role: "staff", perms: perms as string[] } as UserRecord);
  draw(
    <>
      {["حذف", "تعديل", "حفظ", "مسح"].map((label) => (
        <Button key={label}>{label}</Button>
      ))}
      <Section label="حذف العميل" heading />
    </>,
  );
  expect([...document.querySelectorAll("button")].map(({ textContent }) => textContent)).toEqual(
    seen,
  );
  expect(document.querySelectorAll("section")).toHaveLength(groups);
});

interface DateFormProps {
  first: string;
  onStored: (text: string) => void;
  read?: typeof parseDayMonth | undefined;
}

function DateForm({ first, onStored, read }: DateFormProps) {
  const [date, setDate] = useState(first);
  onStored(date);
  return <DateField label="التاريخ" value={date} onChange={setDate} read={read} />;
}

test("a date typed digit by digit is stored whole; one nobody can read stays until then", async () => {
  const stored = vi.fn<(text: string) => void>();
  draw(<DateForm first="بكرة" onStored={stored} />);
  expect(document.body.textContent).toContain("القيمة الحالية «بكرة» اختار تاريخ");
  expect(stored).toHaveBeenLastCalledWith("بكرة");

  (page.getByLabelText("التاريخ").element() as HTMLElement).focus();
  // The order of day and month follows the browser's language.
  await userEvent.keyboard("05052026");
  expect(stored).toHaveBeenLastCalledWith("5/5/2026");
  expect(document.body.textContent).not.toContain("القيمة الحالية");
  await press("مسح");
  expect(stored).toHaveBeenLastCalledWith("");
});

test.each([
  { first: "9/1/2027", keys: "1212{Tab}{Tab}", read: parseDayMonth, day: "12/12/2026" },
  { first: "9/1/2027", keys: "1212{Enter}", read: parseDayMonth, day: "12/12/2026" },
  {
    first: "9/1/2027",
    keys: "1112{ArrowLeft}{ArrowLeft}12{Enter}",
    read: parseDayMonth,
    day: "12/12/2026",
  },
  { first: "9/1/2027", keys: "{Delete}1212{Tab}{Tab}", read: parseDayMonth, day: "12/12/2026" },
  { first: "12/12/2026", keys: "0101{Tab}{Tab}", read: parseDayMonth, day: "1/1/2027" },
  { first: "9/1/2027", keys: "{Tab}{Tab}2025{Tab}", read: parseDayMonth, day: "9/1/2025" },
  { first: "9/1/2027", keys: "12122027{Tab}", read: parseDayMonth, day: "12/12/2027" },
  { first: "9/1/2027", keys: "1212{Tab}{Tab}", read: undefined, day: "12/12/2027" },
])("$keys, typed over $first in January, is $day", async ({ first, keys, read, day }) => {
  vi.useFakeTimers({ toFake: ["Date"], now: new Date(2027, 0, 9) });
  const stored = vi.fn<(text: string) => void>();
  draw(<DateForm first={first} onStored={stored} read={read} />);
  (page.getByLabelText("التاريخ").element() as HTMLElement).focus();
  await userEvent.keyboard(keys);
  expect(stored).toHaveBeenLastCalledWith(day);
  vi.useRealTimers();
});

/** Three deleted records, a stepper, a save that stays open and a tick, as screens have them. */
function Screen({ save = () => {} }) {
  const [rows, setRows] = useState([1, 2, 3]);
  const [count, setCount] = useState(0);
  return (
    <>
      {rows.map((row) => (
        <div key={row}>
          <button type="button" onClick={() => setRows(rows.filter((one) => one !== row))}>
            استرجاع
          </button>
        </div>
      ))}
      <button type="button" aria-label="أنقص" onClick={() => setCount(count - 1)} />
      <button type="button" aria-label="زوّد" onClick={() => setCount(count + 1)} />
      <button type="button" onClick={save}>
        حفظ
      </button>
      <label>
        <input type="checkbox" /> بضريبة
      </label>
      <output>{`${rows.length} ${count}`}</output>
    </>
  );
}

test("a double click never hits the next row, saves again or unticks, while a stepper counts both", async () => {
  onTestFinished(holdDoubleClicks());
  const save = vi.fn<() => void>(() => showMessage(good("اتسجل")));
  draw(<Screen save={save} />);
  for (const name of ["استرجاع", "زوّد", "حفظ"])
    await userEvent.dblClick(page.getByRole("button", { name }).first());
  await userEvent.dblClick(page.getByText("بضريبة"));
  await expect.element(page.getByRole("status")).toHaveTextContent("2 2");
  await expect.element(page.getByRole("checkbox")).toBeChecked();
  expect(save).toHaveBeenCalledOnce();
});

test("nor does a double touch, though phones count none; two neighbours are two touches", async () => {
  const media = vi.spyOn(window, "matchMedia").mockReturnValue({ matches: true } as MediaQueryList);
  onTestFinished(holdDoubleClicks());
  media.mockRestore();
  draw(<Screen />);
  const touch = async (x: number, y: number) => {
    const event = { bubbles: true, cancelable: true, detail: 1, clientX: x, clientY: y };
    for (const type of ["mousedown", "click"])
      document.elementFromPoint(x, y)!.dispatchEvent(new MouseEvent(type, event));
    await new Promise(requestAnimationFrame);
  };
  const placeOf = (name: string) =>
    page.getByRole("button", { name }).first().element().getBoundingClientRect();
  const { x, y } = placeOf("استرجاع");
  await touch(x + 2, y + 2);
  await touch(x + 4, y + 4);
  const [less, more] = [placeOf("أنقص"), placeOf("زوّد")];
  await touch(less.x + 2, less.y + 2);
  await touch(more.x + 2, more.y + 2);
  await touch(more.x + 2, more.y + 2);
  const tick = page.getByText("بضريبة").element().getBoundingClientRect();
  for (const _ of [1, 2]) await touch(tick.right - 4, tick.y + 4);
  await expect.element(page.getByRole("status")).toHaveTextContent("2 1");
  await expect.element(page.getByRole("checkbox")).toBeChecked();
});

test("the next number takes the place of the last one; after a look at another window one types on", async () => {
  onTestFinished(markNumbers());
  draw(<input className="is-num" defaultValue="38" aria-label="price" />);
  const price = page.getByLabelText("price");
  await price.click();
  await userEvent.keyboard("15");
  window.dispatchEvent(new Event("blur"));
  price.element().dispatchEvent(new FocusEvent("focusin", { bubbles: true }));
  await userEvent.keyboard("00");
  await expect.element(price).toHaveValue("1500");
});

test("a mouse marks a part of a number and carries none into the next field", async () => {
  onTestFinished(markNumbers());
  draw(
    <>
      <input className="is-num" defaultValue="500" aria-label="paid" size={3} />
      <input className="is-num" aria-label="discount" />
    </>,
  );
  const [paid, discount] = [page.getByLabelText("paid"), page.getByLabelText("discount")];
  await userEvent.dragAndDrop(paid, discount); // at its first touch
  await userEvent.dragAndDrop(paid, discount);
  await expect.element(paid).toHaveValue("500");
  await expect.element(discount).toHaveValue("");

  await discount.click();
  await paid.click();
  const start = { x: 4, y: 8 };
  await userEvent.dragAndDrop(paid, paid, {
    sourcePosition: start,
    targetPosition: { x: 16, y: 8 },
  });
  expect(getSelection()?.toString()).toMatch(/^50?$/);
});

test("the first press marks the whole number, also when the mouse slips", async () => {
  onTestFinished(markNumbers());
  draw(<input className="is-num" defaultValue="250" aria-label="price" />);
  const price = page.getByLabelText("price");
  await userEvent.dragAndDrop(price, price, {
    sourcePosition: { x: 16, y: 8 },
    targetPosition: { x: 2, y: 8 },
    steps: 5,
  });
  await userEvent.keyboard("9");
  await expect.element(price).toHaveValue("9");
});

test("the press that marks a number places no caret in Safari, the next one does", async () => {
  onTestFinished(markNumbers());
  draw(<input className="is-num" defaultValue="500" aria-label="paid" />);
  const isHeld: boolean[] = [];
  const look = (event: Event) => isHeld.push(event.defaultPrevented);
  window.addEventListener("mouseup", look);
  onTestFinished(() => window.removeEventListener("mouseup", look));
  await page.getByLabelText("paid").click();
  await page.getByLabelText("paid").click();
  expect(isHeld).toEqual([true, false]);
});

test("a double click only asks; the next press deletes", async () => {
  onTestFinished(holdDoubleClicks());
  removeDeletePin();
  const onDelete = vi.fn<() => void>();
  draw(<DeleteInTwo onDelete={onDelete} />);
  await userEvent.dblClick(document.querySelector("button")!);
  expect(document.body.textContent).toBe("تأكيد الحذف");
  expect(onDelete).not.toHaveBeenCalled();
  await userEvent.click(document.querySelector("button")!);
  expect(onDelete).toHaveBeenCalledOnce();
});

test.each([
  {
    isFirst: true,
    focus: false,
    way: "the form of the first record stands open and opens no keyboard",
  },
  {
    isFirst: false,
    focus: true,
    way: "a form that is asked for takes the focus, and can be closed",
  },
])("$way", async ({ isFirst, focus }) => {
  function Orders() {
    const [isOpen, setIsOpen] = useState(false);
    return (
      <NewRecord label="طلب جديد" isOpen={isOpen || isFirst} onOpen={setIsOpen}>
        <input aria-label="العميل" />
      </NewRecord>
    );
  }
  draw(<Orders />);
  if (!isFirst) await press("طلب جديد");
  const field = page.getByLabelText("العميل");
  await expect.element(field).toBeVisible();
  expect(document.activeElement === field.element()).toBe(focus);
  expect(page.getByRole("button", { name: "إغلاق" }).elements()).toHaveLength(focus ? 1 : 0);
});
