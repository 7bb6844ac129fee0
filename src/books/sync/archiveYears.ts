import type { ArchiveBlock } from "../../core/records/backup.ts";
import type { Party } from "../../core/records/party.ts";
import { normalizeSettings } from "../../core/records/settings.ts";
import { blobStore } from "../../core/storage/blobStore.ts";
import { flushAll } from "../../core/storage/flushAll.ts";
import { unsavedText } from "../../core/storage/storageTrouble.ts";
import { newId } from "../../core/values/ids.ts";
import { formatCount } from "../../core/values/numbers.ts";
import type { Outcome } from "../../settings/backup/outcome.ts";
import { archiveBlobKey } from "../../settings/backup/withArchiveBlocks.ts";
import {
  archBal,
  type ArchivedEntries,
  type ArchiveOffer,
  archRun,
  archUndo,
} from "../../settings/backup/yearArchive.ts";
import { linkedEntries } from "../../trade/projects/projects.ts";
import { stores } from "../books.ts";
import { partiesOf } from "../partySlots.ts";
import { applyPosting } from "../postings/applyPosting.ts";
import { applyArchive } from "../postings/partyPosting.ts";
import { adoptBooks, areBooksWhole } from "./changeTracking.ts";
import { syncStatus } from "./syncStatus.ts";

const notDoneText = "تعذر إتمام الأرشفة، فما اتغيّرتش أي بيانات.";
const notUndoneText = "تعذر التراجع، ما اتغيّرتش أي بيانات.";
const refuse = (text: string): Outcome => ({ ok: false, text });

const allParties = () => partiesOf(stores.slot1.get(), stores.slot2.get(), stores.slot3.get()).all;

function write(parties: readonly Party[], archive: ArchiveBlock[]): boolean {
  const { ok } = applyPosting((books) => applyArchive(books, { parties, archive }));
  // The moved lines are no deletions: nothing for the recycle bin or the other devices.
  if (ok) adoptBooks();
  return ok;
}

/** Moves the entries of these years out of the parties. Every balance stays. */
export async function archiveYears({ from, to }: ArchiveOffer): Promise<Outcome> {
  if (!areBooksWhole()) return refuse(notDoneText);
  await endOfSyncRun();
  const id = newId("ar");
  const key = archiveBlobKey(id);
  const giveUp = async (text: string) => {
    await blobStore.del(key);
    return refuse(text);
  };
  for (;;) {
    // It may have switched itself on while the user looked for his file.
    if (stores.sync.get().on)
      return giveUp("المزامنة شغالة، فالأرشفة اتلغت وما اتغيّرتش أي بيانات. اقفل المزامنة الأول.");
    const parties = allParties();
    const result = archRun(
      parties,
      from,
      to,
      id,
      Date.now(),
      linkedEntries(normalizeSettings(stores.settings.get())),
    );
    if (!result) return giveUp("ما اتأرشفش حاجة: فحص الأرصدة رفض العملية علشان ما يتغيّرش أي رصيد.");
    if (!(await blobStore.put(key, result.text)))
      return giveUp("تعذر حفظ الأرشيف بشكل سليم، فما اتغيّرتش أي بيانات.");
    // An entry made while the text was written would be lost: take the parties anew.
    if (parties !== allParties()) continue;
    if (!write(result.next, [result.block, ...stores.archive.get()])) return giveUp(notDoneText);
    if (!(await flushAll())) return refuse(unsavedText);
    const count = formatCount(result.block.n);
    const period = from === to ? `سنة ${from}` : `من ${from} إلى ${to}`;
    return {
      ok: true,
      text: `تمت أرشفة ${count} حركة ${period}. الأرصدة زي ما هي، وتقدر تتراجع من تحت.`,
    };
  }
}

/** Brings the entries of a block back into their parties. */
export async function undoArchive(block: ArchiveBlock): Promise<Outcome> {
  if (!areBooksWhole()) return refuse(notUndoneText);
  const { id, from, to, n } = block;
  const text = await blobStore.get(archiveBlobKey(id));
  if (text === null) return refuse("ملف الأرشيف ده مش موجود، ما اتغيّرتش أي بيانات.");
  let archived: ArchivedEntries;
  try {
    archived = JSON.parse(text) as ArchivedEntries;
  } catch {
    return refuse(notUndoneText);
  }
  const parties = allParties();
  const present = new Set(parties.map((party) => party.id));
  if (!Object.keys(archived).every((accountId) => present.has(accountId)))
    return refuse("فيه حسابات في الأرشيف ده اتمسحت. رجّعها من سلة المحذوفات الأول وبعدين اعمل تراجع.");
  const next = archUndo(parties, block, archived);
  if (archBal(next) !== archBal(parties))
    return refuse("فحص الأرصدة رفض التراجع، ما اتغيّرتش أي بيانات.");
  const others = stores.archive.get().filter((other) => other.id !== id);
  if (!write(next, others)) return refuse(notUndoneText);
  // Until the parties are stored, the block's text is the only place where its entries lie.
  if (!(await flushAll())) return refuse(unsavedText);
  await blobStore.del(archiveBlobKey(id));
  const count = formatCount(n);
  return { ok: true, text: `اتعمل تراجع: رجعت ${count} حركة من ${from} إلى ${to}.` };
}

/** A run that began before the switch was turned off still brings records in. */
const endOfSyncRun = () =>
  new Promise<void>((resolve) => {
    let stop = () => {};
    const look = () => {
      if (syncStatus.get().st === "busy") return;
      stop();
      resolve();
    };
    stop = syncStatus.subscribe(look);
    look();
  });
