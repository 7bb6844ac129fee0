import { logActivity } from "../../core/access/activityLog.ts";
import { currentUser } from "../../core/access/currentUser.ts";
import { chunkedKeys } from "../../core/storage/chunkStore.ts";
import { newId } from "../../core/values/ids.ts";
import { currentBooks, stores } from "../books.ts";
import { areStoresReady } from "../readiness.ts";
import type { Books } from "../storeList.ts";
import { isBackupUnderWay } from "../sync/backupUnderWay.ts";
import { type Moment, type Posting, refuse } from "./posting.ts";
import { writeChanges } from "./writePosting.ts";

const notReadyText = "البيانات لسه بتتحمّل. استنى ثانية وجرّب تاني.";

// Screens may open before all of these are read, but a posting must not search in half of them, and what is deleted
// before change tracking has seen the whole books would come back from another device.
const largeStores = Object.values(stores).filter(({ key }) => chunkedKeys.includes(key));

/**
 * The one way into the books: runs a posting on the newest values and writes what it changes.
 * A refusal, the posting's own or one of storage, leaves every store and the log as they were.
 */
export function applyPosting(post: (books: Books, moment: Moment) => Posting): Posting {
  const isLoading = !areStoresReady() || largeStores.some((store) => store.state() === "loading");
  if (isLoading || isBackupUnderWay()) return refuse(notReadyText);
  const posting = post(currentBooks(), { now: new Date(), newId, user: currentUser() });
  if (!posting.ok) return posting;
  const refusal = writeChanges(stores, posting.changes);
  if (refusal) return refusal;
  if (posting.log) logActivity(posting.log);
  return posting;
}
