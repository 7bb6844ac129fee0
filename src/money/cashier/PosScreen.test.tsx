import { afterEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";

import { cashBox, item } from "../../../test/builders.ts";
import type { Along } from "../../core/records/change.ts";
import type { PosLogEntry } from "../../core/records/posSale.ts";
import { localStore } from "../../core/storage/localStore.ts";
import { openStore } from "../../core/storage/storedState.ts";
import { baseCurrency } from "../../core/values/currencies.ts";
import { draw } from "../../kit/testPage.tsx";
import { PosScreen } from "./PosScreen.tsx";

afterEach(() => {
  openStore("acct.pos.cart.v1", []).set([]);
  localStore.del("acct.pos.cart.v1");
});

const sugar = item({ sp: 10 });
const cart = () => page.getByLabelText("الكمية 1", { exact: true }).elements().length;
const receipt = () => page.getByText("فاتورة البيع", { exact: true }).elements().length;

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
  draw(
    <PosScreen
      inv={[sugar]}
      customers={[]}
      cash={[cashBox({ cur: baseCurrency })]}
      priceLists={{ lists: [], px: {} }}
      vatRate={0}
      posLog={[]}
      onSale={() => !sale}
      onLog={onLog}
      onLink={() => true}
      onMsg={() => {}}
    />,
  );
  await page.getByRole("button", { name: /سكر/ }).click();
  await page.getByRole("button", { name: "إتمام البيع", exact: true }).click();
  expect({ lines: cart(), receipts: receipt() }).toEqual({ lines, receipts });
  expect(onLog).toHaveBeenCalledTimes(logged);
  // The good news waits for the log, the last of what a sale writes.
  for (const [, { done }] of onLog.mock.calls) expect(done).toBe("تم البيع");
});
