import { currentBooks } from "../../books/books.ts";
import { partiesOf } from "../../books/partySlots.ts";
import { partyFindKey } from "../../core/pickers/findParties.ts";
import { estimateStoredSize } from "../../core/storage/storedSize.ts";
import { prepareFigures } from "../../core/values/prepareFigures.ts";
import { dayNumber, ledgerDays } from "../../core/values/recordDays.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { nameKey } from "../../core/values/textKeys.ts";
import { movementsOn } from "../../inventory/hub/stockMovements.ts";
import { pricedMove } from "../../inventory/hub/stockOverview.ts";
import { itemsByName } from "../../inventory/stockItems.ts";
import { inBlocks } from "../../kit/blocks.ts";
import { debtAgeing } from "../../parties/debtAges.ts";
import { partiesByName } from "../../parties/partiesByName.ts";
import { loadLaterScreens } from "../sections/SectionScreen.tsx";

const afterStartMs = 1500;

/**
 * Reads names, debts and days in quiet moments after the start, so that the first letter of a search finds as fast as
 * the second, and a section opens at once the first time too.
 */
export function prepareFirstLook(): () => void {
  let stops: (() => void)[] = [];
  const timer = setTimeout(() => {
    void loadLaterScreens();
    const { slot1, slot2, slot3, items, cash, documents } = currentBooks();
    const { all, customers } = partiesOf(slot1, slot2, slot3);
    const today = dayNumber(new Date());
    stops = [
      prepareFigures([items, slot1, slot2, slot3], (list) => findRecord<{ id: string }>(list, "")),
      prepareFigures([items], itemsByName),
      prepareFigures([all], partiesByName),
      // The first save asks whether the device has room for them.
      prepareFigures([items, documents, slot1, slot2, slot3], (list) => estimateStoredSize(list)),
      prepareFigures(all, partyFindKey),
      prepareFigures(items, nameKey),
      prepareFigures(items, pricedMove),
      prepareFigures(customers, (party) => debtAgeing(party)),
      prepareFigures([...all, ...cash], (account) => ledgerDays(account, today)),
      // All documents are one ledger, too long to be read at once.
      prepareFigures(inBlocks(documents, 5000), ({ start, items: { length } }) =>
        ledgerDays({ e: documents.slice(0, start + length) }, today),
      ),
      prepareFigures(items, (item) => movementsOn(item, today)),
    ];
  }, afterStartMs);
  return () => {
    clearTimeout(timer);
    stops.forEach((stop) => stop());
  };
}
