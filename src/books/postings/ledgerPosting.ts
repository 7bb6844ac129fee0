import type { DueRequest } from "../../core/records/due.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import { currencySymbols } from "../../core/values/currencies.ts";
import { todayShort } from "../../core/values/dates.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { findRecord, replaceRecords } from "../../core/values/recordIndex.ts";
import { postStockMoves } from "../../core/values/stockPosting.ts";
import { duesNow } from "../../parties/dues/alreadyPaid.ts";
import { changeParty, findParty } from "../partySlots.ts";
import type { Books } from "../storeList.ts";
import { addCashEntry } from "./cashEntries.ts";
import { goodsValue, unitPrice, weighedLine } from "./postedEntries.ts";
import { changePostedMoves, removeStockMoves } from "./postedMoves.ts";
import { accountGoneText, type Moment, type Posting, refuse } from "./posting.ts";
import { addRequestedDue, withPhone } from "./requestedDue.ts";
import { placesOf } from "./sameMoney.ts";
import { settledLineId } from "./settledLines.ts";

export interface LedgerEvent {
  partyId: string;
  entry: LedgerEntry;
  /** Cash box that the money went through. */
  boxId?: string | undefined;
  /** Goods that the entry moved; by name when no stock item was picked. */
  item?: { id?: string | undefined; name: string } | undefined;
  due?: DueRequest | undefined;
}

const entryGoneText = "الحركة دي مش موجودة في الحساب. يمكن تكون اتمسحت.";

/** An entry typed in a party's account, with its due, goods and cash. */
export function addLedgerEntry(books: Books, event: LedgerEvent, moment: Moment): Posting {
  const { partyId, boxId, item, due } = event;
  const party = findParty(books, partyId);
  if (!party) return refuse(accountGoneText);

  const branch = books.cash.find(({ id }) => id === boxId)?.br;
  const entry = { ts: moment.now.getTime(), ...event.entry, ...(branch && { br: branch }) };
  const { id, d, t, db, cr, qi, qo, p } = entry;
  const side = db > 0 ? "مدين" : "دائن";
  const direction = db > 0 ? "in" : "out";
  const source = {
    party: partyId,
    dir: direction,
    cur: party.cur,
    note: `عن حركة: ${t}`,
    ref: id,
  } as const;
  const move = {
    ...item,
    name: item?.name ?? "",
    mid: moveId(id),
    d: d || todayShort(moment.now),
    t: `${qo > 0 ? "بيع" : "شراء"} ${party.name}`,
    qi,
    qo,
    c: p,
    cc: party.cur,
  };
  return {
    ok: true,
    changes: {
      ...changeParty(books, partyId, (old) => ({
        ...withPhone(old, due),
        e: [...old.e, entry],
      })),
      dues: addRequestedDue(books.dues, due, source, moment),
      ...(item && { items: postStockMoves(books.items, [move], moment.newId).items }),
      ...(boxId && {
        cash: addCashEntry(books.cash, boxId, {
          id: moment.newId("e"),
          d,
          t: cashText(party, entry),
          inn: Math.max(cr, 0),
          out: Math.max(db, 0),
        }),
      }),
    },
    log: `حركة في حساب ${party.name}: ${side} ${formatMoney(db || cr)} ${currencySymbols[party.cur] ?? ""} - ${t}`,
  };
}

/** The entry's goods follow it; its cash and its due are corrected on their own screens. */
export function editLedgerEntry(
  books: Books,
  { partyId, entry }: Pick<LedgerEvent, "partyId" | "entry">,
): Posting {
  const party = findParty(books, partyId);
  if (!party) return refuse(accountGoneText);
  const old = party.e.find(({ id }) => id === entry.id);
  if (!old) return refuse(entryGoneText);
  const corrected = { ...party, e: party.e.map((line) => (line === old ? entry : line)) };
  // A due that asks for less by now is corrected with its debt.
  const dues = [...duesNow(books.dues, (id) => (id === partyId ? corrected : undefined))];
  const stale = placesOf({ ...books, dues }, old, entry);
  return {
    ok: true,
    changes: {
      ...changeParty(books, partyId, () => corrected),
      ...correctGoods(books, old, entry, party.cur),
    },
    log: `تعديل حركة في حساب ${party.name}: ${entry.t}`,
    ...(stale && { message: `اتعدلت الحركة. الرقم القديم لسه في: ${stale}.` }),
  };
}

/** The stock and the lorry that the line is of. How much was weighed only the scale says. */
function correctGoods(books: Books, old: LedgerEntry, entry: LedgerEntry, cur: string) {
  const { id, qi, qo } = entry;
  const ticket = books.weighings.find(({ eid }) => eid === id);
  const line = ticket ? weighedLine(entry, ticket) : entry;
  const [value, price] = [goodsValue(line), unitPrice(line)];
  const hasNewQuantity = !ticket && (old.qi !== qi || old.qo !== qo);
  const hasNewCost = line.qi > 0 && (old.qi === 0 || unitPrice(old) !== price);
  const corrected = {
    ...(hasNewQuantity && { qi, qo }),
    ...(hasNewCost && { c: price, cc: cur }),
  };
  return {
    ...((hasNewQuantity || hasNewCost) &&
      changePostedMoves(
        books,
        ticket ? settledLineId("mv-wgh", ticket.id) : moveId(id),
        (move) => ({ ...move, ...corrected }),
      )),
    ...(ticket &&
      (ticket.price !== price || ticket.amt !== value) && {
        weighings: replaceRecords(books.weighings, [{ ...ticket, price, cur, amt: value }]),
      }),
  };
}

/** Takes the entry and its goods back; its cash entry, its due and an item made for it stay. */
export function deleteLedgerEntry(
  books: Books,
  { partyId, entryId }: { partyId: string; entryId: string },
): Posting {
  const party = findParty(books, partyId);
  if (!party) return refuse(accountGoneText);
  const entry = findRecord(party.e, entryId);
  if (!entry) return refuse(entryGoneText);
  const e = party.e.filter((other) => other !== entry);
  const left = placesOf(books, entry);
  return {
    ok: true,
    changes: {
      ...changeParty(books, partyId, () => ({ ...party, e })),
      ...removeStockMoves(books, moveId(entryId)),
    },
    log: `حذف حركة من حساب ${party.name}: ${entry.t}`,
    audit: { kind: "ledger", what: deletedEntryText(party, entry) },
    ...(left && { message: `اتحذفت الحركة. لسه متسجلة في: ${left}.` }),
  };
}

const cashText = ({ name }: Party, { t, cr }: LedgerEntry) =>
  (cr > 0 ? "قبض من " : "دفع إلى ") + name + (t && `: ${t}`);

function deletedEntryText({ name, cur }: Party, { t, db, cr }: LedgerEntry): string {
  const debit = db ? `مدين ${formatMoney(db)}` : "";
  const credit = cr ? `دائن ${formatMoney(cr)}` : "";
  return `${name}: ${t} ${debit}${credit} ${currencySymbols[cur] ?? ""}`.trim();
}

const moveId = (entryId: string) => `mv-${entryId}`;
