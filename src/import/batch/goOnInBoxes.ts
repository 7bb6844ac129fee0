import type { ImportedFileRecord, ImportRow } from "../../core/records/imports.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { netOf } from "../balanceCheck.ts";
import {
  type Account,
  isHeld,
  type KeyCounts,
  keysOf,
  knownRows,
  rowsBeyond,
  withRows,
} from "../knownRows.ts";
import { countRows } from "../readingNotes.ts";
import { isNumbered } from "../sheetName.ts";
import { beginOf, byDay, type End, endOf, endOfAccount, endsBefore } from "./goesOn.ts";
import type { Draft } from "./joinReadings.ts";
import type { PreviewGroup } from "./previewGroup.ts";

/** What a cash box holds, with the books before. */
interface Content {
  keys: KeyCounts;
  end: End;
}

/**
 * Sends cash books on in their box without a question: next month's, or the same one that has grown. Of the boxes to which
 * such files went, it is the only one that then holds what the book ends with. Several books count as if they came one after
 * the other. A branch may begin with the same change in its drawer: a second file of one name with a round sum is asked
 * about, and so are two books that both go on where the box ends.
 */
export function goOnInBoxes(
  drafts: readonly Draft[],
  saved: readonly ImportedFileRecord[],
): Draft[] {
  const found = new Map<Draft, Account>();
  const filled = new Map<Account, Content>();
  const contested = new Set<Account>();
  const books = drafts.filter(({ group }) => group.kind === "cash");
  for (const draft of books.sort((a, b) => byDay(a.group, b.group))) {
    const { group: book } = draft;
    const [fit, other] = likelyBoxes(draft).flatMap((box) => {
      const own = { keys: keysOf(box, "cash"), end: endOfAccount(box, "cash") };
      const content = filled.get(box) ?? own;
      const fresh = freshIn(book, content);
      if (isNext(book, fresh, content)) return [{ box, fresh, content }];
      if (fresh.length > 0 && isNext(book, freshIn(book, own), own)) contested.add(box);
      return [];
    });
    if (!fit || other || !isWhole(draft, fit.box, saved)) continue;
    const { box, fresh, content } = fit;
    const isNew = fresh.length === book.rows.length;
    if (isNew && book.fl.some(isNumbered) && beginOf(book).balance % 50 === 0) continue;
    found.set(draft, box);
    filled.set(box, { keys: withRows(content.keys, fresh), end: endOf(book) });
  }
  return drafts.map((draft) => {
    const box = found.get(draft);
    return box && !contested.has(box)
      ? { ...draft, group: { ...draft.group, pid: box.id }, isSure: true }
      : draft;
  });
}

/** Those to which all its files may have gone, if it was not named after its box. */
function likelyBoxes({ group, files }: Draft): readonly Account[] {
  const isNamed = group.pid !== "new" && files.every(({ holders }) => holders.length === 0);
  const [first = [], ...others] = files.map(({ holders, homes }) =>
    holders.length > 0 ? homes.filter((home) => holders.includes(home)) : homes,
  );
  return isNamed ? [] : first.filter((box) => others.every((boxes) => boxes.includes(box)));
}

/** Of a thousand boxes few have any of its lines. */
const freshIn = ({ rows }: PreviewGroup, { keys }: Content) =>
  [rows[0], rows.at(-1)].some((row) => row && isHeld(row, keys)) ? rowsBeyond(rows, keys) : rows;

function isNext(book: PreviewGroup, fresh: readonly ImportRow[], { end }: Content) {
  const moved = sumBy(fresh, (row) => netOf(row, "cash"));
  return endsBefore(end, { balance: round2(endOf(book).balance - moved), line: fresh[0] });
}

/** The box has all that its last file brought: a line that was deleted there would come back. */
const isWhole = ({ files }: Draft, box: Account, saved: readonly ImportedFileRecord[]) =>
  files.every(({ reading }) => {
    const rows = [...knownRows(reading.rows, keysOf(box, "cash"))];
    const last = saved.find(
      ({ pid, sheet }) => pid === box.id && (!sheet || sheet === reading.sheet),
    );
    return rows.length === 0 || last?.read === countRows({ ...reading, rows });
  });
