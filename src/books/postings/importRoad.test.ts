import { expect, test } from "vitest";

import { after, books, moment } from "../../../test/builders.ts";
import { type ShopFile, shopFile, shopFiles } from "../../../test/shopFiles.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { setBaseCurrency } from "../../core/values/currencies.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { batchEvent } from "../../import/batch/batchEvent.ts";
import { startBatchRead } from "../../import/batch/batchRun.ts";
import { buildPreviewGroups } from "../../import/batch/previewGroups.ts";
import type { Books } from "../storeList.ts";
import { commitImportBatch, undoImportBatch } from "./importPosting.ts";

const settings = { key: { k: "", m: "" }, usesAi: false, kind: "auto" } as const;
const business = "مؤسسة النجاح للتجارة";
setBaseCurrency("EGP");
const each = { mode: "each", name: "", target: "new" } as const;

/** The file on its way through the batch, up to what would be written. */
async function bring(file: File, shop: Books) {
  const readings = (await startBatchRead([file], settings, () => undefined).readings) ?? [];
  const accounts = {
    parties: [...shop.slot1, ...shop.slot2, ...shop.slot3],
    boxes: shop.cash,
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
  const { event, told } = await bring(shopFile(file), shop);
  expect(told).toContain(file.doubt ?? "");
  expect(Boolean(told)).toBe(Boolean(file.doubt));
  expect(event.groups.length).toBe(file.kind ? 1 : 0);
  if (!file.kind) return;
  const full = after(shop, commitImportBatch(shop, event, moment()));
  expect(sumOf(full)).toBe(file.sum);

  const again = await bring(shopFile(file), full);
  expect(again.told).not.toBe("");
  expect(again.event.groups.length).toBe(file.kind === "stk" ? 1 : 0);

  const batchId = full.importBatches[0]?.id ?? "";
  expect(held(after(full, undoImportBatch(full, batchId)))).toEqual(held(shop));
});

test("three months of a cash book, each its own file, are one box with what the till holds", async () => {
  const headings = "التاريخ | البيان | وارد | منصرف | الرصيد";
  const months: ShopFile[] = [
    {
      name: "خزينة يناير.csv",
      sum: 3628,
      lines: [
        headings,
        "5/1/2026 | مبيعات | 5,400 | | 5,400",
        "28/1/2026 | إيجار | | 1,772 | 3,628",
      ],
    },
    {
      name: "خزينة فبراير.xlsx",
      sum: 7628,
      lines: [headings, " | رصيد سابق | | | 3,628", "3/2/2026 | مبيعات | 4,000 | | 7,628"],
    },
    {
      name: "خزينة ٣-٢٠٢٦.csv",
      sum: 11_058,
      lines: [headings, " | رصيد سابق | | | 7,628", "2/3/2026 | مبيعات | 3,430 | | 11,058"],
    },
  ];
  let shop = books({ cash: [], items: [] });
  for (const month of months) {
    const { event, told } = await bring(shopFile(month), shop);
    expect(told).toBe("");
    shop = after(shop, commitImportBatch(shop, event, moment()));
    expect([shop.cash.length, sumOf(shop)]).toEqual([1, month.sum]);
  }
});
