/*
 * Checks the rules behind the settings: currencies, company data, VAT and overdue days, along with
 * two texts about stored data. Inputs are given as a user might type them, and a refused one comes
 * back as a message or as undefined. The cases compare returned values and share no state beyond
 * the two currency fixtures.
 */
import { describe, expect, test } from "vitest";

import { good } from "../core/messages.ts";
import { defaultSettings, type Settings } from "../core/records/settings.ts";
import { checkText } from "./cards/ControlCentreCard.tsx";
import { dataSizeText } from "./dataSize.ts";
import {
  addCurrency,
  currencyCodes,
  currencyTexts,
  readOverdueDays,
  readVat,
  removeCurrency,
  renameCurrency,
  withCompany,
} from "./settingsRules.ts";

/**
 * The spaces are trimmed, the code becomes upper case and the empty symbol is filled with the
 * code, which gives the entry in own.
 */
const riyal = { code: " sar ", name: " ريال سعودي ", symbol: "" };
const own = { SAR: { n: "ريال سعودي", s: "SAR" } };

describe("a new currency", () => {
  test.each([
    { draft: riyal, currencies: {}, answer: own },
    { draft: riyal, currencies: own, answer: "العملة موجودة بالفعل" },
    { draft: { ...riyal, code: "usd" }, currencies: {}, answer: "العملة موجودة بالفعل" },
    {
      draft: { ...riyal, code: "S1" },
      currencies: {},
      answer: "كود العملة حروف إنجليزي من 2 إلى 5 مثل SAR",
    },
    { draft: { ...riyal, name: " " }, currencies: {}, answer: "اكتب اسم العملة" },
  ])("$draft.code beside $currencies", ({ draft, currencies, answer }) => {
    // The answer is the new currency map on success and a message otherwise, so one comparison
    // serves both.
    expect(addCurrency(currencies, draft)).toEqual(answer);
  });

  test("comes after the built-in ones and can go again", () => {
    expect(currencyCodes(own)).toEqual(["USD", "EGP", "KWD", "SAR"]);
    expect(removeCurrency({ ...defaultSettings, cur: own }, "SAR").cur).toEqual({});
  });
});

test("a renamed currency keeps its other text, and an emptied name can be typed again", () => {
  // Changing just the name copies the built-in symbol $ into the stored entry. The empty name is
  // stored as it is and not replaced by the built-in one, so typing can go on from an empty field.
  const renamed = renameCurrency(defaultSettings, "USD", { n: "" });
  expect(renamed.cur).toEqual({ USD: { n: "", s: "$" } });
  expect(currencyTexts(renameCurrency(renamed, "USD", { n: "أخضر" }).cur, "USD")).toEqual({
    n: "أخضر",
    s: "$",
  });
});

test("company data typed here leaves what another device changed", () => {
  const settings: Settings = {
    ...defaultSettings,
    co: { ...defaultSettings.co, name: "الاسم الجديد" },
  };
  // The given field alone is laid over the company data, so the name already changed in settings
  // survives.
  expect(withCompany(settings, { phone: "010" }).co).toEqual({ ...settings.co, phone: "010" });
  // toBe asks for the very same object: a value equal to the present one must not make new
  // settings.
  expect(withCompany(settings, { name: "الاسم الجديد" })).toBe(settings);
});

// "1O" ends in the letter O, so a text that merely starts with a number is refused. Arabic digits
// are read like Latin ones.
test.each([
  ["14.5", 14.5],
  ["٥", 5],
  ["abc", undefined],
  ["1O", undefined],
  ["-1", undefined],
  ["101", undefined],
])("VAT %j is %j", (text, rate) => expect(readVat(text)).toBe(rate));

// A fraction is rounded to whole days; 365 is still accepted, while 0 and 366 are refused.
test.each([
  ["30.4", 30],
  ["365", 365],
  ["0", undefined],
  ["366", undefined],
  ["abc", undefined],
])("overdue days %j are %j", (text, days) => expect(readOverdueDays(text)).toBe(days));

// The unit changes at 1024 × 1024 characters: one fewer still reads as 1024 KB, and 10 characters
// show as 1 KB instead of 0.
test.each([
  [10, "1 KB"],
  [1_048_575, "1024 KB"],
  [1_048_576, "1.0 MB"],
])("%i characters are %s", (characters, text) => expect(dataSizeText(characters)).toBe(text));

test("the check of the stored data names three damaged parts and counts all", () => {
  const bad = [1, 2, 3, 4, 5, 6, 7].map((i) => `acct.inv.v1:${i}`);
  expect(checkText({ ok: false, keys: 2, chunks: 9, bad }).text).toBe(
    "فيه 7 جزء تالف أو ناقص: acct.inv.v1:1، acct.inv.v1:2، acct.inv.v1:3. اعمل نسخة احتياطية واستعد من النسخة الأخيرة.",
  );
  // The usage is 3 × 1,048,576, hence 3.0 in the text.
  expect(checkText({ ok: true, keys: 2, chunks: 9, bad: [], usage: 3_145_728 })).toEqual(
    good("البيانات سليمة: 2 ملف و9 جزء اتفحصوا، والمساحة المستخدمة 3.0 ميجا."),
  );
});
