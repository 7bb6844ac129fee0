import type { BinEntry } from "../../core/records/access.ts";
import type { Due } from "../../core/records/due.ts";
import type { LedgerEntry } from "../../core/records/party.ts";
import type { StoredRecord } from "../../core/records/stored.ts";
import { dueOfLine } from "../../core/values/dues.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { otherSideOf } from "../../core/values/transferSides.ts";
import { documentTitle } from "../../money/documents/documentKinds.ts";
import { addParty, findParty } from "../partySlots.ts";
import type { Books } from "../storeList.ts";
import type { Look } from "./binLook.ts";
import { type Binned, binned, type SavedDocument } from "./binned.ts";
import { findCashEntry } from "./cashEntries.ts";
import { findAccount } from "./postedEntries.ts";
import { inTurn } from "./posting.ts";
import {
  boxGoneText,
  putBackDocument,
  withCashEntry,
  withEntries,
  withMoves,
  withoutBinnedMoves,
  withoutUndone,
  withRecord,
} from "./putBack.ts";

type Found = Pick<BinEntry, "label" | "p">;

interface BinKind {
  /** As the recycle bin's screen names it. */
  label: string;
  /** What of this kind went between two looks at the books, with all that hung on it. */
  take: (look: Look) => Found[];
  /** What putting it back changes, or the sentence why it can't come back. */
  putBack: (books: Books, p: never) => Partial<Books> | string;
}

/**
 * Everything that the recycle bin keeps, one row a kind. The order matters: a record takes with it what hung on it, and
 * the rows below find it taken.
 */
export const binKinds = {
  doc: {
    label: "مستند",
    take: ({ documents, previous, movesOf, taken }) =>
      documents().removed.map((document) => {
        const { id, no, pn, pid, eids, box, ceid } = document;
        // Account, box and item may lie in the bin themselves, and so may single lines: they were taken out of it.
        const lines = [
          ...(findAccount(previous, pid)?.e ?? []),
          ...binned(previous.bin, "ledger").map(({ e }) => e),
        ];
        const es = lines.filter((entry) => eids.includes(entry.id));
        const cashEntry = ceid ? findCashEntry(previous, ceid) : undefined;
        for (const entry of [...es, ...(cashEntry ? [cashEntry] : [])]) taken.add(entry.id);
        const ce = box && cashEntry ? { b: box, e: cashEntry } : null;
        const p: SavedDocument = { d: document, es, ce, mv: movesOf(`mv-${id}-`) };
        return { label: `${documentTitle(document)} رقم ${no} - ${pn}`, p: { ...p } };
      }),
    putBack: (books, saved: SavedDocument) => putBackDocument(books, saved),
  },
  party: {
    label: "حساب",
    take: ({ parties, taken }) =>
      parties().removed.map((c) => {
        for (const { id } of c.e) taken.add(id);
        return { label: `حساب: ${c.name} (${c.e.length} حركة)`, p: { c } };
      }),
    putBack: (books, { c }: Binned["party"]) =>
      findParty(books, c.id) ? "الحساب ده موجود بالفعل." : addParty(books, withoutUndone(books, c)),
  },
  ledger: {
    label: "حركة حساب",
    take: ({ parties, vanished, movesOf }) =>
      parties().changed.flatMap(({ old, now }) =>
        vanished(old.e, now.e).map((e) => ({
          label: `حركة على ${old.name}: ${e.t}${sides(e)}`,
          p: { pid: old.id, e, mv: movesOf(`mv-${e.id}`) },
        })),
      ),
    putBack: (books, { pid, e, mv }: Binned["ledger"]) =>
      findParty(books, pid)
        ? { ...withEntries(books, pid, [e]), items: withMoves(books, mv) }
        : "الحساب اللي الحركة دي كانت عليه اتمسح. رجّع الحساب الأول من السلة وبعدين الحركة.",
  },
  item: {
    label: "صنف",
    take: ({ items }) =>
      items().removed.map((it) => ({
        label: `صنف: ${it.name} (${it.m.length} حركة)`,
        p: { it },
      })),
    putBack: (books, { it }: Binned["item"]) => ({
      items: withRecord(books.items, withoutBinnedMoves(books, it)),
    }),
  },
  move: {
    label: "حركة مخزون",
    take: ({ items, vanished }) =>
      items().changed.flatMap(({ old, now }) =>
        vanished(old.m, now.m).map((m) => ({
          label: `حركة مخزون ${old.name}: ${m.t}`,
          p: { iid: old.id, m },
        })),
      ),
    putBack: (books, { iid, m }: Binned["move"]) =>
      findRecord(books.items, iid)
        ? {
            items: withMoves(books, [
              { i: iid, m },
              ...otherSides(books, "move", m.id).map(({ iid: i, m: other }) => ({ i, m: other })),
            ]),
          }
        : "الصنف ده اتمسح. رجّعه الأول من السلة.",
  },
  cash: {
    label: "خزينة",
    take: ({ boxes }) =>
      boxes().removed.map((b) => ({ label: `خزينة: ${b.name} (${b.e.length} حركة)`, p: { b } })),
    putBack: (books, { b }: Binned["cash"]) => ({
      cash: withRecord(books.cash, withoutUndone(books, b)),
    }),
  },
  cashe: {
    label: "حركة خزينة",
    take: ({ boxes, vanished }) =>
      boxes().changed.flatMap(({ old, now }) =>
        vanished(old.e, now.e).map((e) => ({
          label: `${old.name}: ${e.t}${e.inn ? ` داخل ${e.inn}` : e.out ? ` خارج ${e.out}` : ""}`,
          p: { bid: old.id, e },
        })),
      ),
    putBack: (books, { bid, e }: Binned["cashe"]) => {
      if (!findRecord(books.cash, bid)) return boxGoneText;
      const lines = [{ bid, e }, ...otherSides(books, "cashe", e.id)];
      if (!lines.every((line) => findRecord(books.cash, line.bid))) return boxGoneText;
      return inTurn(
        books,
        ...lines.map((line) => (now: Books) => ({ cash: withCashEntry(now, line.bid, line.e) })),
      );
    },
  },
  deal: whole(
    "deals",
    "صفقة / مشروع",
    ({ name, n, t, id }) => `صفقة / مشروع: ${text(name || n || t || id)}`,
  ),
  ship: whole("shipments", "شحنة", ({ no }) => `شحنة ${text(no)}`),
  chq: whole(
    "cheques",
    "شيك",
    ({ no, party, amt }, books) => `شيك ${text(no)} - ${nameOf(books, party)} ${text(amt)}`,
  ),
  due: {
    ...whole(
      "dues",
      "ميعاد",
      ({ party, amt, cur }, books) => `ميعاد: ${nameOf(books, party)} ${text(amt)} ${text(cur)}`,
    ),
    // Another device may have collected it meanwhile: its line stands in the account.
    putBack: (books, { x }: { x: Due }) => {
      const lines = findParty(books, x.party)?.e ?? [];
      const isKept = lines.some(({ id }) => dueOfLine(id) === x.id);
      return { dues: withRecord(books.dues, isKept ? { ...x, st: "d", posted: true } : x) };
    },
  },
  ord: whole("orders", "طلب", ({ who, what }) => `طلب: ${text(who)} ${text(what)}`),
  csg: whole(
    "consignment",
    "بضاعة أمانة",
    ({ who, item }) => `بضاعة أمانة: ${text(who)} ${text(item)}`,
  ),
  pl: {
    label: "قائمة أسعار",
    take: ({ previous: { priceLists }, next }) => {
      const ids = new Set(next.priceLists.lists.map(({ id }) => id));
      return priceLists.lists
        .filter(({ id }) => !ids.has(id))
        .map((x) => ({
          label: `قائمة أسعار: ${text(x.name)}`,
          p: { x, px: priceLists.px[x.id] ?? {} },
        }));
    },
    putBack: (
      { priceLists: { lists, px } },
      { x, px: prices }: { x: (typeof lists)[0]; px: Record<string, number> },
    ) => ({ priceLists: { lists: withRecord(lists, x), px: { ...px, [x.id]: prices } } }),
  },
} satisfies Record<string, BinKind>;

export const isBinKind = (kind: string): kind is keyof typeof binKinds =>
  Object.hasOwn(binKinds, kind);

export const binKindLabel = (kind: string) => (isBinKind(kind) ? binKinds[kind].label : kind);

type PlainStore = "deals" | "shipments" | "cheques" | "dues" | "orders" | "consignment";

/** A record that nothing hangs on. */
function whole(
  store: PlainStore,
  label: string,
  describe: (record: StoredRecord, books: Books) => string,
): BinKind {
  return {
    label,
    take: ({ previous, next }) => {
      if (previous[store] === next[store]) return [];
      const now = new Set<string | undefined>(next[store].map(({ id }) => id));
      return (previous[store] as unknown as StoredRecord[])
        .filter(({ id }) => !now.has(id))
        .map((x) => ({ label: describe(x, previous), p: { x } }));
    },
    putBack: (books, { x }: { x: { id: string } }) => ({
      [store]: withRecord(books[store] as { id: string }[], x),
    }),
  };
}

/** What lies in the bin of the other side of a transfer: both come back together. */
const otherSides = <Kind extends "move" | "cashe">({ bin }: Books, kind: Kind, lineId: string) =>
  binned(bin, kind).filter((row) => lineOf(row).id === otherSideOf(lineId));

const lineOf = (row: Binned["move" | "cashe"]) => ("m" in row ? row.m : row.e);

/** Of an account, which may lie in the bin itself. */
const nameOf = (books: Books, partyId: unknown) =>
  findAccount(books, text(partyId))?.name ?? text(partyId);

const sides = ({ db, cr }: LedgerEntry) => (db ? ` مدين ${db}` : cr ? ` دائن ${cr}` : "");

const text = (value: unknown) =>
  typeof value === "string" || typeof value === "number" ? String(value) : "";
