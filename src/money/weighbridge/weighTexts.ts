import type { WeighTicket } from "../../core/records/money.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { formatQuantity } from "../../core/values/numbers.ts";

export type WeighUnit = WeighTicket["unit"];

export const weighUnits = [
  { value: "t", label: "طن" },
  { value: "kg", label: "كيلو" },
] as const;

/** Behind a price. */
export const perUnit = { t: "للطن", kg: "للكيلو" } satisfies Record<WeighUnit, string>;

export const kilograms = "كجم";
export const tons = "طن";

/** As shopkeepers and their spreadsheets begin them: "كيلو جرام", "KG". */
const unitWords: readonly [RegExp, WeighUnit][] = [
  [/^(كيلو|كج|kg|kilo)/i, "kg"],
  [/^(طن|ton)/i, "t"],
];

/**
 * In which unit an item's stock is kept, as far as one can tell. An item that the weighbridge itself made has no unit:
 * its last weighing says it.
 */
export function unitOfItem(
  { id, unit }: StockItem,
  tickets: readonly WeighTicket[],
): WeighUnit | undefined {
  const name = unit.trim();
  if (name) return unitWords.find(([word]) => word.test(name))?.[1];
  return [...tickets].reverse().find(({ iid, nit }) => iid === id || nit?.includes(id))?.unit;
}

/** A net weight in tons, as the stock holds it: of whole kilograms. */
export const inTons = (net: number) => formatQuantity(Math.round(net) / 1000);

/** What a ticket moved in the stock, in its own unit. */
export const stockQuantity = ({ unit, net = 0 }: WeighTicket) =>
  unit === "t"
    ? { value: inTons(net), unit: tons }
    : { value: formatQuantity(net), unit: kilograms };

/** When the first weight was taken; the year is told of another one only. */
export const dayAndTime = ({ d, tm }: WeighTicket, now: Date) =>
  `${d.replace(`/${now.getFullYear()}`, "")} ${tm}`;

/** A plate's letters and its figures; one part when it isn't written like that. */
export function plateParts(vehicle: string): string[] {
  const [, letters = "", figures = ""] = /^([^\d٠-٩]+?)\s*([\d٠-٩]+)$/.exec(vehicle.trim()) ?? [];
  return letters ? [letters, figures] : [vehicle];
}
