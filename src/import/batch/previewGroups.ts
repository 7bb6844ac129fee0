import type { CashBox } from "../../core/records/cash.ts";
import type { ImportedFileRecord, ImportKind, ImportRow } from "../../core/records/imports.ts";
import type { Party } from "../../core/records/party.ts";
import { mainWarehouse } from "../../core/records/settings.ts";
import { moneyText } from "../../core/values/currencies.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { dayNumber, dayOfText } from "../../core/values/recordDays.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { rememberLast } from "../../core/values/remember.ts";
import { normalizeArabicKey } from "../../core/values/textKeys.ts";
import { netOf } from "../balanceCheck.ts";
import { accountNamedIn, type Proposal } from "../clearAccount.ts";
import { keysOf, knownRows, rowKey } from "../knownRows.ts";
import { statementDoubt } from "../ownName.ts";
import type { Doubt } from "../readers/doubts.ts";
import { countRows, firstNames } from "../readingNotes.ts";
import { accountDoubt } from "./accountDoubt.ts";
import { earlierAccount, sourceOf } from "./earlierAccount.ts";
import { accountsToContinue, boxesOfLastMonth, goesOn } from "./goesOn.ts";
import type { ImportReading } from "./readFile.ts";

/** One future account of the preview. */
export interface PreviewGroup {
  key: string;
  kind: ImportKind;
  name: string;
  /** Party or cash box, "new" for one to open; for stock the warehouse. */
  pid: string;
  /** The account of which only a part of the name stood in the file's. */
  doubtful: string;
  cur: string;
  /** The file itself names its currency. */
  isCurrencyRead: boolean;
  /** A new account is a supplier's. */
  sup: boolean;
  /** Ticked for saving. */
  use: boolean;
  rows: ImportRow[];
  /** The balance before the first line: only a new account takes it. */
  opening?: ImportRow | undefined;
  /** Ids of its readings; pages of one scan count as one in `from`. */
  ids: string[];
  from: number;
  /** Rows left out because another reading brought them too. */
  dup: number;
  /** Names of its files. */
  fl: string[];
  info: string;
  /** What makes it doubtful, whatever its account. */
  warnings: Doubt[];
}

export type GroupingMode = "each" | "byname" | "one";

export interface Grouping {
  mode: GroupingMode;
  /** For all files in one account: its name, and the party or "new". */
  name: string;
  target: string;
}

export interface Accounts {
  parties: readonly Party[];
  boxes: readonly CashBox[];
  /** Name of our own business. */
  business: string;
}

/** The account that a reading goes to at first. */
export function proposeTarget(
  { kind, name }: Pick<ImportReading, "kind" | "name">,
  { parties, boxes }: Accounts,
): Proposal {
  if (kind === "stk") return { id: mainWarehouse.id, isClear: true };
  const key = normalizeArabicKey(name);
  const box = kind === "cash" && boxes.find((one) => normalizeArabicKey(one.name) === key);
  const { id, isClear } =
    kind === "led" ? accountNamedIn(name, parties) : { id: box ? box.id : "", isClear: true };
  return id ? { id, isClear } : { id: "new", isClear: true };
}

interface Placed {
  reading: ImportReading;
  proposal: Proposal;
  key: string;
  /** Told where the account was found by what it holds, not by its name. */
  held: Doubt | undefined;
  /** What the log holds of such files, and the accounts to which they went. */
  earlier: readonly ImportedFileRecord[];
  homes: readonly (Party | CashBox)[];
}

/** The readings of each group by its key. */
type Members = ReadonlyMap<string, readonly Placed[]>;

const importedNames = { led: "حساب مستورد", cash: "حساب مستورد", stk: "أصناف مستوردة" };

/** The good readings of a run as accounts, in the order in which they came. */
export function buildPreviewGroups(
  readings: readonly ImportReading[],
  grouping: Grouping,
  accounts: Accounts,
  log: readonly ImportedFileRecord[],
): PreviewGroup[] {
  const saved = log.filter(({ st, undone }) => st === "saved" && !undone);
  const earlier = groupBy(saved, sourceOf);
  const placed = readings
    .filter(({ ok }) => ok)
    .map((reading) =>
      placeReading(reading, grouping, accounts, earlier.get(sourceOf(reading)) ?? []),
    );
  const members = groupBy(placed, ({ key }) => key);
  const joined = Array.from(members.values(), (files) =>
    joinReadings(files, grouping, accounts),
  ).filter((group) => countRows(group) > 0);
  const books = joined.filter(
    ({ kind, pid, key }) =>
      kind === "cash" && pid === "new" && members.get(key)?.every(({ homes }) => homes.length > 0),
  );
  const boxes = boxesOfLastMonth(books, (book) => homesOf(book, members));
  const groups = joined.map((group) => {
    const box = boxes.get(group);
    return box ? { ...group, pid: box.id } : group;
  });

  const again = warnOfSavedFiles(groups, members, accounts);
  const warnings = [again, warnOfTwins(groups), warnOfSequels(groups, members, accounts)];
  return groups.map((group) => {
    const all = [...group.warnings, ...warnings.flatMap((found) => found.get(group.key) ?? [])];
    const own = [...groupBy(all, ({ text }) => text).values()].flatMap((same) => same[0] ?? []);
    const doubtful = own.length > 0 || isRefuted(group, accounts);
    return { ...group, warnings: own, use: group.use && !doubtful };
  });
}

function placeReading(
  reading: ImportReading,
  { mode, target }: Grouping,
  accounts: Accounts,
  earlier: readonly ImportedFileRecord[],
): Placed {
  const { id, scan, kind, name } = reading;
  const isGiven = mode === "one" && kind === "led";
  const proposal = isGiven ? { id: target, isClear: true } : proposeTarget(reading, accounts);
  // Only a clear account joins files of different names.
  const account = proposal.isClear && proposal.id !== "new" && proposal.id;
  const keys: Record<GroupingMode, string> = {
    each: scan ?? id,
    one: `one-${kind}`,
    byname: `${kind}|${kind === "stk" ? "stk" : account || normalizeArabicKey(name)}`,
  };
  const before = proposal.id === "new" ? earlierAccount(reading, earlier, accounts) : undefined;
  return {
    reading,
    // Files of several customers may be meant for the one new account.
    proposal: before && !isGiven ? { id: before.id, isClear: true } : proposal,
    key: keys[mode],
    held: before && { text: "نفس الحركات موجودة في", of: before.name },
    earlier,
    homes: accountsOf(earlier, kind === "led" ? accounts.parties : accounts.boxes),
  };
}

/** Worked out once for all files of one name: a thousand may come. */
const accountsOf = rememberLast(
  (files: readonly ImportedFileRecord[], known: readonly (Party | CashBox)[]) =>
    [...new Set(files.map(({ pid }) => pid))].flatMap((id) => findRecord(known, id) ?? []),
);

const homesOf = ({ key }: PreviewGroup, members: Members) => [
  ...new Set(members.get(key)?.flatMap(({ homes }) => homes)),
];

function joinReadings(
  members: readonly Placed[],
  { mode, name }: Grouping,
  { business }: Accounts,
): PreviewGroup {
  const { reading: first, proposal, key } = members[0]!;
  const readings = members.map(({ reading }) => reading);
  const sources = [...groupBy(readings, ({ scan, id }) => scan ?? id).values()];
  const { kind, cur, isCurrencyRead = false } = first;
  const beginning = earliest(readings);
  const laterOpenings = sources.flatMap(([{ opening } = first]) =>
    opening && opening !== beginning.opening ? [leftOpening(opening, kind, cur)] : [],
  );
  // A bank names us too, but writes what came in and went out as we do.
  const doubts = readings.flatMap(
    (read) =>
      (kind === "led" ? statementDoubt(read, business, proposal.id === "new") : read.doubt) ?? [],
  );
  return {
    key,
    kind,
    name: mode === "one" ? name.trim() || importedNames[kind] : first.name,
    pid: proposal.id,
    doubtful: proposal.isClear ? "" : proposal.id,
    cur,
    isCurrencyRead,
    sup: false,
    use: members.every((member) => member.proposal.isClear && !member.reading.isGuess),
    ...joinRows(
      sources.map((source) => source.flatMap(({ rows }) => rows)),
      kind,
    ),
    opening: beginning.opening,
    ids: readings.map(({ id }) => id),
    from: sources.length,
    fl: [...new Set(readings.map(({ file }) => file))],
    info: joinInfo([...readings.map(({ msg }) => msg), ...laterOpenings]),
    warnings: [...members.flatMap(({ held }) => held ?? []), ...doubts],
  };
}

/** Two files of one account often share a month: of equal lines as many stay as one file has. */
function joinRows(sources: readonly (readonly ImportRow[])[], kind: ImportKind) {
  const rows: ImportRow[] = [];
  const held = new Map<string, number>();
  let dup = 0;
  for (const source of sources) {
    const own = new Map<string, number>();
    for (const row of source) {
      const key = rowKey(row);
      const count = (own.get(key) ?? 0) + 1;
      own.set(key, count);
      if (kind !== "stk" && count <= (held.get(key) ?? 0)) dup++;
      else rows.push(row);
    }
    for (const [key, count] of own) held.set(key, Math.max(count, held.get(key) ?? 0));
  }
  return { rows, dup };
}

/** Of several files the earliest begins the account: the balances that the others begin with hold its lines already. */
function earliest(readings: readonly ImportReading[]): ImportReading {
  const today = dayNumber(new Date());
  const firstDay = ({ opening, rows }: ImportReading) =>
    Math.min(
      ...[opening, ...rows.slice(0, 1)].map((row) => dayOfText(row?.d, () => today) ?? Infinity),
    );
  return readings.reduce((best, reading) => (firstDay(reading) < firstDay(best) ? reading : best));
}

const leftOpening = (opening: ImportRow, kind: ImportKind, cur: string) =>
  `رصيد سابق ${moneyText(netOf(opening, kind), cur)} ما اتضافش، لأن الملفات اللي قبله معاه`;

const longestInfo = 400;

const joinInfo = (texts: readonly string[]) =>
  texts.reduce((info, text) => {
    if (!text || info.length >= longestInfo || info.includes(text)) return info;
    return info ? `${info}\n${text}` : text;
  }, "");

type Warnings = ReadonlyMap<string, Doubt>;

/** Groups whose files were saved before, with as many rows, and stock lists like one that was. */
function warnOfSavedFiles(
  groups: readonly PreviewGroup[],
  members: Members,
  accounts: Accounts,
): Warnings {
  const isSame = ({ reading, earlier }: Placed) =>
    earlier.some(
      ({ file, sheet, read }) =>
        file === reading.file && sheet === reading.sheet && read === countRows(reading),
    );
  // Next month's stock list has the same goods and some more. Who added a second one brings deliveries.
  const isNextList = ({ reading, earlier }: Placed) =>
    reading.kind === "stk" &&
    new Set(earlier.filter(({ kd }) => kd === "stk").map(({ bid }) => bid)).size === 1;
  const isSaved = (file: Placed) => isSame(file) || isNextList(file);
  const isAgain = (group: PreviewGroup) => {
    const own = members.get(group.key) ?? [];
    const target = targetOf(group, accounts);
    // A new account and the stock would take all of it again.
    if (!target) return own.some(isSaved);
    // A new month's sheet is news. So is the cash book of a new day: it often has the name and the length of the last one.
    return own.every(isSaved) && knownRows(group.rows, keysOf(target, group.kind)).size > 0;
  };
  const textFor = (kind: ImportKind) =>
    kind === "stk"
      ? "قايمة زي دي اتضافت قبل كده، والكميات هتتجمع عليها"
      : "الملف ده اتستورد قبل كده";
  return new Map(groups.filter(isAgain).map(({ key, kind }) => [key, { text: textFor(kind) }]));
}

/** Groups whose rows all stand in another one too; of two equal ones the later. */
function warnOfTwins(groups: readonly PreviewGroup[]): Warnings {
  const holders = new Map<string, number[]>();
  const keys = groups.map(({ kind, rows }, place) => {
    const own = new Set(rows.map((row) => `${kind} ${rowKey(row)}`));
    for (const key of own) {
      const known = holders.get(key);
      if (known) known.push(place);
      else holders.set(key, [place]);
    }
    return own;
  });
  const found = new Map<string, Doubt>();
  groups.forEach((group, place) => {
    const own = keys[place]!;
    const [first = ""] = own;
    const twin = holders.get(first)?.find((other) => {
      const others = keys[other]!;
      if (other === place || (others.size === own.size && other > place)) return false;
      return others.size >= own.size && [...own].every((key) => others.has(key));
    });
    if (twin !== undefined)
      found.set(group.key, { text: "نفس الحركات موجودة في", of: groups[twin]?.name });
  });
  return found;
}

const sequelText = "لو حساب لوحده علّم عليه، ولو تكملة اجمعه مع:";

/** Groups that go on with another one or with an account: in two accounts its balance would count twice. */
function warnOfSequels(
  groups: readonly PreviewGroup[],
  members: Members,
  accounts: Accounts,
): Warnings {
  const found = new Map<string, Doubt>();
  for (const [place, group] of groups.entries()) {
    if (group.pid !== "new" || !group.opening) continue;
    const last = groups.find(
      (other, at) => other !== group && (goesOn(other, group) ?? at < place),
    );
    const holders = last
      ? [targetOf(last, accounts) ?? last]
      : accountsToContinue(group, homesOf(group, members), accounts.boxes);
    if (holders.length > 0)
      found.set(group.key, {
        text: sequelText,
        of: firstNames(holders.map(({ name }) => name)),
      });
  }
  return found;
}

/** The group with another account; one that doesn't go with the file is no longer ticked. */
export function withTarget(group: PreviewGroup, pid: string, accounts: Accounts): PreviewGroup {
  // Who chooses an account has answered whether it goes on with another one.
  const warnings = group.warnings.filter(({ text }) => text !== sequelText);
  const moved = { ...group, pid, warnings };
  return isRefuted(moved, accounts) ? { ...moved, use: false } : moved;
}

function isRefuted(group: PreviewGroup, accounts: Accounts): boolean {
  const target = targetOf(group, accounts);
  // The sums would be posted as they are.
  const isOtherCurrency = group.isCurrencyRead && target && target.cur !== group.cur;
  return (
    isOtherCurrency || accountDoubt(group.rows, target, group.kind, group.opening) !== undefined
  );
}

export function targetOf({ kind, pid }: PreviewGroup, { parties, boxes }: Accounts) {
  if (kind === "led") return findRecord(parties, pid);
  return kind === "cash" ? findRecord(boxes, pid) : undefined;
}
