import type { ComponentProps } from "react";
import { afterEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";

import { cashBox, item } from "../../../test/builders.ts";
import { loggedInUser } from "../../core/access/currentUser.ts";
import { backStack } from "../../core/navigation/backStack.ts";
import type { UserRecord } from "../../core/records/access.ts";
import type { Along } from "../../core/records/change.ts";
import type { PosLogEntry, PosSale } from "../../core/records/posSale.ts";
import { localStore } from "../../core/storage/localStore.ts";
import { openStore } from "../../core/storage/storedState.ts";
import { baseCurrency } from "../../core/values/currencies.ts";
import { draw } from "../../kit/testPage.tsx";
import { PosScreen } from "./PosScreen.tsx";

afterEach(() => {
  openStore("acct.pos.cart.v1", []).set([]);
  localStore.del("acct.pos.cart.v1");
  loggedInUser.set(null);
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

test("a cart whose customer was deleted meanwhile stays in his currency", async () => {
  const onSale = vi.fn<(sale: PosSale) => boolean>(() => true);
  openStore<object[]>("acct.pos.cart.v1", []).set([{ name: "سكر", qty: "1", price: "2" }]);
  openStore<object | null>("acct.pos.pay.v1", null).set({ cust: "c-gone", priced: "USD" });
  till({ onSale, cash: [cashBox(), cashBox({ id: "k-usd", cur: "USD" })] });
  await page.getByRole("button", { name: "إتمام البيع", exact: true }).click();
  expect(onSale.mock.lastCall?.[0]).toMatchObject({ cust: "", cur: "USD", box: "k-usd", paid: 2 });
});

test.each([
  { by: "u-1", ready: true },
  { by: "u-2", ready: false },
])("a cart left with $by’s drawer is ready for u-1: $ready", async ({ by, ready }) => {
  loggedInUser.set({ id: "u-1", perms: [] as string[] } as UserRecord);
  openStore<object[]>("acct.pos.cart.v1", []).set([{ name: "سكر", qty: "1", price: "2" }]);
  openStore<object | null>("acct.pos.pay.v1", null).set({ priced: "EGP", box: "k-2", by });
  till({ cash: [cashBox(), cashBox({ id: "k-2", name: "درج كريم" })] });
  const sell = page.getByRole("button", { name: "إتمام البيع", exact: true });
  await expect.element(sell).toHaveProperty("disabled", !ready);
});

test("the question who buys is closed by back, and by the answer that stands", async () => {
  till({});
  await page.getByRole("button", { name: /سكر/ }).click();
  const who = page.getByRole("button", { name: /^البيع لمين؟/ });
  const dialogs = () => page.getByRole("dialog").elements().length;
  await who.click();
  expect(dialogs()).toBe(1);
  backStack.handleBack();
  await expect.poll(dialogs).toBe(0);
  await who.click();
  await page.getByRole("radio", { name: "نقدي (بدون حساب)" }).click();
  await expect.poll(dialogs).toBe(0);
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
