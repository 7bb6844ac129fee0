import type { CashBox } from "../../core/records/cash.ts";
import type { ImportedFileRecord } from "../../core/records/imports.ts";
import { mainWarehouse } from "../../core/records/settings.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { remember, rememberLast } from "../../core/values/remember.ts";
import { normalizeArabicKey } from "../../core/values/textKeys.ts";
import type { Account } from "../knownRows.ts";
import type { Proposal } from "../namedAccount.ts";
import { earlierAccounts, sourceOf } from "./earlierAccount.ts";
import { partyOfFile } from "./partyOfFile.ts";
import type { Accounts, Grouping, GroupingMode } from "./previewGroup.ts";
import type { ImportReading } from "./readFile.ts";

/** A reading, and where it may belong. */
export interface Placed {
  reading: ImportReading;
  proposal: Proposal;
  /** Readings of one key are one group. */
  key: string;
  /** The accounts that were found by what they hold, not by their name. */
  holders: readonly Account[];
  /** What the log holds of such files, and the accounts to which they went, or cash boxes of their name. */
  earlier: readonly ImportedFileRecord[];
  homes: readonly Account[];
}

export function placeReading(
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

/** The account that a reading goes to at first. */
function proposeTarget(
  reading: ImportReading,
  { parties, boxes }: Accounts,
  earlier: readonly ImportedFileRecord[],
): Proposal {
  const { kind, name } = reading;
  if (kind === "led") return partyOfFile(reading, parties, earlier);
  if (kind === "stk") return { id: mainWarehouse.id, isClear: true };
  const key = normalizeArabicKey(name);
  const box = boxes.find((one) => normalizeArabicKey(one.name) === key);
  return { id: box?.id ?? "new", isClear: true };
}

/** No log tells of a box that another device filled, or that is kept by hand: it bears the name of its books. */
const boxesBySource = remember((boxes: readonly CashBox[]) =>
  groupBy(boxes, ({ name }) => sourceOf({ file: name })),
);

/** Worked out once for all files of one name: a thousand may come. */
const accountsOf = rememberLast((files: readonly ImportedFileRecord[], known: readonly Account[]) =>
  [...new Set(files.map(({ pid }) => pid))].flatMap((id) => findRecord(known, id) ?? []),
);
