import { live } from "../../core/live.ts";

/** How the last synchronisation run went; `at` is the time of the last good one, HH:MM. */
export interface SyncStatus {
  st: "idle" | "busy" | "ok" | "err";
  msg: string;
  at: string;
}

export const syncStatus = live<SyncStatus>({ st: "idle", msg: "", at: "" });
