/*
 * Checks the searches behind the header field, from single kinds of records up to the grouped
 * result. Scores are compared as well as names, because lists that mix kinds are ordered by them.
 * The helpers build a list of open sections and a small shop, and take the ids of sections to
 * close, which plays a user with fewer rights.
 */
import { expect, test } from "vitest";

import { entry, item, party, stockMove } from "../../../test/builders.ts";
import { openSections } from "../../core/navigation/sections.ts";
import { mainWarehouse } from "../../core/records/settings.ts";
import { piecesText } from "../../team/find/findHit.ts";
import { findQuickly, searchItems, searchParties, searchSections } from "./searches.ts";

/**
 * The ids given are the closed ones: open("set") leaves out that section, open() closes none.
 */
const open = (...closed: string[]) => openSections((id) => !closed.includes(id), 0);

// A lower score is a better hit. "zoom" gets 2 because the place is found although no word of its
// title begins with the query.
test.each([
  { query: "خزينة", first: "الخزينة والبنوك", score: 0 },
  { query: "زباين", first: "العملاء", score: 1 },
  { query: "أزرار الرئيسية", first: "أزرار الصفحة الرئيسية", score: 1 },
  { query: "باسورد حماية", first: "حماية البرنامج والمستخدمين", score: 1 },
  { query: "zoom", first: "تكبير الشاشة", score: 2 },
  { query: "  ", first: undefined, score: undefined },
])("a search for '$query' begins with $first", ({ query, first, score }) => {
  // A blank query gives an empty list, so best and both values of the pair are undefined.
  const [best] = searchSections(query, open());
  expect([best && piecesText(best.title), best?.score]).toEqual([first, score]);
});

test("places of a closed section are not found", () => {
  expect(searchSections("اللغة", open("set"))).toEqual([]);
});

test("names that begin with the query come before sections, with the balance and the stock", () => {
  const debtor = party({ e: [entry({ db: 1250 })] });
  const creditor = party({ id: "c-2", k: "s", e: [entry({ cr: 500 })] });
  const hits = [
    ...searchParties("أحم", [debtor, creditor], 4),
    ...searchItems("سك", [item({ m: [stockMove({ qo: 5 })] })], 4),
  ];
  // 0.5 and 0.6 lie between a section title that holds the whole query (0) and the weaker section
  // hits (1 and 2). The item has 5 going out and nothing coming in, hence the shortage.
  expect(hits.map(({ small, score }) => [piecesText(small), score])).toEqual([
    ["عميل · 1,250 ج عليه", 0.5],
    ["مورد · 500 ج له", 0.5],
    ["صنف · الرصيد 5 كيلو بالناقص", 0.6],
  ]);
});

/**
 * "هاني زيت" stands before "زيت وسمن" here, so the order expected below shows that a name
 * beginning with the query outranks the order of the list.
 */
const shop = {
  parties: ["زيتونة", "مصنع الزيوت", "هاني زيت", "زيت وسمن"].map((name, i) =>
    party({ id: `c-${i}`, name }),
  ),
  items: [item({ name: "زيت عباد", sec: "زيوت" }), item({ id: "i-2", name: "سكر", sec: "بقالة" })],
  warehouses: [mainWarehouse, { id: "w-2", name: "مخزن الزيوت" }],
};

/**
 * Flattens each group to its title followed by the titles of its hits. canOpen and list come from
 * the same sections and so cannot disagree.
 */
const found = (query: string, ...closed: string[]) => {
  const list = open(...closed);
  const canOpen = (id: string) => list.some((section) => section.id === id);
  return findQuickly(query, shop, { canOpen, list }).map(({ title, hits }) => [
    title,
    ...hits.map((hit) => piecesText(hit.title)),
  ]);
};

test("the header's search shows the best of each kind, and a half-remembered name too", () => {
  expect(found("زيت")).toEqual([
    ["العملاء والموردين", "زيتونة", "زيت وسمن", "هاني زيت"],
    ["الأصناف", "زيت عباد"],
  ]);
  // The last letter differs from the stored names, yet both are found.
  expect(found("الزيوط")).toMatchObject([
    ["العملاء والموردين", "مصنع الزيوت"],
    ["المخازن", "مخزن الزيوت"],
  ]);
  expect(found("زيوت").map(([title]) => title)).toContain("الأقسام");
  expect(found("  ")).toEqual([]);
});

test("who bears the whole name comes before longer names", () => {
  // The whole name comes last and is spelt with another final letter. With room for 2, it has to
  // push out one of the longer names that filled the list before it.
  const names = ["محمد علي حسن", "محمد علي سيد", "محمد على"];
  const parties = names.map((name) => party({ id: name, name }));
  expect(searchParties("محمد علي", parties, 2)[0]?.key).toBe("pمحمد على");
});

test("nothing is found behind a door that the user may not open", () => {
  expect(found("زيت", "ledger")).toEqual([["الأصناف", "زيت عباد"]]);
  // Closing "inv" takes away two groups, the items and their sections.
  expect(found("الزيوت", "ledger", "inv").map(([title]) => title)).toEqual(["المخازن"]);
});
