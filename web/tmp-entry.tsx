/*
 * Mounts one view on the root element, chosen by the address: any non-empty `splash` shows the
 * splash screen, otherwise the lock gate wraps a marker paragraph.
 */
import { createRoot } from "react-dom/client";
import { applyInterfaceLanguage } from "../src/core/language/language.ts";
import { LockGate } from "../src/shell/entry/LockGate.tsx";
import { SplashScreen } from "../src/shell/entry/SplashScreen.tsx";
applyInterfaceLanguage();
const q = new URLSearchParams(location.search);
if (q.get("dark")) document.documentElement.dataset.dark = "1";
if (q.get("splash")) createRoot(document.getElementById("root")!).render(<SplashScreen />);
else createRoot(document.getElementById("root")!).render(<LockGate><p id="inside">inside</p></LockGate>);
