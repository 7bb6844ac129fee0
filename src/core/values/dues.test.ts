/*
 * Follows a due from its typed form through validation to the request it makes, then covers how
 * its time, day and age are worded and when its alarm sounds. Phone numbers, which a request
 * carries too, are checked for their international form.
 */
import { expect, test } from "vitest";

import { emptyDueForm } from "../records/due.ts";
import {
  dueAlarmTime,
  dueDayLabel,
  dueFromForm,
  dueWhenText,
  formatClock12h,
  isClockTime,
  isDueFormValid,
  timeAgoText,
} from "./dues.ts";
import { normalizePhone } from "./phones.ts";

const form = { ...emptyDueForm, on: true, d: " 5/12 " };

// An amount left empty passes, since the whole one then counts, but a typed "0" must be above 0
// and fails.
test.each([
  [form, true],
  [{ ...form, amt: "٥٠" }, true],
  [{ ...form, amt: "0" }, false],
  [{ ...form, d: "بكرة" }, false],
  [emptyDueForm, true],
])("%o may be saved: %s", (dueForm, isValid) => {
  expect(isDueFormValid(dueForm)).toBe(isValid);
});

test("a form asks for its own amount, else for the whole", () => {
  const whole = { d: "5/12", tm: "", pre: 60, amt: 900, ph: "010" };
  // "7:5" lacks a two-digit minute, so the time is dropped to "" and the rest of the request
  // stands.
  expect(dueFromForm({ ...form, tm: "7:5", pre: 60, ph: " 010 " }, 900)).toEqual(whole);
  expect(dueFromForm({ ...form, tm: "7:05", amt: "٥٠" }, 900)).toMatchObject({
    tm: "7:05",
    amt: 50,
  });
});

// Hours 0 and 12 both leave 0 after % 12 and are told as 12; only the half of the day differs.
test.each([
  ["7:05", "7:05 ص"],
  ["00:30", "12:30 ص"],
  ["12:00", "12:00 م"],
  ["13:05", "1:05 م"],
  ["23:59", "11:59 م"],
])("%s is told as %s", (clock, text) => {
  expect(isClockTime(clock)).toBe(true);
  expect(formatClock12h(clock)).toBe(text);
  expect(dueWhenText({ due: "5/12", tm: clock })).toBe(`5/12 الساعة ${text}`);
});

test.each(["24:00", "7:5", "", undefined])("%s is no time of day", (clock) => {
  expect(isClockTime(clock)).toBe(false);
});

// Months count from 0 in the Date constructor, so 11 is December.
test.each([
  [{ due: "5/12/2026" }, 21, new Date(2026, 11, 5, 21)],
  [{ due: "5/12/2026", tm: "07:30" }, 21, new Date(2026, 11, 5, 7, 30)],
  [{ due: "24/4/2026" }, undefined, new Date(2026, 3, 24, 9)],
  [{ due: "" }, 9, null],
])("the alarm of %o", (due, hour, time) => {
  expect(dueAlarmTime(due, hour)).toEqual(time);
});

test("words for days and for times past", () => {
  expect([null, -3, 0, 1, 2].map(dueDayLabel)).toEqual([
    "بدون تاريخ",
    "متأخر 3 يوم",
    "النهاردة",
    "بكرة",
    "بعد 2 يوم",
  ]);
  const minute = 60_000;
  const ago = (minutes: number) => timeAgoText(0, minutes * minute);
  // 90 minutes are 1.5 hours and round up to 2; 2.4 days round down to 2.
  expect([0.4, 59, 90, 1440 * 2.4].map(ago)).toEqual([
    "دلوقتي",
    "من 59 دقيقة",
    "من 2 ساعة",
    "من 2 يوم",
  ]);
});

// "00" is cut off before a single leading 0 could turn into 20.
test.each([
  ["010 1234-5678", "201012345678"],
  ["٠١٠١٢٣٤٥٦٧٨", "201012345678"],
  ["۰۱۰12345678", "201012345678"],
  ["00965 5555 1234", "96555551234"],
  ["+965 5555 1234", "96555551234"],
  ["19123", "19123"],
  [undefined, ""],
])("%s is dialled as %s", (phone, number) => {
  expect(normalizePhone(phone)).toBe(number);
});
