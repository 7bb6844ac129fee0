import { afterEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";

import type { Told } from "../../core/messages.ts";
import { draw } from "../../kit/testPage.tsx";
import { scrapeVisibleScreen } from "./captureScreen.ts";
import { ScreenExportButton } from "./ScreenExportButton.tsx";

const capture = (html: string) => {
  document.body.innerHTML = `<div class="tx-page">${html}</div>`;
  return scrapeVisibleScreen();
};

afterEach(() => document.body.replaceChildren());

test("a screen becomes headings, paragraphs, pairs and tables; what is not shown or no data stays out", () => {
  const { title, rows, n } = capture(`
    <header><h1>طبريكسو</h1></header><nav><p>قائمة</p></nav>
    <main>
      <h1>المخزون</h1><h2>المخزون</h2>
      <div data-noexp><p>إشعار</p></div>
      <details><summary>التفاصيل</summary><p>مقفول</p></details>
      <h2>الأصناف</h2>
      <ul><li><button><span><b>رز</b><small>الحد الأدنى 80</small></span><span><bdi>36</bdi> كيس</span></button></li>
        <li><bdi>ف-24</bdi><bdi>25/12</bdi></li></ul>
      <div class="tx-actions"><button>حفظ</button></div>
      <dl><div><dt>القيمة</dt><dd><bdi>1,250</bdi> <span>ج</span></dd></div><div><dt>نفسه</dt><dd>نفسه</dd></div></dl>
      <div class="tx-kpis"><div><small>تحت الحد</small><b>4</b></div></div>
      <section class="tx-hero"><div><small>الصافي</small><strong class="tx-hero-fig">99</strong><small>النهارده</small></div></section>
      <table><tr><th>أ</th><th>ب</th></tr><tr><td colspan="2">1</td></tr><tr><td>رز</td><td><input class="tx-input" value="50"></td></tr></table>
      <textarea>نص</textarea>
    </main>`);
  expect(title).toBe("المخزون");
  expect(rows).toEqual([
    ["المخزون"],
    ["الأصناف"],
    ["رز الحد الأدنى 80 36 كيس"],
    ["ف-24 25/12"],
    ["القيمة", "1,250 ج"],
    ["تحت الحد", "4"],
    ["الصافي", "99"],
    ["أ", "ب"],
    ["1", ""],
    ["رز", "50"],
    [],
  ]);
  expect(n).toBe(7);
});

test("a long table keeps its total in the PDF, which tells what it leaves out; the sheet has all", () => {
  const line = (cells: string) => `<tr><td>${cells}</td></tr>`;
  const { blocks, rows } = capture(
    `<table><thead>${line("الاسم")}</thead><tbody>${line("س").repeat(350)}</tbody><tfoot>${line("350")}</tfoot></table>`,
  );
  const [table, note] = blocks;
  expect(table).toMatchObject({ k: "table", foot: ["350"] });
  expect(table?.k === "table" && table.rows.length).toBe(300);
  expect(note).toMatchObject({ s: expect.stringMatching(/^50 سطر/) as string });
  expect(rows).toHaveLength(353);
});

test("long texts are cut into lines, very long ones but orders left out; a screen without a heading has a name", () => {
  const { title, blocks, rows } = capture(
    `<p>${"كلمة ".repeat(40)}</p><p>${"س".repeat(600)}</p><dl><div><dt>${"م".repeat(80)}</dt><dd>1</dd></div></dl>`,
  );
  expect(title).toBe("تقرير");
  expect(blocks).toHaveLength(3);
  expect(rows).toHaveLength(1);
  expect(capture("<input value='5'><button>حفظ</button>").rows).toEqual([]);
  expect(capture(`<article class="tx-order-card"><p>${"س".repeat(600)}</p></article>`).n).toBe(1);
});

test("what one presses or types into is no part of a row; of a choice the answer stays", () => {
  const { rows } = capture(`<ul>
    <li><b>نقل 1</b> <button class="tx-btn">تعديل</button><button class="tx-iconbtn">×</button></li>
    <li><b>1234</b> <label class="tx-field">الوزنة الثانية<input></label><div class="tx-field">الأولى 500</div></li>
    <li><b>منى</b> <fieldset class="tx-marks"><button aria-pressed="true">حاضر</button><button aria-pressed="false">غايب</button></fieldset></li>
  </ul>
  <article class="tx-order-card"><header><b>شقة 12</b><b>500 ج</b></header><bdi>سكر 5</bdi>
    <fieldset class="tx-states"><button aria-pressed="true">جديد</button><button aria-pressed="false">اتشحن</button></fieldset>
  </article>`);
  expect(rows).toEqual([
    ["نقل 1"],
    ["1234 الأولى 500"],
    ["منى حاضر"],
    ["شقة 12 · 500 ج · سكر 5 · جديد"],
  ]);
});

test("a screen without data makes no file and says so", async () => {
  const onMsg = vi.fn<(told: Told | string) => void>();
  draw(
    <main className="tx-page">
      <h1>التكليفات</h1>
      <ScreenExportButton view="asg" onMsg={onMsg} />
    </main>,
  );
  await page.getByRole("button", { name: "تصدير وطباعة الشاشة" }).click();
  await page.getByRole("button", { name: "Excel" }).click();
  await vi.waitFor(() =>
    expect(onMsg).toHaveBeenLastCalledWith("مفيش بيانات ظاهرة على الشاشة تتصدّر."),
  );
});
