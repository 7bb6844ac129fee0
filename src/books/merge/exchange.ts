import type { DriveReply } from "../../core/host/driveBridge.ts";
import { chunkHash } from "../../core/storage/chunks.ts";
import { type MergeRules, mergeSnapshots } from "./mergeSnapshots.ts";
import { readSnapshot, type SyncSnapshot, snapshotText } from "./syncSnapshot.ts";

/** This device's side of a synchronisation. */
export interface SyncDevice {
  /** The newest books: the same object until something in them changes. */
  snapshot: () => SyncSnapshot;
  /** Takes over what a merge brought; false when it has no room. */
  take: (merged: SyncSnapshot, ours: SyncSnapshot) => boolean;
  /** Why the books may not be joined with those of the Drive now; "" when they may. */
  refusal: (theirs?: SyncSnapshot) => Promise<string>;
}

/** The hidden file in the user's Drive. */
export interface SyncDrive {
  get: () => Promise<DriveReply>;
  put: (text: string) => Promise<DriveReply>;
}

/** What the last good run left behind: while both sides are as they were, there is nothing to do. */
export interface LastExchange {
  ours?: SyncSnapshot;
  /** Hash of the file's text: the text itself would double the memory that the books take. */
  file?: string;
}

/** A code of the host, "damaged", "full", or "refused" with the device's own sentence. */
export type ExchangeResult = { ok: true } | { ok: false; reason: string; text?: string };

const failed = (reason: string): ExchangeResult => ({ ok: false, reason });
const refused = (text: string): ExchangeResult => ({ ok: false, reason: "refused", text });

/**
 * Fetches the shared file, joins it with the books and writes back what it lacks. `isRewriting` puts our books in the
 * place of a file that cannot be read.
 */
export async function exchange(
  device: SyncDevice,
  drive: SyncDrive,
  rules: MergeRules,
  last: LastExchange,
  isRewriting = false,
): Promise<ExchangeResult> {
  const early = await device.refusal();
  if (early) return refused(early);
  const { ok, err, found, text = "" } = await drive.get();
  if (!ok) return failed(err || "x");
  const file = found && !isRewriting ? chunkHash(text) : undefined;
  if (file && file === last.file && device.snapshot() === last.ours) return { ok: true };

  const theirs = file ? read(text, rules) : undefined;
  if (file && !theirs) return failed("damaged");
  const refusal = await device.refusal(theirs);
  if (refusal) return refused(refusal);

  // From here to the end of the merge in one turn: nothing may change the books in between.
  const ours = device.snapshot();
  // A page that ended at once may have kept the mark of a removal and not the removal: the first run looks for that.
  const merge = theirs && mergeSnapshots(ours, theirs, rules, last.ours !== undefined);
  if (merge?.isNewToUs && !device.take(merge.snapshot, ours)) return failed("full");
  const joined = device.snapshot();
  if (merge && !merge.isNewToThem) {
    Object.assign(last, { ours: joined, file });
    return { ok: true };
  }
  const written = snapshotText(joined);
  const reply = await drive.put(written);
  if (!reply.ok) return failed(reply.err || "x");
  Object.assign(last, { ours: joined, file: chunkHash(written) });
  return { ok: true };
}

function read(text: string, rules: MergeRules): SyncSnapshot | undefined {
  try {
    return readSnapshot(JSON.parse(text), Object.keys(rules));
  } catch {
    return undefined; // told as a damaged file
  }
}
