import type { StockItem } from "../../core/records/stock.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { itemNameRules, renamedKey } from "../itemIdentity.ts";

/** Name, unit, sale price, section, low-stock level, barcode and notes, as typed. */
export interface ItemEditForm {
  n: string;
  u: string;
  p: string;
  s: string;
  mn: string;
  b: string;
  nt: string;
}

export const formOf = ({ name, unit, sp, sec, min, bc, nt }: StockItem): ItemEditForm => ({
  n: name,
  u: unit,
  p: `${sp || ""}`,
  s: sec ?? "",
  mn: `${min || ""}`,
  b: bc ?? "",
  nt: nt ?? "",
});

export function isUnchanged(item: StockItem, form: ItemEditForm): boolean {
  const { name, unit, sp = 0, sec = "", min = 0, bc = "", nt = "" } = item;
  return (
    form.n === name &&
    form.u === unit &&
    typedAmount(form.p) === sp &&
    form.s.trim() === sec &&
    typedAmount(form.mn) === min &&
    form.b.trim() === bc &&
    form.nt.trim() === nt
  );
}

/** The item with the fields of the form; a blank one goes. All others stay. */
export function applyEdit(item: StockItem, form: ItemEditForm, now: number): StockItem {
  const { sp: _sp, sec: _sec, min: _min, bc: _bc, nt: _nt, ...kept } = item;
  const [sp, min] = [typedAmount(form.p), typedAmount(form.mn)];
  const [sec, bc, nt] = [form.s.trim(), form.b.trim(), form.nt.trim()];
  return {
    ...kept,
    name: form.n.trim(),
    unit: form.u.trim(),
    ts: now,
    ...(sp > 0 && { sp }),
    ...(sec && { sec }),
    ...(min > 0 && { min }),
    ...(bc && { bc }),
    ...(nt && { nt }),
  };
}

/** 0 takes the level away. */
export function withLowLevel(item: StockItem, level: number): StockItem {
  const { min: _, ...plain } = item;
  return level === 0 ? plain : { ...plain, min: level };
}

/** A field left blank keeps what is stored. The time tells a price that was typed from one that a sale gave. */
export function withPriceAndBarcode(
  item: StockItem,
  { price, barcode }: { price: string; barcode: string },
  now: number,
): StockItem {
  const [sp, bc] = [typedAmount(price), barcode.trim()];
  return { ...item, ts: now, ...(sp > 0 && { sp }), ...(bc && { bc }) };
}

export const hasOtherName = (items: readonly StockItem[], id: string, name: string): boolean => {
  const key = itemNameRules.renamed(name);
  return key !== "" && items.some((item) => item.id !== id && renamedKey(item) === key);
};

/** Another item carries this barcode; a blank one never meets another. */
export const hasOtherBarcode = (items: readonly StockItem[], id: string, barcode: string) => {
  const code = barcode.trim();
  return code !== "" && items.some((item) => item.id !== id && item.bc === code);
};
