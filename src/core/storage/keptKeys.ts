import { localStore } from "./localStore.ts";
import { parseStored } from "./storedValue.ts";

const listKey = "acct.kept.v1";
let kept: Set<string> | undefined;

const keptKeys = () =>
  (kept ??= new Set(parseStored<string[]>(localStore.get(listKey) ?? "[]", [])?.value));

/**
 * The small storage remembers which large stores hold records. So a database that the device has emptied to save space
 * is told from a first start.
 */
export function noteKept(key: string, hasRecords: boolean): void {
  const keys = keptKeys();
  if (keys.has(key) === hasRecords) return;
  if (hasRecords) keys.add(key);
  else keys.delete(key);
  // On a full device the next write tries again.
  if (!localStore.set(listKey, JSON.stringify([...keys]))) kept = undefined;
}

export const wasKept = (key: string) => keptKeys().has(key);
