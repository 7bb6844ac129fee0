import { type CustomerOrder, orderStates } from "../../core/records/followUp.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { uniqueValues } from "../../core/values/textKeys.ts";
import { isUnclearNumber, unclearNumberText } from "../../kit/unclearNumber.ts";

/** Running orders, those of one state, or all. */
export type OrderView = "open" | CustomerOrder["st"] | "all";

export interface OrderFilter {
  view: OrderView;
  /** Empty for all. */
  rep: string;
}

export interface OrderForm {
  who: string;
  what: string;
  amount: string;
  due: string;
  rep: string;
}

export const emptyOrderForm: OrderForm = { who: "", what: "", amount: "", due: "", rep: "" };

export const isOpenOrder = ({ st }: CustomerOrder) => st !== "اتسلم" && st !== "اتلغى";

/** The column of a running order; one whose state nobody knows is not lost. */
export const runningState = ({ st }: CustomerOrder) =>
  st === "بيتجهز" || st === "اتشحن" ? st : orderStates[0];

/** What an order still lacks; "" when it can be written down. */
export const missingInOrder = ({ who, what, amount }: OrderForm) =>
  (!who.trim() && "اكتب اسم العميل") ||
  (!what.trim() && "اكتب المطلوب") ||
  (isUnclearNumber(amount) ? unclearNumberText : "");

export function orderOf(form: OrderForm, id: string, at: number): CustomerOrder {
  const amt = typedAmount(form.amount);
  const [due, rep] = [form.due.trim(), form.rep.trim()];
  return {
    id,
    at,
    who: form.who.trim(),
    what: form.what.trim(),
    ...(amt > 0 && { amt }),
    cur: "EGP",
    st: orderStates[0],
    ...(due && { due }),
    ...(rep && { rep }),
  };
}

export const filterOrders = (orders: readonly CustomerOrder[], { view, rep }: OrderFilter) =>
  orders.filter(
    (order) =>
      (!rep || order.rep === rep) &&
      (view === "all" || (view === "open" ? isOpenOrder(order) : order.st === view)),
  );

/** Over all orders, whatever is filtered: how many stand in each state, and how many running ones each rep has. */
export function countOrders(orders: readonly CustomerOrder[]) {
  const states = new Map<string, number>();
  const reps = new Map(uniqueValues(orders.map(({ rep = "" }) => rep)).map((rep) => [rep, 0]));
  let open = 0;
  for (const order of orders) {
    states.set(order.st, (states.get(order.st) ?? 0) + 1);
    if (!isOpenOrder(order)) continue;
    open++;
    if (order.rep) reps.set(order.rep, reps.get(order.rep)! + 1);
  }
  return { states, reps, open };
}

/** An empty name takes the rep away. */
export function withRep(order: CustomerOrder, rep: string): CustomerOrder {
  const { rep: _, ...plain } = order;
  return rep ? { ...plain, rep } : plain;
}
