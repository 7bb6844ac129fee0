import { expect, test } from "vitest";

import { makeUser } from "../src/core/access/users.ts";
import { cashBox, cashEntry, documentRecord, entry, item, party, stockMove } from "./builders.ts";
import { type App, openApp, type Page, shareBrowser } from "./walk.ts";

shareBrowser();

/** A shop small enough to add up by hand. */
function smallShop(): Record<string, unknown> {
  const today = new Date();
  const inDays = (days: number) => {
    const day = new Date(today.getFullYear(), today.getMonth(), today.getDate() + days);
    return `${day.getDate()}/${day.getMonth() + 1}/${day.getFullYear()}`;
  };
  const d = inDays(0);
  const user = (name: string, ...perms: string[]) =>
    makeUser({ name, userName: name, password: "1234", role: "staff", perms });
  const pending = { party: "c-1", cur: "EGP", st: "p", note: "" };
  return {
    "acct.users.v1": [
      { ...user("owner"), role: "admin" },
      user("cashier", "pos"),
      user("storekeeper", "inv"),
    ],
    "acct.slot1.v1": [
      party({
        name: "مطعم البركة",
        e: [entry({ d, db: 1350.25 }), entry({ id: "e-1", d, cr: 125 })],
      }),
      party({ id: "c-2", name: "هدى فؤاد", e: [entry({ id: "e-2", d, db: 610 })] }),
      party({ id: "c-3", name: "مصنع الوادي", k: "s", e: [entry({ id: "e-3", d, cr: 9020 })] }),
    ],
    "acct.docs.v1": [
      documentRecord({ d, pn: "مطعم البركة", total: 1350.25 }),
      documentRecord({ id: "doc-2", no: "ف-0002", d, pid: "c-2", pn: "هدى فؤاد", total: 610 }),
      documentRecord({ id: "doc-3", no: "س-0001", kind: "rcpt", d, pn: "مطعم البركة", total: 125 }),
      documentRecord({
        id: "doc-4",
        no: "ش-0001",
        kind: "pinv",
        d,
        pn: "مصنع الوادي",
        total: 9020,
      }),
    ],
    "acct.inv.v1": [
      item({ name: "سكر ناعم", sec: "بقالة", min: 20, m: [stockMove({ qi: 7 })] }),
      item({ id: "i-2", name: "عدس", sec: "بقالة", m: [stockMove({ qi: 90 })] }),
    ],
    "acct.cash.v1": [cashBox({ e: [cashEntry({ d, t: "سند قبض", inn: 125 })] })],
    "acct.due.v1": [
      { ...pending, id: "d-1", dir: "in", amt: 333, due: inDays(2), ts: today.getTime() },
    ],
    "acct.chq.v1": [
      {
        ...pending,
        id: "q-1",
        no: "771",
        dir: "in",
        bank: "بنك مصر",
        amt: 4440,
        due: inDays(5),
        d,
      },
    ],
    "acct.set.v1": { wh: [{ id: "w-2", name: "مخزن طنطا" }] },
  };
}

const logIn = async ({ page }: App, name: string) => {
  await page.getByLabel("اليوزر").fill(name);
  await page.getByLabel("الباسورد").fill("1234");
  await page.getByRole("button", { name: "دخول", exact: true }).click();
};
const logOut = async ({ page, go }: App) => {
  await go("more");
  await page.getByRole("button", { name: "تسجيل خروج" }).click();
};

const booksBox = (page: Page) => page.getByRole("searchbox", { name: "بحث", exact: true });

/** Asks in the search of all books; the answer as it reads. */
async function ask({ page, go }: App, question: string): Promise<string> {
  await go("find");
  await booksBox(page).fill(question);
  await page.getByRole("button", { name: "بحث ذكي بلغتك" }).click();
  const answer = page.locator(".tx-figured");
  await answer.waitFor();
  return (await answer.innerText()).replace(/\s+/g, " ");
}

test("the owner is where he wants to be after half a name, and every answer agrees with its own screen", async () => {
  const app = await openApp({ stored: smallShop() });
  const { page, go } = app;
  await logIn(app, "owner");
  const box = page.getByLabel("بحث سريع");
  const hits = page.locator(".tx-hits");

  await box.fill("مطعم البكرة");
  await hits.getByText("عميل · 1,225.25 ج عليه").waitFor();
  await box.press("Enter");
  await page.getByRole("main", { name: "كشف الحساب" }).getByText("مطعم البركة").first().waitFor();
  expect(await hits.count()).toBe(0);
  await page.goBack();
  await page.getByRole("main", { name: "لوحة المتابعة" }).waitFor();

  await page.keyboard.press("Control+k");
  await page.keyboard.type("سكر");
  await hits.getByRole("button", { name: "سكر ناعم" }).click();
  await page.getByRole("main", { name: "المخزون" }).getByText("7 كيلو").first().waitFor();
  await box.fill("طنطا");
  await hits.getByRole("button", { name: "مخزن طنطا" }).click();
  await page.getByRole("main").getByRole("heading", { name: "مخزن طنطا" }).waitFor();
  await box.fill("تكبير");
  await hits.getByRole("button", { name: "تكبير الشاشة" }).click();
  await page.locator(".tx-flash").getByText("تكبير الشاشة").waitFor();
  await box.fill("شيء لا وجود له");
  await hits.getByText("مفيش نتيجة لـ").waitFor();
  await box.press("Escape");
  expect(await hits.count()).toBe(0);

  await go("find");
  const find = booksBox(page);
  await find.fill("1350.25");
  await page.getByRole("button", { name: "فاتورة بيع ف-0001" }).waitFor();
  await find.fill("125");
  await page.getByRole("button", { name: "سند قبض س-0001" }).click();
  await page
    .getByRole("main", { name: "فواتير وسندات" })
    .getByRole("tab", { name: "كل المستندات", selected: true })
    .waitFor();

  const questions = [
    {
      question: "مين عليه فلوس؟",
      told: "الإجمالي (2): 1,835.25 ج",
      section: "home",
      shown: "1,835.25",
    },
    {
      question: "مين ليه فلوس عندي؟",
      told: "الإجمالي (1): 9,020 ج",
      section: "supp",
      shown: "9,020",
    },
    {
      question: "بعت كام النهارده؟",
      told: "الإجمالي (2): 1,960.25 ج",
      section: "docs",
      shown: "1,960.25",
    },
    { question: "مشتريات الشهر ده", told: "الإجمالي (1): 9,020 ج", section: "docs", shown: "9,020" },
    { question: "مواعيد التحصيل", told: "333 ج (تحصيل)", section: "due", shown: "333" },
    { question: "الشيكات", told: "4,440 ج (لينا)", section: "chq", shown: "4,440" },
    {
      question: "إيه اللي قرب يخلص؟",
      told: "سكر ناعم الرصيد 7 كيلو · الحد الأدنى 20",
      section: "inv",
      shown: "سكر ناعم",
    },
  ];
  for (const { question, told, section, shown } of questions) {
    expect(await ask(app, question)).toContain(told);
    await go(section);
    await page.getByRole("main").getByText(shown).first().waitFor();
  }
  await app.close();
});

test("search and questions open no closed door", async () => {
  const app = await openApp({ stored: smallShop() });
  const { page } = app;
  const hidden = /البركة|هدى|الوادي|1,835|9,020|1,350|4,440|333/;
  const asked = async (questions: readonly string[]) => {
    for (const question of questions) {
      expect(await ask(app, question)).toContain("مفيش نتايج.");
      expect(await page.locator("body").innerText()).not.toMatch(hidden);
    }
  };
  const searched = async (text: string) => {
    await booksBox(page).fill(text);
    await page.getByText("مفيش نتائج لـ").waitFor();
  };
  await logIn(app, "cashier");
  await page.getByRole("main", { name: "الكاشير" }).waitFor();
  expect(await page.getByLabel("بحث سريع").count()).toBe(0);
  await asked([
    "مين عليه فلوس؟",
    "بعت كام النهارده؟",
    "الشيكات",
    "مواعيد التحصيل",
    "اللي قرب يخلص",
  ]);
  await searched("مطعم");
  await searched("سكر");
  await logOut(app);

  await logIn(app, "storekeeper");
  await asked(["مين عليه فلوس؟", "مين ليه فلوس؟", "مشتريات الشهر ده"]);
  expect(await ask(app, "اللي قرب يخلص")).toContain("سكر ناعم");
  await searched("مطعم");
  await page.getByLabel("بحث سريع").fill("مطعم");
  await page.locator(".tx-hits").getByText("مفيش نتيجة لـ").waitFor();
  await page.getByLabel("بحث سريع").fill("سكر");
  await page.locator(".tx-hits").getByText("سكر ناعم").waitFor();
  await app.close();
});

test("the AI only says what is asked: late, broken and empty answers leave the question to the rules", async () => {
  const { "acct.users.v1": _, ...stored } = smallShop();
  const app = await openApp({ stored });
  const { page, go } = app;
  let answer = "";
  let release = () => {};
  await page.route("**/generativelanguage.googleapis.com/**", async (route) => {
    if (answer === "late") await new Promise<void>((resolve) => (release = resolve));
    const text = answer === "late" ? '{"t":"text","text":"عدس"}' : answer;
    await route.fulfill({
      headers: { "access-control-allow-origin": "*" },
      json: { candidates: [{ content: { parts: [{ text }] } }] },
    });
  });
  await go("pri");
  await page.getByRole("tab", { name: "اقتراحات من حساباتك" }).click();
  await page.getByText("الترتيب العادي شغال بدون إنترنت").click();
  await page.getByLabel("أو الصق المفتاح هنا").fill("AIza-key-of-a-walk-123456");
  await page.getByRole("button", { name: "حفظ المفتاح" }).click();
  await page.getByRole("button", { name: "موافق، فعّل الذكاء الاصطناعي" }).click();
  answer = '{"order":["stk-i-1"],"summary":"ابدأ بالمخزن","tips":{"stk-i-1":"اطلب سكر"}}';
  await page.getByRole("button", { name: "رتّب بالذكاء الاصطناعي" }).click();
  await page.getByText("اطلب سكر").waitFor();
  expect(await page.locator(".tx-hitlist .tx-row").first().innerText()).toContain("سكر ناعم");

  answer = '{"t":"creditors"}';
  expect(await ask(app, "الناس اللي مستنية مني حاجة")).toMatch(/9,020.*فهمها الذكاء الاصطناعي/);
  answer = "not JSON";
  expect(await ask(app, "مين عليه فلوس؟")).toMatch(/1,835\.25.*فهم سريع/);
  await page.getByText("الذكاء الاصطناعي مردش").waitFor();
  answer = '{"t":"weather"}';
  expect(await ask(app, "الشيكات المعلقة")).toMatch(/4,440.*فهم سريع/);

  // What is typed while the AI thinks is worth more than its answer.
  answer = "late";
  const find = booksBox(page);
  await find.fill("عندي كام كيلو عدس");
  await page.getByRole("button", { name: "بحث ذكي بلغتك" }).click();
  await page.getByRole("button", { name: "بفهم سؤالك..." }).waitFor();
  await find.fill("هدى");
  release();
  await page.getByRole("button", { name: "بفهم سؤالك..." }).waitFor({ state: "detached" });
  expect(await find.inputValue()).toBe("هدى");
  await page.getByRole("button", { name: "هدى فؤاد عميل" }).waitFor();
  await app.close();
});
