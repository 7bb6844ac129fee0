import type { CashBox } from "../../core/records/cash.ts";
import {
  cashSaleText,
  type PosLogEntry,
  type PosSale,
  tillDiscountText,
  tillText,
  tillWord,
} from "../../core/records/posSale.ts";
import { todayShort } from "../../core/values/dates.ts";
import { formatMoney, round2, sumBy } from "../../core/values/numbers.ts";
import { findRecord, replaceRecords } from "../../core/values/recordIndex.ts";
import { remember } from "../../core/values/remember.ts";
import { appendMoves } from "../../core/values/stockPosting.ts";
import { changeParty, findParty } from "../partySlots.ts";
import type { Books } from "../storeList.ts";
import { addCashEntry } from "./cashEntries.ts";
import { itemGoneText, type Moment, newEntry, type Posting, refuse } from "./posting.ts";

const customerGoneText =
  "حساب العميل ده اتمسح، والبيعة لسه عليها باقي. اختار عميل تاني أو حصّلها كاملة.";
const keptSales = 2000;

/** A sale at the cashier: goods out, the customer's lines, cash in. */
export function postPosSale(books: Books, sale: PosSale, moment: Moment): Posting {
  const { lines, disc, vat, paid, box } = sale;
  const value = sumBy(lines, ({ qty, price }) => qty * price);
  const customer = findParty(books, sale.cust);
  // Without an account the rest would be owed by nobody.
  if (sale.cust && !customer && round2(value - disc + vat - paid) > 0)
    return refuse(customerGoneText);

  const d = todayShort(moment.now);
  const moves = lines.map(({ id, qty }) => ({
    itemId: id,
    move: {
      id: moment.newId("m"),
      d,
      t: customer ? tillText(customer.name) : tillWord,
      qi: 0,
      qo: qty,
    },
  }));
  const priced = lines.filter(({ keepsPrice }) => !keepsPrice);
  const prices = new Map(priced.map(({ id, price }) => [id, price]));
  return {
    ok: true,
    changes: {
      ...(customer &&
        changeParty(books, customer.id, (party) => ({
          ...party,
          e: [...party.e, ...saleEntries(sale, moment)],
        }))),
      items: appendMoves(books.items, moves, { prices }),
      ...(box &&
        paid > 0 && {
          cash: addCashEntry(books.cash, box, {
            id: moment.newId("e"),
            d,
            t: customer ? tillText(customer.name) : cashSaleText,
            inn: paid,
            out: 0,
          }),
        }),
    },
    log: `بيع كاشير: ${formatMoney(value)} - ${lines.length} صنف`,
  };
}

/** Whichever device sold: the cashier's log stays where it was written, the money reaches them all. */
export const hasTillSales = remember(({ e }: CashBox) =>
  e.some(({ t }) => t.startsWith(tillText(""))),
);

function saleEntries({ lines, disc, vat, rate, paid, no }: PosSale, moment: Moment) {
  const entries = lines.map(({ name, qty, price }) =>
    newEntry(moment, { t: tillText(name), db: round2(qty * price), qo: qty, p: price }),
  );
  if (disc > 0)
    entries.push(newEntry(moment, { t: `${tillDiscountText}${no ? ` رقم ${no}` : ""}`, cr: disc }));
  if (vat > 0) entries.push(newEntry(moment, { t: `ضريبة قيمة مضافة ${rate}% - كاشير`, db: vat }));
  if (paid > 0) entries.push(newEntry(moment, { t: "دفعة نقدية - كاشير", cr: paid }));
  return entries;
}

/** Keeps the sale in the cashier's own log, newest first. */
export const logPosSale = ({ posLog }: Books, sale: PosLogEntry): Posting => ({
  ok: true,
  changes: { posLog: [sale, ...posLog].slice(0, keptSales) },
});

export function linkItemBarcode(
  { items }: Books,
  { itemId, code }: { itemId: string; code: string },
): Posting {
  const item = findRecord(items, itemId);
  if (!item) return refuse(itemGoneText);
  return { ok: true, changes: { items: replaceRecords(items, [{ ...item, bc: code }]) } };
}
