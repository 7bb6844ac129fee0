import { appDisplayName } from "../../core/appInfo.ts";
import { hostWindow } from "../../core/host/host.ts";

/**
 * Lets a browser install the page and open it without a network. Opened as a file that can't be, and a phone's or a
 * desktop's host brings the page itself.
 */
export function makeInstallable(): void {
  const isHosted = Object.keys(hostWindow).some(
    (name) => name.startsWith("tabrix") && name !== "tabrixStandalone",
  );
  if (!location.protocol.startsWith("http") || isHosted) return;
  const add = (tag: "link" | "meta", fields: Record<string, string>) =>
    document.head.append(Object.assign(document.createElement(tag), fields));
  add("link", { rel: "manifest", href: "./manifest.webmanifest" });
  add("link", { rel: "apple-touch-icon", href: "./icon-192.png" });
  add("meta", { name: "apple-mobile-web-app-capable", content: "yes" });
  add("meta", { name: "apple-mobile-web-app-title", content: appDisplayName });
  add("meta", { name: "theme-color", content: "#083f37" });

  if (!import.meta.env.PROD || !("serviceWorker" in navigator)) return;
  // After the first screen, whose files it would fetch a second time. Without it the page works as before.
  setTimeout(() => void navigator.serviceWorker.register("./sw.js").catch(() => {}), 3000);
}
