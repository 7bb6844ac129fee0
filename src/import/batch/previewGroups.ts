import type { CashBox } from "../../core/records/cash.ts";
import type { ImportedFileRecord, ImportKind, ImportRow } from "../../core/records/imports.ts";
import type { Party } from "../../core/records/party.ts";
import { mainWarehouse } from "../../core/records/settings.ts";
import { moneyText } from "../../core/values/currencies.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { dayNumber, dayOfText } from "../../core/values/recordDays.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { remember, rememberLast } from "../../core/values/remember.ts";
import { normalizeArabicKey } from "../../core/values/textKeys.ts";
import { netOf } from "../balanceCheck.ts";
import { accountNamedIn, type Proposal } from "../clearAccount.ts";
import { rowKey } from "../knownRows.ts";
import { statementDoubt } from "../ownName.ts";
import { countRows } from "../readingNotes.ts";
import { boxesToGoOn } from "./boxesToGoOn.ts";
import { earlierAccounts, sourceOf } from "./earlierAccount.ts";
import { checkGroups, type GroupChecks, targetOf } from "./groupCheck.ts";
import { accountQuestions, groupDoubts } from "./groupDoubts.ts";
import type { Accounts, Placed, PreviewGroup } from "./previewGroup.ts";
import type { ImportReading } from "./readFile.ts";

export type GroupingMode = "each" | "byname" | "one";

export interface Grouping {
  mode: GroupingMode;
  /** For all files in one account: its name, and the party or "new". */
  name: string;
  target: string;
}

/** The account that a reading goes to at first. */
export function proposeTarget(
  { kind, name }: Pick<ImportReading, "kind" | "name">,
  { parties, boxes }: Accounts,
  earlier: readonly ImportedFileRecord[],
): Proposal {
  if (kind === "stk") return { id: mainWarehouse.id, isClear: true };
  const key = normalizeArabicKey(name);
  const box = kind === "cash" && boxes.find((one) => normalizeArabicKey(one.name) === key);
  const isHome = (id: string) => earlier.some(({ pid }) => pid === id);
  const { id, isClear } =
    kind === "led"
      ? accountNamedIn(name, parties, isHome)
      : { id: box ? box.id : "", isClear: true };
  return id ? { id, isClear } : { id: "new", isClear: true };
}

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
  const joined = Array.from(groupBy(placed, ({ key }) => key).values(), (files) => ({
    files,
    group: joinReadings(files, grouping, accounts),
  })).filter(({ group }) => countRows(group) > 0);
  const boxes = boxesToGoOn(
    joined.filter(
      ({ group, files }) => group.pid === "new" || files.some(({ holders }) => holders.length > 0),
    ),
    saved,
  );
  const drafts = joined.map(({ group: own, files }) => {
    const box = boxes.get(own);
    const group = box ? { ...own, pid: box.id } : own;
    return { group, files, isSure: box !== undefined };
  });

  const doubts = groupDoubts(drafts, accounts);
  const groups = drafts.map(({ group }, place) => {
    const all = [...group.warnings, ...(doubts[place] ? [doubts[place]] : [])];
    const warnings = [...groupBy(all, ({ text }) => text).values()].flatMap(([one]) => one ?? []);
    return { ...group, warnings, use: group.use && warnings.length === 0 };
  });
  return withoutRefuted(groups, accounts);
}

function placeReading(
  reading: ImportReading,
  { mode, target }: Grouping,
  accounts: Accounts,
  earlier: readonly ImportedFileRecord[],
): Placed {
  const { id, scan, kind, name } = reading;
  const isGiven = mode === "one" && kind === "led";
  const proposal = isGiven
    ? { id: target, isClear: true }
    : proposeTarget(reading, accounts, earlier);
  // Only a clear account joins files of different names.
  const account = proposal.isClear && proposal.id !== "new" && proposal.id;
  const keys: Record<GroupingMode, string> = {
    each: scan ?? id,
    one: `one-${kind}`,
    byname: `${kind}|${kind === "stk" ? "stk" : account || normalizeArabicKey(name)}`,
  };
  const holders = proposal.id === "new" ? earlierAccounts(reading, earlier, accounts) : [];
  const [before, other] = holders;
  return {
    reading,
    // Files of several customers may be meant for the one new account.
    proposal: before && !other && !isGiven ? { id: before.id, isClear: true } : proposal,
    key: keys[mode],
    holders,
    earlier,
    homes:
      earlier.length > 0 || kind !== "cash"
        ? accountsOf(earlier, kind === "led" ? accounts.parties : accounts.boxes)
        : (boxesBySource(accounts.boxes).get(sourceOf(reading)) ?? []),
  };
}

/** No log tells of a box that another device filled, or that is kept by hand: it bears the name of its books. */
const boxesBySource = remember((boxes: readonly CashBox[]) =>
  groupBy(boxes, ({ name }) => sourceOf({ file: name })),
);

/** Worked out once for all files of one name: a thousand may come. */
const accountsOf = rememberLast(
  (files: readonly ImportedFileRecord[], known: readonly (Party | CashBox)[]) =>
    [...new Set(files.map(({ pid }) => pid))].flatMap((id) => findRecord(known, id) ?? []),
);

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
    warnings: doubts,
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

/** The group with another account; one that doesn't go with the file is no longer ticked. */
export function withTarget(
  group: PreviewGroup,
  pid: string,
  accounts: Accounts,
  all: readonly PreviewGroup[] = [group],
): PreviewGroup {
  const warnings = group.warnings.filter(({ text }) => !accountQuestions.includes(text));
  const moved = { ...group, pid, warnings };
  const checks = checkGroups(
    all.map((other) => (other === group ? moved : other)),
    accounts,
  );
  return isRefuted(moved, accounts, checks) ? { ...moved, use: false } : moved;
}

/** Unticks what its account speaks against; then that speaks against the next month too. */
function withoutRefuted(groups: PreviewGroup[], accounts: Accounts): PreviewGroup[] {
  const checks = checkGroups(groups, accounts);
  const refuted = new Set(
    groups.filter((group) => group.use && isRefuted(group, accounts, checks)),
  );
  if (refuted.size === 0) return groups;
  return withoutRefuted(
    groups.map((group) => (refuted.has(group) ? { ...group, use: false } : group)),
    accounts,
  );
}

function isRefuted(group: PreviewGroup, accounts: Accounts, checks: GroupChecks): boolean {
  const target = targetOf(group, accounts);
  // The sums would be posted as they are.
  const isOtherCurrency = group.isCurrencyRead && target !== undefined && target.cur !== group.cur;
  return isOtherCurrency || checks.get(group)?.doubt !== undefined;
}
