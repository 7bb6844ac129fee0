/*
 * Checks the bytes of the PDF writer without a PDF reader: once letter by letter, then by
 * following the file's own table of offsets to its objects. Tiny arrays stand for the JPEGs, as
 * the writer does not look into them.
 */
import { expect, test } from "vitest";

import { jpegsToPdf } from "./pdfFile.ts";

const a4 = { width: 595, height: 842, pixelWidth: 1240, pixelHeight: 1754 };
/**
 * Latin-1 makes one character of each byte, so places in the string are offsets in the file.
 */
const asText = (bytes: Uint8Array) => Buffer.from(bytes).toString("latin1");

test("one page is written to the letter", () => {
  // The last byte is itself a line feed. It counts in the length of 3, and the writer's own line
  // feed follows it.
  const file = asText(jpegsToPdf([Uint8Array.of(0xff, 0xd8, 0x0a)], a4));
  expect(file.slice(0, file.indexOf("xref\n"))).toBe(
    "%PDF-1.4\n1 0 obj<</Type/Catalog/Pages 2 0 R>>endobj\n" +
      "2 0 obj<</Type/Pages/Count 1/Kids[3 0 R]>>endobj\n" +
      "3 0 obj<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Resources<</XObject<</I0 5 0 R>>>>/Contents 4 0 R>>endobj\n" +
      "4 0 obj<</Length 29>>stream\nq 595 0 0 842 0 0 cm /I0 Do Q\nendstream endobj\n" +
      "5 0 obj<</Type/XObject/Subtype/Image/Width 1240/Height 1754/ColorSpace/DeviceRGB/BitsPerComponent 8" +
      "/Filter/DCTDecode/Length 3>>stream\n\xff\xd8\n\nendstream endobj\n",
  );
});

// Two objects are there without pages. A page with a new picture adds three, one with a known
// picture two: "aaab" gives 2 + 3 + 2 + 2 + 3 = 12.
test.each([
  { pages: "", objects: 2 },
  { pages: "a", objects: 5 },
  { pages: "abcd", objects: 14 },
  { pages: "aaab", objects: 12 }, // three pages share one picture
])("with the pictures '$pages' every offset leads to its object", ({ pages, objects }) => {
  const pictures = { a: Uint8Array.of(1), b: Uint8Array.of(2) } as Record<string, Uint8Array>;
  // Pictures are the same only when they are the same array. "c" and "d" have equal bytes but
  // arrays of their own, so both are stored.
  const jpegs = Array.from(pages, (name) => pictures[name] ?? Uint8Array.of(3));
  const file = asText(jpegsToPdf(jpegs, a4));
  const tableStart = Number(/startxref\n(\d+)\n%%EOF$/.exec(file)?.[1]);
  const [, size, ...entries] = file.slice(tableStart).split("trailer")[0]!.trimEnd().split("\n");
  expect(file.slice(tableStart)).toMatch(/^xref\n/);
  expect(size).toBe(`0 ${objects + 1}`);
  expect(file).toContain(`trailer<</Size ${objects + 1}/Root 1 0 R>>`);
  expect(entries[0]).toBe("0000000000 65535 f ");
  expect(entries).toHaveLength(objects + 1);
  entries.slice(1).forEach((entry, index) => {
    // Trimming took the space off the last entry, hence the optional one here.
    expect(entry).toMatch(/^\d{10} 00000 n ?$/);
    expect(file.slice(Number(entry.slice(0, 10)))).toMatch(new RegExp(`^${index + 1} 0 obj<<`));
  });
  const shown = [...file.matchAll(/\/I\d+ (\d+) 0 R/g)].map(([, number]) => number);
  // Each number is replaced by the place where it first occurs: for "aaab" the objects 5, 5, 5, 12
  // become 0, 0, 0, 3, as the letters do.
  expect(shown.map((number) => shown.indexOf(number))).toEqual(
    Array.from(pages, (name) => pages.indexOf(name)),
  );
});
