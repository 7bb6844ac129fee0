/*
 * Joins the backup, sync and recycle bin screens to the stores and to the operations on the books.
 * The sections read live values and hand them down as props; the functions above them run an
 * operation and turn its outcome into a message, an answer or a change of page. What is typed for
 * signing in is held outside the components, so it outlasts the screen that shows it.
 */
import { memo } from "react";

import { stores } from "../../books/books.ts";
import { binKindLabel } from "../../books/postings/binKinds.ts";
import { restoreFromBin } from "../../books/postings/binPosting.ts";
import { applyBackup } from "../../books/sync/applyBackup.ts";
import { archiveYears, undoArchive } from "../../books/sync/archiveYears.ts";
import { backupText, measureBackup } from "../../books/sync/backupText.ts";
import { runDriveSync } from "../../books/sync/driveSync.ts";
import { saveBackupFile } from "../../books/sync/fileBackup.ts";
import {
  finishSignInFromLink,
  isLinkUnderWay,
  startGoogleSignIn,
  stopDriveSync,
} from "../../books/sync/googleSignIn.ts";
import {
  deleteRestorePoint,
  keepDailyPoint,
  makeRestorePoint,
} from "../../books/sync/restorePoints.ts";
import { strangeBooks } from "../../books/sync/syncDevice.ts";
import { isDriveFileDamaged, syncStatus } from "../../books/sync/syncStatus.ts";
import { useParties } from "../../books/useBooks.ts";
import { builtInGoogleClient, googleClientConfig } from "../../core/access/googleClient.ts";
import { hasDriveBridge } from "../../core/host/driveBridge.ts";
import { liveOfUser, useLive } from "../../core/live.ts";
import { good, showMessage } from "../../core/messages.ts";
import type { Answer } from "../../core/records/change.ts";
import { normalizeSettings } from "../../core/records/settings.ts";
import { estimateStoredSize, storageFullText } from "../../core/storage/storedSize.ts";
import { sumBy } from "../../core/values/numbers.ts";
import { BackupScreen } from "../../settings/backup/BackupScreen.tsx";
import { RecycleBinScreen } from "../../settings/bin/RecycleBinScreen.tsx";
import { SyncScreen } from "../../settings/sync/SyncScreen.tsx";
import type { SyncInputs } from "../../settings/sync/SyncSignIn.tsx";
import { linkedEntries } from "../../trade/projects/projects.ts";
import { goToSection } from "../navigation/navigation.ts";
import { runPosting } from "../post.ts";
import type { SectionScreens } from "./sectionScreens.ts";

/**
 * The functions passed to these two are made once, outside the sections. An arrow written inside a
 * render would be a new prop each time and make memo useless.
 */
const Backup = memo(BackupScreen);
const RecycleBin = memo(RecycleBinScreen);

const noInputs: SyncInputs = { cid: "", sec: "", link: "" };
/** Google's page lies between typing and pasting: the fields wait. */
const syncInputs = liveOfUser(noInputs);

/**
 * Takes the fields as they are at the press, so it need not be made anew when they change.
 */
const signIn = () => void startGoogleSignIn(syncInputs.get());
/**
 * Only the link is cleared, and only after success: a failed try leaves it in its field, and the
 * other two values stay in either case.
 */
const signInFromLink = async () => {
  const inputs = syncInputs.get();
  if (await finishSignInFromLink(inputs.link, inputs)) syncInputs.set({ ...inputs, link: "" });
};
/**
 * The answer is set before the sync starts, so that the run finds it in place. It also ends the
 * question on the screen, which shows only while the value is "asked".
 */
const join = () => {
  strangeBooks.set("yes");
  void runDriveSync();
};

/**
 * A rejected save becomes an ordinary answer with ok false, so the screen has a text to show and
 * no error to catch.
 */
const quickPoint = () =>
  makeRestorePoint("manual", "نقطة استرجاع يدوية").then(
    () => ({ ok: true, text: "تم حفظ نقطة استرجاع داخل البرنامج." }),
    () => ({
      ok: false,
      text: "مساحة الجهاز ما كفتش نقطة استرجاع جديدة. احذف نقطة قديمة وجرّب تاني.",
    }),
  );

/**
 * Only stores listed here enter the figure for used storage.
 */
const measuredStores = [
  stores.slot1,
  stores.slot2,
  stores.slot3,
  stores.items,
  stores.cash,
  stores.deals,
  stores.rates,
  stores.shipments,
];
/**
 * Passed to the screen as a function, so the stores are measured when it is called and not on each
 * render. Each get is taken out of its store and called alone, so it must work without "this".
 */
const usedStorage = () => sumBy(measuredStores, ({ get }) => estimateStoredSize(get()));

/**
 * Resolves to whether the backup was applied. On failure the user stays on the page with the
 * reason in sight; on success the page changes to "dash".
 */
const apply = async (text: string, way: "merge" | "replace") => {
  const { ok, text: answer, isWarning } = await applyBackup(text, way);
  // A backup can be applied and still carry a warning; it is then shown plainly, not as a success.
  showMessage(ok && !isWarning ? good(answer) : answer);
  if (ok) goToSection("dash");
  return ok;
};

/**
 * Only the refusal for full storage gets other words, which tell the user what to do first. It is
 * recognised by comparing with the shared text constant, so the posting must give exactly that
 * text; other answers pass unchanged.
 */
const restore = (entryId: string): Answer => {
  const answer = runPosting(restoreFromBin, entryId);
  const isFull = !answer.ok && answer.reason === storageFullText;
  return isFull ? { ok: false, reason: "مساحة التخزين ممتلئة. اعمل نسخة احتياطية الأول." } : answer;
};

export const backupSections = {
  // Each useLive below is a hook called in the middle of the props, so none of them may be put
  // behind a condition.
  backup: function BackupSection() {
    const { on, email } = useLive(stores.sync);
    return (
      <Backup
        parties={useParties().all}
        items={useLive(stores.items)}
        documents={useLive(stores.documents)}
        cash={useLive(stores.cash)}
        cheques={useLive(stores.cheques)}
        getUsed={usedStorage}
        syncOn={on}
        email={email}
        times={useLive(stores.backupTimes)}
        points={useLive(stores.restorePoints)}
        arch={useLive(stores.archive)}
        kept={linkedEntries(normalizeSettings(useLive(stores.settings)))}
        onSaveFile={saveBackupFile}
        onQuickPoint={quickPoint}
        onDailyPoint={keepDailyPoint}
        onDeletePoint={deleteRestorePoint}
        onApply={apply}
        getText={backupText}
        measure={measureBackup}
        onArchive={archiveYears}
        onUndo={undoArchive}
      />
    );
  },
  sync: function SyncSection() {
    const { on, email } = useLive(stores.sync);
    const inputs = useLive(syncInputs);
    // Fills the fields in which nothing is typed, each by itself: with a typed cid and no sec, the
    // screen shows the typed cid beside the stored sec. The filled values are for display and are
    // not written to syncInputs here.
    const stored = googleClientConfig();
    return (
      <SyncScreen
        hasDrive={hasDriveBridge()}
        isOn={on}
        email={email}
        status={useLive(syncStatus)}
        isFileDamaged={useLive(isDriveFileDamaged)}
        isAskingToJoin={useLive(strangeBooks) === "asked"}
        hasBuiltInClient={builtInGoogleClient.cid !== ""}
        inputs={{ ...inputs, cid: inputs.cid || stored.cid, sec: inputs.sec || stored.sec }}
        setInputs={syncInputs.set}
        onSignIn={signIn}
        onLink={() => void signInFromLink()}
        isLinking={useLive(isLinkUnderWay)}
        onSync={() => void runDriveSync()}
        onStop={() => void stopDriveSync()}
        onRewrite={() => void runDriveSync({ isRewriting: true })}
        onJoin={join}
      />
    );
  },
  // The label and restore functions come from outside the component, so the memoized bin is
  // redrawn when its records change and not because of new handlers.
  bin: function BinSection() {
    return <RecycleBin recs={useLive(stores.bin)} kindLabel={binKindLabel} onRestore={restore} />;
  },
} satisfies SectionScreens;
