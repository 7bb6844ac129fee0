import { addedUsers } from "../../core/access/users.ts";
import type { ActivityEntry, UserRecord } from "../../core/records/access.ts";
import { type ArchiveBlock, readSyncMeta } from "../../core/records/backup.ts";
import { isRecord } from "../../core/records/complete.ts";
import { normalizeExportInvoices } from "../../core/records/exportInvoice.ts";
import { normalizeSettings, type Settings } from "../../core/records/settings.ts";
import type { StoredRecord } from "../../core/records/stored.ts";
import { storageLimit, estimateStoredSize } from "../../core/storage/storedSize.ts";
import { normalizeDeal } from "../../trade/deals/normalizeDeal.ts";
import { capTimes, markChanges, timesById } from "../merge/changeMarks.ts";
import { completeWhole } from "../merge/completeRecords.ts";
import { isRemoved } from "../merge/mergeRecords.ts";
import { collectIds, noChanges } from "../merge/recordChanges.ts";
import { collectSettingsIds } from "../merge/settingsParts.ts";
import { areParties, readRecords, readTimes, type Times } from "../merge/syncSnapshot.ts";
import { type Slots, spreadParties } from "../partySlots.ts";
import { recordsIn } from "../postings/binned.ts";
import { type Books, storeList, type StoreName, type StoreRow } from "../storeList.ts";
import { timeList, trackedLists } from "./bookSnapshot.ts";

export interface RestorePlan {
  ok: true;
  /** What it changes in the books as they are when it is written, with what the other devices have to know of it. */
  changesOf: (books: Books, now: number) => Partial<Books>;
  /** Texts of the archived years' entries by block. */
  archived: Readonly<Record<string, string>>;
  /** The other fields of the text, for the areas that single screens keep. */
  fields: Readonly<Record<string, unknown>>;
}

export const restoreRefusals = {
  text: "النص غير صحيح. الصق النسخة الاحتياطية كاملة.",
  full: "الحجم أكبر من المساحة المتاحة.",
  archive: "النسخة دي فيها أرشيف ومش هينفع تتسترجع هنا. ما اتغيّرتش أي بيانات.",
  block: "ملف الأرشيف ناقص في النسخة دي. ما اتغيّرتش أي بيانات.",
};

export interface RestoreRefusal {
  ok: false;
  reason: keyof typeof restoreRefusals;
}

/** Reads and checks a whole backup text before anything is written. */
export function planRestore(text: string, books: Books): RestorePlan | RestoreRefusal {
  try {
    return planOf(JSON.parse(text), books);
  } catch {
    return refuse("text");
  }
}

const refuse = (reason: RestoreRefusal["reason"]): RestoreRefusal => ({ ok: false, reason });

function planOf(value: unknown, books: Books): RestorePlan | RestoreRefusal {
  const fields = Array.isArray(value) ? { customers: value as unknown[] } : value;
  if (!isRecord(fields)) return refuse("text");
  const parties = Array.isArray(fields.customersA) ? fields.customersA : fields.customers;
  if (!Array.isArray(parties) || !areParties(parties)) return refuse("text");

  const archive = readArchive(fields.arch);
  const { archd } = fields;
  if (archive.length > 0 && !isRecord(archd)) return refuse("archive");
  const blocks = isRecord(archd) ? archd : {};
  if (!archive.every(({ id }) => isRecord(blocks[id]))) return refuse("block");

  const slots = spreadParties(readRecords("customers", parties) as unknown as Slots["slot1"]);
  const valuesOf = (newest: Books) => ({ ...restoredStores(fields, newest), ...slots, archive });
  const isTooLarge = (value: unknown) => estimateStoredSize(value) > storageLimit;
  if (Object.values(valuesOf(books)).some(isTooLarge)) return refuse("full");
  const changesOf = (newest: Books, now: number) => {
    const values = valuesOf(newest);
    return { ...values, ...restoredMarks(newest, values, readTimes(fields.chg), now) };
  };
  const archived = archive.map(({ id }) => [id, JSON.stringify(blocks[id])]);
  return {
    ok: true,
    changesOf,
    archived: Object.fromEntries(archived) as RestorePlan["archived"],
    fields,
  };
}

/**
 * Restored records are alive again for the other devices too, and as old as the text says: a change that came after it
 * stands on the Drive, and counts there. Synchronisation stops, for half of an old state would mix with the newer one.
 */
function restoredMarks(before: Books, values: Partial<Books>, times: Times, now: number) {
  const { mod, tomb, on } = readSyncMeta(before.sync);
  const come = new Set<string>();
  for (const list of trackedLists({ ...before, ...values })) collectIds(list, come);
  collectSettingsIds(normalizeSettings(values.settings ?? before.settings), come);
  // What lies in the text's recycle bin may be fetched later, with all the lines that it held then.
  for (const { id: _, ...holder } of (values.bin ?? []).flatMap(recordsIn))
    collectIds([holder], come);
  // An account that isn't here may come back with another device's books, without the lines of our documents. Marked as
  // returned, it gets them anew; any real mark is later, and counts more.
  const away = (values.documents ?? [])
    .filter(({ pid, eids }) => eids.length > 0 && !come.has(pid))
    .map(({ pid }): [string, number] => [pid, -1]);
  const marks = markChanges({ mod, tomb, times: [] }, { ...noChanges(), come }, now);
  const stopped = { on: false, off: true, mod: 0 };
  return {
    sync: {
      ...before.sync,
      tomb: { ...Object.fromEntries(away), ...marks.tomb },
      ...(on && stopped),
    },
    changeTimes: timeList(
      before.changeTimes,
      withOwnUsers(before, capTimes(times, Math.max(now, mod))),
    ),
  };
}

function restoredStores(fields: Record<string, unknown>, books: Books): Partial<Books> {
  const values = Object.entries<StoreRow>(storeList)
    .filter(([, { backup }]) => backup && backup !== "customers" && backup !== "arch")
    .map(([name]) => [name, valueIn(fields, name as StoreName, books)] as const)
    .filter(([, value]) => value !== undefined);
  return Object.fromEntries(values) as Partial<Books>;
}

/** What a backup text puts in the place of a store, every record whole; nothing when it leaves the store alone. */
export function valueIn(
  fields: Readonly<Record<string, unknown>>,
  name: StoreName,
  books: Books,
): unknown {
  const { backup = "", restore, fallback }: StoreRow = storeList[name];
  const value = fields[backup];
  const read = readers[name];
  if (read) return read(value, books);
  if (!Array.isArray(fallback)) return isRecord(value) ? value : undefined;
  return restore === "clear" || Array.isArray(value) ? readRecords(backup, value) : undefined;
}

/** Stores that take more than a list of records; nothing when the text has no usable value. */
const readers: { [Name in StoreName]?: (value: unknown, books: Books) => unknown } = {
  deals: (value) => readRecords("deals", value).map((deal) => normalizeDeal(deal as never)),
  exportInvoices: (value) => (isRecord(value) ? normalizeExportInvoices(value) : undefined),
  staff: (value) => withList("hr", value, "emps"),
  priceLists: (value) => withList("pl", value, "lists"),
  marketing: (value) => (isRecord(value) ? completeWhole("mkc", value) : undefined),
  favourites: (value) => (isRecord(value) ? completeWhole("fav", value) : undefined),
  settings: (value) =>
    isRecord(value) ? normalizeSettings(value as Partial<Settings>) : undefined,
  users: (value, books) => joinUsers(books, readRecords("urs", value)),
  activity: (value, { activity }) => joinActivity(activity, readRecords("act", value)),
};

const withList = (field: "hr" | "pl", value: unknown, list: string) =>
  isRecord(value) && Array.isArray(value[list]) ? completeWhole(field, value) : undefined;

/** A backup comes from outside: it changes no user that is here, and brings nobody back who was dismissed. */
export function joinUsers({ users, sync }: Books, inFile: readonly StoredRecord[]): UserRecord[] {
  const { tomb } = readSyncMeta(sync);
  const living = inFile.filter(({ id }) => id && !isRemoved(tomb, id)) as unknown as UserRecord[];
  const added = addedUsers(users, living);
  return added.length > 0 ? [...users, ...added] : users;
}

/** Users stay as they are here, and so do their times: an old password would pass for the new one on the Drive. */
export function withOwnUsers({ users, changeTimes }: Books, times: Times): Times {
  const ids = new Set(users.map(({ id }) => id));
  const others = Object.entries(times).filter(([id]) => !ids.has(id));
  const own = Object.entries(timesById(changeTimes)).filter(([id]) => ids.has(id));
  return Object.fromEntries([...others, ...own]);
}

function joinActivity(log: ActivityEntry[], added: readonly StoredRecord[]): ActivityEntry[] {
  const known = new Set(log.map(({ id }) => id));
  const news = added.filter(({ id }) => !known.has(id ?? "")) as unknown as ActivityEntry[];
  if (news.length === 0) return log;
  return [...log, ...news].sort((one, other) => one.t - other.t).slice(-2000);
}

const readArchive = (value: unknown): ArchiveBlock[] =>
  readRecords("arch", value)
    .filter(({ id }) => typeof id === "string")
    .map((block) => {
      const { id, from, to, at, n, accs, tot } = block as unknown as ArchiveBlock;
      return { id, from, to, at, n, accs, bl: 1, tot };
    });
