import { isWhole, readChunks, readWholeChunks } from "./chunkRecords.ts";
import { chunkedKeys, errorText, storeStatus } from "./chunkStore.ts";
import { openStoreDatabase } from "./database.ts";
import { wasKept } from "./keptKeys.ts";

export interface StoreCheckResult {
  ok: boolean;
  /** Large stores and chunks that were examined. */
  keys: number;
  chunks: number;
  /** Key and number of every damaged chunk; ":json" when only its JSON is broken. The key alone: nothing is left of it. */
  bad: string[];
  /** Bytes that the page uses and may use; 0 when the device does not tell. */
  usage?: number;
  quota?: number;
  engine?: typeof storeStatus;
  /** Why the check itself was impossible. */
  err?: string;
}

/** Reads every chunk of every large store and compares it with its hash. Never rejects, changes nothing. */
export async function verifyAllKeys(): Promise<StoreCheckResult> {
  const result = { keys: 0, chunks: 0, bad: [] as string[] };
  try {
    await openStoreDatabase();
  } catch (error) {
    return { ok: false, err: errorText(error), ...result };
  }
  for (const key of chunkedKeys) {
    const { meta, texts } = await readChunks(key).catch(() => readWholeChunks(key));
    if (!meta) {
      if (wasKept(key)) result.bad.push(key);
      continue;
    }
    result.keys++;
    result.chunks += meta.n;
    for (let i = 0; i < meta.n; i++) {
      const text = texts[i];
      if (!isWhole(text, meta.hs?.[i])) result.bad.push(`${key}:${i}`);
      else if (!isJson(text)) result.bad.push(`${key}:${i}:json`);
    }
  }
  const { usage = 0, quota = 0 } = await storageEstimate();
  return { ok: result.bad.length === 0, ...result, usage, quota, engine: storeStatus };
}

function isJson(text: string): boolean {
  try {
    JSON.parse(text);
    return true;
  } catch {
    return false;
  }
}

async function storageEstimate(): Promise<StorageEstimate> {
  try {
    return (await navigator.storage?.estimate()) ?? {};
  } catch {
    return {};
  }
}
