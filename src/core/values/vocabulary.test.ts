import { expect, test } from "vitest";

import { costTypeKey, oldestAgeLabel, shipmentStateLabel } from "./vocabulary.ts";

test.each([
  [costTypeKey("جمارك: ميناء"), "جمارك"],
  [costTypeKey(" نقل داخلي "), "نقل داخلي"],
  [costTypeKey(":رسوم"), ":رسوم"],
  [shipmentStateLabel("cleared"), "اتخلصت"],
  [shipmentStateLabel("lost"), "lost"],
  [oldestAgeLabel(0), "اليوم"],
  [oldestAgeLabel(45), "45 يوم"],
  [oldestAgeLabel(1000), "بدون تاريخ"],
])("label %s", (label, expected) => {
  expect(label).toBe(expected);
});
