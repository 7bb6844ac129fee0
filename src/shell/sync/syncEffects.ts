import { binRetentionDays } from "../../settings/runOptions.ts";
import { purgeRecycleBin } from "../books/binCapture.ts";
import { stores } from "../books/books.ts";
import { requestedSection } from "../navigation/navigation.ts";
import { areBooksWhole, trackChanges } from "./changeTracking.ts";
import { backUpToDesktop } from "./desktopBackup.ts";
import { keepSynchronised, resumeWhenSignedIn, syncSoon } from "./syncTriggers.ts";

/** Everything that keeps the books safe while the user works. Returns the way to stop it. */
export function startSyncEffects(): () => void {
  const stops = [
    trackChanges(syncSoon),
    keepSynchronised(),
    resumeWhenSignedIn(),
    backUpToDesktop(),
    purgeBin(),
  ];
  return () => stops.forEach((stop) => stop());
}

function purgeBin(): () => void {
  const purge = () => {
    if (!areBooksWhole()) return;
    const kept = purgeRecycleBin(stores.bin.get(), Date.now(), binRetentionDays());
    if (kept !== stores.bin.get()) stores.bin.set(kept);
  };
  void Promise.all(Object.values(stores).map(({ whenReady }) => whenReady)).then(purge);
  return requestedSection.subscribe(purge);
}
