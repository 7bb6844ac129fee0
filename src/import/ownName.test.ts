import { expect, test } from "vitest";

import { isAboutMoney, isAboutUs, isByAccount } from "./ownName.ts";

test.each([
  ["كشف حساب العميل: مؤسسة النجاح للتجارة", "النجاح للتجارة", true],
  ["شركة الدلتا للأسمنت كشف حساب السادة / شركه أبو العز", "مؤسسة ابوالعز", true],
  ["Customer: EL NAGAH Co. Balance", "El Nagah", true],
  ["كشف حساب محلات النور عن شهر 3", "النور", true],
  ["مؤسسة النجاح للتجارة كشف حساب العميل: محمد علي", "مؤسسة النجاح للتجارة", false],
  ["كشف حساب عميل مؤسسة النجاح للتجارة العميل: محمد علي", "مؤسسة النجاح للتجارة", false],
  ["كشف حساب مؤسسة النجاح للتجارة السيد: محمد علي", "مؤسسة النجاح للتجارة", false],
  ["كشف حساب العميل: أبو النور للأدوات", "النور", false],
  ["كشف حساب العميل: الدلتا للتوزيع", "شركة الدلتا", true],
  ["كشف حساب العميل: محمد علي", "محل", false],
  ["كشف حساب العميل: محمد علي", "", false],
])("«%s» is about %s: %s", (titles, business, isOurs) => {
  expect(isAboutUs(titles, business)).toBe(isOurs);
});

test.each([
  ["كشف حساب: الخزينة الرئيسية", true],
  ["دفتر الأستاذ الحساب: 1102 - بنك مصر جاري", true],
  ["اسم الحساب : مصروفات عمومية", true],
  ["كشف حساب: الخزندار للتجارة", false],
  ["خزينة المحل كشف حساب محمد علي", false],
  ["للتحويل: حساب بنك مصر 1002 كشف حساب محمد علي", false],
])("«%s» is about money itself: %s", (titles, isMoney) => {
  expect(isAboutMoney(titles)).toBe(isMoney);
});

test.each([
  ["شركة الدلتا للتوزيع كشف حساب عميل: بقالة النور", "كشف حساب الدلتا ديسمبر 2026", true],
  ["شركة الشاي كشف حساب السادة بقالة النور", "مورد الشاي", true],
  ["كشف حساب السادة: بقالة النور", "مورد الزيوت", true], // its own name is a picture
  ["بقالة النور كشف حساب السادة: شركة الدلتا", "مورد الدلتا", false],
  ["النيل للتجارة كشف حساب عميل العميل بقالة النور", "النيل", true],
  ["محمد علي كشف حساب العميل عن شهر ديسمبر", "محمد علي", false],
  ["Delta Trading Statement of account Customer: Al Nour", "Delta Trading", true],
  ["بقالة النور كشف حساب عميل: محمد علي", "محمد علي", false],
  ["محلات النور كشف حساب عميل: النور للأدوات", "النور", false],
  ["كشف حساب محمد علي كود العميل: 125 المندوب: أحمد", "محمد علي", false],
  ["محمد علي كشف حساب عميل: من 1/12 إلى 31/12", "محمد علي", false],
  ["شركة الدلتا كشف حساب عميل: بقالة النور", "كشف حساب", false],
])("«%s» in the file of «%s» is by that account: %s", (titles, account, isTheirs) => {
  expect(isByAccount(titles, account)).toBe(isTheirs);
});

test("titles without an end are looked through at once", { timeout: 3000 }, () => {
  expect(isByAccount("كشف حساب ".repeat(20_000), "محمد علي")).toBe(false);
});
