import { maxUnpackedBytes } from "./binary.ts";

/** Sector numbers from here on are marks: free, end of chain, table sector. */
const firstMark = 0xfffffffa;

interface CompoundFile {
  bytes: Uint8Array;
  sectorSize: number;
  /** For every sector the next one of its chain. */
  table: Uint32Array;
}

/**
 * The workbook stream of an old workbook (.xls); null when the file holds another program's document. Fails with
 * "password" for a new workbook that is locked into such a file.
 */
export function readCompoundFile(bytes: Uint8Array): Uint8Array | null {
  const header = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  const sectorSize = sizeFromShift(header.getUint16(30, true));
  const miniSectorSize = sizeFromShift(header.getUint16(32, true));
  const file = { bytes, sectorSize, table: readTable(bytes, header, sectorSize) };

  const { root, workbook, isLocked } = readDirectory(readStream(file, header.getUint32(48, true)));
  if (isLocked) throw new Error("password");
  if (!workbook) return null;
  if (workbook.size >= header.getUint32(56, true))
    return readStream(file, workbook.start, workbook.size);

  const miniFile = {
    bytes: root ? readStream(file, root.start, root.size) : new Uint8Array(),
    sectorSize: miniSectorSize,
    table: numbersOf(readStream(file, header.getUint32(60, true))),
  };
  return joinSectors(miniFile, workbook, 0);
}

function sizeFromShift(shift: number): number {
  if (shift < 6 || shift > 16) throw new Error("type");
  return 2 ** shift;
}

const readStream = (file: CompoundFile, start: number, size?: number) =>
  joinSectors(file, size === undefined ? { start } : { start, size }, file.sectorSize);

/** A chain's sectors one after another. What the file no longer holds stays zero. */
function joinSectors(
  { bytes, sectorSize, table }: CompoundFile,
  { start, size = Number.POSITIVE_INFINITY }: { start: number; size?: number },
  firstSectorAt: number,
): Uint8Array {
  const sectors = chainFrom(table, start);
  const length = Math.min(sectors.length * sectorSize, size);
  if (length > maxUnpackedBytes) throw new Error("type");
  const joined = new Uint8Array(length);
  for (const [index, sector] of sectors.entries()) {
    const target = index * sectorSize;
    if (target >= length) break;
    const from = firstSectorAt + sector * sectorSize;
    joined.set(bytes.subarray(from, from + Math.min(sectorSize, length - target)), target);
  }
  return joined;
}

/** A damaged chain may run in a circle: none is longer than its table. */
function chainFrom(table: Uint32Array, start: number): number[] {
  const sectors: number[] = [];
  let sector: number | undefined = start;
  while (sector !== undefined && sector < firstMark && sectors.length < table.length) {
    sectors.push(sector);
    sector = table[sector];
  }
  return sectors;
}

/** The table lies in sectors of its own; the header lists the first 109 of them, further sectors list the rest. */
function readTable(bytes: Uint8Array, header: DataView, sectorSize: number): Uint32Array {
  const sectorNumbers = (sector: number) => {
    const numbers = new Uint8Array(sectorSize);
    const from = (sector + 1) * sectorSize;
    numbers.set(bytes.subarray(from, from + sectorSize));
    return numbersOf(numbers);
  };
  const isSector = (sector: number) => sector < firstMark;
  const list = Array.from({ length: 109 }, (_, index) => header.getUint32(76 + index * 4, true));
  const tableSectors = list.filter(isSector);

  // No file has more sectors of any kind than it has bytes for.
  const sectorCount = Math.ceil(bytes.length / sectorSize);
  let next = header.getUint32(68, true);
  const listSectors = Math.min(header.getUint32(72, true), sectorCount);
  for (let index = 0; index < listSectors && isSector(next); index++) {
    const numbers = sectorNumbers(next);
    tableSectors.push(...numbers.subarray(0, -1).filter(isSector));
    next = numbers.at(-1) ?? firstMark;
  }

  const count = Math.min(header.getUint32(44, true) || tableSectors.length, sectorCount);
  const table = new Uint32Array((Math.min(count, tableSectors.length) * sectorSize) / 4);
  for (const [index, sector] of tableSectors.slice(0, count).entries())
    table.set(sectorNumbers(sector), (index * sectorSize) / 4);
  return table;
}

/** Bytes of a buffer of their own as numbers; every device in use has the low byte first, like the file. */
const numbersOf = ({ buffer, length }: Uint8Array) =>
  new Uint32Array(buffer, 0, Math.floor(length / 4));

interface DirectoryEntry {
  start: number;
  size: number;
}

interface Directory {
  root?: DirectoryEntry;
  workbook?: DirectoryEntry;
  isLocked?: boolean;
}

function readDirectory(directory: Uint8Array): Directory {
  const found: Directory = {};
  const view = new DataView(directory.buffer);
  const decoder = new TextDecoder("utf-16le");
  for (let at = 0; at + 128 <= directory.length; at += 128) {
    const nameLength = view.getUint16(at + 64, true);
    if (nameLength < 2) continue;
    const name = decoder.decode(directory.subarray(at, at + Math.min(nameLength - 2, 64)));
    const type = view.getUint8(at + 66);
    const entry = { start: view.getUint32(at + 116, true), size: view.getUint32(at + 120, true) };
    if (type === 2 && name === "EncryptedPackage") found.isLocked = true;
    if (type === 5) found.root ??= entry;
    if (type === 2 && (name === "Workbook" || name === "Book")) found.workbook ??= entry;
  }
  return found;
}
