import { hasDesktopSave, hostWindow } from "../../core/host/host.ts";
import type { Readable } from "../../core/live.ts";
import { localStore } from "../../core/storage/localStore.ts";
import { stores } from "../books.ts";
import { type StoreName, type StoreRow, storeList } from "../storeList.ts";
import { makeFullBackupText } from "./backupText.ts";
import { areBooksWhole } from "./changeTracking.ts";
import { areaKey, type LocalArea, localAreas } from "./localAreas.ts";

const quietMs = 2500;

/** Hands the desktop host a full copy of the books a moment after the last change. */
export function backUpToDesktop(minuteTick: Readable<number>): () => void {
  if (!hasDesktopSave()) return () => {};
  let timer = 0;
  let isBuilding = false;
  let areas = areaTexts();

  const restart = () => {
    clearTimeout(timer);
    timer = window.setTimeout(() => void handOver(), quietMs);
  };
  const handOver = async () => {
    if (isBuilding) return restart();
    if (!areBooksWhole()) return;
    isBuilding = true;
    try {
      await hostWindow.tabrixAuto?.(await makeFullBackupText());
    } catch {
      // The next change tries again; the backup screen tells when the last good copy was made.
    }
    isBuilding = false;
  };
  // Screens write these without telling anybody.
  const lookAtAreas = () => {
    const texts = areaTexts();
    if (texts === areas) return;
    areas = texts;
    restart();
  };

  const travelling = Object.entries<StoreRow>(storeList).filter(([, { backup }]) => backup);
  const stops = travelling.map(([name]) => stores[name as StoreName].subscribe(restart));
  stops.push(minuteTick.subscribe(lookAtAreas));
  restart();
  return () => {
    for (const stop of stops) stop();
    clearTimeout(timer);
  };
}

/** Without the working time: it grows all day while nothing is entered. */
const areaTexts = () =>
  Object.keys(localAreas)
    .filter((area) => area !== "usg")
    .map((area) => localStore.get(areaKey(area as LocalArea)) ?? "")
    .join("\u0001");
