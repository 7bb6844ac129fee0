import type { ComponentProps } from "react";
import { afterEach, expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";

import { cashBox, entry, item, party } from "../../../test/builders.ts";
import { loggedInUser } from "../../core/access/currentUser.ts";
import { forgetUserValues } from "../../core/live.ts";
import { backStack } from "../../core/navigation/backStack.ts";
import type { UserRecord } from "../../core/records/access.ts";
import type { Along } from "../../core/records/change.ts";
import type { PosLogEntry, PosSale } from "../../core/records/posSale.ts";
import { localStore } from "../../core/storage/localStore.ts";
import { openStore } from "../../core/storage/storedState.ts";
import { baseCurrency } from "../../core/values/currencies.ts";
import { draw, loadStyles } from "../../kit/testPage.tsx";
import { PosScreen } from "./PosScreen.tsx";

// As the shell does it: without it, a dialog that closed by itself keeps the next one from going back.
window.addEventListener("popstate", () => backStack.handleBack());

afterEach(() => {
  openStore("acct.pos.cart.v1", []).set([]);
  openStore("acct.pos.hold.v1", []).set([]);
  openStore("acct.pos.pay.v1", null).set(null);
  localStore.del("acct.pos.cart.v1");
  loggedInUser.set(null);
  forgetUserValues();
});

const sugar = item({ sp: 10 });
const cart = () => page.getByLabelText("الكمية 1", { exact: true }).elements().length;
const receipt = () => page.getByText("فاتورة البيع", { exact: true }).elements().length;

const till = (props: Partial<ComponentProps<typeof PosScreen>>) =>
  draw(
    <PosScreen
      inv={[sugar]}
      customers={[]}
      cash={[cashBox({ cur: baseCurrency })]}
      priceLists={{ lists: [], px: {} }}
      vatRate={0}
      posLog={[]}
      onSale={() => true}
      onLog={() => true}
      onLink={() => true}
      onMsg={() => {}}
      {...props}
    />,
  );

test.each([
  {
    name: "refused by the books",
    sale: "التخزين مليان",
    log: "",
    lines: 1,
    receipts: 0,
    logged: 0,
  },
  // The goods are sold: the same cart must not be sold twice.
  { name: "refused by the log", sale: "", log: "التخزين مليان", lines: 0, receipts: 1, logged: 1 },
  { name: "that went through", sale: "", log: "", lines: 0, receipts: 1, logged: 1 },
])("a sale $name", async ({ sale, log, lines, receipts, logged }) => {
  const onLog = vi.fn<(entry: PosLogEntry, along: Along) => boolean>(() => !log);
  till({ onSale: () => !sale, onLog });
  await page.getByRole("button", { name: /سكر/ }).click();
  await page.getByRole("button", { name: "إتمام البيع", exact: true }).click();
  expect({ lines: cart(), receipts: receipt() }).toEqual({ lines, receipts });
  expect(onLog).toHaveBeenCalledTimes(logged);
  // The good news waits for the log, the last of what a sale writes.
  for (const [, { done }] of onLog.mock.calls) expect(done).toBe("تم البيع");
});

const press = (name: string | RegExp) =>
  page.getByRole("button", { name, exact: typeof name === "string" }).click();
const takeUp = async () => {
  await press(/سلات معلقة/);
  await press("استكمال");
};

const lines = [{ name: "سكر", qty: "1", price: "2" }];
/** Not the currency in which the till opens. */
const cur = "EGP";

/** Its cart waits, open or put aside. */
async function leave(isHeld: boolean) {
  if (isHeld) await press("تعليق");
  draw(null);
}
async function comeBack(isHeld: boolean, props: Parameters<typeof till>[0]) {
  till(props);
  if (isHeld) await takeUp();
}

test.each([false, true])(
  "a cart whose customer was deleted meanwhile stays in his currency (held: %s)",
  async (isHeld) => {
    const onSale = vi.fn<(sale: PosSale) => boolean>(() => true);
    const cash = [cashBox({ id: "k-base", cur: baseCurrency }), cashBox({ cur })];
    openStore<object[]>("acct.pos.cart.v1", []).set(lines);
    openStore<object | null>("acct.pos.pay.v1", null).set({ cust: "c-1" });
    till({ customers: [party({ cur })], cash });
    await leave(isHeld);
    await comeBack(isHeld, { onSale, cash });
    await press("إتمام البيع");
    expect(onSale.mock.lastCall?.[0]).toMatchObject({ cust: "", cur, box: "k-1", paid: 2 });
  },
);

test("a cart that an earlier version put aside is sold as it was", async () => {
  const onSale = vi.fn<(sale: PosSale) => boolean>(() => true);
  const parked = { id: "h-1", at: 0, cart: lines, cust: "", cur, disc: "1", dtype: "a" };
  openStore<object[]>("acct.pos.hold.v1", []).set([parked]);
  till({ onSale, cash: [cashBox({ cur })] });
  await takeUp();
  await press("إتمام البيع");
  expect(onSale.mock.lastCall?.[0]).toMatchObject({ cur, disc: 1, paid: 1 });
});

const drawers = ["الخزينة", "درج كريم"].map((name) =>
  cashBox({ id: name, name, cur: baseCurrency }),
);

const logIn = (id: string) => {
  forgetUserValues();
  loggedInUser.set({ id, perms: [] as string[] } as UserRecord);
};

test("who logs in next sells her own goods, not on the last one's customer", async () => {
  const onSale = vi.fn<(sale: PosSale) => boolean>(() => true);
  const props = { customers: [party({ cur: baseCurrency })], vatRate: 14, onSale };
  logIn("u-1");
  till(props);
  await press(/سكر/);
  await press(/^البيع لمين؟/);
  await page.getByRole("radio", { name: "أحمد" }).click();
  await press("بدون ضريبة");
  draw(null);
  logIn("u-2");
  till(props);
  await press(/سكر/);
  await press("إتمام البيع");
  expect(onSale.mock.lastCall?.[0]).toMatchObject({ cust: "", vat: 1.4, lines: [{ qty: 1 }] });
  await takeUp();
  await press("إتمام البيع");
  expect(onSale.mock.lastCall?.[0]).toMatchObject({ cust: "c-1", vat: 0, lines: [{ qty: 1 }] });
});

test.each([
  { by: "u-1", isHeld: false, ready: true },
  { by: "u-2", isHeld: false, ready: false },
  { by: "u-1", isHeld: true, ready: true },
  { by: "u-2", isHeld: true, ready: false },
])("a cart left with $by’s drawer is ready for u-1: $ready (held: $isHeld)", async (row) => {
  openStore<object[]>("acct.pos.cart.v1", []).set(lines);
  logIn(row.by);
  till({ cash: drawers });
  await page.getByRole("radio", { name: "درج كريم" }).click();
  await leave(row.isHeld);
  logIn("u-1");
  till({ cash: drawers });
  // Another's goods wait by themselves: they are not for the next customer.
  const waits = row.isHeld || row.by !== "u-1";
  await expect.poll(cart).toBe(waits ? 0 : 1);
  if (waits) await takeUp();
  const sell = page.getByRole("button", { name: "إتمام البيع", exact: true });
  await expect.element(sell).toHaveProperty("disabled", !row.ready);
});

test("the drawer that takes the next cash stays in sight, and hides no other from a mouse", async () => {
  const names = ["خزينة المحل", "خزينة المخزن", "بنك مصر", "فودافون كاش", "Digital"];
  till({ cash: names.map((name) => cashBox({ id: name, name, cur: baseCurrency })) });
  await press(/سكر/);
  await press("تعليق"); // a cart that waits takes room
  await press(/سكر/);
  await page.getByRole("radio", { name: "Digital" }).click();
  await press("إتمام البيع");
  await press(/سكر/);
  await loadStyles();
  await page.viewport(360, 740);
  const name = page.getByText("Digital").element();
  const chip = name.closest("label")!;
  const [line, chosen] = [chip.parentElement!, chip].map((box) => box.getBoundingClientRect());
  expect(chosen!.left).toBeGreaterThanOrEqual(line!.left - 1);
  expect(chosen!.right).toBeLessThanOrEqual(line!.right + 1);
  chip.style.fontFamily = "monospace"; // as wide on every machine
  const word = document.createRange();
  word.selectNodeContents(name);
  expect(word.getClientRects().length).toBe(1);

  // A mouse can't move the others out from under it.
  await page.viewport(1280, 800);
  const isOnTop = (label: Element) => {
    const { x, y, width, height } = label.getBoundingClientRect();
    return label.contains(document.elementFromPoint(x + width / 2, y + height / 2));
  };
  expect([...chip.parentElement!.children].map(isOnTop)).toEqual(names.map(() => true));
});

test("a cart put aside before a drawer was chosen takes the one in use since", async () => {
  const onSale = vi.fn<(sale: PosSale) => boolean>(() => true);
  till({ cash: drawers, onSale });
  await press(/سكر/);
  await press("تعليق");
  await press(/سكر/);
  await page.getByRole("radio", { name: "درج كريم" }).click();
  await press("إتمام البيع");
  await takeUp();
  await press("إتمام البيع");
  expect(onSale.mock.lastCall?.[0]).toMatchObject({ box: "درج كريم" });
  expect(onSale).toHaveBeenCalledTimes(2);
});

test("the question who buys is closed by back, and by the answer that stands", async () => {
  till({});
  await page.getByRole("button", { name: /سكر/ }).click();
  const who = page.getByRole("button", { name: /^البيع لمين؟/ });
  const dialogs = () => page.getByRole("dialog").elements().length;
  await who.click();
  expect(dialogs()).toBe(1);
  history.back();
  await expect.poll(dialogs).toBe(0);
  await who.click();
  await page.getByRole("radio", { name: "نقدي (بدون حساب)" }).click();
  await expect.poll(dialogs).toBe(0);
});

test("a cart that waited keeps its payment, and leaves it to nobody else", async () => {
  const onSale = vi.fn<(sale: PosSale) => boolean>(() => true);
  till({ customers: [party({ cur: baseCurrency })], vatRate: 14, onSale });
  const shownPaid = page.getByRole("button", { name: /^المدفوع/ });
  const fill = async (paid: string) => {
    await press(/سكر/);
    await press(/^البيع لمين؟/);
    await page.getByRole("radio", { name: "أحمد" }).click();
    if (paid) await page.getByLabelText(/^المدفوع الآن/).fill(paid);
  };
  await fill("4");
  await page.getByRole("radio", { name: "الخزينة" }).click();
  await press("تعليق");
  await fill("");
  await expect.element(shownPaid).toHaveTextContent("المدفوع 0");
  await press("بدون ضريبة");
  await press("إتمام البيع");
  await fill("");
  await page.getByLabelText("خصم (اختياري)").fill("5");
  await press("أنقص");
  await fill("");
  await press("إتمام البيع");
  await takeUp();
  // The field itself may lie far below the goods.
  await expect.element(shownPaid).toHaveTextContent("المدفوع 4");
  await press("إتمام البيع");
  expect(onSale.mock.calls).toMatchObject([
    [{ paid: 0, box: "", vat: 0 }],
    [{ paid: 0, disc: 0, vat: 0 }],
    [{ paid: 4, box: "k-1", vat: 0 }],
  ]);
});

test.each([
  { line: { price: "8" }, warns: true },
  { line: { price: "12" }, warns: false },
  { line: { price: "8", fromList: true }, warns: false },
  { line: { price: "8", own: "8" }, warns: false },
  { line: { price: "8", qty: "1O" }, warns: false }, // a line has room for one sentence
])("$line for sugar of 10 warns that it becomes everybody's price: $warns", ({ line, warns }) => {
  openStore<object[]>("acct.pos.cart.v1", []).set([{ ...lines[0], id: sugar.id, ...line }]);
  till({});
  expect(page.getByText(/^السعر ده هيبقى للكل/).elements().length).toBe(warns ? 1 : 0);
});

test("what a customer pays beyond the sale asks for a voucher", async () => {
  till({ customers: [party({ cur: baseCurrency })] });
  await press(/سكر/);
  await page.getByLabelText("المدفوع", { exact: true }).fill("1000");
  const note = page.getByText(/^الزيادة/);
  // Who buys for cash pays all of it, and gets change.
  expect(page.getByRole("button", { name: /^المدفوع/ }).query()).toBeNull();
  expect(note.query()).toBeNull();
  await press(/^البيع لمين؟/);
  await page.getByRole("radio", { name: "أحمد" }).click();
  await expect.element(note).toHaveTextContent("الزيادة 990 ");
});

test("a deposit that is typed as paid once more is told of", async () => {
  const e = [entry({ d: "5/03/2026", cr: 4 })];
  till({ customers: [party({ cur: baseCurrency, e })] });
  await press(/سكر/);
  await press(/^البيع لمين؟/);
  await page.getByRole("radio", { name: "أحمد" }).click();
  const note = page.getByText("فيه دفعة 4 $ متسجلة يوم 5/3/2026.");
  const paid = page.getByLabelText(/^المدفوع الآن/);
  await paid.fill("4");
  await expect.element(note).toBeVisible();
  await paid.fill("6");
  expect(note.query()).toBeNull();
});

test.each([
  ["شيبس", "شيبسي"],
  ["حديد 12", "حديد 12 مم"],
  ["حديد 2 مم", undefined],
  ["ماسورة", undefined],
  ["١٠٢", "جاكت"],
  ["103", undefined],
  ["0012", "شيبسي"],
])("at the till «%s» and Enter sell %s", async (typed, sold) => {
  const names = ["حديد 12 مم", "ماسورة 1/2 بوصة", "ماسورة 2 بوصة"];
  const crisps = item({ id: "i-1", name: "شيبسي", bc: "6221030012" });
  const jacket = item({ id: "i-2", name: "جاكت", bc: "102" });
  till({ inv: [...names.map((name) => item({ id: name, name })), crisps, jacket] });
  await page.getByLabelText("القسم أو الصنف أو الباركود").fill(typed);
  const count = page.getByText(/^\d نتيجة/);
  await expect.element(count).toBeVisible();
  const isPromised = count.element().textContent.includes("Enter");
  await userEvent.keyboard("{Enter}");
  const line = document.querySelector("#pos-cart .tx-line > b");
  expect([isPromised, line?.textContent]).toEqual([sold !== undefined, sold]);
});

test("who keeps no stock types one sale after the other", async () => {
  const onSale = vi.fn<() => boolean>(() => true);
  till({ inv: [], onSale });
  await page.getByText("+ صنف يدوي").click();
  for (let sales = 1; sales <= 2; sales++) {
    await page.getByRole("textbox", { name: "صنف يدوي" }).fill("بيض");
    await page.getByLabelText("سعره").fill("5");
    await page.getByRole("button", { name: "إضافة للسلة" }).click();
    await page.getByRole("button", { name: "إتمام البيع", exact: true }).click();
    expect(onSale).toHaveBeenCalledTimes(sales);
  }
});
