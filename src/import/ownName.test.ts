import { expect, test } from "vitest";

import { isAboutUs } from "./ownName.ts";

test.each([
  ["كشف حساب العميل: مؤسسة النجاح للتجارة", "النجاح للتجارة", true],
  ["شركة الدلتا للأسمنت كشف حساب السادة / شركه أبو العز", "مؤسسة ابوالعز", true],
  ["Customer: EL NAGAH Co. Balance", "El Nagah", true],
  ["كشف حساب محلات النور عن شهر 3", "النور", true],
  ["مؤسسة النجاح للتجارة كشف حساب العميل: محمد علي", "مؤسسة النجاح للتجارة", false],
  ["كشف حساب عميل مؤسسة النجاح للتجارة العميل: محمد علي", "مؤسسة النجاح للتجارة", false],
  ["كشف حساب العميل: أبو النور للأدوات", "النور", false],
  ["كشف حساب العميل: محمد علي", "محل", false],
  ["كشف حساب العميل: محمد علي", "", false],
])("«%s» is about %s: %s", (titles, business, isOurs) => {
  expect(isAboutUs(titles, business)).toBe(isOurs);
});
