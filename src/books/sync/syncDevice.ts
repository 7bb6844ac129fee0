import { live } from "../../core/live.ts";
import { storageTrouble, unsavedText } from "../../core/storage/storageTrouble.ts";
import { areStrangers } from "../../settings/backup/areStrangers.ts";
import { currentBooks, stores } from "../books.ts";
import type { SyncDevice } from "../merge/exchange.ts";
import type { SyncSnapshot } from "../merge/syncSnapshot.ts";
import { writeChanges } from "../postings/writePosting.ts";
import type { Books, StoreName } from "../storeList.ts";
import { backupUnderWay } from "./backupUnderWay.ts";
import { mergedStores, snapshotOf } from "./bookSnapshot.ts";
import { adoptBooks, areBooksWhole, lookForChanges } from "./changeTracking.ts";

const archiveText = "المزامنة موقوفة لأن فيه أرشيف على الجهاز ده. رجّع الأرشيف الأول.";
const strangeBooksText =
  "الحساب ده عليه دفاتر تانية مفيهاش ولا حساب من اللي على جهازك. لو دي دفاترك إنت كمان وافق على دمجهم، ولو لأ سجّل خروج.";
/** A stop, or a restore, in the middle of a run: what the run brings must not reach the books any more. */
export const stopped = "stopped";
const noWayBackText = "تعذر حفظ نقطة استرجاع قبل أول مزامنة، فما اتغيّرتش أي بيانات.";

/** The user has to say whether the books on the Drive are his own; "yes" once he has. */
export const strangeBooks = live<"no" | "asked" | "yes">("no");

let keepWayBack: () => Promise<boolean> = () => Promise.resolve(true);

/** The backup names how a restore point is made: a first merge can't be taken back otherwise. */
export function setWayBack(keep: () => Promise<boolean>): void {
  keepWayBack = keep;
}

let latest: { books: Books; snapshot: SyncSnapshot } | undefined;

/** The stores of this page as one side of a synchronisation. */
export const syncDevice: SyncDevice = {
  snapshot: () => {
    lookForChanges();
    const books = currentBooks();
    if (!latest || !isSame(latest.books, books)) latest = { books, snapshot: snapshotOf(books) };
    return latest.snapshot;
  },
  take: (merged, ours) => {
    const refusal = writeChanges(stores, mergedStores(currentBooks(), ours, merged, Date.now()));
    if (!refusal) adoptBooks();
    return !refusal;
  },
  refusal: async (theirs) => {
    if (!stores.sync.get().on || backupUnderWay.get()) return stopped;
    if (!areBooksWhole()) return unsavedText;
    if (stores.archive.get().length > 0) return archiveText;
    // Without the marks of removed records they would come back from the Drive after a restart.
    if (storageTrouble.get().unsaved[stores.sync.key]) return unsavedText;
    if (!theirs || !stores.sync.get().first) return "";
    const { lists } = syncDevice.snapshot();
    if (areStrangers(lists.customers, theirs.lists.customers) && strangeBooks.get() !== "yes") {
      strangeBooks.set("asked");
      return strangeBooksText;
    }
    if (!(await keepWayBack())) return noWayBackText;
    return stores.sync.get().on ? "" : stopped;
  },
};

/** Whether another device would see the same; who is signed in here is no matter of the books. */
const isSame = (before: Books, now: Books) =>
  before.sync.mod === now.sync.mod &&
  before.sync.tomb === now.sync.tomb &&
  (Object.keys(now) as StoreName[]).every((name) => name === "sync" || before[name] === now[name]);
