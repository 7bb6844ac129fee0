import { cloneElement } from "react";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";

import { cashBox, item } from "../../../test/builders.ts";
import { loggedInUser } from "../../core/access/currentUser.ts";
import type { UserRecord } from "../../core/records/access.ts";
import type { CashBox } from "../../core/records/cash.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { setBaseCurrency } from "../../core/values/currencies.ts";
import { draw } from "../../kit/testPage.tsx";
import { LedgerEntryForm, type LedgerEntryFormProps } from "./LedgerEntryForm.tsx";
import { NewEntryArea } from "./NewEntryArea.tsx";

const field = (name: string) => page.getByLabelText(name, { exact: true });
const press = (name: string) => page.getByRole("button", { name }).click();
const phone = "موبايل العميل (مش مسجل. هيتحفظ في الحساب)";

const form = (
  partyId: string,
  onAdd: LedgerEntryFormProps["onAdd"],
  boxes: CashBox[] = [],
  items: StockItem[] = [],
) => (
  <LedgerEntryForm
    partyId={partyId}
    cur="EGP"
    supplier={false}
    phone=""
    boxes={boxes}
    items={items}
    onAdd={onAdd}
  />
);

test("a refused entry keeps its text; the phone typed for one party is not stored on the next", async () => {
  const onAdd = vi.fn<LedgerEntryFormProps["onAdd"]>(() => false);
  draw(form("c-1", onAdd));
  await field("البيان").fill("سكر");
  await field("الكمية").fill("2");
  await field("السعر").fill("5");
  await press("ميعاد تحصيل");
  await press("بعد أسبوع");
  await field(phone).fill("0100");
  await press("إضافة الحركة");
  expect(onAdd.mock.lastCall?.[3]).toMatchObject({ ph: "0100", amt: 10 });
  await expect.element(field("الكمية")).toHaveValue("2");

  onAdd.mockReturnValue(true);
  draw(form("c-2", onAdd));
  await expect.element(field(phone)).toHaveValue("");
  await press("إضافة الحركة");
  expect(onAdd.mock.lastCall?.[3]).toMatchObject({ ph: "" });
  await expect.element(field("الكمية")).toHaveValue("");
});

test("a payment chosen for a customer is no refund from the supplier opened next", async () => {
  const customer = form("c-1", () => true);
  draw(customer);
  await page.getByText("حوالة / دفعة منه").click();
  draw(cloneElement(customer, { partyId: "s-1", supplier: true }));
  await expect.element(page.getByRole("radio", { name: "شراء منه" })).toBeChecked();
});

test("goods chosen by mistake go with their price, a typed price stays", async () => {
  setBaseCurrency("EGP");
  const items = [item({ sp: 40 }), item({ id: "i-2", name: "رز", sp: 25 })];
  draw(form("c-1", () => true, [], items));
  await press("الصنف (يتخصم من المخزن تلقائيا)");
  await press("سكر");
  await expect.element(field("السعر")).toHaveValue("40");
  await press("غيّر الصنف");
  await press("رز");
  await expect.element(field("السعر")).toHaveValue("25");
  await field("السعر").fill("30");
  await press("غيّر الصنف");
  await press("سكر");
  await expect.element(field("السعر")).toHaveValue("30");
});

test("a payment that no cash box records says so until one is chosen", async () => {
  draw(form("c-1", () => true, [cashBox({ name: "الدرج" })]));
  const note = page.getByText("الفلوس دي مش هتتسجل في أي خزينة.");
  await page.getByText("حوالة / دفعة منه").click();
  await field("البيان").fill("دفعة");
  expect(note.query()).toBeNull();
  await field("المبلغ (جنيه)").fill("500");
  await expect.element(note).toBeVisible();
  await page.getByText("الدرج").click();
  await expect.element(note).not.toBeInTheDocument();
});

test("a clerk may set a block but neither lift it nor go past it", async () => {
  loggedInUser.set({ role: "staff", perms: ["parties"] as string[] } as UserRecord);
  const onEditParty = vi.fn<() => boolean>(() => true);
  const account: Party = { id: "c-1", name: "أحمد", cur: "EGP", e: [] };
  const area = (party: Party) => (
    <NewEntryArea
      party={party}
      boxes={[]}
      items={[]}
      onAdd={() => true}
      onEditParty={onEditParty}
    />
  );
  draw(area(account));
  await press("تفعيل الحظر");
  expect(onEditParty).toHaveBeenCalledOnce();

  draw(area({ ...account, blk: true }));
  await press("رفع الحظر");
  expect(onEditParty).toHaveBeenCalledOnce();
  expect(document.body.textContent).toContain("محتاج صلاحية صاحب النشاط");
  expect(document.body.textContent).not.toContain("تجاوز الحظر");
  loggedInUser.set(null);
});
