/*
 * Plays the browser's side of the back button against a real BackStack: a counter stands for the
 * place in the history, and fake timers for the delay of going back. Tests open and close entries,
 * press back or let the timers run out, then compare the place, the order of the close calls and
 * whether the page was left. Place and stack must agree, or a later press would close the wrong
 * thing or leave.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { BackStack } from "./backStack.ts";

// Goes back a moment after it was asked to, and tells the page then, as browsers do.
function openPage(exit?: () => void) {
  const page = { place: 0, left: false, log: [] as string[] };
  const stack: BackStack = new BackStack({
    history: {
      pushState: () => {
        page.place++;
      },
      go: (delta = 0) =>
        void setTimeout(() => {
          // Below 0 lies whatever was open before this page. Once left, the page stays left and
          // hears of no further step.
          page.place += delta;
          page.left ||= page.place < 0;
          if (!page.left) stack.handleBack();
        }, 5),
    },
  });
  stack.start({ exit, hint: () => page.log.push("hint") });
  return {
    stack,
    log: page.log,
    open: (name: string) => stack.push(() => page.log.push(name)),
    press: () => {
      page.place--;
      if (page.place < 0) page.left = true;
      else stack.handleBack();
      // A press that meets a dead entry asks for one more step back, which arrives only after 5
      // ms. Running the timers completes it within the same press.
      vi.runAllTimers();
    },
    settle: () => vi.runAllTimers(),
    place: () => page.place,
    isLeft: () => page.left,
  };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test("sections and dialogs close one a press, newest first", () => {
  const { open, press, log, isLeft } = openPage();
  for (const name of ["a", "b", "c"]) open(name);
  for (let i = 0; i < 3; i++) press();
  expect(log).toEqual(["c", "b", "a"]);
  expect(isLeft()).toBe(false);
});

test("a dialog closed by its own button takes its history entry along and closes nothing else", () => {
  const { stack, open, settle, place, press, log } = openPage();
  open("section");
  stack.remove(open("dialog"));
  settle();
  expect([place(), log]).toEqual([1, []]);
  press();
  expect(log).toEqual(["section"]);
});

test("a dialog that opens as another closes keeps the history in step", () => {
  const { stack, open, settle, place, press, log, isLeft } = openPage();
  open("section");
  const first = open("first");
  stack.remove(first);
  const second = open("second");
  settle();
  // The second dialog took over the entry of the first, so nothing was pushed and no step back
  // followed.
  expect(place()).toBe(2);
  stack.remove(second);
  vi.advanceTimersByTime(1); // the step back is on its way
  // Opened while the step from 2 to 1 is still running, so its own entry is pushed only once that
  // step arrives, which brings the place back to 2.
  open("third");
  settle();
  expect(place()).toBe(2);
  press();
  press();
  expect(log).toEqual(["third", "section"]);
  expect(isLeft()).toBe(false);
});

test("a panel closed under a dialog is stepped over", () => {
  const { stack, open, press, log } = openPage();
  open("section");
  const panel = open("panel");
  open("dialog");
  stack.remove(panel);
  expect(stack.depth()).toBe(2);
  press();
  press();
  expect(log).toEqual(["dialog", "section"]);
});

test("what gives way to something new sends the page nowhere, and is stepped over later", () => {
  const { stack, open, settle, place, press, log } = openPage();
  open("section");
  const document = open("document");
  stack.goOn();
  stack.remove(document);
  settle();
  expect([place(), stack.depth()]).toEqual([2, 1]);
  press();
  expect(log).toEqual(["section"]);
});

test("our own back button never leaves the page", () => {
  const { stack, open, settle, isLeft } = openPage();
  open("old shell");
  stack.start({});
  stack.back();
  settle();
  expect([stack.depth(), isLeft()]).toEqual([0, false]);
});

test("the phone's app leaves on the second press within the time told, and survives a refusal", () => {
  const exit = vi.fn<() => void>();
  const { press, log, isLeft } = openPage(exit);
  press();
  expect([log, exit.mock.calls.length]).toEqual([["hint"], 0]);
  press();
  expect(exit).toHaveBeenCalledOnce();
  // Longer than the 2500 ms in which a second press leaves, so the next press counts as a first
  // one and hints again.
  vi.advanceTimersByTime(3000);
  press();
  expect([log, isLeft()]).toEqual([["hint", "hint"], false]);
});
