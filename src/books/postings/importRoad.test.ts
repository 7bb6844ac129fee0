import { expect, test } from "vitest";

import { after, books, cashEntry, moment } from "../../../test/builders.ts";
import { shopFile, shopFiles } from "../../../test/shopFiles.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { setBaseCurrency } from "../../core/values/currencies.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { batchEvent } from "../../import/batch/batchEvent.ts";
import { startBatchRead } from "../../import/batch/batchRun.ts";
import { moreText } from "../../import/batch/groupDoubts.ts";
import { buildPreviewGroups } from "../../import/batch/previewGroups.ts";
import type { Books } from "../storeList.ts";
import { commitImportBatch, undoImportBatch } from "./importPosting.ts";

const settings = { key: { k: "", m: "" }, usesAi: false, kind: "auto" } as const;
const business = "مؤسسة النجاح للتجارة";
setBaseCurrency("EGP");
const each = { mode: "each", name: "", target: "new" } as const;

/** The files on their way through the batch, up to what would be written. */
async function bring(files: File[], shop: Books) {
  const readings = (await startBatchRead(files, settings, () => undefined).readings) ?? [];
  const accounts = {
    parties: [...shop.slot1, ...shop.slot2, ...shop.slot3],
    boxes: shop.cash,
    items: shop.items,
    business,
  };
  const groups = buildPreviewGroups(readings, each, accounts, shop.importedFiles);
  const ticked = groups.map((group) => ({ ...group, use: true }));
  const told = groups
    .filter(({ use }) => !use)
    .flatMap(({ warnings, info }) => [...warnings.map(({ text, of }) => `${text} ${of}`), info]);
  return { event: batchEvent(ticked, readings, accounts), told: told.join("\n") };
}

const sumOf = ({ slot1, slot2, slot3, cash, items }: Books) =>
  round2(
    sumBy([...slot1, ...slot2, ...slot3], partyBalance) +
      sumBy(cash, ({ e }) => sumBy(e, ({ inn, out }) => inn - out)) +
      sumBy(items, ({ m }) => sumBy(m, ({ qi, qo }) => qi - qo)),
  );
const held = ({ slot1, slot2, slot3, cash, items }: Books) => [slot1, slot2, slot3, cash, items];

test.each(shopFiles)("$name brings $sum once, and goes again", async (file) => {
  const shop = books({ cash: [], items: [] });
  const { event, told } = await bring([shopFile(file)], shop);
  expect(told).toContain(file.doubt ?? "");
  expect(Boolean(told)).toBe(Boolean(file.doubt));
  expect(event.groups.length).toBe(file.kind ? 1 : 0);
  if (!file.kind) return;
  const full = after(shop, commitImportBatch(shop, event, moment()));
  expect(sumOf(full)).toBe(file.sum);

  const again = await bring([shopFile(file)], full);
  expect(again.told).not.toBe("");
  expect(again.event.groups.length).toBe(file.kind === "stk" ? 1 : 0);

  const batchId = full.importBatches[0]?.id ?? "";
  expect(held(after(full, undoImportBatch(full, batchId)))).toEqual(held(shop));
});

const headings = "التاريخ | البيان | وارد | منصرف | الرصيد";
const january = ["5/1/2026 | مبيعات | 5,400 | | 5,400", "28/1/2026 | إيجار | | 1,772 | 3,628"];
const february = ["3/2/2026 | مبيعات | 4,000 | | 7,628"];
const march = ["2/3/2026 | مبيعات | 3,430 | | 11,058"];
const book = (name: string, ...lines: string[]) =>
  shopFile({ name, sum: 0, lines: [headings, ...lines] });
const months = {
  january: book("خزينة يناير.csv", ...january),
  february: book("خزينة فبراير.xlsx", " | رصيد سابق | | | 3,628", ...february),
  march: book("خزينة ٣-٢٠٢٦.csv", " | رصيد سابق | | | 7,628", ...march),
};

test.each([
  { why: "a file a month", brought: [[months.january], [months.february], [months.march]] },
  { why: "two months at once", brought: [[months.january], [months.march, months.february]] },
  {
    why: "one file that grows",
    brought: [
      [book("خزينة.csv", ...january)],
      [book("خزينة (1).csv", ...january, ...february)],
      [book("خزينة (2).csv", ...january, ...february, ...march)],
    ],
  },
])("a cash book, $why, is one box with what the till holds", async ({ brought }) => {
  let shop = books({ cash: [], items: [] });
  for (const files of brought) {
    const { event, told } = await bring(files, shop);
    expect(told).toBe("");
    shop = after(shop, commitImportBatch(shop, event, moment()));
    expect(shop.importBatches[0]).toMatchObject({ accts: 1, files: files.length });
  }
  expect([shop.cash.length, sumOf(shop)]).toEqual([1, 11_058]);
});

test("next month's cash book finds its box on a device that has no log of the first", async () => {
  const { event } = await bring([months.january], books());
  const { cash } = after(books({ cash: [] }), commitImportBatch(books(), event, moment()));
  expect((await bring([months.february], books({ cash }))).told).toBe("");
  const sold = cash.map((box) => ({ ...box, e: [...box.e, cashEntry({ inn: 250 })] }));
  expect((await bring([months.february], books({ cash: sold }))).told).toContain("خزينة يناير");
});

test("a grown cash book asks where a line would come back or count twice", async () => {
  const grown = book("خزينة (1).csv", ...january, ...february);
  let shop = books({ cash: [], items: [] });
  const save = async (file: File) => {
    const { event } = await bring([file], shop);
    shop = after(shop, commitImportBatch(shop, event, moment()));
  };
  const asked = async (...files: File[]) =>
    (await bring(files, shop)).told.split(moreText).length - 1;

  await save(book("خزينة.csv", ...january));
  // February was corrected between the two.
  const corrected = ["3/2/2026 | مبيعات | 3,000 | | 6,628", "2/3/2026 | مبيعات | 10 | | 6,638"];
  const newer = book("خزينة (2).csv", ...january, ...corrected);
  expect(await asked(grown, newer)).toBe(2);

  await save(grown);
  // Its line was deleted here.
  shop = { ...shop, cash: shop.cash.map((box) => ({ ...box, e: box.e.slice(0, 2) })) };
  const longer = book("خزينة (2).csv", ...january, ...february, ...march);
  expect(await asked(longer)).toBe(1);
});
