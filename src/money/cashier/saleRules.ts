import type { CashBox } from "../../core/records/cash.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import type { CartLine } from "./cart.ts";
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

export const isWholeLine = ({ name, qty, price }: CartLine) =>
  name.trim() !== "" && typedAmount(qty) > 0 && typedAmount(price) > 0;

/** A sale is either on an account, or wholly paid into a box. */
export const canComplete = (
  cart: readonly CartLine[],
  { given, total }: SaleTotals,
  { customer, box }: { customer: Party | undefined; box: CashBox | undefined },
) =>
  cart.length > 0 &&
  cart.every(isWholeLine) &&
  (customer !== undefined || (box !== undefined && given >= total));
