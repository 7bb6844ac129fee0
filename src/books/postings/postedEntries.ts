import type { WeighTicket } from "../../core/records/money.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import { timeInId } from "../../core/values/ids.ts";
import { round2 } from "../../core/values/numbers.ts";
import { quantityOf } from "../../money/weighbridge/weighTexts.ts";
import { changeParty, findParty } from "../partySlots.ts";
import type { Books } from "../storeList.ts";
import { binned, changeBinned } from "./binned.ts";
import { type AcceptedPosting, inTurn, type Refusal, refuse } from "./posting.ts";

export const archivedText =
  "الحركة دي في الأرشيف. رجّع الأرشيف الأول من النسخ الاحتياطي وبعدين جرّب تاني.";

/**
 * Changes the lines that an earlier posting wrote in an account. An account in the recycle bin is changed there,
 * for it may come back; lines that lie in the archive are out of reach, so the whole posting is refused.
 */
export function changePostedEntries(
  books: Books,
  partyId: string | undefined,
  ids: readonly string[],
  change: (entries: LedgerEntry[], party: Party) => LedgerEntry[],
): Pick<AcceptedPosting, "ok" | "changes"> | Refusal {
  const party = findAccount(books, partyId);
  if (!party) return { ok: true, changes: {} };
  if (ids.some((id) => isArchived(party, id, books))) return refuse(archivedText);

  const e = change(party.e, party);
  if (e.length === party.e.length && e.every((entry, i) => entry === party.e[i]))
    return { ok: true, changes: {} };
  const changed = { ...party, e };
  if (findParty(books, party.id))
    return { ok: true, changes: changeParty(books, party.id, () => changed) };
  const bin = changeBinned(books.bin, "party", (row) => (row.c === party ? { c: changed } : row));
  return { ok: true, changes: { bin } };
}

/** Takes the lines back, also one that lies in the recycle bin by itself. */
export function removePostedEntries(
  books: Books,
  partyId: string | undefined,
  ids: readonly string[],
) {
  const account = changePostedEntries(books, partyId, ids, (entries) =>
    entries.filter(({ id }) => !ids.includes(id)),
  );
  if (!account.ok) return account;
  const changes = inTurn(
    books,
    () => account.changes,
    ({ bin }) => ({
      bin: changeBinned(bin, "ledger", (row) => (ids.includes(row.e.id) ? undefined : row)),
    }),
  );
  return { ok: true, changes } as const;
}

/** A party, or what the recycle bin holds of it. */
export function findAccount(books: Books, partyId: string | undefined): Party | undefined {
  const live = findParty(books, partyId);
  if (live || !partyId) return live;
  return binned(books.bin, "party").find(({ c }) => c.id === partyId)?.c;
}

/** What the goods of a line come to. On its other side may stand what was paid for them. */
export const goodsValue = ({ db, cr, qi }: LedgerEntry) => (qi > 0 && cr) || db || cr;

/** What a unit of a line's goods costs. An amount that was corrected alone leaves the old price beside it. */
export function unitPrice(line: LedgerEntry): number {
  const [value, quantity] = [goodsValue(line), line.qi + line.qo];
  if (!(quantity > 0) || round2(quantity * line.p) === value) return line.p;
  return Math.round((value / quantity) * 10_000) / 10_000;
}

/** The line of a weighing. Without its quantity it still stands for all that was weighed. */
export const weighedLine = (line: LedgerEntry, ticket: WeighTicket): LedgerEntry =>
  line.qi + line.qo > 0
    ? line
    : { ...line, [ticket.dir === "in" ? "qi" : "qo"]: quantityOf(ticket) };

/** Gone from the account, which holds the carried balance of a year that the line may belong to. */
function isArchived({ id: partyId, e }: Party, entryId: string, { archive, bin }: Books): boolean {
  if (e.some(({ id }) => id === entryId)) return false;
  // Deleted there by hand, it is gone too.
  if (binned(bin, "ledger").some((row) => row.e.id === entryId)) return false;
  const time = timeInId(entryId);
  // A line is often written in January for the December before.
  const year = time === undefined ? 0 : new Date(time).getFullYear() - 1;
  return archive.some(
    (block) => year <= block.to && e.some(({ id }) => id === `e-arch-${block.id}-${partyId}`),
  );
}
