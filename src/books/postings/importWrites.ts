import type { CashBox } from "../../core/records/cash.ts";
import type {
  ImportedCash,
  ImportGroup,
  ImportPlace,
  ImportRow,
} from "../../core/records/imports.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import { mainWarehouse } from "../../core/records/settings.ts";
import type { StockItem, StockMove } from "../../core/records/stock.ts";
import { estimateStoredSize } from "../../core/storage/storedSize.ts";
import { baseCurrency } from "../../core/values/currencies.ts";
import { todayShort, withYear } from "../../core/values/dates.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import type { NewId } from "../../core/values/ids.ts";
import { findRecord, RecordIndex, replaceRecords } from "../../core/values/recordIndex.ts";
import { appendMoves, findStockItem } from "../../core/values/stockPosting.ts";
import { withPlainSides } from "../../import/plainSides.ts";
import { itemNameRules } from "../../inventory/itemIdentity.ts";
import { findParty, slotNames, slotOfParty, type Slots } from "../partySlots.ts";
import type { Moment } from "./posting.ts";

// The groups of a batch by kind. Thousands of accounts and lines may come at once: each account is built once, and each
// store becomes one new list.

/** Where the rows of each group went, with the account's name. A group whose account is gone has no place. */
type Places = Map<ImportGroup, ImportPlace & { name: string }>;

/** Imported lines carry no time of their own: years that lie behind them come in today. */
export function importedLine(row: ImportRow, { now, newId }: Moment): LedgerEntry {
  const { d, t, qi, qo, p, db, cr } = withPlainSides(row);
  return { id: newId("e"), d: withYear(d, now), t, qi, qo, p, db, cr };
}

export const importedAccount = (
  { name, cur, sup }: Pick<ImportGroup, "name" | "cur" | "sup">,
  e: LedgerEntry[],
  newId: NewId,
): Party => ({ id: newId("c"), name: name.trim(), cur, e, ...(sup && { k: "s" }) });

/** `eids` are all lines in the order of the groups, `made` the accounts that were opened. */
export function writeLedgers(slots: Slots, groups: readonly ImportGroup[], moment: Moment) {
  const { newId } = moment;
  const places: Places = new Map();
  const eids: string[] = [];
  const made: string[] = [];
  const changed = new Map<string, Party>();
  const opened = slotNames.map(() => [] as Party[]);
  const sizes = slotNames.map((name) => estimateStoredSize(slots[name]));

  for (const group of groups) {
    const known = changed.get(group.pid) ?? findParty(slots, group.pid);
    if (group.pid && !known) continue;
    const entries = group.rows.map((row) => importedLine(row, moment));
    const from = eids.length;
    for (const { id } of entries) eids.push(id);
    const party = known
      ? { ...known, e: [...known.e, ...entries] }
      : importedAccount(group, entries, newId);
    const slot = known ? slotOfParty(slots, party.id) : sizes.indexOf(Math.min(...sizes));
    sizes[slot] = (sizes[slot] ?? 0) + 140 * entries.length + (known ? 0 : 200);
    if (known) changed.set(party.id, party);
    else {
      opened[slot]?.push(party);
      made.push(party.id);
    }
    const es: [number, number] = [from, eids.length];
    places.set(group, { name: party.name, pid: party.id, es, ...(!known && { nw: true }) });
  }

  const changes: { -readonly [Name in keyof Slots]?: Slots[Name] } = {};
  slotNames.forEach((name, slot) => {
    const list = replaceRecords(slots[name], [...changed.values()]);
    const added = opened[slot] ?? [];
    if (added.length > 0) changes[name] = [...list, ...added];
    else if (list !== slots[name]) changes[name] = list;
  });
  return { places, eids, made, changes };
}

export function writeCashBoxes(
  boxes: CashBox[],
  groups: readonly ImportGroup[],
  { now, newId }: Moment,
) {
  const places: Places = new Map();
  const written: ImportedCash[] = [];
  const changed = new Map<string, CashBox>();
  const opened: CashBox[] = [];
  for (const group of groups) {
    const entries = group.rows.map((row) => {
      const { d, t, qi, qo } = withPlainSides(row);
      return { id: newId("e"), d: withYear(d, now) || todayShort(now), t, inn: qi, out: qo };
    });
    const known = changed.get(group.pid) ?? findRecord(boxes, group.pid);
    const name = group.name.trim() || "خزينة مستوردة";
    const box = known
      ? { ...known, e: [...known.e, ...entries] }
      : { id: newId("cb"), name, cur: group.cur, e: entries };
    if (known) changed.set(box.id, box);
    else opened.push(box);
    const place = { name: box.name, pid: box.id, cbx: written.length };
    places.set(group, { ...place, ...(!known && { nw: true }) });
    written.push({ id: box.id, mk: !known, ids: entries.map(({ id }) => id) });
  }
  const cash = replaceRecords(boxes, [...changed.values()]);
  return { places, written, cash: opened.length > 0 ? [...cash, ...opened] : cash };
}

const plainName = ({ t, names }: ImportRow) => names?.at(-1) ?? t;
const byImportedName = new RecordIndex<StockItem>(({ name }) => itemNameRules.imported(name));

/**
 * Goods that were sold outlive the undoing of their list, with its price. Others have a time, a section or no unit, and
 * somebody typed theirs.
 */
const isLeftOver = ({ ts, sec, unit, m }: StockItem) =>
  !ts && !sec && unit !== "" && m.length > 0 && m.every(({ qi }) => qi === 0);

/** The movements' ids begin with `idStart`; `created` are items that nobody had. */
export function writeStock(
  items: StockItem[],
  groups: readonly ImportGroup[],
  idStart: string,
  { now, newId }: Moment,
) {
  const places: Places = new Map();
  const made = new Map<string, StockItem>();
  const moves: { itemId: string; move: StockMove }[] = [];
  const prices = new Map<string, number>();

  const named = (name: string) =>
    byImportedName.find(items, itemNameRules.imported(name)) ??
    findStockItem(items, undefined, name);
  const itemOf = ({ t, names = [t], u, sp }: ImportRow): StockItem => {
    const key = itemNameRules.added(t);
    const known = names.map(named).find(Boolean) ?? made.get(key);
    if (known && sp && isLeftOver(known)) prices.set(known.id, sp);
    if (known) return known;
    const item = { id: newId("i"), name: t.trim(), unit: u || "قطعة", m: [], ...(sp && { sp }) };
    made.set(key, item);
    return item;
  };
  for (const group of groups) {
    const goods = new Map(group.rows.map((row) => [row.t, row]));
    const sizes = groupBy(goods.values(), plainName);
    for (const row of group.rows) {
      const move: StockMove = {
        id: `${idStart}${moves.length}`,
        ts: now.getTime(), // such an id tells no time
        d: todayShort(now),
        t: "رصيد من استيراد ملف",
        qi: row.qi,
        qo: 0,
        ...(row.p && { c: row.p, cc: row.cc ?? baseCurrency }),
        w: group.pid || mainWarehouse.id,
      };
      // Of several sizes none is the item of their plain name.
      const isOne = sizes.get(plainName(row))?.length === 1;
      moves.push({ itemId: itemOf(isOne ? row : { ...row, names: [row.t] }).id, move });
    }
    places.set(group, { name: "أصناف المخزن" });
  }
  const created = [...made.values()];
  return {
    places,
    created: created.map(({ id }) => id),
    items: appendMoves(items, moves, { made: created, prices }),
  };
}
