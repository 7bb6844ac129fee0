import { flushAll } from "../../core/storage/flushAll.ts";
import { keepText, localStore } from "../../core/storage/localStore.ts";

/** Holds the id of the restore point to go back to, while a backup is being written over the books. */
const key = "acct.bk.way.v1";

export const backupUnderWay = {
  /** False when the device did not take the mark: without it a restore that breaks off would leave half of each. */
  async begin(pointId: string): Promise<boolean> {
    keepText(key, pointId);
    const isStored = await flushAll();
    if (!isStored) localStore.del(key);
    return isStored;
  },
  end: () => localStore.del(key),
  pointId: () => localStore.get(key),
};

/** Half a restore must not reach other devices, and what is entered into one would be lost with it. */
export const isBackupUnderWay = () => backupUnderWay.pointId() !== null;
