import type { ArchiveBlock } from "../../core/records/backup.ts";
import { blobStore } from "../../core/storage/blobStore.ts";

export const archiveBlobKey = (blockId: string) => `acct.arch.b.${blockId}`;

/** Blocks whose entries can't be read: a backup goes without them, the carried entries keep every balance. */
export async function unreadableBlocks(archive: readonly ArchiveBlock[]): Promise<ArchiveBlock[]> {
  const unreadable: ArchiveBlock[] = [];
  for (const block of archive)
    if ((await blobStore.get(archiveBlobKey(block.id))) === null) unreadable.push(block);
  return unreadable;
}

const payloadStart = '{"v":7,"customers":';

/**
 * The backup text with the entries of the archived years in it. Its accounts stand under another name, so that a program
 * that does not know the archive refuses the text. Rejects with "archmissing" when a block's entries cannot be read.
 */
export async function withArchiveBlocks(
  text: string,
  archive: readonly ArchiveBlock[],
): Promise<string> {
  if (archive.length === 0) return text;
  if (!text.startsWith(payloadStart)) throw new Error("shape");
  const pieces: string[] = [];
  for (const { id } of archive) {
    const entries = await blobStore.get(archiveBlobKey(id));
    if (entries === null) throw new Error("archmissing");
    pieces.push(`${JSON.stringify(id)}:${entries}`);
  }
  const rest = text.slice(payloadStart.length, -1);
  return `{"v":7,"customersA":${rest},"needs":"2.17.44","archd":{${pieces.join(",")}}}`;
}
