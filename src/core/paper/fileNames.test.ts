/*
 * Checks how parts are joined into a PDF's name, and how a finished name is changed before a host
 * gets it.
 */
import { expect, test } from "vitest";

import { pdfFileName, safeFileName } from "./fileNames.ts";

// Zero counts as empty. In the last case 91 characters are cut to 90, which leaves the dash at the
// end.
test.each([
  { parts: ["كشف", "", 0, "أحمد / علي", "05-03-2026"], name: "كشف-أحمد-علي-05-03-2026.pdf" },
  { parts: ["\u200fفاتورة: *1*", undefined, " - "], name: "فاتورة-1.pdf" },
  { parts: ["", "  "], name: ".pdf" },
  { parts: ["ا".repeat(89), "ب"], name: `${"ا".repeat(89)}-.pdf` },
])("the parts $parts make the name $name", ({ parts, name }) =>
  expect(pdfFileName(...parts)).toBe(name),
);

test.each([
  ["كشف-علي  حسن.pdf", "كشف-علي  حسن.pdf"],
  ["كشف-../../علي.pdf", "كشف-.. .. علي.pdf"],
  ["../../etc/x.txt", "etc x.txt"],
  ["..\\x.txt", "x.txt"],
  ["a\u0000\n:b.csv", "a   b.csv"],
  [".pdf", "ملف.pdf"],
])("%j goes to a host as %j", (name, safe) => expect(safeFileName(name)).toBe(safe));
