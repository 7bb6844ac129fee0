import { logActivity } from "../../core/access/activityLog.ts";
import { recordAudit } from "../../core/access/auditLog.ts";
import { currentUser } from "../../core/access/currentUser.ts";
import { chunkedKeys } from "../../core/storage/chunkStore.ts";
import { newId } from "../../core/values/ids.ts";
import { currentBooks, stores } from "../books.ts";
import { areStoresReady } from "../readiness.ts";
import type { Books } from "../storeList.ts";
import { backupUnderWay } from "../sync/backupUnderWay.ts";
import { binAfter } from "./binCapture.ts";
import { type Moment, type Posting, refuse } from "./posting.ts";
import { writeChanges } from "./writePosting.ts";

const notReadyText = "البيانات لسه بتتحمّل. استنى ثانية وجرّب تاني.";

// Screens may open before all of these are read, but a posting must not search in half of them, and what is deleted
// before change tracking has seen the whole books would come back from another device.
const largeStores = Object.values(stores).filter(({ key }) => chunkedKeys.includes(key));

/**
 * The one way into the books: runs a posting on the newest values and writes what it changes, together with its line in
 * the deletion log and the reason that the user gave. A refusal, the posting's own or one of storage, leaves every
 * store, both logs and the recycle bin as they were.
 */
export function applyPosting(
  post: (books: Books, moment: Moment) => Posting,
  reason = "",
): Posting {
  const isLoading = !areStoresReady() || largeStores.some((store) => store.state() === "loading");
  if (isLoading || backupUnderWay.get()) return refuse(notReadyText);
  const books = currentBooks();
  const now = new Date();
  const posting = tryPosting(() => post(books, { now, newId, user: currentUser() }));
  if (!posting.ok) return posting;

  const { audit, changes, log, urgent } = posting;
  const line = audit && { why: reason, ...audit };
  const at = now.getTime();
  const logged = line && {
    audit: recordAudit(books.audit, line, at),
    bin: binAfter(books, { ...books, ...changes }, { at, why: line.why.trim(), random: mark() }),
  };
  const refusal = writeChanges(stores, { ...changes, ...logged }, urgent);
  if (refusal) return refusal;
  if (log) logActivity(log);
  return posting;
}

/** Books that nobody foresaw may break a posting. It writes nothing itself, so the books are as they were. */
function tryPosting(post: () => Posting): Posting {
  try {
    return post();
  } catch (error) {
    reportError(error);
    const fault = String(error).slice(0, 160);
    return refuse(`حصل خطأ أثناء الحفظ: ${fault}. ما اتحفظش حاجة، صوّر الرسالة دي وابعتها.`);
  }
}

/** Two deletions may fall into one millisecond. */
const mark = () => Math.random().toString(36).slice(2, 7).padEnd(5, "0");
