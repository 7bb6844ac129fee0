import type { BackupMeta } from "../../core/records/backup.ts";
import { localStore } from "../../core/storage/localStore.ts";
import { dayMs } from "../../core/values/dates.ts";

/** 999 when no backup file was ever saved. */
export function daysSinceFileBackup(now = Date.now()): number {
  const saved = lastFileBackup();
  return saved > 0 ? Math.max(0, Math.floor((now - saved) / dayMs)) : 999;
}

function lastFileBackup(): number {
  try {
    const times = JSON.parse(
      localStore.get("acct.bk.meta.v1") ?? "null",
    ) as Partial<BackupMeta> | null;
    return Number(times?.file) || 0;
  } catch {
    // An unreadable record tells of no backup: the user is reminded to make one.
    return 0;
  }
}
