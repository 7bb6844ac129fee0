import { mainWarehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { firstNames } from "../../core/values/firstNames.ts";
import { dayNumber } from "../../core/values/recordDays.ts";
import { itemStock, warehouseStock } from "../../core/values/stock.ts";
import { findStockItem } from "../../core/values/stockPosting.ts";
import { netOf } from "../balanceCheck.ts";
import { type Account, dayOf, keysOf, rowKey, rowsBeyond } from "../knownRows.ts";
import { lastingName } from "../namedAccount.ts";
import type { Doubt } from "../readers/doubts.ts";
import { countRows } from "../readingNotes.ts";
import { withoutTime } from "../sheetName.ts";
import { accountsToContinue, byDay, goesOn } from "./goesOn.ts";
import { targetOf } from "./groupCheck.ts";
import type { Draft } from "./joinReadings.ts";
import type { Placed } from "./placeReading.ts";
import type { Accounts, PreviewGroup } from "./previewGroup.ts";
import { summaryText } from "./readFile.ts";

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

/** A count and next month's list tell of all that lies here; so does what comes near the quantities of most goods. */
function countDoubt({ group, files }: Draft, { items }: Accounts): Doubt | undefined {
  const held = heldGoods(group, items);
  const near = held.filter(({ stock, qi }) => Math.abs(stock - qi) <= qi / 5).length;
  const isOfAll =
    near > Math.max(1, group.rows.length / 2) ||
    files.some((file) => isCount(file) || isNextList(file));
  return isOfAll ? addingDoubt(held) : undefined;
}

const addingDoubt = (held: readonly { name: string }[]): Doubt | undefined =>
  held.length > 0 ? { text: countText, of: firstNames(held.map(({ name }) => name)) } : undefined;

/** The goods of a stock list that lie in its warehouse already. */
function heldGoods({ kind, pid, rows }: PreviewGroup, items: readonly StockItem[]) {
  if (kind !== "stk") return [];
  // Every list goes there until another one is chosen.
  const stockOf = (item: StockItem) =>
    pid === mainWarehouse.id ? itemStock(item) : warehouseStock(item, pid);
  return rows.flatMap(({ t, names = [t], qi }) => {
    const item = names.map((name) => findStockItem(items, undefined, name)).find(Boolean);
    const stock = item ? stockOf(item) : 0;
    return item && stock > 0 ? { name: item.name, stock, qi } : [];
  });
}

/** Its files were saved before, with as many rows. */
function savedDoubt(draft: Draft, accounts: Accounts): Doubt | undefined {
  const { group, files } = draft;
  const target = targetOf(group, accounts);
  // A new account and the stock would take all of it again.
  const isAgain = target ? files.every(isSame) && !hasNews(draft, target) : files.some(isSame);
  return isAgain ? { text: "الملف ده اتستورد قبل كده" } : undefined;
}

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

// No phrases: a word of names.
const isCount = ({ reading }: Placed) => /(?<!\p{L})(?:ال)?جرد(?!\p{L})/u.test(reading.name);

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
      // What a summary repeats comes in, and the summary not.
      if (drafts[other]!.group.warnings.some(({ text }) => text === summaryText)) return false;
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

const countText = "لو ده جرد، سجله من «جرد واقتراح شراء». هنا الكميات هتتجمع على رصيد:";

/** Who chooses an account has answered these. */
const accountQuestions: readonly string[] = [moreText, laterText, chooseText];

/** What still speaks against a group for which another account or warehouse was chosen. */
export const doubtsLeft = (group: PreviewGroup, { items }: Accounts): Doubt[] =>
  group.warnings.flatMap((doubt) => {
    if (doubt.text === countText) return addingDoubt(heldGoods(group, items)) ?? [];
    return accountQuestions.includes(doubt.text) ? [] : doubt;
  });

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
