import { localStore } from "../../core/storage/localStore.ts";

/** Holds the id of the restore point to go back to, while a backup is being written over the books. */
const key = "acct.bk.way.v1";

export const backupUnderWay = {
  begin: (pointId: string) => localStore.set(key, pointId),
  end: () => localStore.del(key),
  pointId: () => localStore.get(key),
};

/** Half a restore must not reach other devices, and what is entered into one would be lost with it. */
export const isBackupUnderWay = () => backupUnderWay.pointId() !== null;
