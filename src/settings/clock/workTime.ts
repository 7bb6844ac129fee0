import { isRecord } from "../../core/records/complete.ts";
import { localStore } from "../../core/storage/localStore.ts";

/** Working time in seconds: all of it, and by day ("2026-03-05"). */
export interface UsageRecord {
  t: number;
  d: Record<string, number>;
}

export function readUsage(): UsageRecord {
  try {
    const stored: unknown = JSON.parse(localStore.get("acct.usg.v1") ?? "null");
    if (isRecord(stored) && isRecord(stored.d))
      return { t: Number(stored.t) || 0, d: stored.d as UsageRecord["d"] };
  } catch {
    // A damaged count begins anew.
  }
  return { t: 0, d: {} };
}

/** 2 س 5 د */
export function formatWorkTime(seconds: number): string {
  const minutes = Math.floor(seconds / 60);
  const hours = Math.floor(minutes / 60);
  return hours > 0 ? `${hours} س ${minutes % 60} د` : `${minutes} د`;
}
