import { describe, expect, test } from "vitest";

import type { Party } from "../records/party.ts";
import {
  arabicCollator,
  extractKeywords,
  matchPartyByName,
  nameMatchScore,
  normalizeArabic,
  normalizeArabicBasic,
  normalizeArabicKey,
  normalizeCatalogText,
  normalizeForSearch,
  normalizeNameStrict,
  normalizeSearchWords,
  partySearchKey,
  uniqueValues,
} from "./textKeys.ts";

const rows: [(text: string) => string, string, string][] = [
  [normalizeArabic, "  مكتبةُ   الأمل  ", "مكتبه الامل"],
  [normalizeArabic, "مـكتبة ٱلهدى ٢", "مكتبه ٱلهدي 2"],
  [normalizeArabic, "فلتر ١٫٦", "فلتر 1.6"],
  [normalizeArabicBasic, " مـكتبةٌ  B ", "مـكتبه  b"],
  [normalizeCatalogText, " مـكتبةٌ  B ", "مكتبه  b"],
  [normalizeForSearch, "  الإجمالـي  ٢٠ ", "الاجمالي 20"],
  [normalizeForSearch, "مسؤول شئون ٱلبيت ۲", "مسوول شيون البيت ۲"],
  [normalizeSearchWords, "البنك الأهلي المصري", "بنك اهلي مصري"],
  [normalizeSearchWords, "مال الله", "مال له"],
  [normalizeSearchWords, "ال", ""],
  [normalizeNameStrict, "مُحمّد أحمد-علي", "م حم د احمد علي"],
  [normalizeNameStrict, "شركة النور (ش.م.م) ٢٠٢٤", "شركه النور ش م م"],
  [normalizeNameStrict, "Ali-Store 7", "ali store 7"],
  [normalizeArabicKey, " مكتبة  الهدى ١٢٣ ABC ", "مكتبه  الهدي 123 abc"],
  [normalizeArabicKey, "عبّاد ٱلرحمٰن", "عباد الرحمن"],
];

test.each(rows.map(([form, text, key]) => [form.name, text, key, form(text)]))(
  "%s of «%s»",
  (_form, _text, key, found) => {
    expect(found).toBe(key);
  },
);

test.each([
  [undefined, ""],
  [null, ""],
  [0, ""],
  [false, ""],
  [15, "15"],
])("the key of %s", (value, key) => {
  expect(normalizeArabicKey(value)).toBe(key);
});

test("keywords", () => {
  expect(extractKeywords("أرز بسمتي 5كجم - نص ك")).toEqual(["ارز", "بسمتي", "5كجم"]);
  expect(uniqueValues(["EGP", "", "USD", "EGP"])).toEqual(["EGP", "USD"]);
});

const party = (name: string, fields: Partial<Party> = {}): Party => ({
  id: name,
  name,
  cur: "EGP",
  e: [],
  ...fields,
});

describe("the party named on a paper", () => {
  test.each([
    ["فاتورة مؤسسة الأمل للتجارة", ["الأمل للمقاولات العامة", "مؤسسة الأمل"], "مؤسسة الأمل"],
    ["فاتورة مؤسسة الأمل للتجارة", ["الأمل للمقاولات العامة"], ""],
    ["شركة النور", ["شركة الهدى", "شركة السلام"], "شركة الهدى"],
    ["شركة النور", ["من", ""], ""],
  ])("%s among %o", (text, names, found) => {
    expect(
      matchPartyByName(
        text,
        names.map((name) => party(name)),
      ),
    ).toBe(found);
  });
});

test.each([
  ["احمد", "أحمد علي", 100],
  ["شاى", "شاي العروسة", 100],
  ["محمد", "عبد محمد", 90],
  ["علي احمد", "احمد محمد علي", 80],
  ["مكرنة", "مكرونة", 45],
  ["abcdef", "abcd", 36],
  ["abcdef", "abc", 0],
  ["كمون", "كمين", 0],
  ["زي", "شاي", 0],
  [" ", "شاي", 0],
  ["شاي", undefined, 0],
])("«%s» fits «%s» by %d", (query, name, score) => {
  expect(nameMatchScore(query, name)).toBe(score);
});

test("names are sorted with their numbers by value", () => {
  expect(["صنف 10", "صنف 2", "صنف 1"].sort(arabicCollator.compare)).toEqual([
    "صنف 1",
    "صنف 2",
    "صنف 10",
  ]);
});

test("a party is found by name, trade and phone", () => {
  expect(partySearchKey(party("مكتبة الأمل", { biz: "أدوات", ph: "010" }))).toBe(
    "مكتبه الامل|ادوات|010",
  );
  expect(partySearchKey(party("أمل"))).toBe("امل||");
});
