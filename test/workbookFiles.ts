/** Workbook files made byte by byte, so that a test can damage exactly one thing. */

const littleEndian = (value: number, size: number) =>
  Array.from({ length: size }, (_, index) => Math.floor(value / 256 ** index) % 256);
export const u16 = (...values: number[]) => values.flatMap((value) => littleEndian(value, 2));
export const u32 = (...values: number[]) => values.flatMap((value) => littleEndian(value, 4));
export const f64 = (value: number) => [...new Uint8Array(new Float64Array([value]).buffer)];
export const latin = (text: string) => Array.from(text, (char) => char.charCodeAt(0));
export const wide = (text: string) => u16(...latin(text));

export interface ZipPart {
  name: string;
  data: string | Uint8Array<ArrayBuffer>;
  /** Lies in the file as it is. */
  isStored?: boolean;
}

export async function zipFile(parts: ZipPart[], comment = ""): Promise<Uint8Array<ArrayBuffer>> {
  const pieces: Uint8Array<ArrayBuffer>[] = [];
  const directory: number[] = [];
  let at = 0;
  for (const { name, data, isStored = false } of parts) {
    const packed = isStored ? new Blob([data]) : await packedBlob(data);
    const body = new Uint8Array(await packed.arrayBuffer());
    const nameBytes = [...new TextEncoder().encode(name)];
    const method = isStored ? 0 : 8;
    // Many writers leave the sizes of the entry's own header empty.
    const header = [...u32(0x04034b50), ...u16(20, 0, method, 0, 0), ...u32(0, 0, 0)];
    pieces.push(Uint8Array.from([...header, ...u16(nameBytes.length, 0), ...nameBytes]), body);
    directory.push(
      ...u32(0x02014b50),
      ...u16(20, 20, 0, method, 0, 0),
      ...u32(0, body.length, 0),
      ...u16(nameBytes.length, 0, 0, 0, 0),
      ...u32(0, at),
      ...nameBytes,
    );
    at += 30 + nameBytes.length + body.length;
  }
  const end = [
    ...u32(0x06054b50),
    ...u16(0, 0, parts.length, parts.length),
    ...u32(directory.length, at),
    ...u16(comment.length),
    ...latin(comment),
  ];
  pieces.push(Uint8Array.from([...directory, ...end]));
  return new Uint8Array(await new Blob(pieces).arrayBuffer());
}

const packedBlob = (data: BlobPart) =>
  new Response(new Blob([data]).stream().pipeThrough(new CompressionStream("deflate-raw"))).blob();

export type BiffRecord = number[];

export const biffRecord = (id: number, ...data: number[]): BiffRecord => [
  ...u16(id, data.length),
  ...data,
];

interface BiffSheet {
  name: number[];
  records: BiffRecord[];
}

/** A workbook stream; `version` 0x0600 is the format of 1997, 0x0500 the one before. */
export function biffWorkbook(globals: BiffRecord[], sheets: BiffSheet[], version = 0x0600) {
  const start = biffRecord(0x0809, ...u16(version, 5));
  const end = biffRecord(0x000a);
  const names = sheets.map(({ name }) => [...u16(0), ...name]);
  const body = globals.flat();
  let at = start.length + body.length + end.length;
  at += names.reduce((sum, name) => sum + 4 + 4 + name.length, 0);
  const rows: BiffRecord[] = [];
  const list: number[] = [];
  for (const [index, { records }] of sheets.entries()) {
    list.push(...biffRecord(0x0085, ...u32(at), ...(names[index] ?? [])));
    const sheet = [start, ...records, end].flat();
    rows.push(sheet);
    at += sheet.length;
  }
  return Uint8Array.from([...start, ...body, ...list, ...end, ...rows.flat()]);
}

const endOfChain = 0xfffffffe;
const sectorSize = 512;

/** An old workbook file around a stream of up to 60,000 bytes; below 4,096 it lies in the small sectors. */
export function compoundFile(stream: Uint8Array, name = "Workbook"): Uint8Array<ArrayBuffer> {
  const isSmall = stream.length < 4096;
  const count = Math.ceil(stream.length / sectorSize);
  const chain = (first: number, length: number) =>
    Array.from({ length }, (_, index) => (index === length - 1 ? endOfChain : first + index + 1));
  const padded = (bytes: number[]) =>
    [...bytes, ...Array<number>(sectorSize).fill(0)].slice(0, 512);

  // Sectors: the table, the directory, the table of small sectors, then the stream.
  const table = u32(0xfffffffd, endOfChain, endOfChain, ...chain(3, count));
  const small = isSmall ? u32(...chain(0, Math.ceil(stream.length / 64))) : [];
  const entry = (title: string, type: number, start: number, size: number) => [
    ...[...wide(title), ...Array<number>(64).fill(0)].slice(0, 64),
    ...u16(title.length * 2 + 2),
    type,
    ...Array<number>(49).fill(0),
    ...u32(start, size, 0),
  ];
  const directory = [
    ...entry("Root Entry", 5, isSmall ? 3 : endOfChain, isSmall ? stream.length : 0),
    ...entry(name, 2, isSmall ? 0 : 3, stream.length),
  ];
  const header = [
    0xd0,
    0xcf,
    0x11,
    0xe0,
    0xa1,
    0xb1,
    0x1a,
    0xe1,
    ...Array<number>(16).fill(0),
    ...u16(0x3e, 3, 0xfffe, 9, 6, 0, 0, 0),
    ...u32(0, 1, 1, 0, 4096, isSmall ? 2 : endOfChain, isSmall ? 1 : 0, endOfChain, 0),
    ...u32(0, ...Array<number>(108).fill(0xffffffff)),
  ];
  const file = new Uint8Array((4 + count) * sectorSize);
  file.set([...header, ...padded(table), ...padded(directory), ...padded(small)]);
  file.set(stream, 4 * sectorSize);
  return file;
}
