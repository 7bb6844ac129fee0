/*
 * Drives the one shared message through fake timers and checks what is left of it. The message,
 * its running timer and the moment it was told belong to the imported module and outlive a test,
 * so each test tells something of its own before it looks.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import {
  endPassingMessage,
  endStandingMessage,
  good,
  message,
  refused,
  showMessage,
  type Told,
  underWay,
} from "./messages.ts";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const text = () => message.get().text;

test("a passing message takes only itself away, and stays its whole time when told again", () => {
  showMessage(good("تم الحفظ", 3000));
  vi.advanceTimersByTime(2000);
  showMessage(good("تم الحفظ", 3000));
  // The first timer would have ended at 3000 ms. Telling again at 2000 cancelled it and started
  // another that ends at 5000, so at 4000 the text still stands.
  vi.advanceTimersByTime(2000);
  expect(text()).toBe("تم الحفظ");
  showMessage("مساحة التخزين امتلأت");
  vi.advanceTimersByTime(5000);
  expect(text()).toBe("مساحة التخزين امتلأت");
});

test("a text that names no tone is amber, however good it sounds", () => {
  showMessage("تم ترحيل البيع لحساب العميل");
  expect(message.get().tone).toBe("refused");
});

test("another section ends what went well, but neither a refusal nor what led there", () => {
  showMessage(good("تم الاسترجاع"));
  endPassingMessage();
  expect(text()).toBe("تم الاسترجاع");
  vi.advanceTimersByTime(1000);
  endPassingMessage();
  expect(text()).toBe("");
  showMessage("المساحة مليانة");
  vi.advanceTimersByTime(9000);
  endPassingMessage();
  expect(text()).toBe("المساحة مليانة");
});

// A short success has a 4000 ms timer and may run out by itself. The repeated text has 108
// characters, over the limit of 90, so no timer would ever take it away and the next event must.
test.each<{ told: Told | string; stays: boolean }>([
  { told: "المساحة مليانة", stays: false },
  { told: refused("اكتب نسبة من 0 إلى 100", 2500), stays: false },
  { told: good("خبر طويل ".repeat(12)), stays: false },
  { told: good("تم البيع"), stays: true },
  { told: underWay("جاري تجهيز ملف PDF…"), stays: true },
])("the next event leaves standing: $stays", ({ told, stays }) => {
  showMessage(told);
  endStandingMessage();
  expect(text() !== "").toBe(stays);
});
