import { isRecord } from "../../core/records/complete.ts";
import { normalizeSettings, type Settings } from "../../core/records/settings.ts";
import type { StoredRecord } from "../../core/records/stored.ts";
import { completeRecords } from "./completeRecords.ts";

/** Times by record id, ms. */
export type Times = Readonly<Record<string, number>>;

/** What two devices share. Records are the stores' own objects and are never changed in place. */
export interface SyncSnapshot {
  /** The synchronised records by their field. */
  lists: Readonly<Record<string, readonly StoredRecord[]>>;
  /** When records were removed; below zero, when they came back. */
  tomb: Times;
  /** When records were last edited; absent in backups and in texts of older programs. */
  chg?: Times;
  /** Last change of the device that wrote it. */
  mod: number;
  set: Settings;
  /** What lies in this device's recycle bin, by id. It doesn't travel. */
  binned?: ReadonlyMap<string, StoredRecord>;
}

/** The file on the user's Drive. */
export const snapshotText = ({ lists, tomb, chg, mod, set }: SyncSnapshot) =>
  JSON.stringify({ v: 5, ...lists, tomb, chg, mod, set });

/**
 * From a Drive file, a backup or the oldest form, a bare list of accounts. Throws "arch" for one with archived years, whose
 * entries a merge could repeat, and "x" for anything else that is no snapshot.
 */
export function readSnapshot(parsed: unknown, fields: readonly string[]): SyncSnapshot {
  const value = Array.isArray(parsed) ? { customers: parsed as unknown[] } : parsed;
  if (!isRecord(value)) throw new Error("x");
  const { arch, customersA, customers, tomb, chg, mod, set } = value;
  if (Array.isArray(customersA) || (Array.isArray(arch) && arch.length > 0))
    throw new Error("arch");
  if (!Array.isArray(customers) || !areParties(customers)) throw new Error("x");
  return {
    lists: Object.fromEntries(fields.map((field) => [field, readRecords(field, value[field])])),
    tomb: readTimes(tomb),
    ...(isRecord(chg) && { chg: readTimes(chg) }),
    mod: typeof mod === "number" ? mod : 0,
    set: normalizeSettings(isRecord(set) ? (set as Partial<Settings>) : undefined),
  };
}

/** Every account needs its id and its ledger, else the whole text is refused. */
export const areParties = (list: readonly unknown[]) =>
  list.every((party) => isRecord(party) && typeof party.id === "string" && Array.isArray(party.e));

/** A field of an outside text as a list of whole records. Throws "x" for goods, boxes or deals that are no list. */
export function readRecords(field: string, value: unknown): StoredRecord[] {
  if (Array.isArray(value)) return completeRecords(field, value);
  if (["inv", "cash", "deals"].includes(field) && value !== undefined && value !== null)
    throw new Error("x");
  return [];
}

export function readTimes(value: unknown): Times {
  if (!isRecord(value)) return {};
  const isTime = (entry: [string, unknown]): entry is [string, number] =>
    Number.isFinite(entry[1]) && entry[1] !== 0;
  return Object.fromEntries(Object.entries(value).filter(isTime));
}
