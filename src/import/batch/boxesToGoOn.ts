import type { CashBox } from "../../core/records/cash.ts";
import type { ImportedFileRecord, ImportRow } from "../../core/records/imports.ts";
import type { Party } from "../../core/records/party.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { netOf } from "../balanceCheck.ts";
import { isHeld, type KeyCounts, keysOf, knownRows, rowsBeyond, withRows } from "../knownRows.ts";
import { countRows } from "../readingNotes.ts";
import { beginOf, byDay, type End, endOf, endOfAccount, endsBefore } from "./goesOn.ts";
import type { Draft, PreviewGroup } from "./previewGroup.ts";

type Account = Party | CashBox;

/** What a cash box holds, with the books before. */
interface Content {
  keys: KeyCounts;
  end: End;
}

/**
 * The cash boxes in which books go on without a question: next month's, or the same one that has grown. Of the boxes to which
 * such files went, it is the only one that then holds what the book ends with. Several books count as if they came one after
 * the other. A branch may begin with the same change in its drawer: a second file of one name with a round sum is asked
 * about, and so are two books that both go on where the box ends.
 */
export function boxesToGoOn(
  books: readonly Draft[],
  saved: readonly ImportedFileRecord[],
): ReadonlyMap<PreviewGroup, Account> {
  const found = new Map<PreviewGroup, Account>();
  const filled = new Map<Account, Content>();
  const contested = new Set<Account>();
  const cash = books.filter(({ group }) => group.kind === "cash");
  for (const draft of cash.sort((a, b) => byDay(a.group, b.group))) {
    const { group: book, files } = draft;
    const [likely = [], ...others] = files.map(({ holders, homes }) =>
      holders.length > 0 ? homes.filter((home) => holders.includes(home)) : homes,
    );
    const [fit, other] = likely.flatMap((box) => {
      if (!others.every((boxes) => boxes.includes(box))) return [];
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
    const isCopy = book.fl.some((file) => /\(\p{Nd}+\)/u.test(file));
    if (isNew && isCopy && beginOf(book).balance % 50 === 0) continue;
    found.set(book, box);
    filled.set(box, { keys: withRows(content.keys, fresh), end: endOf(book) });
  }
  return new Map([...found].filter(([, box]) => !contested.has(box)));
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
