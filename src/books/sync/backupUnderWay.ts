import { live } from "../../core/live.ts";

/** Whether a backup is being written over the books: what came in meanwhile would be lost with a refused one. */
export const backupUnderWay = live(false);
