import { viewOf } from "./biffRecords.ts";

/** Reads so many characters that stand at a place of a record. */
export type TextReader = (data: Uint8Array, at: number, characters: number) => string;

/** An option byte before the characters tells their width. */
export const textAt: TextReader = (data, at, characters) =>
  charactersOf(data, at + 1, characters, widthFrom(data[at]));

/** Before 1997 every character was one byte of the writer's own code page: 1256 for Arabic. */
export function oldTextReader(codePage: number): TextReader {
  const decode = codePageDecoder(codePage);
  return (data, at, characters) => decode(data.subarray(at, at + characters));
}

function codePageDecoder(codePage: number): (bytes: Uint8Array) => string {
  try {
    const decoder = new TextDecoder(`windows-${codePage}`);
    return (bytes) => decoder.decode(bytes);
  } catch {
    return oneByteText; // a page that the browser does not know, or none at all
  }
}

/** The code points 0 to 255 as they stand. */
const oneByteText = (bytes: Uint8Array) => String.fromCharCode(...bytes);

const wideDecoder = new TextDecoder("utf-16le", { ignoreBOM: true });

const widthFrom = (options = 0) => (options & 1) + 1;

function charactersOf(data: Uint8Array, at: number, characters: number, width: number): string {
  const bytes = data.subarray(at, at + characters * width);
  return width === 1 ? oneByteText(bytes) : wideDecoder.decode(bytes);
}

const maxStrings = 400_000;

/**
 * The strings that a workbook's cells share. They run on over the continuations of their record, each of which opens
 * with a new option byte when it begins among the characters of a string.
 */
export function readSharedStrings(segments: readonly Uint8Array[]): string[] {
  const strings: string[] = [];
  let index = 0;
  let segment = segments[0] ?? new Uint8Array();
  let at = 8;
  const openNext = () => {
    segment = segments[++index] ?? new Uint8Array();
    at = 0;
    return index < segments.length;
  };

  const count = Math.min(viewOf(segment).getUint32(4, true), maxStrings);
  while (strings.length < count) {
    while (segment.length - at < 3) if (!openNext()) return strings;
    const view = viewOf(segment);
    let left = view.getUint16(at, true);
    const options = view.getUint8(at + 2);
    at += 3;
    // Formatting runs and reading aids stand behind the characters.
    let extra = 0;
    if ((options & 8) !== 0) {
      extra += view.getUint16(at, true) * 4;
      at += 2;
    }
    if ((options & 4) !== 0) {
      extra += view.getUint32(at, true);
      at += 4;
    }

    let text = "";
    let width = widthFrom(options);
    for (;;) {
      const taken = Math.min(left, Math.floor((segment.length - at) / width));
      text += charactersOf(segment, at, taken, width);
      at += taken * width;
      left -= taken;
      if (left === 0) break;
      if (!openNext()) return [...strings, text];
      width = widthFrom(segment[0]);
      at = 1;
    }
    strings.push(text);

    while (extra > segment.length - at) {
      extra -= segment.length - at;
      if (!openNext()) return strings;
    }
    at += extra;
  }
  return strings;
}
