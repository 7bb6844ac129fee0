import { readSyncMeta } from "../../core/records/backup.ts";
import type { Due } from "../../core/records/due.ts";
import type { Cheque, WeighTicket } from "../../core/records/money.ts";
import type { Deal } from "../../core/records/trade.ts";
import { isRemoved } from "../merge/mergeRecords.ts";
import type { Books } from "../storeList.ts";

/** What becomes of a line when two devices wrote it in different ways, or one of them took its thing away. */
export interface SettledLine<Thing = unknown> {
  /** The thing's list, by its field in the backup text. */
  list?: string;
  /** Whether the thing still says so; without it every line stands. */
  stands?: (thing: Thing, lineId: string, placeId: string) => boolean;
  /** The account, box or item that the thing names: of several with this line it keeps it, else the first by id. */
  place?: (thing: Thing) => string | undefined;
  /** It can't outlive its thing. */
  goesAlong?: boolean;
}

const of = <Thing>(list: string, rules: Omit<SettledLine<Thing>, "list">) =>
  ({ list, ...rules }) as SettledLine;

/** Every kind of line, and of item, that is made from an older thing. Its id is the kind and the thing's id. */
const settledLines = {
  "chq-e": of<Cheque>("chq", { stands: ({ st }) => st !== "b", place: ({ party }) => party }),
  "chq-c": of<Cheque>("chq", {
    stands: ({ st, box }, _, boxId) => st !== "b" && (box === undefined || box === boxId),
  }),
  "due-e": of<Due>("due", {
    stands: ({ posted }) => posted !== false,
    place: ({ party }) => party,
  }),
  "deal-s": of<Deal>("deals", { place: ({ cust }) => cust }),
  "deal-b": of<Deal>("deals", { place: ({ sup }) => sup }),
  "mv-deal-i": {},
  "mv-deal-o": {},
  "i-deal": {},
  "wgh-e": of<WeighTicket>("wgh", {
    stands: ({ eid }, lineId) => (eid ?? lineId) === lineId,
    place: ({ pid }) => pid,
    goesAlong: true,
  }),
  "mv-wgh": of<WeighTicket>("wgh", { place: ({ iid }) => iid, goesAlong: true }),
  "i-wgh": {},
  "asg-p": { goesAlong: true },
  "asg-c": { goesAlong: true },
  sal: {},
} satisfies Record<string, SettledLine>;

export type SettledKind = keyof typeof settledLines;

export const settledLineId = (kind: SettledKind, thingId: string) => `${kind}-${thingId}`;

/**
 * Id of a line that settles, clears or posts an older thing: made from that thing's id, so that two devices which both
 * did it while apart wrote the same line. After an undoing the next run has a mark of its own: under the old id the line
 * would meet its own removal on another device.
 */
export function settledId({ sync }: Books, kind: SettledKind, thingId: string): string {
  const { tomb } = readSyncMeta(sync);
  let id = settledLineId(kind, thingId);
  for (let run = 2; isRemoved(tomb, id); run++) id = settledLineId(kind, `${run}-${thingId}`);
  return id;
}

const pattern = new RegExp(`^(${Object.keys(settledLines).join("|")})-(?:\\d+-)?(.+)$`);

/** The thing that such a line settles, and what holds for the line; nothing for all others. */
export function settledThingOf(lineId: string) {
  const [, kind, thingId] = pattern.exec(lineId) ?? [];
  if (!kind || !thingId) return undefined;
  const rule: SettledLine = settledLines[kind as SettledKind];
  return { kind: kind as SettledKind, thingId, rule };
}
