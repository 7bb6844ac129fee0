import type { Readable } from "../../core/live.ts";
import type { SectionId } from "../../core/navigation/sectionTable.ts";
import { archBal, archBlocks, archRun, archUndo } from "../../settings/backup/yearArchive.ts";
import { binRetentionDays } from "../../settings/runOptions.ts";
import { stores } from "../books.ts";
import { purgeRecycleBin } from "../postings/binCapture.ts";
import { keepWayBack } from "./applyBackup.ts";
import { areBooksWhole, trackChanges } from "./changeTracking.ts";
import { backUpToDesktop } from "./desktopBackup.ts";
import { tidyRestorePoints } from "./restorePoints.ts";
import { setWayBack } from "./syncDevice.ts";
import { keepSynchronised, resumeWhenSignedIn, syncSoon } from "./syncTriggers.ts";

// Read by nobody: for a look at the archive's rules on a user's device.
Object.assign(globalThis, { __txArch: { archBlocks, archRun, archUndo, archBal } });

/** What the shell shows and counts, as far as this must know it. */
interface ShellValues {
  section: Readable<SectionId>;
  minuteTick: Readable<number>;
}

/** Everything that keeps the books safe while the user works. Returns the way to stop it. */
export function startSyncEffects({ section, minuteTick }: ShellValues): () => void {
  setWayBack(() => keepWayBack("تلقائي قبل أول مزامنة (للتراجع)"));
  void tidyRestorePoints();
  const stops = [
    trackChanges(syncSoon),
    keepSynchronised(() => section.get() === "chat"),
    resumeWhenSignedIn(),
    backUpToDesktop(minuteTick),
    purgeBin(section),
  ];
  return () => stops.forEach((stop) => stop());
}

function purgeBin(section: Readable<SectionId>): () => void {
  const purge = () => {
    if (!areBooksWhole()) return;
    const kept = purgeRecycleBin(stores.bin.get(), Date.now(), binRetentionDays());
    if (kept !== stores.bin.get()) stores.bin.set(kept);
  };
  void Promise.all(Object.values(stores).map(({ whenReady }) => whenReady)).then(purge);
  return section.subscribe(purge);
}
