import { flushAll } from "../../core/storage/flushAll.ts";
import { unsavedText } from "../../core/storage/storageTrouble.ts";
import type { Store } from "../../core/storage/store.ts";
import { currentBooks, stores } from "../books.ts";
import type { Books, StoreName } from "../storeList.ts";
import { adoptBooks } from "./changeTracking.ts";

const noRoomText =
  "مساحة الجهاز ما كفتش النسخة دي، فبياناتك رجعت زي ما كانت. فضّي مساحة على الجهاز وجرّب تاني.";

/**
 * Waits until new books are stored. A device that does not take all of them gets the former ones back: half of each would
 * be wrong. "" or what the user has to know.
 */
export async function keepOrPutBack(before: Books, wereWhole: boolean): Promise<string> {
  if (await flushAll()) return "";
  // What could not even be read is no better than what waits to be stored.
  if (!wereWhole) return unsavedText;
  putBack(before);
  return (await flushAll()) ? noRoomText : unsavedText;
}

/** The former books again, in every store that holds others by now. */
export function putBack(before: Books): void {
  const now = currentBooks();
  for (const name of Object.keys(now) as StoreName[])
    if (now[name] !== before[name]) (stores[name] as Store<unknown>).replace(before[name]);
  adoptBooks();
}
