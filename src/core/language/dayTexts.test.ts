/*
 * Pins the exact text that each day format gives for one morning, and when a record's day carries
 * its year.
 */
import { expect, test } from "vitest";

import * as dayTexts from "./dayTexts.ts";

/**
 * What is left takes a day and gives a text, so a new format must also be added to the expected
 * table.
 */
const { madeOn, isDayTypedFirst: _, ...always } = dayTexts;

test("a day reads the same on every screen, in Latin digits and day first", () => {
  // Months count from 0, so 2 is March.
  const morning = new Date(2026, 2, 5, 9, 7);
  const texts = Object.entries(always).map(([name, shown]) => [name, shown(morning)]);
  expect(Object.fromEntries(texts)).toEqual({
    shortDate: "5/3/2026",
    dateAndTime: "5/3/2026، 9:07 ص",
    timeOfDay: "09:07 ص",
    timestamp: "5 مارس 2026، 9:07 ص",
    dayAndMonth: "5 مارس",
    fullDate: "5 مارس 2026",
    dayMonthYear: "5 مارس 2026",
    weekdayName: "الخميس",
    weekdayAndDay: "الخميس، 5 مارس",
    longDay: "الخميس، 5 مارس 2026",
    monthName: "مارس",
  });
});

// The two days lie on either side of the turn of the year.
test("a record tells its year only when that is over", () => {
  const year = new Date().getFullYear();
  expect(madeOn(new Date(year, 0, 1).getTime())).toBe("1 يناير");
  expect(madeOn(new Date(year - 1, 11, 31).getTime())).toBe(`31 ديسمبر ${year - 1}`);
});
