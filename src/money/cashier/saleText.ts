import { appDisplayName } from "../../core/appInfo.ts";
import { moneyText } from "../../core/values/currencies.ts";
import { formatMoney, formatPrice, formatQuantity, round2 } from "../../core/values/numbers.ts";
import type { PosReceipt } from "./sale.ts";

/** Less than this is no debt. */
const cent = 0.004;

/** What the customer still owes; 0 when it is nothing worth a line. */
export function restOf({ total, paid }: Pick<PosReceipt, "total" | "paid">): number {
  const rest = total - paid;
  return rest > cent ? rest : 0;
}

/** The sale as a message for the customer. */
export function saleText(receipt: PosReceipt, title: string): string {
  const { no, who, at, lines, cur, total, paid } = receipt;
  const sum = (amount: number) => moneyText(amount, cur);
  const rest = restOf(receipt);
  return [
    `${appDisplayName} - ${title}${no ? ` رقم ${no}` : ""}`,
    `${who} - ${at}`,
    "",
    ...lines.map(
      ({ name, qty, price }) =>
        `${name}: ${formatQuantity(qty)} × ${formatPrice(price)} = ${formatMoney(round2(qty * price))}`,
    ),
    "",
    `الإجمالي: ${sum(total)}`,
    `المدفوع: ${sum(paid)}`,
    ...(rest ? [`المتبقي: ${sum(rest)}`] : []),
  ].join("\n");
}
