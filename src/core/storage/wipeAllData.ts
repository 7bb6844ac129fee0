import { databases } from "./database.ts";
import { stopWriting } from "./oneWrite.ts";

const appearanceKey = "tx-prefs-v1";

/** Erases every record of the program on this device and starts the page anew. */
export function wipeAllData(reload = () => location.reload()): void {
  // What still waits for a place on the device would come back with the page's last breath.
  stopWriting();
  try {
    for (const key of Object.keys(localStorage))
      if (key.startsWith("acct.") || key === appearanceKey) localStorage.removeItem(key);
  } catch {
    // Closed to the page: nothing is kept there.
  }
  try {
    const request = databases().deleteDatabase("tabrix");
    request.onsuccess = request.onerror = request.onblocked = reload;
    // Some devices never answer.
    setTimeout(reload, 2500);
  } catch {
    reload();
  }
}
