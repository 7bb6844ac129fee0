import { expect, onTestFinished, test, vi } from "vitest";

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

test("a scan into a marked amount leaves it marked: the next one takes its place", () => {
  draw(<input aria-label="المدفوع" defaultValue="500" />);
  onTestFinished(
    listenToScanner(
      () => {},
      () => true,
    ),
  );
  const field = document.querySelector("input")!;
  const write = (text: string) => document.execCommand("insertText", false, text);
  field.select();
  for (const key of "1234") {
    field.dispatchEvent(new KeyboardEvent("keydown", { key, bubbles: true }));
    write(key);
  }
  field.dispatchEvent(new KeyboardEvent("keydown", { key: "Enter", bubbles: true }));
  expect(field.value).toBe("500");
  write("200");
  expect(field.value).toBe("200");
});
