import { expect, test } from "vitest";

import { chunkHash, chunkThreshold, splitIntoChunks } from "./chunks.ts";

test.each([
  ["abc", "7aigaz:3"],
  ["", "ztntfp:0"],
  ["[]", "w7k42t:2"],
])("the hash of %j is %s", (text, hash) => expect(chunkHash(text)).toBe(hash));

/** A record whose JSON text has the given length. */
const record = (length: number, letter = "a") => ({ t: letter.repeat(length - '{"t":""}'.length) });
const sizes = (list: unknown[]) => splitIntoChunks(list).chunks.map(({ refs }) => refs.length);

test.each([
  { name: "an empty list is one empty chunk", list: [], chunks: [0] },
  {
    name: "a long record ends its chunk",
    list: [record(chunkThreshold * 2), 1, 2],
    chunks: [1, 2],
  },
  {
    name: "the record that reaches the threshold",
    list: [record(chunkThreshold - 1), 7, 8],
    chunks: [2, 1],
  },
  { name: "a list that ends with a full chunk", list: [record(chunkThreshold)], chunks: [1] },
])("$name", ({ list, chunks }) => expect(sizes(list)).toEqual(chunks));

const big = Array.from({ length: 400 }, (_, i) => ({ i, t: "x".repeat(3000 + (i % 7) * 100) }));
const edit = (list: typeof big, at: number, change: object) =>
  list.map((element, i) => (i === at ? { ...element, ...change } : element));

test.each([
  { name: "nothing", next: [...big], written: 0 },
  { name: "one record of the same length", next: edit(big, 100, { t: big[100]!.t }), written: 1 },
  { name: "one more record", next: [...big, { i: 400, t: "new" }], written: 1 },
  { name: "the first record gone", next: big.slice(1), written: 2 },
  { name: "all but three gone", next: big.slice(0, 3), written: 1 },
])("changing $name writes $written chunks and cuts as a first write does", ({ next, written }) => {
  const known = splitIntoChunks(big).chunks;
  const { chunks, texts } = splitIntoChunks(next, known);
  expect(texts.filter((text) => text !== undefined)).toHaveLength(written);
  expect(chunks).toEqual(splitIntoChunks(next).chunks);
  expect(chunks.flatMap(({ str }) => JSON.parse(str) as unknown[])).toEqual(next);
});

test("records that grow are written with their own chunk only, until it has grown too long", () => {
  let list = big;
  let known = splitIntoChunks(list).chunks;
  const written: number[] = [];
  for (let edits = 0; edits < 12; edits++) {
    list = edit(list, 100, { t: "x".repeat(30_000 * (edits + 1)) });
    const { chunks, texts } = splitIntoChunks(list, known);
    written.push(texts.filter((text) => text !== undefined).length);
    known = chunks;
  }
  expect(written.filter((count) => count > 1)).toHaveLength(1);
  expect(known.flatMap(({ str }) => JSON.parse(str) as unknown[])).toEqual(list);
});

test.each([chunkThreshold - 1, chunkThreshold])(
  "behind a last chunk of %i characters a new record lies where a first write puts it",
  (length) => {
    const full = record(length);
    const { chunks, texts } = splitIntoChunks([full, 7], splitIntoChunks([full]).chunks);
    expect(chunks).toEqual(splitIntoChunks([full, 7]).chunks);
    expect(texts.map((text) => text?.length)).toEqual(
      length < chunkThreshold ? [length + 4] : [undefined, 3],
    );
  },
);
