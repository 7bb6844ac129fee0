import { expect, test } from "vitest";

import { newKeyReader } from "./keyboardScanner.ts";

test.each([
  { who: "a scanner", text: "62210137", pauseMs: 5, code: "62210137" },
  { who: "a slow scanner", text: "62210137", pauseMs: 45, code: "62210137" },
  { who: "a hand", text: "62210137", pauseMs: 90, code: undefined },
  { who: "a scanner on a shop's own label", text: "12", pauseMs: 20, code: "12" },
  { who: "a slow one on a longer label", text: "102", pauseMs: 45, code: "102" },
  { who: "a quick hand on the number pad", text: "12", pauseMs: 40, code: undefined },
  { who: "a quicker one", text: "5", pauseMs: 20, code: undefined },
  {
    who: "a very slow scanner outside of a field",
    text: "12",
    pauseMs: 90,
    code: "12",
    isOutside: true,
  },
])("$who: $code", ({ text, pauseMs, code, isOutside }) => {
  const read = newKeyReader();
  let time = 1000;
  const answers = [...text, "Enter"].map((key) => read(key, (time += pauseMs), !isOutside));
  expect(answers.pop()).toBe(code);
  expect(answers.every((answer) => answer === undefined)).toBe(true);
});

test("what was typed before the code is no part of it, nor are the keys between its letters", () => {
  const read = newKeyReader();
  const keys: [string, number][] = [
    ["س", 0],
    ["Shift", 900],
    ["T", 905],
    ["X", 910],
    ["Shift", 915],
    ["-", 920],
    ["1", 925],
    ["Enter", 930],
  ];
  expect(keys.map(([key, time]) => read(key, time, true)).at(-1)).toBe("TX-1");
  expect(read("Enter", 935, true)).toBeUndefined();
});
