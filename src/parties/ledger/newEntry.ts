import type { CashBox } from "../../core/records/cash.ts";
import { type DueForm, type DueRequest, emptyDueForm } from "../../core/records/due.ts";
import type { LedgerEntry } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { todayShort } from "../../core/values/dates.ts";
import { dueFromForm, isDueFormValid } from "../../core/values/dues.ts";
import type { NewId } from "../../core/values/ids.ts";
import { typedAmount, round2 } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import type { EntryKind } from "../../core/values/vocabulary.ts";

/** What each kind of entry does to the account and the goods. */
export const entryRules = {
  sale: { side: "db", goods: "qo" },
  buy: { side: "cr", goods: "qi" },
  pay: { side: "cr", goods: null },
  exp: { side: "db", goods: null },
} as const satisfies Record<EntryKind, { side: "db" | "cr"; goods: "qi" | "qo" | null }>;

/** The entry as it is typed. */
export interface EntryForm {
  kind: EntryKind;
  date: string;
  text: string;
  amount: string;
  quantity: string;
  price: string;
  /** A stock item, or the name of one that is still to be made. */
  itemId: string;
  newItem: string;
  boxId: string;
  due: DueForm;
}

const typedFields = {
  text: "",
  amount: "",
  quantity: "",
  price: "",
  itemId: "",
  newItem: "",
  boxId: "",
  due: emptyDueForm,
};

export const emptyEntryForm = (isSupplier: boolean, now = new Date()): EntryForm => ({
  ...typedFields,
  kind: isSupplier ? "buy" : "sale",
  date: todayShort(now),
});

/** After an entry the next one mostly has the same kind and date. */
export const nextEntryForm = (form: EntryForm): EntryForm => ({ ...form, ...typedFields });

/** What is half typed goes along to another account, but for the former one's phone and amounts of another currency. */
export const carriedEntryForm = (form: EntryForm, isSameCurrency: boolean): EntryForm => ({
  ...form,
  ...(!isSameCurrency && { amount: "", price: "" }),
  due: { ...form.due, ph: "", ...(!isSameCurrency && { amt: "" }) },
});

export interface EntryContext {
  items: readonly StockItem[];
  boxes: readonly CashBox[];
  cur: string;
}

/** What the form comes to so far. */
export function readEntryForm(form: EntryForm, { items, boxes, cur }: EntryContext) {
  const rule = entryRules[form.kind];
  const quantity = typedAmount(form.quantity);
  const price = typedAmount(form.price);
  const total = rule.goods ? round2(quantity * price) : typedAmount(form.amount);
  const item = findRecord(items, form.itemId);
  const itemName = item?.name ?? form.newItem.trim();
  const text = form.text.trim() || (rule.goods ? itemName : "");
  return {
    ...rule,
    quantity,
    price,
    total,
    item,
    itemName,
    text,
    boxes: boxes.filter((box) => box.cur === cur),
    missing: missingText(text, total, rule.goods !== null, form.due),
  };
}

/** What the entry still needs; "" when it can be added. */
function missingText(text: string, total: number, isGoods: boolean, due: DueForm): string {
  if (text === "") return "اكتب البيان الأول.";
  if (!(total > 0)) return isGoods ? "اكتب الكمية والسعر." : "اكتب المبلغ.";
  return isGoods && !isDueFormValid(due) ? "اكتب تاريخ الميعاد ومبلغه." : "";
}

export type NewEntry = [
  entry: LedgerEntry,
  boxId?: string | undefined,
  item?: { id?: string; name: string } | undefined,
  due?: DueRequest | undefined,
];

/** The entry and what goes with it, in the order in which the shell takes them. */
export function buildEntry(
  form: EntryForm,
  context: EntryContext,
  newId: NewId,
  now = Date.now(),
): NewEntry {
  const { side, goods, quantity, price, total, item, itemName, text, boxes } = readEntryForm(
    form,
    context,
  );
  const entry: LedgerEntry = {
    id: newId("e"),
    d: form.date.trim(),
    t: text,
    ts: now,
    db: side === "db" ? total : 0,
    cr: side === "cr" ? total : 0,
    qi: goods === "qi" ? quantity : 0,
    qo: goods === "qo" ? quantity : 0,
    p: goods ? price : 0,
  };
  if (!goods) return [entry, boxes.find(({ id }) => id === form.boxId)?.id];
  return [
    entry,
    undefined,
    itemName && quantity > 0 ? { ...(item && { id: item.id }), name: itemName } : undefined,
    form.due.on ? dueFromForm(form.due, total) : undefined,
  ];
}
