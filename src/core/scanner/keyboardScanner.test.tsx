import { expect, test, vi } from "vitest";

import { draw } from "../../kit/testPage.tsx";
import { listenToScanner } from "./keyboardScanner.ts";

/** Keys as a scanner sends them to whatever has the focus; false when the last was taken from it. */
const scan = (code: string) =>
  [...code, "Enter"]
    .map((key) =>
      document.activeElement!.dispatchEvent(
        new KeyboardEvent("keydown", { key, bubbles: true, cancelable: true }),
      ),
    )
    .at(-1);

test("the Enter of a scanner never presses a button, known code or not", () => {
  draw(
    <>
      <button type="button">حفظ</button>
      <input aria-label="الكمية" />
    </>,
  );
  const onCode = vi.fn<(code: string) => void>();
  const stop = listenToScanner(onCode, (code) => code === "1234");
  document.querySelector("button")!.focus();
  expect([scan("1234"), scan("99999")]).toEqual([false, false]);
  expect(onCode.mock.calls).toEqual([["1234"]]);
  document.querySelector("input")!.focus();
  expect(scan("99999")).toBe(true);
  stop();
});
