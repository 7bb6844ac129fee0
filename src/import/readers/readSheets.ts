import { decodeText } from "./decodeText.ts";
import { newPace, type Pace } from "./pace.ts";
import { readPdfRows } from "./pdfLibrary.ts";
import { readBiffWorkbook } from "./readBiffWorkbook.ts";
import { readCompoundFile } from "./readCompoundFile.ts";
import { readTextSheets } from "./readTextSheets.ts";
import { readXlsx } from "./readXlsx.ts";
import type { Sheet } from "./sheet.ts";

// No text file holds them. Old programs end a page or a file with some of the others, and barcodes contain them.
// oxlint-disable-next-line no-control-regex
const unprintable = /[\0-\x08\x0e-\x19]/;

/**
 * The tables of a picked file, by what its first bytes say it is. Fails with "type" for one that holds none, with
 * "password" for one that is locked and with "pdfscan" for a PDF whose pages are pictures.
 */
export async function readSheets(
  bytes: Uint8Array<ArrayBuffer>,
  fileName: string,
  pace: Pace = newPace(),
): Promise<Sheet[]> {
  const begins = (...start: number[]) => start.every((byte, index) => bytes[index] === byte);
  if (begins(0x50, 0x4b)) return readXlsx(bytes, pace);
  if (begins(0xd0, 0xcf, 0x11, 0xe0)) {
    const workbook = readCompoundFile(bytes);
    if (!workbook) throw new Error("type");
    return readBiffWorkbook(workbook, pace);
  }
  if (begins(0x25, 0x50, 0x44, 0x46)) return readPdfRows(bytes, fileName, pace);
  const text = decodeText(bytes);
  if (unprintable.test(text)) throw new Error("type");
  return readTextSheets(text, fileName.replace(/\.[^.]*$/, ""), pace);
}
