import { expect, test } from "vitest";

import { documentRecord } from "../../../test/builders.ts";
import { draw, loadStyles } from "../../kit/testPage.tsx";
import { DocumentPaper } from "./DocumentPaper.tsx";

test("on an English voucher a phone follows its Arabic note, and a stop its word in an Arabic name", async () => {
  await loadStyles();
  const document = documentRecord({ kind: "rcpt", pn: "شركة الأمل Ltd.", note: "حساب 0100 123" });
  draw(<DocumentPaper document={document} language="en" template="classic" />);
  expect(leftOf("0100")).toBeLessThan(leftOf("حساب"));
  expect(leftOf("Ltd.", 3)).toBeGreaterThan(leftOf("Ltd."));
});

test("a price stands whole between its quantity and their sum", () => {
  const invoice = documentRecord({ lines: [{ n: "لبان", q: 3, p: 0.375 }] });
  draw(<DocumentPaper document={invoice} language="ar" template="classic" />);
  const cells = [...document.querySelectorAll("td")].map((cell) => cell.textContent);
  expect(cells).toEqual(["1", "لبان", "3", "0.375", "1.13 ج"]);
});

/** Where a letter of this text stands on the paper. */
function leftOf(text: string, letter = 0): number {
  const nodes = document.createTreeWalker(document.querySelector("article")!, NodeFilter.SHOW_TEXT);
  while (nodes.nextNode()) {
    const node = nodes.currentNode as Text;
    if (!node.data.includes(text)) continue;
    const place = node.data.indexOf(text) + letter;
    const range = document.createRange();
    range.setStart(node, place);
    range.setEnd(node, place + 1);
    return range.getBoundingClientRect().left;
  }
  throw new Error(`no ${text}`);
}
