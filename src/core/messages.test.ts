import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { endPassingMessage, message, showMessage, showPassing, toneOf } from "./messages.ts";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const text = () => message.get().text;

test("a passing message takes only itself away, and stays its whole time when told again", () => {
  showPassing("تم الحفظ", 3000);
  vi.advanceTimersByTime(2000);
  showPassing("تم الحفظ", 3000);
  vi.advanceTimersByTime(2000);
  expect(text()).toBe("تم الحفظ");
  showMessage("مساحة التخزين امتلأت");
  vi.advanceTimersByTime(5000);
  expect(text()).toBe("مساحة التخزين امتلأت");
});

test.each([
  { told: "تم البيع", tone: "done" },
  { told: "اتسجلت 3 حركة مرة واحدة", tone: "done" },
  { told: "جاري تجهيز ملف PDF…", tone: "plain" },
  { told: "اتلغى الحفظ.", tone: "plain" },
  { told: "اتأكد من النت وجرب تاني.", tone: "refused" },
  { told: "السلة الحالية فيها أصناف. علّقها أو أتمم البيع الأول.", tone: "refused" },
  { told: "تمويل المشروع ناقص", tone: "refused" },
])("«$told» is $tone", ({ told, tone }) => expect(toneOf(told)).toBe(tone));

test("another section ends what went well, but neither a refusal nor what led there", () => {
  showMessage("تم الاسترجاع");
  endPassingMessage();
  expect(text()).toBe("تم الاسترجاع");
  vi.advanceTimersByTime(1000);
  endPassingMessage();
  expect(text()).toBe("");
  showMessage("تم ترحيل البيع لحساب العميل", "refused");
  vi.advanceTimersByTime(9000);
  endPassingMessage();
  expect(text()).toBe("تم ترحيل البيع لحساب العميل");
});
