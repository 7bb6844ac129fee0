import { useState } from "react";
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";

import { cashBox, documentRecord, item, party } from "../../../test/builders.ts";
import { loggedInUser } from "../../core/access/currentUser.ts";
import type { UserRecord } from "../../core/records/access.ts";
import type { Document } from "../../core/records/document.ts";
import { mainWarehouse } from "../../core/records/settings.ts";
import { setBaseCurrency } from "../../core/values/currencies.ts";
import { draw } from "../../kit/testPage.tsx";
import { DocumentReconciliation } from "./DocumentReconciliation.tsx";
import {
  type DocumentMode,
  DocumentsScreen,
  type DocumentsScreenProps,
} from "./DocumentsScreen.tsx";
import { DocumentView } from "./DocumentView.tsx";
import { dropUnsavedDocuments } from "./unsavedDocument.ts";

setBaseCurrency("EGP");
const { getByRole, getByText } = page;
const nothing = () => true;
beforeEach(dropUnsavedDocuments);

/** The screen as the shell keeps it; a saved document joins the list unless the answer is a refusal. */
function Shop({ answer = "", start, docs = [], ...rest }: ShopProps) {
  const [mode, setMode] = useState(start);
  const [documents, setDocuments] = useState(docs);
  const save = (document: Document) => {
    if (!answer) setDocuments([...documents, document]);
    return !answer;
  };
  return (
    <DocumentsScreen
      docs={documents}
      parties={[party(), party({ id: "c-2", name: "منى", blk: true })]}
      cash={[cashBox()]}
      inv={[item({ sp: 40 })]}
      vatRate={14}
      whs={[mainWarehouse]}
      mode={mode}
      setMode={setMode}
      onSave={save}
      onDelete={nothing}
      {...rest}
    />
  );
}
interface ShopProps extends Partial<DocumentsScreenProps> {
  start: DocumentMode;
  answer?: string;
}

async function typeInvoice(customer: string) {
  await getByRole("radio", { name: customer }).click();
  await getByRole("textbox", { name: "الصنف 1", exact: true }).fill("سك");
  await getByRole("button", { name: "سكر" }).click();
  await getByRole("textbox", { name: "الكمية 1" }).fill("2");
}

test("a refused save keeps what was typed, an accepted one shows the paper", async () => {
  draw(<Shop key="full" start="inv" answer="مساحة التخزين امتلأت" />);
  await typeInvoice("أحمد");
  await getByRole("button", { name: "حفظ الفاتورة" }).click();
  await expect.element(getByRole("textbox", { name: "الكمية 1" })).toHaveValue("2");
  await expect.element(getByRole("textbox", { name: "السعر 1" })).toHaveValue("40");

  draw(<Shop key="free" start="inv" />);
  await typeInvoice("أحمد");
  await getByRole("button", { name: "حفظ الفاتورة" }).click();
  await expect.element(getByRole("article")).toHaveTextContent("ف-0001");
});

test("goods taken by mistake go with their price, a typed price stays", async () => {
  draw(<Shop start="inv" inv={[item({ sp: 40 }), item({ id: "i-2", name: "رز", sp: 25 })]} />);
  await typeInvoice("أحمد");
  const price = getByRole("textbox", { name: "السعر 1" });
  const takeInstead = async (former: string, name: string) => {
    await getByRole("button", { name: former }).click();
    await getByRole("textbox", { name: "الصنف 1", exact: true }).fill(name);
    await getByRole("button", { name }).first().click();
  };
  await takeInstead("سكر", "رز");
  await expect.element(price).toHaveValue("25");
  await price.fill("30");
  await takeInstead("رز", "سكر");
  await expect.element(price).toHaveValue("30");
});

test("the sale price goes where the same goods come back", async () => {
  draw(<Shop start="inv" />);
  await typeInvoice("أحمد");
  const price = getByRole("textbox", { name: "السعر 1" });
  await getByRole("tab", { name: "مرتجع مبيعات" }).click();
  await expect.element(price).toHaveValue("");
  await getByRole("tab", { name: "فاتورة بيع" }).click();
  await expect.element(price).toHaveValue("40");
});

test("a sale price is none of an account that is opened in another currency", async () => {
  draw(<Shop start="inv" onNewParty={() => "c-9"} />);
  await typeInvoice("أحمد");
  await getByRole("radio", { name: "عميل جديد" }).click();
  await getByRole("textbox", { name: "الاسم" }).fill("جون");
  await getByRole("dialog").getByText("دولار").click();
  await getByRole("button", { name: "إضافة", exact: true }).click();
  await expect.element(getByRole("textbox", { name: "السعر 1" })).toHaveValue("");
});

test.each([
  ["ر{Tab}", "25"],
  ["٧{Shift>}{Tab}{/Shift}", "25"],
  ["رز{Shift>}{Tab}{/Shift}", "25"],
  ["رز{ArrowDown}{Enter}", "60"],
  ["عسل{Shift>}{Tab}{/Shift}", ""],
  ["ر{Shift>}{Tab}{/Shift}{Tab}{Enter}{Control>}a{/Control}رز{Tab}", "25"],
])("«%s» in place of other goods brings the price %s", async (keys, price) => {
  const rice = [
    item({ id: "i-2", name: "رز", sp: 25, bc: "7" }),
    item({ id: "i-3", name: "رز بسمتي", sp: 60 }),
  ];
  draw(<Shop start="inv" inv={[item({ sp: 40 }), ...rice]} />);
  await typeInvoice("أحمد");
  await getByRole("button", { name: "سكر" }).click();
  await getByRole("textbox", { name: "الصنف 1", exact: true }).fill("");
  await userEvent.keyboard(keys);
  await expect.element(getByRole("textbox", { name: "السعر 1" })).toHaveValue(price);
});

test("who is paid by name is offered by his account, and takes no pounds for dollars", async () => {
  const parties = [party({ name: "منى" }), party({ id: "c-2", name: "منى", k: "s", cur: "USD" })];
  draw(<Shop start="pay" parties={parties} />);
  const amount = getByRole("textbox", { name: "المبلغ المصروف" });
  await amount.fill("700");
  await getByRole("textbox", { name: "اسم المستلم" }).fill("مني");
  await getByRole("button", { name: "منى (مورد)" }).click();
  await expect.element(getByRole("radio", { name: "منى (مورد)" })).toBeChecked();
  await expect.element(amount).toHaveValue("");
});

test("an amount typed before its customer stays, in the shop's own currency", async () => {
  setBaseCurrency("KWD");
  onTestFinished(() => setBaseCurrency("EGP"));
  draw(<Shop start="rcpt" parties={[party({ cur: "KWD" })]} />);
  const amount = getByRole("textbox", { name: "المبلغ المستلم" });
  await amount.fill("50");
  await getByRole("radio", { name: "أحمد" }).click();
  await expect.element(amount).toHaveValue("50");
});

test("a blocked customer needs an entitled user's word, once", async () => {
  draw(<Shop start="inv" />);
  const save = getByRole("button", { name: "حفظ الفاتورة" });
  await typeInvoice("منى");
  await expect.element(save).toBeDisabled();
  await getByRole("button", { name: "تجاوز الحظر" }).click();
  await save.click();

  await getByRole("button", { name: "رجوع" }).click();
  await getByRole("tab", { name: "فاتورة بيع" }).click();
  await typeInvoice("منى");
  await expect.element(save).toBeEnabled();
});

test.each([
  ["107", "١٠٧"],
  ["١٠٧", "107"],
])("the label %s finds its item by %s, before any name that holds it", async (bc, typed) => {
  const cable = item({ id: "i-2", name: "107 سلك", sp: 25 });
  draw(<Shop start="inv" inv={[cable, item({ sp: 40, bc })]} />);
  await getByRole("textbox", { name: "الصنف 1", exact: true }).fill(typed);
  await userEvent.keyboard("{Enter}");
  await expect.element(getByRole("textbox", { name: "السعر 1" })).toHaveValue("40");
});

test("money beyond the invoice asks for a voucher, on a quotation for none", async () => {
  draw(<Shop start="inv" />);
  await typeInvoice("أحمد");
  const note = getByText(/^الزيادة/);
  const paid = getByRole("textbox", { name: "المدفوع" });
  await paid.fill("80.5"); // a sum rounded up
  expect(note.query()).toBeNull();
  await paid.fill("1000");
  await expect.element(note).toHaveTextContent("الزيادة 920 ج محتاجة سند");
  await getByRole("tab", { name: "عرض سعر" }).click();
  await expect.element(getByRole("button", { name: "حفظ العرض" })).toBeEnabled();
  expect(note.query()).toBeNull();
});

test("the list is printed whole, but does not grow behind an invoice that is printed", async () => {
  const docs = Array.from({ length: 300 }, (_, i) => documentRecord({ id: `doc-${i}` }));
  draw(<Shop start="list" docs={docs} />);
  const printedRows = () => {
    dispatchEvent(new Event("beforeprint"));
    return document.querySelectorAll(".tx-long li").length;
  };
  await getByRole("button", { name: /ف-0001/ })
    .nth(0)
    .click();
  await expect.element(getByRole("article")).toBeVisible();
  await expect.poll(printedRows).toBe(100);
  await getByRole("button", { name: "رجوع", exact: true }).click();
  await expect.poll(printedRows).toBe(300);
});

test("a list too long for a phone to print tells what it leaves out", async () => {
  draw(
    <Shop
      start="list"
      docs={Array.from({ length: 5001 }, (_, i) => documentRecord({ id: `doc-${i}` }))}
    />,
  );
  dispatchEvent(new Event("beforeprint"));
  await expect.element(getByText("معروض أول 5,000 مستند")).toBeInTheDocument();
});

test("money that goes into no box is told beside the button", async () => {
  draw(<Shop start="rcpt" />);
  await getByRole("radio", { name: "أحمد" }).click();
  await getByRole("textbox", { name: "المبلغ المستلم" }).fill("1200");
  const bar = page.elementLocator(document.querySelector(".tx-paybar")!);
  const note = bar.getByText("الفلوس دي مش هتتسجل في أي خزينة.");
  await expect.element(note).toBeVisible();
  await getByRole("combobox", { name: /الدفعة تدخل خزينة/ }).selectOptions("الخزينة");
  expect(note.query()).toBeNull();
});

test("with vouchers alone the list leaves out everything else", async () => {
  const docs = [
    documentRecord(),
    documentRecord({ id: "doc-2", kind: "rcpt", no: "س-0001", total: 80 }),
  ];
  draw(<Shop start="list" only={["rcpt", "pay", "list"]} docs={docs} />);
  await expect.element(getByRole("button", { name: "س-0001" })).toBeVisible();
  expect(getByRole("button", { name: "ف-0001" }).elements()).toHaveLength(0);
  expect(getByRole("tab").elements()).toHaveLength(3);
});

test("of many differences the first hundred are listed and all are counted", async () => {
  const docs = Array.from({ length: 130 }, (_, i) => documentRecord({ id: `doc-${i}` }));
  draw(<DocumentReconciliation docs={docs} parties={[]} cash={[]} items={[]} />);
  await expect.element(getByText("فيها فرق").first()).toBeVisible();
  expect(page.getByRole("listitem").elements()).toHaveLength(100);
  expect(document.querySelector(".is-wait")?.textContent).toContain("130");
});

test.each([
  ["هيتحذف من الحساب كمان.", ""],
  ["هيتحذف من الحساب والخزينة كمان.", "k-1"],
])("before a deletion stands «%s»", async (question, box) => {
  draw(<DocumentView d={documentRecord({ box })} onClose={nothing} onDelete={nothing} />);
  await getByRole("button", { name: "حذف فاتورة" }).click();
  await expect.element(getByText(question)).toBeVisible();
});

test("goods that were typed and not saved are offered to whoever comes back, until they are saved", async () => {
  draw(<Shop key="begun" start="inv" />);
  await typeInvoice("أحمد");
  const resume = getByRole("button", { name: "كمّل" });
  // A receipt in between clears the form that all kinds share.
  await getByRole("tab", { name: "سند قبض" }).click();
  await getByRole("textbox", { name: "المبلغ المستلم" }).fill("50");
  expect(resume.query()).toBeNull();
  await getByRole("button", { name: "حفظ السند" }).click();
  await getByRole("button", { name: "رجوع" }).click();
  await getByRole("tab", { name: "فاتورة بيع" }).click();
  await expect.element(resume).toBeVisible();

  draw(<Shop key="back" start="pinv" />);
  await resume.click();
  await expect.element(getByRole("textbox", { name: "الكمية 1" })).toHaveValue("2");
  await getByRole("button", { name: "حفظ الفاتورة" }).click();
  draw(<Shop key="later" start="inv" />);
  await expect.element(getByRole("button", { name: "حفظ الفاتورة" })).toBeVisible();
  expect(resume.query()).toBeNull();

  // Who overlooks the offer types it once more.
  await typeInvoice("أحمد");
  draw(<Shop key="anew" start="inv" />);
  await expect.element(getByText("أحمد: سكر")).toBeVisible();
  await typeInvoice("أحمد");
  await getByRole("button", { name: "حفظ الفاتورة" }).click();
  draw(<Shop key="last" start="inv" />);
  await expect.element(getByRole("button", { name: "حفظ الفاتورة" })).toBeVisible();
  expect(resume.query()).toBeNull();
});

test("what was begun waits while others are begun and saved: for its user, a day at most", async () => {
  const resume = getByRole("button", { name: "كمّل" });
  const save = getByRole("button", { name: "حفظ الفاتورة" });
  draw(<Shop key="first" start="inv" />);
  await typeInvoice("أحمد");
  await getByRole("textbox", { name: "الكمية 1" }).fill("3");
  await getByRole("tab", { name: "سند قبض" }).click();
  await getByRole("textbox", { name: "المبلغ المستلم" }).fill("50");

  loggedInUser.set({ id: "u-2", perms: ["docs"] as string[] } as UserRecord);
  draw(<Shop key="other user" start="inv" />);
  await expect.element(save).toBeVisible();
  expect(resume.query()).toBeNull();
  await typeInvoice("أحمد");
  await save.click();

  loggedInUser.set(null);
  draw(<Shop key="back" start="rcpt" />);
  await resume.click();
  await getByRole("tab", { name: "فاتورة بيع" }).click();
  await typeInvoice("أحمد");
  await save.click();
  draw(<Shop key="later" start="inv" />);
  await expect.element(resume).toBeVisible();
  vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 25 * 3_600_000 });
  draw(<Shop key="tomorrow" start="inv" />);
  await expect.element(resume).not.toBeInTheDocument();
  await getByRole("radio", { name: "أحمد" }).click();
  vi.setSystemTime(Date.now() + 25 * 3_600_000);
  await typeInvoice("أحمد");
  draw(<Shop key="left open overnight" start="inv" />);
  await expect.element(resume).toBeVisible();
  vi.useRealTimers();
});

test("a receipt of 50 goes on waiting while one of 500 is typed", async () => {
  const amount = getByRole("textbox", { name: "المبلغ المستلم" });
  for (const key of ["first", "next"]) {
    draw(<Shop key={key} start="rcpt" />);
    for (const typed of key === "first" ? ["50"] : ["5", "50", "500"]) await amount.fill(typed);
  }
  draw(<Shop key="back" start="rcpt" />);
  await expect.poll(() => getByRole("button", { name: "كمّل" }).elements()).toHaveLength(2);
});

test("a voucher that goes on later brings no goods of an invoice that is saved", async () => {
  draw(<Shop start="inv" />);
  await typeInvoice("أحمد");
  await getByRole("tab", { name: "سند قبض" }).click();
  await getByRole("textbox", { name: "المبلغ المستلم" }).fill("50");
  await getByRole("tab", { name: "فاتورة بيع" }).click();
  await getByRole("button", { name: "حفظ الفاتورة" }).click();
  await getByRole("button", { name: "رجوع" }).click();
  await getByRole("tab", { name: "سند قبض" }).click();
  await getByRole("button", { name: "كمّل" }).click();
  await expect.element(getByRole("textbox", { name: "المبلغ المستلم" })).toHaveValue("50");
  await getByRole("tab", { name: "فاتورة بيع" }).click();
  await expect.element(getByRole("textbox", { name: "الصنف 1", exact: true })).toHaveValue("");
});
