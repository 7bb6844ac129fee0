import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";

import { dailyToolsKey, defaultDailyTools } from "../../core/records/dailyTools.ts";
import { openStore } from "../../core/storage/storedState.ts";
import { draw } from "../../kit/testPage.tsx";
import { newIdea } from "./content.ts";
import { DailyToolsScreen } from "./DailyToolsScreen.tsx";
import { newJob } from "./jobs.ts";
import { newProduct } from "./priceWatch.ts";

const store = openStore(dailyToolsKey, defaultDailyTools);
const product = (n: string) => newProduct({ n, cur: "EGP", tg: "", link: "" }, n);

/** Each test asks with a key of its own: the same question is not sent twice within minutes. */
let asked = 0;
const screen = () => {
  const ai = { gem: { k: `key-${asked}`, m: `model-${asked}` }, ok: true, setOk: () => {} };
  return <DailyToolsScreen ai={ai} setGem={() => {}} />;
};

/** The service; each question waits until it is answered here. */
let answer: (text: unknown) => void;
beforeEach(() => {
  asked += 1;
  vi.spyOn(globalThis, "fetch").mockImplementation(
    () =>
      new Promise((resolve) => {
        answer = (text) => {
          const parts = [{ text: JSON.stringify({ text }) }];
          resolve(new Response(JSON.stringify({ candidates: [{ content: { parts } }] })));
        };
      }),
  );
});
afterEach(() => vi.restoreAllMocks());

const button = (name: string | RegExp) => page.getByRole("button", { name });

test("a price in letters keeps its button shut; a recorded one tells good news", async () => {
  store.set({
    ...defaultDailyTools,
    pw: [{ ...product("ميزان"), h: [{ d: "2026-01-01", p: 200, sh: 0 }] }],
  });
  draw(screen());
  await button("سجّل سعر / السجل").click();
  await page.getByLabelText("السعر", { exact: true }).fill("1O0");
  await expect.element(button("سجّل السعر")).toBeDisabled();
  await page.getByLabelText("السعر", { exact: true }).fill("١٨٠");
  await button("سجّل السعر").click();
  await expect.element(page.getByText("نزل 10%", { exact: true })).toBeVisible();
});

test("a price that the AI read goes to the product whose page it was, or nowhere", async () => {
  store.set({ ...defaultDailyTools, pw: [product("ثلاجة"), product("ميزان")] });
  draw(screen());
  const price = page.getByLabelText("السعر", { exact: true });
  const askForPrice = async () => {
    await page.getByLabelText(/^أو الصق نص صفحة/).fill(`ثلاجة بسعر ٤١٬٠٠٠ ${asked++}`);
    await button("اقرأ السعر بالمساعد").click();
    await expect.element(page.getByText("بيقرأ...")).toBeVisible();
  };
  await button("سجّل سعر / السجل").first().click();
  await askForPrice();
  answer("٤١٬٠٠٠");
  await expect.element(price).toHaveValue("41000");

  await price.fill("");
  await askForPrice();
  await button("سجّل سعر / السجل").click(); // the other product's
  answer("41,000");
  await expect.element(button("اقرأ السعر بالمساعد")).toBeEnabled();
  await expect.element(price).toHaveValue("");

  await askForPrice();
  answer("");
  await expect.element(page.getByRole("alert")).toHaveTextContent(/^مقدرتش ألاقي سعر واضح/);
});

test("a late answer fills its own field of the newest record", async () => {
  const job = newJob({ t: "مدير فرع", co: "", link: "" }, "jb-1", "2026-03-05");
  store.set({ ...defaultDailyTools, cv: "خبرة 5 سنين", jb: [job] });
  draw(screen());
  await page.getByRole("tab", { name: "شغل وفرص" }).click();
  await button("تقييم الملاءمة").click();
  await expect.element(button("مسودة خطاب")).toBeDisabled();
  await button("قدّمت").click();
  answer("مناسب");
  await expect.element(page.getByLabelText("ملاحظة الملاءمة")).toHaveValue("مناسب");
  expect(store.get().jb).toEqual([{ ...job, st: "قدّمت", fit: "مناسب" }]);

  await button("مسودة خطاب").click();
  store.set((tools) => ({ ...tools, jb: [] }));
  answer("خطاب");
  await vi.waitFor(() => expect(vi.mocked(fetch)).toHaveBeenCalledTimes(2));
  await expect.element(page.getByText("لسه مفيش فرص. ضيف أول فرصة فوق.")).toBeVisible();
  expect(store.get().jb).toEqual([]);
});

test("a card of the plan stays open and in its place while its date is typed", async () => {
  store.set({ ...defaultDailyTools, ct: [newIdea("عرض رمضان", "ct-1")] });
  draw(screen());
  await page.getByRole("tab", { name: "محتوى وأخبار" }).click();
  await page.getByText("عرض رمضان").click();
  const date = page.getByLabelText("ميعاد النشر", { exact: true });
  (date.element() as HTMLElement).focus();
  await userEvent.keyboard("12122030");
  expect(store.get().ct).toMatchObject([{ d: "2030-12-12" }]);
  await expect.element(date).toHaveFocus();
  await page.getByText("اتنشر", { exact: true }).click();
  await expect.element(page.getByRole("heading", { name: "بعد كده" })).toBeVisible();
});

test("what is half typed stays while another tool is open; a group opens on its first tool", async () => {
  store.set(defaultDailyTools);
  draw(screen());
  await page.getByLabelText("اسم المنتج").fill("ثلاجة");
  await page.getByRole("tab", { name: "شغل وفرص" }).click();
  await expect.element(page.getByText("فرصة جديدة")).toBeVisible();
  await expect.element(page.getByLabelText("اسم المنتج")).not.toBeVisible();
  const tools = page.getByRole("group", { name: "شغل وفرص" }).getByRole("button");
  expect(tools.elements().map(({ textContent }) => textContent)).toEqual([
    "الوظايف",
    "معرض الأعمال",
    "مقابلات وسوق العمل",
  ]);
  await page.getByRole("tab", { name: "أسعار ومشتريات" }).click();
  await expect.element(page.getByLabelText("اسم المنتج")).toHaveValue("ثلاجة");
});

test("the first change of an older record stores it whole in today's form", async () => {
  const old = { ar: [{ id: "a-1", t: "مقال", site: "موقعنا", st: "جاهز" }], sk: "بيع" };
  store.set(old as unknown as typeof defaultDailyTools);
  draw(screen());
  await page.getByLabelText("اسم المنتج").fill("ثلاجة");
  await button("ضيف للمراقبة").click();
  await expect.element(page.getByText("اتضاف المنتج للمراقبة.")).toBeVisible();
  const stored = store.get();
  expect(Object.keys(stored)).toEqual(Object.keys(defaultDailyTools));
  expect(stored).toMatchObject({
    sk: "بيع",
    ar: [],
    ct: [{ id: "a-1", pf: "موقعنا", st: "مجدول" }],
    pw: [{ n: "ثلاجة" }],
  });
});
