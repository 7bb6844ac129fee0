import { isWhole, readWholeChunks } from "./chunkRecords.ts";
import { chunkedKeys } from "./chunkStore.ts";
import { loadLateCopy } from "./lateCopy.ts";
import { mergeNamed } from "./mergeNamed.ts";
import type { Store } from "./store.ts";
import { parseStored } from "./storedValue.ts";

/** Of a store that could not be read: the records of its whole chunks, and those entered since. */
export async function whatIsLeft({ key, get }: Store<unknown>): Promise<unknown> {
  if (!chunkedKeys.includes(key) || !Array.isArray(get())) return get();
  const { meta, texts } = await readWholeChunks(key);
  const records = texts.flatMap((text, i) =>
    isWhole(text, meta?.hs[i]) ? (parseStored<unknown[]>(text, [])?.value ?? []) : [],
  );
  if (records.length === 0) return get();
  const late = await loadLateCopy(key);
  return mergeNamed(records, get(), late?.names ?? []);
}
