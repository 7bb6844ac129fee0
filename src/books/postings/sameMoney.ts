import type { CashBox, CashEntry } from "../../core/records/cash.ts";
import type { LedgerEntry, Party } from "../../core/records/party.ts";
import { dueOfLine } from "../../core/values/dues.ts";
import { timeInId } from "../../core/values/ids.ts";
import { partiesOf } from "../partySlots.ts";
import type { Books } from "../storeList.ts";

// Money that went through a box stands in an account too. Deleted in one place, it stays in the other.

/** More than a slow phone with big books takes from the first line of an event to its last. */
const oneEventMs = 2000;

/**
 * Both lines of an event have one time in their ids. Their texts tell less: equal payments come every month, and
 * accounts get new names. An import gives one time to thousands of lines, but those of accounts have no time stamp. What a
 * due brought has the time of its sale, and went through no box.
 */
const isSameMoney = (entry: LedgerEntry, { id, inn, out }: CashEntry) =>
  inn - out === entry.cr - entry.db &&
  entry.ts !== undefined &&
  !dueOfLine(entry.id) &&
  isOneEvent(id, entry.id);

const isOneEvent = (id: string, otherId: string) =>
  Math.abs((timeInId(id) ?? Number.NaN) - (timeInId(otherId) ?? Number.NaN)) < oneEventMs;

export const boxWithMoney = ({ cash }: Books, entry: LedgerEntry): CashBox | undefined =>
  cash.find(({ e }) => e.some((line) => isSameMoney(entry, line)));

/** Goods that the cashier sold on this line: they left the stock under an id of their own, and don't follow it. */
export const hasTillGoods = ({ items }: Books, { id, t, qo }: LedgerEntry): boolean =>
  items.some(
    ({ name, m }) =>
      t === `كاشير - ${name}` && m.some((move) => move.qo === qo && isOneEvent(move.id, id)),
  );

export const accountWithMoney = (
  { slot1, slot2, slot3 }: Books,
  line: CashEntry,
): Party | undefined =>
  partiesOf(slot1, slot2, slot3).all.find(({ e }) => e.some((entry) => isSameMoney(entry, line)));
