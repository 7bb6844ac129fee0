import type { DirectoryEntry } from "../../core/records/directory.ts";
import type { Document, DocumentLine } from "../../core/records/document.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { shownDate } from "../../core/values/dates.ts";
import { dayMs, dayNumber, dayOfRecord } from "../../core/values/recordDays.ts";
import { remember } from "../../core/values/remember.ts";
import { itemStock } from "../../core/values/stock.ts";
import { extractKeywords, normalizeArabicBasic } from "../../core/values/textKeys.ts";
import { worldDirectorySeed } from "../../parties/directory/worldDirectorySeed.ts";

const mostShort = 40;
const mostFound = 12;
const mostOfWorld = 5;

/** What has moved and is down to its lowest level, the emptiest first. */
export const shortItems = (items: readonly StockItem[]): StockItem[] =>
  items
    .filter((item) => item.m.length > 0 && itemStock(item) <= (item.min ?? 0))
    .sort((a, b) => itemStock(a) - itemStock(b))
    .slice(0, mostShort);

const itemKey = remember<StockItem, string>(({ name }) => normalizeArabicBasic(name));

export function findItemsToBuy(items: readonly StockItem[], search: string): StockItem[] {
  const text = normalizeArabicBasic(search);
  if (!text) return [];
  const found: StockItem[] = [];
  for (const item of items) {
    if (itemKey(item).includes(text)) found.push(item);
    if (found.length === mostFound) break;
  }
  return found;
}

/** A supplier who delivered the item before, with his latest delivery. */
export interface PastSupplier {
  id: string;
  name: string;
  count: number;
  d: string;
  price: number;
  cur: string;
}

interface Delivery extends Omit<PastSupplier, "count"> {
  /** Place in its list, for a line whose date cannot be read. */
  place: number;
  day: number | undefined;
}

const lineKey = remember<DocumentLine, string>(({ n }) => normalizeArabicBasic(n));
const entryKey = remember<LedgerEntry, string>(({ t }) => normalizeArabicBasic(t));

/** Who delivered the item, by purchase invoices and by the suppliers' accounts: most deliveries first. */
export function pastSuppliers(
  item: StockItem,
  documents: readonly Document[],
  parties: readonly Party[],
  now = new Date(),
): PastSupplier[] {
  const found = new Map<string, PastSupplier & { at: number }>();
  const add = ({ id, name, place, day, d, price, cur }: Delivery) => {
    const row = found.get(id) ?? { id, name, count: 0, d: "", price: 0, cur, at: -1 };
    const at = day === undefined ? place : day * dayMs;
    const latest = at >= row.at ? { d, price, cur, at } : {};
    found.set(id, { ...row, ...latest, count: row.count + 1 });
  };
  const key = itemKey(item);
  const today = dayNumber(now);
  const invoices = documents.filter(({ kind }) => kind === "pinv");
  // The account's line of a posted invoice is the same delivery.
  const invoiced = new Set(invoices.flatMap(({ eids }) => eids));
  invoices.forEach((invoice, place) => {
    for (const line of invoice.lines)
      if (line.id === item.id || lineKey(line) === key) {
        const { pid, pn, d, cur } = invoice;
        add({ id: pid, name: pn, place, day: dayOfRecord(invoice, today), d, price: line.p, cur });
      }
  });
  for (const { id, name, cur, k, e } of parties)
    if (k === "s")
      e.forEach((entry, place) => {
        if (!(entry.qi > 0) || invoiced.has(entry.id) || !entryKey(entry).includes(key)) return;
        const d = shownDate(entry, now);
        add({ id, name, place, day: dayOfRecord(entry, today), d, price: entry.p, cur });
      });
  return [...found.values()].sort((a, b) => b.count - a.count || b.at - a.at);
}

const keywordsOf = ({ name, sec }: StockItem) => [
  ...extractKeywords(name),
  ...extractKeywords(sec ?? ""),
];

/** The user's own contacts that speak of the item. */
export function ownContacts(item: StockItem, directory: readonly DirectoryEntry[]) {
  const words = keywordsOf(item);
  return directory.filter(({ seed, name, cats, nt }) => {
    const text = normalizeArabicBasic([name, cats, nt].join(" "));
    return !seed && words.some((word) => text.includes(word));
  });
}

/** Companies of the ready-made list that deal in such goods, without those that the user keeps himself. */
export function worldCompanies(item: StockItem, directory: readonly DirectoryEntry[]) {
  const words = keywordsOf(item);
  const own = new Set(directory.map(({ name }) => name));
  return worldDirectorySeed
    .filter(([name, , goods]) => {
      const text = normalizeArabicBasic(goods);
      return !own.has(name) && words.some((word) => text.includes(word));
    })
    .slice(0, mostOfWorld);
}

// No phrases: the supplier reads it.
export const priceRequestText = (item: string, recipient: string) =>
  [
    `السلام عليكم ${recipient}،`,
    `محتاجين ${item}. ممكن تبعتلنا السعر والكمية المتاحة وموعد التسليم؟`,
    "شكراً.",
  ].join("\n");

/** A contact who can supply the item; the item's name among his goods finds him again. */
export const localSupplier = (
  id: string,
  item: string,
  form: Record<"name" | "phone" | "note", string>,
): DirectoryEntry => ({
  id,
  name: form.name.trim(),
  country: "مصر",
  cats: item,
  kind: "مورد",
  site: "",
  ph: form.phone.trim(),
  em: "",
  nt: form.note.trim(),
});
