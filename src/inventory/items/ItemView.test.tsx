import { afterEach, beforeEach, expect, test } from "vitest";
import { page, userEvent } from "vitest/browser";

import { item, stockMove } from "../../../test/builders.ts";
import { loggedInUser } from "../../core/access/currentUser.ts";
import { live, useLive } from "../../core/live.ts";
import type { UserRecord } from "../../core/records/access.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { draw } from "../../kit/testPage.tsx";
import { type ChangeItems, withItem } from "../stockItems.ts";
import { ItemView } from "./ItemView.tsx";

const nothing = () => {};
const field = (label: string) => page.getByLabelText(label, { exact: true });
const button = (name: string) => page.getByRole("button", { name, exact: true });

const sugar = item({
  id: "i-1",
  name: "سكر",
  sp: 38,
  blk: true,
  m: [stockMove({ id: "m-1", qi: 5 })],
});
const tea = item({ id: "i-2", name: "شاي", bc: "6221" });

const shop = live<StockItem[]>([]);
const stored = () => findRecord(shop.get(), "i-1");
let refusal = "";
beforeEach(() => {
  refusal = "";
  shop.set([sugar, tea]);
});
afterEach(() => loggedInUser.set(null));

const change: ChangeItems = (edit) => {
  if (!refusal) shop.set(edit(shop.get()));
  return !refusal;
};
const block = (id: string, blk: boolean) =>
  change((items) => withItem(items, id, (old) => ({ ...old, blk })));

/** The view on items that change as in the shell. */
function Shop({ id = "i-1" }: { id?: string }) {
  const items = useLive(shop);
  return (
    <ItemView
      item={findRecord(items, id)!}
      items={items}
      whs={[{ id: "main", name: "المخزن الرئيسي" }]}
      onChange={change}
      onBlock={block}
      onMsg={nothing}
      onWhs={() => true}
      onSelect={nothing}
      isScanning={false}
      onScan={nothing}
    />
  );
}

test("a clerk may block an item, but only its owner lets it be sold again", async () => {
  loggedInUser.set({ role: "staff", perms: ["inv"] as string[] } as UserRecord);
  draw(<Shop />);
  await button("رفع الحظر").click();
  expect(stored()?.blk).toBe(true);
  await expect.element(page.getByText("محتاج صلاحية صاحب النشاط")).toBeVisible();
  expect(button("حذف هذا الصنف").query()).toBeNull();

  loggedInUser.set({ role: "staff", perms: ["inv", "del"] as string[] } as UserRecord);
  await button("رفع الحظر").click();
  await button("تفعيل الحظر").click();
  expect(stored()?.blk).toBe(true);
});

test("a clerk prices new goods, but changes no price", async () => {
  loggedInUser.set({ role: "staff", perms: ["inv"] as string[] } as UserRecord);
  const save = button("حفظ السعر والباركود");
  draw(<Shop id="i-2" />);
  await userEvent.fill(field("سعر البيع في الكاشير (الحالي: غير محدد)"), "86");
  await save.click();
  await userEvent.fill(field("سعر البيع في الكاشير (الحالي: 86)"), "68");
  await save.click();
  expect(findRecord(shop.get(), "i-2")?.sp).toBe(68);

  draw(<Shop />);
  await expect.element(save).not.toBeInTheDocument();
  draw(<Shop id="i-2" />);
  await expect.element(button("إغلاق")).toBeVisible();
  expect(save.query()).toBeNull();
});

test("what the shop refuses stays in the form", async () => {
  refusal = "مساحة التخزين على هذا الجهاز امتلأت. انسخ نسخة احتياطية أولا.";
  draw(<Shop />);
  await userEvent.fill(field("البيان"), "وارد");
  await userEvent.fill(field("الكمية (كيلو)"), "٣");
  await button("إضافة الحركة").click();
  await expect.element(field("البيان")).toHaveValue("وارد");

  refusal = "";
  await button("إضافة الحركة").click();
  await expect.element(field("البيان")).toHaveValue("");
  expect(stored()?.m.map(({ qi }) => qi)).toEqual([5, 3]);
});

test("what is half typed for one item is not saved on the next", async () => {
  draw(<Shop />);
  await userEvent.fill(field("سعر البيع في الكاشير (الحالي: 38)"), "99");
  await userEvent.fill(field("التاريخ"), "2026-02-01");
  await userEvent.fill(field("الكمية (كيلو)"), "10");
  draw(<Shop id="i-2" />);
  await expect.element(field("الكمية (كيلو)")).toHaveValue("");
  await expect.element(field("التاريخ")).toHaveValue("2026-02-01");
  await expect.element(field("سعر البيع في الكاشير (الحالي: غير محدد)")).toHaveValue("");
  await expect.element(button("حفظ السعر والباركود")).toBeDisabled();
});
