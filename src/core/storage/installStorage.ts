import { blobStore } from "./blobStore.ts";
import { loadKey, stateOf, storeStatus, writeStates } from "./chunkStore.ts";
import { keepWaitingTexts } from "./localStore.ts";
import { flushBeforeLeaving, flushKey, scheduleWrite } from "./oneWrite.ts";
import { holdBooks } from "./pageLock.ts";
import { verifyAllKeys } from "./storeCheck.ts";

/** Before anything is drawn: takes the books for this window and sees to it that nothing waits when the page is left. */
export function installStorage(): void {
  holdBooks();
  Object.assign(window, {
    __txStore: { states: writeStates, status: storeStatus },
    __txBlob: blobStore,
    __txTest: {
      idbSchedule: scheduleWrite,
      idbFlush: flushKey,
      idbLoad: loadKey,
      stateOf,
      verifyAll: verifyAllKeys,
    },
  });
  const saveAll = () => {
    keepWaitingTexts();
    flushBeforeLeaving();
  };
  window.addEventListener("pagehide", saveAll);
  // Also on coming back: the user may have made room on a full device.
  document.addEventListener("visibilitychange", saveAll);
  // Refused or not: without it the device may empty the database when space runs short.
  navigator.storage?.persist?.().catch(() => false);
}
