import { chunkHash } from "./chunks.ts";
import { readRecord } from "./database.ts";
import { hasWaitingTexts, keepText, localStore } from "./localStore.ts";
import { booksAreOurs } from "./pageLock.ts";
import { isOnlyLocal } from "./trifles.ts";

// Browsers bring local storage to the disk up to a minute late, the database at once. So the database holds the same
// texts, stored in one transaction with everything else that an event changed, and both hold a running number. At a
// start at which the numbers differ, local storage came to the disk too late or too early: the database's texts count.
// Where they are the same, local storage's do: an older version may have written them.

/** Stored beside the texts: their number, and the hash of each. */
interface Contents {
  n: number;
  hs: Readonly<Record<string, string>>;
  /** The mark of the last page without the database whose texts were taken over. */
  after?: string | undefined;
}

/** What one transaction brings to the database's texts; undefined removes one. */
export interface TextWrite {
  texts: ReadonlyMap<string, string | undefined>;
  contents: Contents;
  /** Local storage holds the very same: it has the number already. */
  isLevel: boolean;
}

const contentsName = "texts";
const textName = (key: string) => `text:${key}`;
const numberKey = "acct.run.v1";
/** In the place of the number while an event's texts are being written; one letter fits into a full local storage. */
const underWay = "-";

/** What the database holds; nothing until it was read, or when it can't be. */
let contents: Contents | undefined;
let isUnreadable = false;
/** Local storage holds what the database does, but for the changed texts: from then on the number follows each change. */
let isLevel = false;
let lastNumber = 0;
const changed = new Set<string>();
/** Texts that local storage gives up only when the database has done so. */
const leaving = new Set<string>();

/** Before a text changes in local storage. True when the database has to hear of it. */
export function noteText(key: string): boolean {
  if (!key.startsWith("acct.") || isOnlyLocal(key) || leaving.has(key)) return false;
  if (isUnreadable) noteAlone(key);
  else if (isLevel && changed.size === 0) localStore.set(numberKey, underWay);
  changed.add(key);
  return !isUnreadable;
}

/** The database may have lost them all. */
export function noteAllTexts(): void {
  Object.keys(contents?.hs ?? {}).forEach(noteText);
}

/** True when local storage has lost all that the database held. */
export const areTextsGone = () =>
  Object.keys(contents?.hs ?? {}).length > 0 && textKeys().length === 0;

/** A page that can't read the database names behind the number, and the time, what it has changed alone. */
function noteAlone(key: string): void {
  if (changed.has(key)) return;
  const mark = localStore.get(numberKey) ?? underWay;
  localStore.set(
    numberKey,
    `${changed.size === 0 ? `${mark.split(" ")[0]} ${Date.now()}` : mark} ${key}`,
  );
}

/** Removes a text together with what is written next, in no case before it. */
export function removeWithNextWrite(key: string): void {
  changed.add(key);
  leaving.add(key);
}

/** True when the database keeps the texts, also those that local storage has refused. */
export const keepsTexts = () => !isUnreadable;

export const hasChangedTexts = () => contents !== undefined && changed.size > 0;

/** The texts that the next transaction has to hold: the changed ones, and `again` those that may still be refused. */
export function takeTexts(again: Iterable<string>): TextWrite | undefined {
  if (!contents) return undefined;
  for (const key of again) changed.add(key);
  if (changed.size === 0) return undefined;
  const hs = { ...contents.hs };
  const texts = new Map<string, string | undefined>();
  for (const key of changed) {
    const text = leaving.has(key) ? undefined : (localStore.get(key) ?? undefined);
    texts.set(key, text);
    if (text === undefined) delete hs[key];
    else hs[key] = chunkHash(text);
  }
  changed.clear();
  lastNumber++;
  const write = {
    texts,
    contents: { ...contents, n: lastNumber, hs },
    isLevel: isLevel && leaving.size === 0 && !hasWaitingTexts(),
  };
  if (write.isLevel) localStore.set(numberKey, String(lastNumber));
  return write;
}

export function writeTexts(records: IDBObjectStore, write: TextWrite): void {
  for (const [key, text] of write.texts)
    if (text === undefined) records.delete(textName(key));
    else records.put(text, textName(key));
  records.put(write.contents, contentsName);
}

export function textsAreStored(write: TextWrite): void {
  contents = write.contents;
  if (write.isLevel) return;
  for (const [key, text] of write.texts)
    if (text === undefined && leaving.has(key)) {
      localStore.del(key);
      leaving.delete(key);
    }
  isLevel = true;
  const isWhole = changed.size === 0 && !hasWaitingTexts();
  localStore.set(numberKey, isWhole ? String(contents.n) : underWay);
}

export function textsWereRefused({ texts }: TextWrite): void {
  for (const key of texts.keys()) changed.add(key);
}

let comparing: Promise<ReadonlySet<string>> | undefined;

/** Settles when it is known whose texts count; answers the keys of those that the database has put right. */
export const compareTexts = () => (comparing ??= compare());

async function compare(): Promise<ReadonlySet<string>> {
  const corrected = new Set<string>();
  await booksAreOurs();
  try {
    const stored = (await readRecord(contentsName)) as Contents | undefined;
    const known = stored ?? { n: 0, hs: {} };
    const mark = localStore.get(numberKey) ?? "";
    const [number, , ...alone] = mark.split(" ");
    const isLocalNewer = (key: string) =>
      !stored || number === String(known.n) || (mark !== known.after && alone.includes(key));
    for (const key of new Set([...textKeys(), ...Object.keys(known.hs)])) {
      if (changed.has(key) || hashOf(localStore.get(key)) === known.hs[key]) continue;
      if (!isLocalNewer(key) && (await putRight(key))) corrected.add(key);
      changed.add(key);
    }
    contents = alone.length > 0 ? { ...known, after: mark } : known;
    lastNumber = known.n;
    isLevel = changed.size === 0;
    if (isLevel && stored) localStore.set(numberKey, String(known.n));
  } catch {
    // The page works from what local storage has; the stores that can't be read tell the user.
    isUnreadable = true;
    const early = [...changed];
    changed.clear();
    early.forEach(noteText);
  }
  return corrected;
}

/** Takes the database's text; one that the device can't read any more leaves local storage's in its place. */
async function putRight(key: string): Promise<boolean> {
  const text = await readRecord(textName(key)).catch(() => null);
  if (typeof text === "string") keepText(key, text);
  else if (text === undefined) localStore.del(key);
  return text !== null;
}

const hashOf = (text: string | null) => (text === null ? undefined : chunkHash(text));

function textKeys(): string[] {
  try {
    return Object.keys(localStorage).filter((key) => key.startsWith("acct.") && !isOnlyLocal(key));
  } catch {
    return []; // closed to the page
  }
}
