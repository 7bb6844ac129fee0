import { recordText } from "./recordText.ts";

/** A run of a list's records, stored as one JSON text. `h` is the hash of that text. */
export class Chunk {
  readonly refs: readonly unknown[];
  readonly h: string;

  constructor(refs: readonly unknown[], h: string) {
    this.refs = refs;
    this.h = h;
  }

  /** The text, made anew each time: kept beside the records it would double the memory that the books take. */
  get str(): string {
    return JSON.stringify(this.refs);
  }

  /** Length of the text; it stands at the end of the hash. */
  get length(): number {
    return Number(this.h.slice(this.h.indexOf(":") + 1));
  }
}

/** A stored list cut into chunks; `texts` holds only those that have to be written. */
export interface ChunkPlan {
  chunks: Chunk[];
  texts: (string | undefined)[];
}

/** A chunk is closed by the record with which its texts reach this length. */
export const chunkThreshold = 2 ** 18;

/** FNV-1a over the text's code units in base 36, ":" and the text's length. */
export function chunkHash(text: string): string {
  let hash = 2166136261;
  for (let i = 0; i < text.length; i++) hash = Math.imul(hash ^ text.charCodeAt(i), 16777619);
  return `${(hash >>> 0).toString(36)}:${text.length}`;
}

/**
 * Cuts a list into chunks. Where the known chunks still hold the very same records they are handed back
 * untouched and unserialised, so a changed record costs its own chunk and not the list.
 */
export function splitIntoChunks(list: readonly unknown[], known: readonly Chunk[] = []): ChunkPlan {
  const chunks: Chunk[] = [];
  const texts: (string | undefined)[] = [];
  let start = 0;
  do {
    const old = known[chunks.length];
    const isSame = old !== undefined && holdsAt(list, start, old.refs);
    // Only the last known chunk may still have room: the others end where they ended.
    const isClosed = chunks.length < known.length - 1 || (old !== undefined && isFull(old));
    const group =
      isSame && isClosed
        ? { end: start + old.refs.length, measured: [] }
        : (groupInPlace(list, start, known.slice(chunks.length, chunks.length + 2)) ??
          measureGroup(list, start));
    if (isSame && start + old.refs.length === group.end) {
      chunks.push(old);
      texts.push(undefined);
    } else {
      const refs = list.slice(start, group.end);
      let text = "[";
      for (const [i, record] of refs.entries())
        text += (i > 0 ? "," : "") + (group.measured[i] ?? recordText(record));
      text += "]";
      chunks.push(new Chunk(refs, chunkHash(text)));
      texts.push(text);
    }
    start = group.end;
  } while (start < list.length);
  return { chunks, texts };
}

/** Without brackets and commas its records reach the length that closes a chunk. */
const isFull = ({ length, refs }: Chunk) => length - refs.length - 1 >= chunkThreshold;

function holdsAt(list: readonly unknown[], start: number, refs: readonly unknown[]): boolean {
  if (start + refs.length > list.length) return false;
  for (let i = 0; i < refs.length; i++) if (list[start + i] !== refs[i]) return false;
  return true;
}

/**
 * A chunk of which records were only replaced ends where it ended. One that grew with its records would otherwise hand
 * its last one on, and so would every chunk behind it: a sale then wrote half of the stock anew.
 */
function groupInPlace(list: readonly unknown[], start: number, [old, next]: readonly Chunk[]) {
  if (!old || !next) return undefined;
  const end = start + old.refs.length;
  if (list[end - 1] !== old.refs.at(-1) && list[end] !== next.refs[0]) return undefined;
  const group = measureGroup(list, start, end);
  const isFitting = group.length > chunkThreshold / 2 && group.length < chunkThreshold * 2;
  return isFitting ? group : undefined;
}

/**
 * Where the chunk that begins at `start` ends, unless that is known, with the texts that had to be made to find out
 * its length.
 */
function measureGroup(list: readonly unknown[], start: number, knownEnd?: number) {
  const measured: (string | undefined)[] = [];
  let end = start;
  let length = 0;
  const isOpen = () => (knownEnd === undefined ? length < chunkThreshold : end < knownEnd);
  for (; end < list.length && isOpen(); end++) {
    const element = list[end];
    const known = isRecord(element) ? lengths.get(element) : undefined;
    if (known === undefined) {
      const text = recordText(element);
      if (isRecord(element)) lengths.set(element, text.length);
      measured[end - start] = text;
      length += text.length;
    } else length += known;
  }
  return { end, length, measured };
}

const lengths = new WeakMap<object, number>();
const isRecord = (value: unknown): value is object => typeof value === "object" && value !== null;
