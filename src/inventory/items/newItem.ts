import type { ItemSection } from "../../core/records/catalogue.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { todayShort } from "../../core/values/dates.ts";
import type { NewId } from "../../core/values/ids.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { nameKey } from "../../core/values/textKeys.ts";
import { itemNameRules } from "../itemIdentity.ts";

/** The fields of the form, as typed. */
export interface NewItemForm {
  name: string;
  unit: string;
  price: string;
  quantity: string;
  barcode: string;
}

export const blankItem: NewItemForm = { name: "", unit: "", price: "", quantity: "", barcode: "" };

/** An item with what lies there today as its first movement, in the main warehouse. */
export function buildNewItem(
  form: NewItemForm,
  section: string,
  now: Date,
  newId: NewId,
): StockItem {
  const [price, quantity] = [typedAmount(form.price), typedAmount(form.quantity)];
  const barcode = form.barcode.trim();
  const opening = { d: todayShort(now), t: "رصيد أول المدة", qi: quantity, qo: 0 };
  return {
    id: newId("i"),
    ts: now.getTime(),
    name: form.name.trim(),
    unit: form.unit.trim(),
    m: quantity > 0 ? [{ id: newId("m"), ...opening }] : [],
    ...(section && { sec: section }),
    ...(price > 0 && { sp: price }),
    ...(barcode && { bc: barcode }),
  };
}

/** An item for each name of the section that none has yet. */
export function missingSectionItems(
  items: readonly StockItem[],
  { name: sec, unit, items: names }: ItemSection,
  newId: NewId,
): StockItem[] {
  const known = new Set(items.map(({ name }) => itemNameRules.fromSection(name)));
  return names
    .filter((name) => {
      const key = itemNameRules.fromSection(name);
      return !known.has(key) && known.add(key);
    })
    .map((name) => ({ id: newId("i"), name, unit, m: [], sec }));
}

/** Items whose names hold what is being typed, so that none is added twice. */
export function similarItems(items: readonly StockItem[], name: string, most = 5): StockItem[] {
  const wanted = itemNameRules.added(name);
  const found: StockItem[] = [];
  if (!wanted) return found;
  for (const item of items) {
    if (found.length === most) break;
    if (nameKey(item).includes(wanted)) found.push(item);
  }
  return found;
}
