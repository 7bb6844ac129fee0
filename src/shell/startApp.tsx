import { StrictMode } from "react";
import { createRoot } from "react-dom/client";

import { loadCatalogue } from "../catalogue/loadCatalogue.ts";
import { holdDoubleClicks } from "../core/forms/doubleClicks.ts";
import { markNumbers } from "../core/forms/markNumbers.ts";
import { applyStoredZoom } from "../core/forms/zoom.ts";
import { applyInterfaceLanguage, langPrefs } from "../core/language/language.ts";
import { loadEnglish } from "../core/language/translate.ts";
import { installStorage } from "../core/storage/installStorage.ts";
import { followAppearance } from "../settings/appearance/appearance.ts";
import { AppRoot } from "./AppRoot.tsx";
import { makeInstallable } from "./effects/installable.ts";
import { makeRoomForKeyboard } from "./effects/keyboardRoom.ts";
import { captureErrors } from "./errors/errorCapture.ts";

/** Everything that must happen before the first drawing, in its fixed order, and then the drawing. */
export async function startApp(): Promise<void> {
  installStorage();
  loadCatalogue();
  applyInterfaceLanguage();
  applyStoredZoom();
  followAppearance();
  captureErrors();
  makeInstallable();
  makeRoomForKeyboard();
  holdDoubleClicks();
  markNumbers();
  // Arabic that nobody can read is still better than no page.
  if (langPrefs.app === "en" || langPrefs.doc === "en") await loadEnglish().catch(() => {});
  createRoot(document.getElementById("root")!).render(
    <StrictMode>
      <AppRoot />
    </StrictMode>,
  );
}
