import { findRecord } from "../../core/values/recordIndex.ts";
import { otherSideOf } from "../../core/values/transferSides.ts";
import { deletedEntryText } from "../../money/treasury/boxEntries.ts";
import type { Books } from "../storeList.ts";
import { binned } from "./binned.ts";
import { removeCashEntries } from "./cashEntries.ts";
import { accountGoneText, type Posting, refuse } from "./posting.ts";
import { boxGoneText } from "./putBack.ts";
import { placesOfMoney } from "./sameMoney.ts";

/** A transfer goes from both boxes: one line alone would make money out of nothing. */
export function deleteCashEntry(
  books: Books,
  { boxId, entryId }: { boxId: string; entryId: string },
): Posting {
  const box = findRecord(books.cash, boxId);
  const entry = box && findRecord(box.e, entryId);
  if (!entry) return refuse(accountGoneText);
  const otherId = otherSideOf(entryId);
  const isOtherBinned = binned(books.bin, "cash").some(
    ({ b }) => !findRecord(books.cash, b.id) && b.e.some(({ id }) => id === otherId),
  );
  if (isOtherBinned) return refuse(boxGoneText);
  const left = placesOfMoney(books, entry);
  return {
    ok: true,
    changes: removeCashEntries(books, otherId ? [entryId, otherId] : [entryId]),
    log: "تعديل في الخزينة والبنوك",
    audit: { kind: "cash", what: deletedEntryText(box, entry) },
    ...(left && { message: `اتحذفت الحركة. لسه متسجلة في: ${left}.` }),
  };
}
