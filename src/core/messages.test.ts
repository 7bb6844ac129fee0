import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { message, showMessage, showPassing } from "./messages.ts";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test("a passing message takes only itself away, and stays its whole time when told again", () => {
  showPassing("تم الحفظ", 3000);
  vi.advanceTimersByTime(2000);
  showPassing("تم الحفظ", 3000);
  vi.advanceTimersByTime(2000);
  expect(message.get()).toBe("تم الحفظ");
  showMessage("مساحة التخزين امتلأت");
  vi.advanceTimersByTime(5000);
  expect(message.get()).toBe("مساحة التخزين امتلأت");
});
