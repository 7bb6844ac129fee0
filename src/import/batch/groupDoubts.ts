import type { CashBox } from "../../core/records/cash.ts";
import type { ImportedFileRecord, ImportKind } from "../../core/records/imports.ts";
import type { Party } from "../../core/records/party.ts";
import { keysOf, knownRows, rowKey } from "../knownRows.ts";
import type { Doubt } from "../readers/doubts.ts";
import type { ReadTable } from "../readers/ledgerRows.ts";
import { countRows, firstNames } from "../readingNotes.ts";
import { accountsToContinue, goesOn } from "./goesOn.ts";
import type { ImportReading } from "./readFile.ts";

/** A group of the preview, with what is known of its files. */
interface Draft {
  group: ReadTable & { kind: ImportKind; name: string; pid: string };
  /** The account that it goes to; none for a new one and for the stock. */
  target: Party | CashBox | undefined;
  files: readonly DraftFile[];
}

interface DraftFile {
  reading: ImportReading;
  /** What the log holds of such files, and the accounts to which they went. */
  earlier: readonly ImportedFileRecord[];
  homes: readonly (Party | CashBox)[];
}

/** Why groups come unticked: their lines may stand in the books already, or in another group. */
export function groupDoubts(drafts: readonly Draft[], boxes: readonly CashBox[]): Doubt[][] {
  const twins = twinsOf(drafts);
  return drafts.map((draft, place) =>
    [savedDoubt(draft), twins[place], sequelDoubt(draft, drafts, boxes)].flatMap(
      (doubt) => doubt ?? [],
    ),
  );
}

/** Its files were saved before, with as many rows, or it is a stock list like one that was. */
function savedDoubt({ group: { kind, rows }, target, files }: Draft): Doubt | undefined {
  const isSaved = (file: DraftFile) => isSame(file) || isNextList(file);
  // A new account and the stock would take all of it again. For a known one a new month's sheet is news. So is the cash
  // book of a new day: it often has the name and the length of the last one.
  const isAgain = target
    ? files.every(isSaved) && knownRows(rows, keysOf(target, kind)).size > 0
    : files.some(isSaved);
  if (!isAgain) return undefined;
  return kind === "stk"
    ? { text: "قايمة زي دي اتضافت قبل كده، والكميات هتتجمع عليها" }
    : { text: "الملف ده اتستورد قبل كده" };
}

const isSame = ({ reading, earlier }: DraftFile) =>
  earlier.some(
    ({ file, sheet, read }) =>
      file === reading.file && sheet === reading.sheet && read === countRows(reading),
  );

/** Next month's stock list has the same goods and some more. Who added a second one brings deliveries. */
const isNextList = ({ reading, earlier }: DraftFile) =>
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
  return keys.map((own, place) => {
    const [first = ""] = own;
    const twin = holders.get(first)?.find((other) => {
      const others = keys[other]!;
      if (other === place || (others.size === own.size && other > place)) return false;
      return others.size >= own.size && [...own].every((key) => others.has(key));
    });
    return twin === undefined
      ? undefined
      : { text: "نفس الحركات موجودة في", of: drafts[twin]?.group.name };
  });
}

export const sequelText = "لو حساب لوحده علّم عليه، ولو تكملة اجمعه مع:";

/** It goes on with another group or with an account: in two accounts its balance would count twice. */
function sequelDoubt(
  draft: Draft,
  drafts: readonly Draft[],
  boxes: readonly CashBox[],
): Doubt | undefined {
  const { group } = draft;
  if (group.pid !== "new" || !group.opening) return undefined;
  const place = drafts.indexOf(draft);
  const last = drafts.find(
    (other, at) => other !== draft && (goesOn(other.group, group) ?? at < place),
  );
  const holders = last
    ? [last.target ?? last.group]
    : accountsToContinue(group, homesOf(draft), boxes);
  return holders.length > 0
    ? { text: sequelText, of: firstNames(holders.map(({ name }) => name)) }
    : undefined;
}

const homesOf = ({ files }: Draft) => [...new Set(files.flatMap(({ homes }) => homes))];
