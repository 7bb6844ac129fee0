import type { ImportedFileRecord } from "../../core/records/imports.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { countRows } from "../readingNotes.ts";
import { sourceOf } from "./earlierAccount.ts";
import { goOnInBoxes } from "./goOnInBoxes.ts";
import { checkGroups, type GroupChecks, targetOf } from "./groupCheck.ts";
import { doubtsLeft, groupDoubts } from "./groupDoubts.ts";
import { joinReadings } from "./joinReadings.ts";
import { placeReading } from "./placeReading.ts";
import type { Accounts, Grouping, PreviewGroup } from "./previewGroup.ts";
import type { ImportReading } from "./readFile.ts";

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
  const joined = Array.from(groupBy(placed, ({ key }) => key).values(), (files) =>
    joinReadings(files, grouping, accounts),
  ).filter(({ group }) => countRows(group) > 0);
  const drafts = goOnInBoxes(joined, saved);
  const doubts = groupDoubts(drafts, accounts);
  const groups = drafts.map(({ group }, place) => {
    const all = [group.warnings, doubts[place] ?? []].flat();
    const texts = all.map(({ text }) => text);
    const warnings = all.filter(({ text }, at) => texts.indexOf(text) === at);
    return { ...group, warnings, use: group.use && warnings.length === 0 };
  });
  return withoutRefuted(groups, accounts);
}

/**
 * The group with another account. Whoever chooses one wants it saved: it is ticked, unless the account doesn't go with the
 * file or something else speaks against it.
 */
export function withTarget(
  group: PreviewGroup,
  pid: string,
  accounts: Accounts,
  all: readonly PreviewGroup[] = [group],
): PreviewGroup {
  const warnings = doubtsLeft({ ...group, pid }, accounts);
  const use = group.use || (warnings.length === 0 && !group.isGuess);
  const moved = { ...group, pid, warnings, use };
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
