import { firstNames } from "../../core/values/firstNames.ts";
import { dayNumber } from "../../core/values/recordDays.ts";
import { itemStock } from "../../core/values/stock.ts";
import { findStockItem } from "../../core/values/stockPosting.ts";
import { netOf } from "../balanceCheck.ts";
import { type Account, keysOf, rowKey, rowsBeyond } from "../knownRows.ts";
import { lastingName } from "../namedAccount.ts";
import type { Doubt } from "../readers/doubts.ts";
import { countRows } from "../readingNotes.ts";
import { withoutTime } from "../sheetName.ts";
import { countSource, sourceOf } from "./earlierAccount.ts";
import { accountsToContinue, byDay, dayOf, goesOn } from "./goesOn.ts";
import { targetOf } from "./groupCheck.ts";
import type { Draft } from "./joinReadings.ts";
import type { Placed } from "./placeReading.ts";
import type { Accounts, PreviewGroup } from "./previewGroup.ts";

/** Why a group comes unticked: its lines may stand in the books already, or in another group. */
export function groupDoubts(drafts: readonly Draft[], accounts: Accounts): (Doubt | undefined)[] {
  const twins = twinsOf(drafts);
  const groups = drafts.map(({ group }) => group);
  const begun = newAccounts(groups.filter((_, place) => !twins[place]));
  return drafts.map(
    (draft, place) =>
      twins[place] ??
      sequelDoubt(draft, groups, accounts) ??
      monthDoubt(draft, begun) ??
      countDoubt(draft, accounts) ??
      savedDoubt(draft, accounts) ??
      heldDoubt(draft),
  );
}

/** Of each new account the earliest file, by the name that stays. */
const newAccounts = (groups: readonly PreviewGroup[]): ReadonlyMap<string, PreviewGroup> =>
  new Map(
    groups
      .filter(({ pid }) => pid === "new")
      .sort((a, b) => byDay(b, a))
      .map((group) => [accountKey(group), group]),
  );

function accountKey({ kind, name, rows }: PreviewGroup): string {
  const lasting = lastingName(name, rows);
  return lasting && `${kind} ${lasting}`;
}

/** Another month of a new account: in two of them each would hold a part of the debt. */
function monthDoubt({ group }: Draft, begun: ReadonlyMap<string, PreviewGroup>): Doubt | undefined {
  const key = group.pid === "new" && accountKey(group);
  const first = key ? begun.get(key) : undefined;
  return first && first !== group ? { text: laterText, of: first.name } : undefined;
}

/** The account was found by what it holds, not by its name. */
function heldDoubt({ group: { pid, kind, rows }, files, isSure }: Draft): Doubt | undefined {
  const found = isSure ? [] : files.flatMap(({ holders }) => (holders.length > 1 ? [] : holders));
  const other = found.find(({ id }) => id !== pid);
  // A new account would hold the same again.
  if (other) return { text: sameText, of: other.name };
  const hasMore = found.some((account) => rowsBeyond(rows, keysOf(account, kind)).length > 0);
  return hasMore ? { text: moreText } : undefined;
}

/** What was counted lies here already: it would double. No delivery brings just what there is of most goods. */
function countDoubt({ group, files }: Draft, { items }: Accounts): Doubt | undefined {
  if (group.kind !== "stk") return undefined;
  let same = 0;
  const held = group.rows.flatMap(({ t, qi }) => {
    const item = findStockItem(items, undefined, t);
    const stock = item ? itemStock(item) : 0;
    if (stock === qi) same++;
    return item && stock > 0 ? item.name : [];
  });
  const isCount =
    files.some(({ reading }) => sourceOf(reading) === countSource) ||
    (same > 1 && same > group.rows.length / 2 && !files.some(isSaved));
  return isCount && held.length > 0
    ? {
        text: countText,
        of: firstNames(held),
      }
    : undefined;
}

/** Its files were saved before, with as many rows, or it is a stock list like one that was. */
function savedDoubt(draft: Draft, accounts: Accounts): Doubt | undefined {
  const { group, files } = draft;
  const target = targetOf(group, accounts);
  // A new account and the stock would take all of it again.
  const isAgain = target ? files.every(isSaved) && !hasNews(draft, target) : files.some(isSaved);
  if (!isAgain) return undefined;
  return group.kind === "stk"
    ? { text: "قايمة زي دي اتضافت قبل كده، والكميات هتتجمع عليها" }
    : { text: "الملف ده اتستورد قبل كده" };
}

const isSaved = (file: Placed) => isSame(file) || isNextList(file);

/**
 * A new month's sheet, the cash book of a new day and a bank's last thirty days often have the name and the length of the last
 * one. Of lines that the account has in part only those of later days are new: the others were deleted there.
 */
function hasNews({ group: { kind, rows }, files }: Draft, account: Account): boolean {
  const fresh = rowsBeyond(rows, keysOf(account, kind));
  const lastTime = Math.max(...files.map(({ earlier: [last] }) => last?.at ?? 0));
  const lastDay = dayNumber(new Date(lastTime));
  return fresh.length === rows.length || fresh.some((row) => dayOf(row) > lastDay);
}

const isSame = ({ reading, earlier }: Placed) =>
  earlier.some(
    ({ file, sheet, read }) =>
      file === reading.file && sheet === reading.sheet && read === countRows(reading),
  );

/** Next month's stock list has the same goods and some more. Who added a second one brings deliveries. */
const isNextList = ({ reading, earlier }: Placed) =>
  reading.kind === "stk" &&
  new Set(earlier.filter(({ kd }) => kd === "stk").map(({ bid }) => bid)).size === 1;

/** For each whose rows all stand in another one too; of two equal ones the later. */
function twinsOf(drafts: readonly Draft[]): (Doubt | undefined)[] {
  const holders = new Map<string, number[]>();
  const keys = drafts.map(({ group: { kind, rows } }, place) => {
    const own = new Set(rows.map((row) => `${kind} ${rowKey(row)}`));
    for (const key of own) {
      const known = holders.get(key);
      if (known) known.push(place);
      else holders.set(key, [place]);
    }
    return own;
  });
  // Many customers may owe the same fee. What has several sums and no account yet may be one more copy of a statement.
  const owners = drafts.map(({ group: { pid, doubtful, name, kind, rows } }) => {
    const sums = new Set(rows.map((row) => Math.abs(netOf(row, kind))));
    return pid === "new" || doubtful ? sums.size === 1 && withoutTime(name) : pid;
  });
  return keys.map((own, place) => {
    const [first = ""] = own;
    const sharing = holders.get(first) ?? [];
    const twin = sharing.find((other) => {
      const others = keys[other]!;
      if (other === place || (others.size === own.size && other > place)) return false;
      // Of only two, one may have the other's statement.
      if (sharing.length > 2 && owners[place] && owners[place] !== owners[other]) return false;
      return others.size >= own.size && [...own].every((key) => others.has(key));
    });
    return twin === undefined ? undefined : { text: sameText, of: drafts[twin]?.group.name };
  });
}

const sameText = "نفس الحركات موجودة في";
export const moreText = "لو ده نفس الحساب علّم عليه، والجديد بس هيتضاف.";
const laterText = "لو حساب لوحده علّم عليه، ولو تكملة استورده تاني بعد ما تحفظ:";
// Told to join them, a user may write the other's name on the new account.
const chooseText = "لو حساب لوحده علّم عليه، ولو تكملة دوس «غيّر الحساب» واختار:";

const countText = "لو ده جرد، سجله من «جرد مخزن». هنا الكميات هتتجمع على رصيد:";

/** Who chooses an account, or another warehouse, has answered these. */
export const accountQuestions: readonly string[] = [moreText, laterText, chooseText, countText];

/** It goes on with another group or with an account: in two accounts its balance would count twice. */
function sequelDoubt(
  { group, files }: Draft,
  groups: readonly PreviewGroup[],
  accounts: Accounts,
): Doubt | undefined {
  if (group.pid !== "new" || !group.opening) return undefined;
  const place = groups.indexOf(group);
  const last = groups.find((other, at) => other !== group && (goesOn(other, group) ?? at < place));
  const target = last && targetOf(last, accounts);
  if (last && !target) return { text: laterText, of: last.name };
  const homes = new Set(files.flatMap((file) => file.homes));
  const likely = target ? [target] : accountsToContinue(group, [...homes], accounts.boxes);
  return likely.length > 0
    ? { text: chooseText, of: firstNames(likely.map(({ name }) => name)) }
    : undefined;
}
