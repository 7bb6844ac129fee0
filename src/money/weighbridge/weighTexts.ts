import type { WeighTicket } from "../../core/records/money.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { formatQuantity } from "../../core/values/numbers.ts";
import { remember } from "../../core/values/remember.ts";
import { normalizeArabic } from "../../core/values/textKeys.ts";

export type WeighUnit = WeighTicket["unit"];

export const weighUnits = [
  { value: "t", label: "طن" },
  { value: "kg", label: "كيلو" },
] as const;

/** Behind a price. */
export const perUnit = { t: "للطن", kg: "للكيلو" } satisfies Record<WeighUnit, string>;

export const kilograms = "كجم";
export const tons = "طن";

/** By the whole first word: "كيلو جرام" and "KG" are kilograms, "كجم/كرتونة" counts cartons. */
const unitWords: readonly [RegExp, WeighUnit][] = [
  [/^(كيلو([جغ]رام)?|كجم|كج|كغم?|kgs?|kilo(gram)?s?)(?=[\s.]|$)/i, "kg"],
  [/^(طن|tons?)(?=[\s.]|$)/i, "t"],
];

/** In which unit an item's stock is kept, as far as one can tell: sacks are weighed as they were the last time. */
export const unitOfItem = (
  { id, name, unit }: Pick<StockItem, "id" | "name" | "unit">,
  tickets: readonly WeighTicket[],
): WeighUnit | undefined =>
  unitWords.find(([word]) => word.test(unit.trim()))?.[1] ??
  lastUnits(tickets).get(id) ??
  lastUnits(tickets).get(normalizeArabic(name));

/** By item; a lorry that waits with a typed name knows none yet. */
const lastUnits = remember(
  (tickets: readonly WeighTicket[]) =>
    new Map(tickets.map(({ iid, item, unit }) => [iid ?? normalizeArabic(item), unit])),
);

/** What the stock holds of a net weight: a ton of whole kilograms. */
export const quantityOf = ({ unit, net = 0 }: Pick<WeighTicket, "unit" | "net">) =>
  unit === "t" ? Math.round(net) / 1000 : net;

export const inTons = (net: number) => formatQuantity(quantityOf({ unit: "t", net }));

/** What a ticket moved in the stock, in its own unit. */
export const stockQuantity = (ticket: WeighTicket) => ({
  value: formatQuantity(quantityOf(ticket)),
  unit: ticket.unit === "t" ? tons : kilograms,
});

/** When the first weight was taken; the year is told of another one only. */
export const dayAndTime = ({ d, tm }: WeighTicket, now: Date) =>
  `${d.replace(`/${now.getFullYear()}`, "")} ${tm}`;

/** A plate's letters and its figures; one part when it isn't written like that. */
export function plateParts(vehicle: string): string[] {
  const [, letters = "", figures = ""] = /^([^\d٠-٩]+?)\s*([\d٠-٩]+)$/.exec(vehicle.trim()) ?? [];
  return letters ? [letters, figures] : [vehicle];
}
