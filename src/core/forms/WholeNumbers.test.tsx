import { expect, test } from "vitest";

import { draw, loadStyles } from "../../kit/testPage.tsx";
import { WholeNumbers } from "./WholeNumbers.tsx";

test.each([
  ["شركة النور — 0100 123 4567 — رقم ضريبي/سجل: 123-456-789", ["0100", "123", "4567"]],
  ["شركة النور — رقم ضريبي/سجل: 123-456-789", ["123", "456", "789"]],
  ["شركة النور — ٠١٠٠ ١٢٣ ٤٥٦٧", ["٠١٠٠", "١٢٣", "٤٥٦٧"]],
  ["رقم ضريبي: ٧٨٩-٤٥٦-١٢٣", ["٧٨٩", "٤٥٦", "١٢٣"]],
  ["البنك: الأهلي - حساب 100-200-300 - SWIFT NBEGEGCX", ["100", "200", "300"]],
])("«%s» is read from its first group on", async (text, groups) => {
  await loadStyles();
  draw(
    <p dir="rtl" style={{ width: 60 }}>
      <WholeNumbers text={text} />
    </p>,
  );
  const number = [...document.querySelectorAll("bdi")].find(({ textContent }) =>
    textContent.startsWith(groups[0]!),
  )!;
  const places = groups.map((group) => placeOf(number.firstChild as Text, group));
  expect(places).toEqual([...places].sort((a, b) => a.left - b.left));
  expect(new Set(places.map(({ top }) => top)).size).toBe(1);
});

function placeOf(node: Text, part: string): { left: number; top: number } {
  const range = document.createRange();
  range.setStart(node, node.data.indexOf(part));
  range.setEnd(node, node.data.indexOf(part) + part.length);
  const { left, top } = range.getBoundingClientRect();
  return { left, top };
}
