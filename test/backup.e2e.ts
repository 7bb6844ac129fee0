import { readFile } from "node:fs/promises";

import { expect, test } from "vitest";

import { storeList } from "../src/books/storeList.ts";
import { normalizeSettings, type Settings } from "../src/core/records/settings.ts";
import { demoShop } from "./demoShop.ts";
import { type App, openApp, openDoors, shareBrowser, untilStored } from "./walk.ts";

shareBrowser();

const button = ({ page }: App, name: string | RegExp) =>
  page.getByRole("button", { name, exact: true });

/** Every store that a backup carries, as it lies on the device: accounts together, whichever slot holds them. */
async function storedBooks({ page }: App) {
  await untilStored(page);
  const rows = Object.values(storeList).filter((row) => "backup" in row);
  const values = await page.evaluate(
    async (keys) => {
      type Load = (key: string) => Promise<{ found: boolean; value?: unknown }>;
      const { idbLoad } = (window as unknown as { __txTest: { idbLoad: Load } }).__txTest;
      const read = async (key: string): Promise<[string, unknown]> => {
        const text = localStorage.getItem(key);
        const { found, value } = await idbLoad(key);
        return [key, found ? value : text ? (JSON.parse(text) as unknown) : null];
      };
      return Promise.all(keys.map(read));
    },
    rows.map(({ key }) => key),
  );
  const books = Object.fromEntries(
    values.map(([key, value], i) => [key, value ?? rows[i]?.fallback]),
  );
  books["acct.set.v1"] = normalizeSettings(books["acct.set.v1"] as Partial<Settings>);
  const accounts = [1, 2, 3].flatMap((slot) => {
    const list = (books[`acct.slot${slot}.v1`] ?? []) as { id: string }[];
    delete books[`acct.slot${slot}.v1`];
    return list;
  });
  // Each device writes down what it did itself.
  delete books["acct.act.v1"];
  return { ...books, accounts: accounts.sort((one, other) => (one.id < other.id ? -1 : 1)) };
}

const storesThatStay = Object.values(storeList)
  .filter(({ merge }) => merge === "never")
  .map(({ key }) => key);

async function saveFile(app: App): Promise<string> {
  const [download] = await Promise.all([
    app.page.waitForEvent("download"),
    button(app, "عمل نسخة احتياطية الآن").click(),
  ]);
  return await download.path();
}

const openFile = ({ page }: App, text: string) =>
  page
    .locator('input[type="file"]')
    .first()
    .setInputFiles({
      name: "backup.json",
      mimeType: "application/json",
      buffer: Buffer.from(text),
    });

test("the books come back whole on a new device, from a file with a password", async () => {
  const cheque = {
    id: "q-1",
    no: "77",
    party: "",
    amt: 900,
    cur: "EGP",
    dir: "in",
    st: "p",
    d: "",
  };
  const others = {
    "acct.chq.v1": [{ ...cheque, due: "1/02/2027", bank: "الأهلي", note: "" }],
    "acct.notes.v1": [
      { id: "n-1", t: 'ملاحظة "مهمة"', b: "سطر\nوسطر تاني", c: "y", pin: true, ts: 5 },
    ],
    "acct.pl.v1": { lists: [{ id: "pl-1", name: "جملة" }], px: { "pl-1": { x: 5 } } },
  };
  const old = await openApp({ stored: { ...demoShop(), ...others } });
  await old.go("home");
  await button(old, "عميل جديد").click();
  await old.page.getByLabel("اسم العميل").fill("ورشة النيل");
  await button(old, /^إضافة/).click();
  await old.go("backup");
  await openDoors(old.page);
  await old.page.getByLabel("تشفير الملف بكلمة سر").click();
  await old.page.getByLabel("كلمة السر (6 حروف على الأقل)").fill("قصير");
  await button(old, "عمل نسخة احتياطية الآن").click();
  await old.page.getByText("كلمة السر لازم تكون 6 حروف أو أكتر.").waitFor();
  await old.page.getByLabel("كلمة السر (6 حروف على الأقل)").fill("سر الورشة");
  const file = await readFile(await saveFile(old), "utf8");
  await old.page.getByText("وحفظ نسخة داخل البرنامج.", { exact: false }).first().waitFor();
  await old.page.getByText("بياناتك محمية").waitFor();
  const books = await storedBooks(old);
  expect(file).not.toContain("ورشة النيل");
  await old.close();

  const app = await openApp({ width: 360 });
  await app.page.evaluate(() => document.querySelector<HTMLElement>('a[href="#backup"]')?.click());
  await openFile(app, file);
  await app.page.getByLabel("الملف مشفّر").fill("غلط خالص");
  await button(app, "فتح").click();
  await app.page.getByText("كلمة السر غلط أو الملف تالف.").waitFor();
  await app.page.getByLabel("الملف مشفّر").fill("سر الورشة");
  await button(app, "فتح").click();
  await button(app, "استبدال كل البيانات").click();
  // The user stands on the dashboard and reads what happened.
  await app.page.getByText("تم استرجاع النسخة الاحتياطية.", { exact: false }).waitFor();
  await app.page.getByRole("region", { name: "صافي المركز" }).waitFor();
  expect(await storedBooks(app)).toEqual(books);
  await app.close();
});

test("a merge on a new device brings every kind of record, and names what stays in the file", async () => {
  const old = await openApp({ stored: demoShop() });
  await old.go("backup");
  await openDoors(old.page);
  const file = await readFile(await saveFile(old), "utf8");
  const books = await storedBooks(old);
  await old.close();

  const note = { id: "n-own", t: "كلّم المورد", b: "", c: "y", pin: false, ts: 5 };
  const app = await openApp({ width: 360, stored: { "acct.notes.v1": [note] } });
  const merge = async () => {
    await app.go("backup");
    await openFile(app, file);
    await button(app, "دمج مع بياناتي (الأفضل)").click();
    await app.page.getByText("على الجهاز ده: ملاحظات.", { exact: false }).waitFor();
    await button(app, "إخفاء").first().click();
  };
  await merge();
  const kept = ["acct.notes.v1", ...storesThatStay];
  const carried = (all: object) =>
    Object.fromEntries(Object.entries(all).filter(([key]) => !kept.includes(key)));
  const merged = await storedBooks(app);
  expect(carried(merged)).toEqual(carried(books));
  expect(merged).toMatchObject({ "acct.notes.v1": [note] });
  await app.go("dtk");
  await app.page.getByText("ثلاجة عرض 3 باب").first().waitFor();
  // The same file has nothing more to bring.
  await merge();
  expect(await storedBooks(app)).toEqual(merged);
  await app.close();
});

test("the oldest year goes to the archive and comes back, and the balances stay", async () => {
  const year = new Date().getFullYear() - 4;
  const stored = demoShop();
  const [first, ...others] = stored["acct.slot1.v1"] as { name: string; e: object[] }[];
  const line = (id: string, db: number, cr: number) => ({
    id,
    d: `7/03/${year}`,
    t: "قديمة",
    db,
    cr,
    qi: 0,
    qo: 0,
    p: 0,
  });
  const e = [line("e-old1", 300, 0), line("e-old2", 0, 120), ...first!.e];
  const app = await openApp({
    stored: { ...stored, "acct.slot1.v1": [{ ...first!, e }, ...others] },
  });
  const shownBalance = async () => {
    await app.go("home");
    const row = await button(app, new RegExp(first!.name)).innerText();
    return row.split("\n").slice(-2).join(" ");
  };
  const balance = await shownBalance();
  const before = await storedBooks(app);

  await app.go("backup");
  await openDoors(app.page);
  await button(app, new RegExp(`^${year}`)).click();
  await app.page.getByText("300 / 120").waitFor();
  await app.page.getByLabel(/^فاهم إن البرنامج/).click();
  const saved = app.page.waitForEvent("download");
  await button(app, `أرشف سنة ${year} دلوقتي`).click();
  await saved;
  await button(app, "أيوه، الملف اتحفظ، كمّل الأرشفة").click();
  await app.page.getByText(`تمت أرشفة 2 حركة سنة ${year}.`, { exact: false }).waitFor();
  expect(await shownBalance()).toBe(balance);

  await app.reload();
  await app.go("backup");
  await openDoors(app.page);
  await button(app, "عرض الحركات").click();
  await app.page.getByRole("combobox", { name: "الحساب" }).selectOption({ label: first!.name });
  await app.page.getByText("2 حركة · مدين 300 · دائن 120").waitFor();
  await button(app, "تراجع").click();
  await app.page.getByText("اتعمل تراجع: رجعت 2 حركة", { exact: false }).waitFor();
  expect(await shownBalance()).toBe(balance);
  expect(await storedBooks(app)).toEqual(before);
  await app.close();
});

test("a bad file changes nothing, and a restore can be taken back", async () => {
  const app = await openApp({ stored: demoShop() });
  await app.go("home");
  const before = await storedBooks(app);
  await app.go("backup");
  await openDoors(app.page);
  for (const [text, answer] of [
    ['{"tabrixo":"backup","data":"{', "الملف مش مقروء"],
    ['{"name":"x"}', "ده مش ملف نسخة احتياطية صحيح"],
    ["م".repeat(2 ** 20), "الملف مش مقروء"],
  ] as const) {
    await openFile(app, text);
    await app.page.getByText(answer, { exact: false }).waitFor();
  }
  expect(await storedBooks(app)).toEqual(before);

  // Writing it takes a moment: a second press would push out an older one.
  await button(app, "نقطة استرجاع سريعة").dblclick();
  await app.page.getByText("تم حفظ نقطة استرجاع", { exact: false }).waitFor();
  expect(await app.page.getByText(/^نقطة استرجاع يدوية/).count()).toBe(1);

  // The reminder of the administrator's page saves a file by itself, once.
  await app.go("adm");
  const saved = app.page.waitForEvent("download");
  await button(app, /^اعمل نسخة احتياطية دلوقتي/).click();
  await saved;
  await app.page.getByText("بياناتك محمية").waitFor();

  // An old list of accounts has no goods and no documents: replacing with it empties them.
  await openFile(app, '[{"id":"c-9","name":"دفتر قديم","cur":"EGP","e":[]}]');
  await app.page.getByText("الدمج هيخلط دفاتر المحلين", { exact: false }).waitFor();
  await button(app, "استبدال كل البيانات").click();
  await app.page.getByText("اتحفظت نسخة بحالتك", { exact: false }).waitFor();
  await app.go("backup");
  await openDoors(app.page);
  await button(app, "استرجاع").first().click();
  await button(app, "استبدال كل البيانات").click();
  await app.page.getByRole("region", { name: "صافي المركز" }).waitFor();
  expect(await storedBooks(app)).toEqual(before);
  await app.close();
});

test("a second window leaves the books to the first, and takes them over once that is closed", async () => {
  const app = await openApp({ stored: demoShop() });
  const before = await storedBooks(app);
  const page = await app.context.newPage();
  await page.goto(app.page.url());
  await page.getByText("دفاترك مفتوحة في نافذة تانية", { exact: false }).waitFor();
  await app.page.close();
  await page.getByRole("button").click();
  await page.getByRole("region", { name: "صافي المركز" }).waitFor();
  expect(await storedBooks({ ...app, page })).toEqual(before);
  await app.close();
});

test("a phone that takes long to start is not told of a second window", async () => {
  const app = await openApp({ stored: demoShop() });
  const before = await storedBooks(app);
  await app.context.addInitScript(() => {
    const { locks } = navigator;
    const request = locks.request.bind(locks) as (...asked: unknown[]) => Promise<unknown>;
    const askAndWork = (...asked: unknown[]) => {
      const answer = request(...asked);
      const end = performance.now() + 2500;
      while (performance.now() < end);
      return answer;
    };
    Object.assign(locks, { request: askAndWork });
  });
  await app.reload();
  await app.page.getByRole("region", { name: "صافي المركز" }).waitFor();
  expect(await storedBooks(app)).toEqual(before);
  await app.close();
});

test("all customers go at once only with the PIN, the phrase and a saved copy", async () => {
  const app = await openApp({ stored: demoShop() });
  const { page } = app;
  await app.go("home");
  const fold = () => page.getByText("حذف كل العملاء مرة واحدة").click();
  await fold();
  const open = button(app, /^حذف كل العملاء \(/);
  expect(await open.isDisabled()).toBe(true);
  await app.go("set");
  await openDoors(page);
  await page.getByLabel("اختار رقم سري").fill("4826");
  await page.getByLabel("أكّد الرقم").fill("4826");
  await button(app, "تفعيل الرقم السري").click();
  await app.go("home");
  await fold();
  await open.click();
  await page.getByRole("dialog").getByLabel("الرقم السري").fill("4826");
  await page.keyboard.press("Enter");
  const confirm = button(app, "تأكيد حذف كل العملاء");
  expect(await confirm.isDisabled()).toBe(true);
  await page.getByLabel(/^اكتب \(/).fill(" nzyu dv eggnbaw ");
  const saved = page.waitForEvent("download");
  await confirm.click();
  const copy = await readFile(await (await saved).path(), "utf8");
  await button(app, "أيوه، الملف اتحفظ، كمّل الحذف").click();
  await page.getByText(/^اتحذف \d+ عميل/).waitFor();
  await app.go("supp");
  expect(await button(app, /مورد|شركة/).count()).toBeGreaterThan(0);

  await app.go("backup");
  await openDoors(app.page);
  await openFile(app, copy);
  await button(app, "دمج مع بياناتي (الأفضل)").waitFor();
  await app.close();
});
