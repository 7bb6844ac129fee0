import { afterEach, beforeEach, expect, test, vi } from "vitest";

import { party } from "../../../test/builders.ts";
import { stores } from "../../books/books.ts";
import type { Due } from "../../core/records/due.ts";
import {
  dueAlarms,
  dueAlertDismissed,
  duesDueNow,
  duesNeedingReminder,
  minuteTick,
} from "./dueAlerts.ts";
import { beepWhenDue } from "./dueBeep.ts";

const now = new Date(2026, 2, 5, 9, 30);
beforeEach(() => void vi.useFakeTimers({ now }));
afterEach(() => void vi.useRealTimers());

const due = (fields: Partial<Due> = {}): Due => ({
  id: "d-1",
  party: "c-1",
  dir: "in",
  amt: 300,
  cur: "EGP",
  due: "5/3/2026",
  note: "",
  st: "p",
  ts: now.getTime(),
  ...fields,
});
const ahmed = party({ ph: "0100" });
const partyOf = (id: string) => (id === ahmed.id ? ahmed : undefined);

test("a due with a clock time and a warning rings twice", () => {
  const at = (hour: number, minute: number) => new Date(2026, 2, 5, hour, minute).getTime();
  const text = "لينا 300 ج · ميعاده 5/3/2026 الساعة 2:30 م - باقي فاتورة";
  const wanted = due({ tm: "14:30", pre: 30, note: "باقي فاتورة" });
  expect(dueAlarms([wanted], partyOf, 9)).toEqual([
    { id: "d-1", ts: at(14, 30), title: "موعد تحصيل: أحمد", text },
    { id: "d-1~p", ts: at(14, 0), title: "تذكير بموعد تحصيل: أحمد", text },
  ]);
});

test("without a clock time it rings at the chosen hour; what is done or undated never does", () => {
  const list = [
    due({ dir: "out", party: "c-gone", cur: "USD" }),
    due({ st: "d" }),
    due({ due: "قريب" }),
  ];
  expect(dueAlarms(list, partyOf, 10)).toEqual([
    {
      id: "d-1",
      ts: new Date(2026, 2, 5, 10).getTime(),
      title: "موعد سداد: ",
      text: "علينا 300 $ · ميعاده 5/3/2026",
    },
  ]);
});

test("what is due comes latest first, and reminds who has a phone and was not reminded lately", () => {
  const hourMs = 3_600_000;
  const list = [
    due({ id: "today", wa: now.getTime() - 5 * hourMs }),
    due({ id: "late", due: "1/3/2026", wa: now.getTime() - 6 * hourMs }),
    due({ id: "tomorrow", due: "6/3/2026" }),
    due({ id: "no phone", party: "c-gone" }),
    due({ id: "done", st: "d" }),
  ];
  const dueNow = duesDueNow(list);
  expect(dueNow.map(({ id }) => id)).toEqual(["late", "today", "no phone"]);
  expect(duesNeedingReminder(dueNow, partyOf, 6).map(({ id }) => id)).toEqual(["late"]);
});

test("two tones sound whenever more is due, until the alert is waved away", () => {
  const tones: number[] = [];
  class Node {
    connect = (next: unknown) => next;
    start = (time: number) => void tones.push(time);
    stop = () => {};
  }
  vi.stubGlobal(
    "AudioContext",
    class {
      currentTime = 0;
      close = () => Promise.resolve();
    },
  );
  vi.stubGlobal("OscillatorNode", Node);
  vi.stubGlobal("GainNode", Node);
  stores.dues.set([due(), due({ id: "d-2", due: "6/3/2026" })]);

  const stop = beepWhenDue(() => true);
  expect(tones).toEqual([0, 0.22]);
  minuteTick.set(1);
  expect(tones).toHaveLength(2);
  vi.setSystemTime(new Date(2026, 2, 6, 0, 1));
  minuteTick.set(2);
  expect(tones).toHaveLength(4);
  stores.dues.set(([first]) => [first!]);
  expect(tones).toHaveLength(4);
  dueAlertDismissed.set(true);
  stores.dues.set((list) => [...list, due({ id: "d-3" })]);
  expect(tones).toHaveLength(4);

  stop();
  stores.dues.set([]);
  vi.unstubAllGlobals();
});
