import { hostWindow } from "./host.ts";

/** Opens a link outside the page: in the phone's own app for it, else in a new window. */
export function openExternal(url: string): void {
  const phone = hostWindow.tabrixAndroid;
  if (typeof phone?.openLink === "function")
    try {
      phone.openLink(url);
      return;
    } catch {
      // The browser's way is left.
    }
  window.open(url, "_blank", "noopener");
}
