import { live } from "../../core/live.ts";

/** How the last synchronisation run went; `at` is the time of the last good one, HH:MM. */
export interface SyncStatus {
  st: "idle" | "busy" | "ok" | "err";
  msg: string;
  at: string;
}

export const idleStatus: SyncStatus = { st: "idle", msg: "", at: "" };
export const syncStatus = live<SyncStatus>(idleStatus);

/** When the last good run began, ms; 0 before it. What was entered later may not have gone along. */
export const lastSyncAt = live(0);

/** The shared file can't be read: the user may have it written anew. */
export const isDriveFileDamaged = live(false);
