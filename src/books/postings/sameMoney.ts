import type { CashEntry } from "../../core/records/cash.ts";
import type { LedgerEntry } from "../../core/records/party.ts";
import { cashSaleText, tillText } from "../../core/records/posSale.ts";
import { dueOfLine } from "../../core/values/dues.ts";
import { timeInId } from "../../core/values/ids.ts";
import { quantityOf } from "../../money/weighbridge/weighTexts.ts";
import { dealBuyTotal, dealSellTotal } from "../../trade/deals/dealTotals.ts";
import { partiesOf } from "../partySlots.ts";
import type { Books } from "../storeList.ts";
import { findDeal } from "./dealPosting.ts";
import { settledThingOf } from "./settledLines.ts";

// What went through an account stands in other places too. Deleted or corrected in one, it stays as it was in the other.

/** More than a slow phone with big books takes from the first line of an event to its last. */
const oneEventMs = 2000;

/**
 * Both lines of an event have one time in their ids. Their texts tell less: equal payments come every month, and
 * accounts get new names. An import gives one time to thousands of lines, but those of accounts have no time stamp. What a
 * due brought has the time of its sale, and went through no box.
 */
const isSameMoney = (entry: LedgerEntry, { id, inn, out }: CashEntry) =>
  inn - out === entry.cr - entry.db &&
  entry.ts !== undefined &&
  !dueOfLine(entry.id) &&
  isOneEvent(id, entry.id);

const isOneEvent = (id: string, otherId: string) =>
  Math.abs((timeInId(id) ?? Number.NaN) - (timeInId(otherId) ?? Number.NaN)) < oneEventMs;

/**
 * Names where else the event of an account's line stands. Of a corrected line, only where its old figure does: what held
 * another one already was told of before.
 */
export function placesOf(books: Books, line: LedgerEntry, corrected?: LedgerEntry): string {
  const { id, t, db, cr, qi, qo } = line;
  const [sum, quantity] = [db + cr, qi + qo];
  const document = books.documents.find(({ eids }) => eids.includes(id));
  const box = books.cash.find(({ e }) => e.some((other) => isSameMoney(line, other)));
  const due = books.dues.find(
    (other) => other.id === dueOfLine(id) || (other.ref === id && other.st === "p"),
  );
  const ticket = books.weighings.find(({ eid }) => eid === id);
  const deal = findDeal(books, settledThingOf(id)?.thingId);
  // What the cashier sells leaves the stock under an id of its own.
  const isOfCashier = books.items.some(
    ({ name, m }) =>
      t === tillText(name) && m.some((move) => move.qo === qo && isOneEvent(move.id, id)),
  );
  const places = [
    document && {
      name: document.no,
      sum: [document.total, document.paid][document.eids.indexOf(id)],
    },
    box && { name: box.name, sum },
    due && { name: "دفتر المواعيد", sum: due.amt },
    ticket && { name: "ميزان البسكول", quantity: quantityOf(ticket) },
    isOfCashier && { name: "المخزون", quantity },
    deal && { name: "الصفقات", sum: db ? dealSellTotal(deal) : dealBuyTotal(deal) },
  ];
  const hasNewSum = corrected && (corrected.db !== db || corrected.cr !== cr);
  const hasNewQuantity = corrected && (corrected.qi !== qi || corrected.qo !== qo);
  return places
    .flatMap((place) => place || [])
    .filter(
      (place) =>
        !corrected ||
        (hasNewSum && place.sum === sum) ||
        (hasNewQuantity && place.quantity === quantity),
    )
    .map(({ name }) => name)
    .join("، ");
}

/** Names where else the event of a cash box's line stands. */
export function placesOfMoney(books: Books, line: CashEntry): string {
  const { slot1, slot2, slot3, documents, items } = books;
  const document = documents.find(({ ceid }) => ceid === line.id);
  const account = partiesOf(slot1, slot2, slot3).all.find(({ e }) =>
    e.some((entry) => isSameMoney(entry, line)),
  );
  // Goods on account are taken back there.
  const isOfStock =
    line.t === cashSaleText &&
    items.some(({ m }) => m.some(({ id, qo }) => qo > 0 && isOneEvent(id, line.id)));
  return [document?.no, account?.name, isOfStock && "المخزون"].filter(Boolean).join("، ");
}
