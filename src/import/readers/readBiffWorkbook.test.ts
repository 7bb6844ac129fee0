import { readFileSync } from "node:fs";

import { expect, test } from "vitest";

import {
  biffRecord as record,
  biffWorkbook,
  compoundFile,
  f64,
  latin,
  u16,
  u32,
  wide,
} from "../../../test/workbookFiles.ts";
import { decodeRk, numberText } from "./binary.ts";
import { readBiffWorkbook } from "./readBiffWorkbook.ts";
import { readCompoundFile } from "./readCompoundFile.ts";

const fixture = new Uint8Array(readFileSync(new URL("fixtures/ledger.xls", import.meta.url)));
const name = [1, 0, ...latin("A")];
const cell = (row: number, column: number) => u16(row, column, 0);
const read = (...records: number[][]) => readBiffWorkbook(biffWorkbook([], [{ name, records }]));

test("reads a workbook that a spreadsheet program saved", async () => {
  const [ledger, items] = await readBiffWorkbook(readCompoundFile(fixture)!);
  expect(ledger).toEqual({
    name: "كشف",
    rows: [
      ["التاريخ", "البيان", "مدين", "دائن", "الرصيد"],
      ["46086", "فاتورة رقم 12", "1250.75", "", "1250.75"],
      [],
      ["5/3", 'دفعة <نقدي> & "كاش"', "", "0.3", "متبقي!"],
      ["1", "مُحمّد أحمد-علي", "-5", "1000000000", "123.45"],
    ],
  });
  // Their shared strings run over several records.
  expect(items?.rows).toHaveLength(130);
  expect(items?.rows[129]).toEqual([
    "صنف طويل الاسم رقم 129 من المخزن الرئيسي",
    "32.25",
    "item 129",
  ]);
});

test.each([
  [0x192, "100"],
  [0x193, "1"],
  [0xc0e7, "123.45"],
  [0x3ff00000, "1"],
  [0x3ff00001, "0.01"],
  [0xffffffee, "-5"],
])("the short number %i reads %s", (value, text) => {
  expect(numberText(decodeRk(value))).toBe(text);
});

test.each([
  {
    title: "a number",
    records: [record(0x0203, ...cell(0, 1), ...f64(0.1 + 0.2))],
    rows: [["", "0.3"]],
  },
  {
    title: "a row of short numbers",
    records: [
      record(
        0x00bd,
        ...u16(1, 0),
        ...u16(0),
        ...u32(0x192),
        ...u16(0),
        ...u32(0x3ff00000),
        ...u16(1),
      ),
    ],
    rows: [[], ["100", "1"]],
  },
  {
    title: "a text",
    records: [record(0x0204, ...cell(0, 0), ...u16(2), 1, ...wide("له"))],
    rows: [["له"]],
  },
  {
    title: "a formula with a text",
    records: [
      record(0x0006, ...cell(0, 0), 0, 0, 0, 0, 0, 0, 0xff, 0xff, 0, 0),
      record(0x0207, ...u16(2), 0, ...latin("ok")),
    ],
    rows: [["ok"]],
  },
  {
    title: "a formula that is true gives no cell",
    records: [
      record(0x0006, ...cell(0, 0), 1, 0, 1, 0, 0, 0, 0xff, 0xff, 0, 0),
      record(0x0006, ...cell(0, 1), ...f64(7), 0, 0),
      record(0x0207, ...u16(2), 0, ...latin("no")),
    ],
    rows: [["", "7"]],
  },
  {
    title: "the numbers of a chart inside the sheet are left out",
    records: [
      record(0x0809, ...u16(0x600, 0x20)),
      record(0x0203, ...cell(0, 0), ...f64(9)),
      record(0x000a),
      record(0x0203, ...cell(0, 0), ...f64(1)),
    ],
    rows: [["1"]],
  },
])("$title", async ({ records, rows }) => {
  expect(await read(...records)).toEqual([{ name: "A", rows }]);
});

test("a shared string goes on in the next record with wider characters, past its formatting", async () => {
  const strings = [
    record(0x00fc, ...u32(2, 2), ...u16(4), 8, ...u16(1), ...latin("No")),
    record(0x003c, 1, ...wide(" ف"), 0, 0),
    record(0x003c, 0, 0, ...u16(3), 0, ...latin("end")),
  ];
  const records = [0, 1].map((index) => record(0x00fd, ...cell(0, index), ...u32(index)));
  expect(await readBiffWorkbook(biffWorkbook(strings, [{ name, records }]))).toEqual([
    { name: "A", rows: [["No ف", "end"]] },
  ]);
});

test.each([
  { codePage: 1256, text: "التاريخ" },
  { codePage: 1, text: "ÇáÊÇÑíÎ" },
])("a file from before 1997 is read in its code page $codePage", async ({ codePage, text }) => {
  const arabic = [0xc7, 0xe1, 0xca, 0xc7, 0xd1, 0xed, 0xce];
  const stream = biffWorkbook(
    [record(0x0042, ...u16(codePage))],
    [{ name: [7, ...arabic], records: [record(0x0204, ...cell(0, 0), ...u16(7), ...arabic)] }],
    0x0500,
  );
  expect(await readBiffWorkbook(stream)).toEqual([{ name: text, rows: [[text]] }]);
});

test("marks a workbook that counts its days from 1904, and refuses one under a password", async () => {
  const sheet = { name, records: [record(0x0203, ...cell(0, 0), ...f64(1))] };
  const [marked] = await readBiffWorkbook(biffWorkbook([record(0x0022, ...u16(1))], [sheet]));
  expect(marked?.date1904).toBe(true);
  const locked = biffWorkbook([record(0x002f, 1, 0)], [sheet]);
  await expect(readBiffWorkbook(locked)).rejects.toThrow("password");
  expect(() => readCompoundFile(compoundFile(locked, "EncryptedPackage"))).toThrow("password");
});

test.each([100, 4095, 4096, 5000])("finds a stream of %i bytes in the file", (length) => {
  const stream = Uint8Array.from({ length }, (_, index) => index % 251);
  expect(readCompoundFile(compoundFile(stream))).toEqual(stream);
  expect(readCompoundFile(compoundFile(stream, "WordDocument"))).toBeNull();
});

test("a chain that runs in a circle ends", () => {
  const file = compoundFile(new Uint8Array(5000).fill(7));
  const view = new DataView(file.buffer);
  view.setUint32(512 + 4 * 4, 3, true); // from the stream's second sector back to its first
  view.setUint32(512 + 4, 1, true); // the directory follows itself
  view.setUint32(1024 + 128 + 120, 0xffffffff, true);
  expect(readCompoundFile(file)).toHaveLength(128 * 512);
  view.setUint32(68, 0, true); // so does the list of table sectors
  view.setUint32(72, 0xffffffff, true);
  expect(readCompoundFile(file)?.[0]).toBe(7);
});

test("thousands of sheets that point at the same cells are read once", async () => {
  const records = Array.from({ length: 5000 }, (_, row) =>
    record(0x0203, ...cell(row, 0), ...f64(row)),
  );
  const sheets = Array.from({ length: 5000 }, () => ({ name, records: [] as number[][] }));
  const stream = biffWorkbook([], [{ name, records }, ...sheets]);
  const view = new DataView(stream.buffer);
  const firstSheet = 8 + 4; // each entry of the list is 13 bytes long and opens with its sheet's place
  const offset = view.getUint32(firstSheet, true);
  for (let index = 1; index <= 5000; index++) view.setUint32(firstSheet + index * 13, offset, true);
  expect((await readBiffWorkbook(stream)).map(({ rows }) => rows.length)).toEqual([5000]);
});

test("a small file cannot ask for more cells than a phone holds", async () => {
  const records = Array.from({ length: 65_536 }, (_, row) =>
    record(0x0203, ...cell(row, 1024), ...f64(1)),
  );
  const [sheet] = await read(...records);
  expect(sheet?.rows.length).toBeGreaterThan(19_000);
  expect(sheet?.rows.length).toBeLessThan(20_000);
});

test("a damaged or cut file gives an answer", async () => {
  let seed = 1;
  const random = (below: number) => (seed = (seed * 48_271) % 2_147_483_647) % below;
  const readDamaged = async () => {
    const file = fixture.slice(0, random(2) ? random(fixture.length) : fixture.length);
    for (let index = 0; index < 8; index++) file[random(file.length)] = random(256);
    try {
      const stream = readCompoundFile(file);
      return stream ? await readBiffWorkbook(stream) : [];
    } catch (error) {
      return error instanceof Error ? [] : error;
    }
  };
  for (let round = 0; round < 400; round++) expect(await readDamaged()).toBeInstanceOf(Array);
});
