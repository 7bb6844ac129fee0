import { currentBooks } from "../../books/books.ts";
import { partiesOf } from "../../books/partySlots.ts";
import type { Books } from "../../books/storeList.ts";
import { timestamp } from "../../core/language/dayTexts.ts";
import { encodeQr } from "../../core/paper/encodeQr.ts";
import { brittleNumbers } from "../../core/paper/readingOrder.ts";
import { partyFindKey } from "../../core/pickers/findParties.ts";
import { longTexts } from "../../core/storage/recordText.ts";
import { estimateStoredSize } from "../../core/storage/storedSize.ts";
import { prepareFigures } from "../../core/values/prepareFigures.ts";
import { dayNumber, ledgerDays } from "../../core/values/recordDays.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { nameKey } from "../../core/values/textKeys.ts";
import { movementsOn } from "../../inventory/hub/stockMovements.ts";
import { pricedMove } from "../../inventory/hub/stockOverview.ts";
import { sectionNames, templateSectionsByName } from "../../inventory/items/sectionNames.ts";
import { itemsByName } from "../../inventory/stockItems.ts";
import { debtAgeing } from "../../parties/debtAges.ts";
import { partiesByName } from "../../parties/partiesByName.ts";
import { documentDay } from "../../reports/vatFigures.ts";
import { loadLaterScreens } from "../sections/SectionScreen.tsx";

const afterStartMs = 1500;

/**
 * Reads names, debts and days in quiet moments after the start, so that the first letter of a search finds as fast as
 * the second, a section opens at once the first time too, and the first sale is stored as soon as the next.
 */
export function prepareFirstLook(): () => void {
  let stop = () => {};
  const timer = setTimeout(() => {
    void loadLaterScreens();
    stop = prepareFigures(firstLook(currentBooks()), () => {});
  }, afterStartMs);
  return () => {
    clearTimeout(timer);
    stop();
  };
}

/** One step after the other, what is wanted first in front. */
function* firstLook({ slot1, slot2, slot3, items, cash, documents }: Books) {
  const { all, customers } = partiesOf(slot1, slot2, slot3);
  const today = dayNumber(new Date());
  yield* each(all, partyFindKey);
  yield* each(items, nameKey);
  for (const list of [slot1, slot2, slot3, customers, items, documents])
    yield* each(beginnings<{ id: string }>(list), (part) => findRecord(part, part.at(-1)?.id));
  // A code, a time and a pattern take long the first time: the first sale and the first account would wait for them.
  yield encodeQr("1");
  yield timestamp(new Date());
  yield "فاتورة 1".match(brittleNumbers);
  yield itemsByName(items);
  yield partiesByName(all);
  // The first save asks whether the device has room for them.
  yield* each([items, documents, slot1, slot2, slot3], (list) => estimateStoredSize(list));
  for (const box of cash) yield* longTexts(box);
  yield templateSectionsByName();
  yield sectionNames(items);
  yield* each(items, pricedMove);
  yield* each(customers, (party) => debtAgeing(party));
  yield* each(all, (party) => ledgerDays(party, today));
  // All documents are one ledger, as long as that of a cash box.
  for (const e of [...cash.map((box) => box.e), documents])
    yield* each(beginnings<{ id: string }>(e), (part) => ledgerDays({ e: part }, today));
  yield* each(items, (item) => movementsOn(item, today));
  yield* each(documents, documentDay);
}

function* each<Item>(records: Iterable<Item>, figureOf: (record: Item) => unknown) {
  for (const record of records) yield figureOf(record);
}

/** What is known of a list is handed on when it grows: a long one is read part by part. */
function* beginnings<Item>(list: readonly Item[]) {
  for (let length = 5000; length < list.length; length += 5000) yield list.slice(0, length);
  yield list;
}
