import { loadKey, noValue, stateOf } from "./chunkStore.ts";
import { localStore } from "./localStore.ts";
import { scheduleWrite } from "./oneWrite.ts";
import { parseStored } from "./storedValue.ts";
import { removeWithNextWrite } from "./textMirror.ts";

/**
 * What was entered while a store's own records could not be read. It lies apart from them until they can be read again
 * or a restore takes their place. `names` are the records that were entered or changed since.
 */
export interface LateCopy {
  value: unknown;
  names: string[];
}

const lateKey = (key: string) => `${key}.late`;

/** In the small storage while it has room, else in the database beside the unreadable records. */
export function keepLateCopy(key: string, { value, names }: LateCopy): void {
  const place = lateKey(key);
  const isInDatabase = stateOf(place).latest !== undefined;
  if (
    !isInDatabase &&
    localStore.set(place, JSON.stringify(names)) &&
    localStore.set(key, JSON.stringify(value))
  )
    return;
  scheduleWrite(place, { value, names });
}

export async function loadLateCopy(key: string): Promise<LateCopy | undefined> {
  const place = lateKey(key);
  try {
    const stored = await loadKey(place);
    if (stored.found) return stored.value as LateCopy;
  } catch {
    // Without a database the copy can only lie in the small storage.
  }
  const names = parseStored<string[]>(localStore.get(place) ?? "", []);
  const copy = parseStored<unknown>(localStore.get(key) ?? "", undefined);
  return names && copy && { value: copy.value, names: names.value };
}

/**
 * The copy goes with the very write that stores its records elsewhere. Left behind, it would bring them back over newer
 * ones; gone too early, they would be lost.
 */
export function dropLateCopy(key: string): void {
  const place = lateKey(key);
  if (localStore.get(place) !== null) [key, place].forEach(removeWithNextWrite);
  scheduleWrite(place, noValue);
}
