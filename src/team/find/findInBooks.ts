import type { SectionId } from "../../core/navigation/sectionTable.ts";
import type { CashBox, CashEntry } from "../../core/records/cash.ts";
import type { Document } from "../../core/records/document.ts";
import type { WeighTicket } from "../../core/records/money.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import type { Assignment } from "../../core/records/trade.ts";
import { shownDate } from "../../core/values/dates.ts";
import { formatCount } from "../../core/values/numbers.ts";
import { prepareFigures } from "../../core/values/prepareFigures.ts";
import { remember } from "../../core/values/remember.ts";
import { itemStock } from "../../core/values/stock.ts";
import { normalizeArabicKey } from "../../core/values/textKeys.ts";
import { quantityText } from "../../inventory/stockItems.ts";
import { documentTitle } from "../../money/documents/documentKinds.ts";
import { assignmentKinds, assignmentStatuses } from "../../trade/assignments/assignmentLabels.ts";
import {
  balancePieces,
  dotted,
  type FindHit,
  type HitGroup,
  money,
  name,
  partyKind,
} from "./findHit.ts";

export interface FoundBooks {
  parties: readonly Party[];
  docs: readonly Document[];
  cash: readonly CashBox[];
  wgh: readonly WeighTicket[];
  asg: readonly Assignment[];
  inv: readonly StockItem[];
}

/** The first hits, and how many there are in all. */
export interface FoundGroup extends HitGroup {
  count: number;
}

const mostShown = 15;

type Field = string | number | undefined;

/** Fields in lines of their own: nothing that is typed reaches over two of them. */
const searched = (fields: readonly Field[]) => normalizeArabicKey(fields.join("\n"));

// What each record is found by. A text a record: reading every field at each key would take a second in a big shop.
const partyText = remember(({ name: party, ph, nt }: Party) => searched([party, ph, nt]));
const documentText = remember((document: Document) => {
  const { no, pn, note, d, lines, total } = document;
  const goods = lines.map(({ n }) => n).join(" ");
  return searched([no, pn, kindLabel(document), note, d, goods, total]);
});
const ticketText = remember(({ no, veh, drv, pn, item }: WeighTicket) =>
  searched([no, veh, drv, pn, item]),
);
const assignmentText = remember(({ no, name: title, desc, kind }: Assignment) =>
  searched([no, title, desc, assignmentKinds[kind]]),
);
const itemText = remember(({ name: item, bc }: StockItem) => searched([item, bc]));

const entryTexts = remember(({ e }: Party) =>
  joinedLines(e.map(({ t, d, db, cr }) => [t, d, db, cr])),
);
const cashTexts = remember(({ e }: CashBox) =>
  joinedLines(e.map(({ t, d, inn, out }) => [t, d, inn, out])),
);
const ownName = remember((holder: { name: string }) => normalizeArabicKey(holder.name));

const betweenLines = "\0";
const joinedLines = (lines: readonly (readonly Field[])[]) =>
  normalizeArabicKey(lines.map((fields) => fields.join("\n")).join(betweenLines));

/** Reads the books little by little before the first letter is searched. Returns the way to stop. */
export function prepareFind(
  { parties, docs, cash, inv }: FoundBooks,
  onReady: () => void,
): () => void {
  const works = [
    ...parties.map((party) => () => partyText(party) + entryTexts(party)),
    ...docs.map((document) => () => documentText(document)),
    ...cash.map((box) => () => cashTexts(box)),
    ...inv.map((item) => () => itemText(item)),
  ];
  return prepareFigures(works, (work) => work(), onReady);
}

/** What the books hold of a text, by kind; only what the user may open. */
export function findInBooks(
  text: string,
  { parties, docs, cash, wgh, asg, inv }: FoundBooks,
  canOpen: (section: SectionId) => boolean,
  now = new Date(),
): FoundGroup[] {
  const query = normalizeArabicKey(text);
  if (!query) return [];
  const groups: [SectionId, () => FoundGroup][] = [
    ["ledger", () => group("العملاء والموردين", firstOf(parties, partyText, query), partyHit)],
    [
      "ledger",
      () =>
        lineGroup(
          "حركات الحسابات (بيع وشراء وتوريد ودفعات)",
          { holders: parties, texts: entryTexts, hit: entryHit },
          query,
          now,
        ),
    ],
    ["docs", () => group("الفواتير والسندات", lastOf(docs, documentText, query), documentHit)],
    [
      "cash",
      () =>
        lineGroup("حركات الخزينة", { holders: cash, texts: cashTexts, hit: cashHit }, query, now),
    ],
    ["wgh", () => group("الميزان", lastOf(wgh, ticketText, query), ticketHit)],
    ["asg", () => group("التكليفات", lastOf(asg, assignmentText, query), assignmentHit)],
    ["inv", () => group("المخزن", firstOf(inv, itemText, query), itemHit)],
  ];
  return groups
    .filter(([section]) => canOpen(section))
    .map(([, find]) => find())
    .filter(({ count }) => count > 0);
}

interface Found<Item> {
  count: number;
  shown: readonly Item[];
}

function firstOf<Item>(
  records: readonly Item[],
  textOf: (record: Item) => string,
  query: string,
): Found<Item> {
  const found = records.filter((record) => textOf(record).includes(query));
  return { count: found.length, shown: found.slice(0, mostShown) };
}

/** The newest first. */
function lastOf<Item>(
  records: readonly Item[],
  textOf: (record: Item) => string,
  query: string,
): Found<Item> {
  const found = records.filter((record) => textOf(record).includes(query));
  return { count: found.length, shown: found.slice(-mostShown).reverse() };
}

const group = <Item>(
  title: string,
  { count, shown }: Found<Item>,
  hit: (record: Item) => FindHit,
): FoundGroup => ({ title, count, hits: shown.map(hit) });

interface Lines<Holder, Line> {
  holders: readonly Holder[];
  /** Of all lines of a holder. */
  texts: (holder: Holder) => string;
  hit: (line: Line, holder: Holder, now: Date) => FindHit;
}

/**
 * Lines of accounts and cash boxes, the last holder's last one first. A holder's name finds all of its lines. One letter
 * is found in most lines of the books: all are counted, only those that are shown are written out.
 */
function lineGroup<Line, Holder extends { name: string; e: readonly Line[] }>(
  title: string,
  { holders, texts, hit }: Lines<Holder, Line>,
  query: string,
  now: Date,
): FoundGroup {
  const hits: FindHit[] = [];
  let count = 0;
  for (let i = holders.length - 1; i >= 0; i--) {
    const holder = holders[i]!;
    const isNamed = ownName(holder).includes(query);
    const found = isNamed ? holder.e.length : countLines(texts(holder), query);
    count += found;
    if (found === 0 || hits.length === mostShown) continue;
    const lines = texts(holder).split(betweenLines);
    for (let k = holder.e.length - 1; k >= 0 && hits.length < mostShown; k--)
      if (isNamed || lines[k]?.includes(query)) hits.push(hit(holder.e[k]!, holder, now));
  }
  return { title, count, hits };
}

function countLines(texts: string, query: string): number {
  let count = 0;
  for (let at = texts.indexOf(query); at >= 0; at = texts.indexOf(query, at)) {
    count++;
    at = texts.indexOf(betweenLines, at);
    if (at < 0) break;
  }
  return count;
}

const partyHit = (party: Party): FindHit => ({
  key: `p${party.id}`,
  title: [name(party.name)],
  small: [partyKind(party), " · ", `${formatCount(party.e.length)} حركة`],
  amount: balancePieces(party),
  target: { party: party.id },
});

const entryHit = (entry: LedgerEntry, party: Party, now: Date): FindHit => {
  const { id, t, db, cr, qi, qo } = entry;
  return {
    key: `e${party.id}${id}`,
    title: [t ? name(t) : "حركة"],
    small: dotted(
      [name(party.name)],
      [shownDate(entry, now)],
      qi ? ["توريد ", String(qi)] : [],
      qo ? ["بيع ", String(qo)] : [],
    ),
    amount: [db > 0 ? "مدين" : "دائن", " ", money(db || cr, party.cur)],
    target: { party: party.id },
  };
};

const findLabels: Partial<Record<Document["kind"], string>> = {
  inv: "فاتورة بيع",
  pinv: "فاتورة مشتريات",
  rcpt: "سند قبض",
  pay: "سند صرف",
};
const kindLabel = (document: Document) => findLabels[document.kind] ?? documentTitle(document);

const documentHit = (document: Document): FindHit => ({
  key: `d${document.id}`,
  title: [kindLabel(document), " ", name(document.no)],
  small: dotted([name(document.pn)], [document.d]),
  amount: [money(document.total, document.cur)],
  target: { section: "docs" },
});

const cashHit = (entry: CashEntry, box: CashBox, now: Date): FindHit => ({
  key: `c${box.id}${entry.id}`,
  title: [name(entry.t)],
  small: dotted([name(box.name)], [shownDate(entry, now)]),
  amount: [entry.inn > 0 ? "دخل" : "خرج", " ", money(entry.inn || entry.out, box.cur)],
  target: { section: "cash" },
});

const ticketHit = ({ id, no, veh, pn, item, d }: WeighTicket): FindHit => ({
  key: `w${id}`,
  title: dotted([name(no)], [name(veh)]),
  small: dotted([name(pn)], [name(item)], [d]),
  target: { section: "wgh" },
});

const assignmentHit = (assignment: Assignment): FindHit => ({
  key: `a${assignment.id}`,
  title: dotted([name(assignment.no)], [name(assignment.name)]),
  // A newer version on another device may know more kinds and states.
  small: dotted(
    [assignmentKinds[assignment.kind] ?? ""],
    [assignmentStatuses[assignment.st] ?? ""],
  ),
  amount: [money(assignment.val, assignment.cur)],
  target: { section: "asg" },
});

const itemHit = (item: StockItem): FindHit => ({
  key: `i${item.id}`,
  title: [name(item.name)],
  small: ["الرصيد ", name(quantityText(itemStock(item), item.unit))],
  target: { section: "inv" },
});
