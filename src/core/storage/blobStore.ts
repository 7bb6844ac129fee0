import { chunkKeys, deleteChunks, hasChunks, writeTogether } from "./chunkRecords.ts";
import { forgetKey, loadKey, planWrite } from "./chunkStore.ts";

const pieceLength = 200_000;

/** Texts too large for a list: restore points and archived years. Nothing of them stays in memory, nothing throws. */
export const blobStore = {
  /** True only when the text reads back whole. */
  async put(key: string, text: string): Promise<boolean> {
    const pieces = [text.slice(0, pieceLength)];
    for (let start = pieceLength; start < text.length; start += pieceLength)
      pieces.push(text.slice(start, start + pieceLength));
    try {
      // Alone: so large a text must neither hold up nor endanger what an event has changed.
      await writeTogether([{ key, plan: planWrite(pieces), seq: 0 }]);
    } catch {
      return false;
    }
    // Piece by piece: joined once more, a long text would take the memory that a phone does not have.
    const stored = await readPieces(key);
    return stored?.length === pieces.length && pieces.every((piece, i) => piece === stored[i]);
  },

  /** Null when there is none or it is damaged. */
  get: async (key: string): Promise<string | null> => (await readPieces(key))?.join("") ?? null,

  /** True when nothing is left under the key. */
  del: (key: string): Promise<boolean> =>
    deleteChunks(key).then(
      () => true,
      () => false,
    ),

  has: (key: string): Promise<boolean> => hasChunks(key).catch(() => false),

  /** The keys that begin with the text; none when they can't be read. */
  keys: (start: string): Promise<string[]> => chunkKeys(start).catch(() => []),

  /** False in a web view without a database. */
  isThere: () => typeof indexedDB === "object" && Boolean(indexedDB),
};

async function readPieces(key: string): Promise<unknown[] | undefined> {
  try {
    const stored = await loadKey(key);
    return stored.found && Array.isArray(stored.value) ? stored.value : undefined;
  } catch {
    return undefined;
  } finally {
    forgetKey(key);
  }
}
