import { remember } from "../values/remember.ts";

export interface BackupCounts {
  acc: number;
  mov: number;
  inv: number;
  doc: number;
  cash: number;
  chq: number;
}

/** A copy of the books kept on the device. */
export interface RestorePoint {
  id: string;
  ts: number;
  kind: "manual" | "auto" | "pre";
  label: string;
  sum: string;
  size: number;
  counts: BackupCounts;
  /** The text itself, or 1 in `bl` when it lies in the large-text store. */
  data?: string;
  bl?: 1;
}

/** Times of the last backup file, restore point and automatic backup, ms; 0 = never. */
export interface BackupMeta {
  file: number;
  snap: number;
  auto: number;
}

/** Years of ledger entries moved out of the accounts; the entries lie in the large-text store. */
export interface ArchiveBlock {
  id: string;
  from: number;
  to: number;
  at: number;
  n: number;
  accs: number;
  bl: 1;
  tot: { db: number; cr: number; qi: number; qo: number };
}

/** Synchronisation settings and the marks of removed records. */
export interface SyncMeta {
  /** Last local change of the books, ms. */
  mod: number;
  /** Record id to the time it was removed, ms; below zero, the time it came back. */
  tomb: Record<string, number>;
  /** Google client, signed-in address, switched on. */
  cid: string;
  sec: string;
  email: string;
  on: boolean;
  /** Not to be switched on by itself: the user stopped it, or signed in to Google for another reason. */
  off?: boolean;
  /** Signed in, but the books have not been joined with those of the account yet. */
  first?: boolean;
}

/** When a record's own fields were last changed on any device, ms. */
export interface ChangeTime {
  id: string;
  t: number;
}

export const defaultSyncMeta: SyncMeta = {
  mod: 0,
  tomb: {},
  cid: "",
  sec: "",
  email: "",
  on: false,
};

/** The stored record over the defaults: older ones lack fields. */
export const readSyncMeta = remember<SyncMeta, SyncMeta>((stored) => ({
  ...defaultSyncMeta,
  ...stored,
}));
