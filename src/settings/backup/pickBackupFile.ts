import { hostWindow } from "../../core/host/host.ts";
import { askHost } from "../../core/host/nativeCallbacks.ts";
import { newId } from "../../core/values/ids.ts";

/** Phone app and desktop program open files themselves; a plain browser has its file button. */
export const hasNativeOpen = () =>
  typeof hostWindow.tabrixOpen === "function" ||
  typeof hostWindow.tabrixAndroid?.open === "function";

const failed = "\0";

/** The text of the file that the user chose: "" when he chose none, null when it can't be opened. */
export async function pickBackupFile(): Promise<string | null> {
  const { tabrixOpen, tabrixAndroid } = hostWindow;
  if (tabrixOpen)
    try {
      return (await tabrixOpen()) || "";
    } catch {
      return null;
    }
  const id = newId("cb");
  const text = await askHost(id, () => tabrixAndroid?.open?.(id), { onFailure: failed });
  return text === failed ? null : text;
}
