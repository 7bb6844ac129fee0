import type { Missing } from "../../core/forms/MissingNote.tsx";
import type { CashBox } from "../../core/records/cash.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { moneyText } from "../../core/values/currencies.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { missingBox } from "../missingBox.ts";
import type { CartLine } from "./cart.ts";
import { discountFieldId, lineFieldId, paidFieldId } from "./saleFields.ts";
import type { SaleTotals } from "./saleTotals.ts";

/** Where the money goes: the chosen box, or for a cash sale the only one of its currency. */
export function boxInForce(
  boxes: readonly CashBox[],
  chosenId: string,
  isCredit: boolean,
): CashBox | undefined {
  const chosen = boxes.find(({ id }) => id === chosenId);
  return chosen ?? (!isCredit && boxes.length === 1 ? boxes[0] : undefined);
}

/** Why nothing may be sold: a blocked customer, else a blocked item. */
export interface SaleBlock {
  text: string;
  customer?: string;
}

export function saleBlock(
  customer: Party | undefined,
  cart: readonly CartLine[],
  items: readonly StockItem[],
): SaleBlock | undefined {
  if (customer?.blk) return { text: `الحساب ${customer.name} محظور`, customer: customer.name };
  return cart.some(({ id }) => findRecord(items, id)?.blk)
    ? { text: "فيه صنف محظور في السلة" }
    : undefined;
}

interface SaleGround {
  customer: Party | undefined;
  /** Of the sale's currency. */
  boxes: readonly CashBox[];
  box: CashBox | undefined;
  cur: string;
  /** Discount and paid amount as typed. */
  disc: string;
  paid: string;
}

/** The first thing that a sale still lacks. It is either on an account, or wholly paid into a box. */
export function missingInSale(
  cart: readonly CartLine[],
  { given, total }: SaleTotals,
  { customer, boxes, box, cur, disc, paid }: SaleGround,
): Missing | undefined {
  const place = cart.findIndex((line) => !isWholeLine(line));
  const line = cart[place];
  if (line) {
    const isPrice = typedAmount(line.price) <= 0;
    return {
      text: isPrice ? `اكتب سعر «${line.name}»` : `اكتب كمية «${line.name}»`,
      field: lineFieldId(isPrice ? "price" : "qty", line.id ?? place),
    };
  }
  if (isUnclearNumber(disc)) return { text: "راجع رقم الخصم", field: discountFieldId };
  if (isUnclearNumber(paid)) return { text: "راجع رقم المدفوع", field: paidFieldId };
  if (customer) return undefined;
  if (boxes.length === 0) return missingBox(cur);
  if (!box)
    return { text: "اختار الخزينة اللي هتستلم فيها الفلوس، أو اختار عميل للبيع على الحساب." };
  return given < total
    ? {
        text: `ناقص ${moneyText(total - given, cur)}، أو اختار عميل للبيع على الحساب`,
        field: paidFieldId,
      }
    : undefined;
}

const isWholeLine = ({ name, qty, price }: CartLine) =>
  name.trim() !== "" && typedAmount(qty) > 0 && typedAmount(price) > 0;
