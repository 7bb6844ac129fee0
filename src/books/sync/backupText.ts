import { readBrandOverrides } from "../../core/forms/brand.ts";
import { nextTurn } from "../../core/nextTurn.ts";
import { readSyncMeta } from "../../core/records/backup.ts";
import { normalizeMarketingData } from "../../core/records/marketing.ts";
import { normalizeSettings } from "../../core/records/settings.ts";
import { localStore } from "../../core/storage/localStore.ts";
import { recordText } from "../../core/storage/recordText.ts";
import { appearance } from "../../settings/appearance/appearance.ts";
import { unreadableBlocks, withArchiveBlocks } from "../../settings/backup/withArchiveBlocks.ts";
import { normalizeDeal } from "../../trade/deals/normalizeDeal.ts";
import { currentBooks, stores } from "../books.ts";
import { timesById } from "../merge/changeMarks.ts";
import { partiesOf } from "../partySlots.ts";
import { type Books, storeList, type StoreName, type StoreRow } from "../storeList.ts";
import { areaKey, type LocalArea, localAreas } from "./localAreas.ts";

/** The whole books as one text, without the entries of archived years. Takes a second in a big shop: never on a change. */
export const backupText = (books = currentBooks()): string => [...payloadPieces(books)].join("");

/**
 * The same with the archived years, put together bit by bit so that the page stays quick. It is the books of one moment:
 * that of the call, or when the last store has been read. An archived year that can't be read is left out.
 */
export async function makeFullBackupText(): Promise<string> {
  await Promise.all(Object.values(stores).map(({ whenReady }) => whenReady));
  const whole = currentBooks();
  const lost = await unreadableBlocks(whole.archive);
  const books = { ...whole, archive: whole.archive.filter((block) => !lost.includes(block)) };
  const pieces: string[] = [];
  await inTurns(payloadPieces(books), (piece) => pieces.push(piece));
  return withArchiveBlocks(pieces.join(""), books.archive);
}

/** Characters of the backup text, without ever holding it whole. */
export async function measureBackup(): Promise<number> {
  let length = 0;
  await inTurns(payloadPieces(currentBooks()), (piece) => (length += piece.length));
  return length;
}

async function inTurns(pieces: Iterable<string>, take: (piece: string) => void): Promise<void> {
  let started = performance.now();
  for (const piece of pieces) {
    take(piece);
    if (performance.now() - started < turnMs) continue;
    await nextTurn();
    started = performance.now();
  }
}

const turnMs = 8;

function* payloadPieces(books: Books): Generator<string> {
  yield '{"v":7';
  for (const [field, value] of payloadFields(books)) {
    yield `,"${field}":`;
    if (!Array.isArray(value)) {
      yield JSON.stringify(value ?? null);
      continue;
    }
    yield "[";
    for (const [i, record] of value.entries()) yield (i > 0 ? "," : "") + recordText(record);
    yield "]";
  }
  yield "}";
}

/** Every field with its value, in the order of the text. */
function payloadFields(books: Books): [field: string, value: unknown][] {
  const { tomb, mod } = readSyncMeta(books.sync);
  const { bar = null, tl = null } = appearance.get();
  const fields: [place: number, field: string, value: unknown][] = [
    [45, "brand", readBrandOverrides()],
    [51, "lay", { bar, tl }],
    [52, "tomb", tomb],
    [53, "mod", mod],
    // Behind all that older versions know: they pass it over.
    [55, "chg", timesById(books.changeTimes)],
  ];
  for (const [area, { place }] of Object.entries(localAreas))
    fields.push([place, area, readArea(area as LocalArea)]);
  for (const [name, { backup, place }] of Object.entries<StoreRow>(storeList))
    if (backup && place && name !== "slot2" && name !== "slot3")
      fields.push([place, backup, storedValue(books, name as StoreName)]);
  return fields.sort(([one], [other]) => one - other).map(([, field, value]) => [field, value]);
}

/** A store as it leaves the device. */
export function storedValue(books: Books, name: StoreName): unknown {
  if (name === "slot1") return partiesOf(books.slot1, books.slot2, books.slot3).all;
  if (name === "deals") return books.deals.map(normalizeDeal);
  if (name === "settings") return normalizeSettings(books.settings);
  if (name === "marketing") return normalizeMarketingData(books.marketing);
  return books[name];
}

export function readArea(area: LocalArea): unknown {
  try {
    return JSON.parse(localStore.get(areaKey(area)) ?? "null");
  } catch {
    return null; // what its own screen cannot read is worth no backup
  }
}
