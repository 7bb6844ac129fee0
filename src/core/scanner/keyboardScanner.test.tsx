import { expect, onTestFinished, test, vi } from "vitest";

import { draw } from "../../kit/testPage.tsx";
import { listenToScanner } from "./keyboardScanner.ts";

let time = 1000;
/** A key of a scanner, 5 ms after the last however busy the machine is; false when the page took it. */
const press = (key: string) => {
  const event = new KeyboardEvent("keydown", { key, bubbles: true, cancelable: true });
  Object.defineProperty(event, "timeStamp", { value: (time += 5) });
  return document.activeElement!.dispatchEvent(event);
};
const scan = (code: string) => [...code, "Enter"].map(press).at(-1);

test("the Enter of a scanner never presses a button, known code or not", () => {
  draw(
    <>
      <button type="button">حفظ</button>
      <input aria-label="الكمية" />
      <input type="radio" />
    </>,
  );
  const onCode = vi.fn<(code: string) => void>();
  const stop = listenToScanner(onCode, (code) => code !== "99999");
  document.querySelector("button")!.focus();
  expect([scan("1234"), scan("7"), scan("99999")]).toEqual([false, false, false]);
  // With the Tab key a hand walks on: what comes next is typed in the next field.
  ["5", "Tab"].map(press);
  document.querySelector("input")!.focus();
  expect([scan("99999"), scan("12"), scan("7")]).toEqual([true, false, true]);
  document.querySelector<HTMLInputElement>("[type=radio]")!.focus();
  expect(scan("7")).toBe(false);
  expect(onCode.mock.calls).toEqual([["1234"], ["7"], ["12"], ["7"]]);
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
    press(key);
    write(key);
  }
  press("Enter");
  expect(field.value).toBe("500");
  write("200");
  expect(field.value).toBe("200");
});
