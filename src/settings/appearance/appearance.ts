import { live } from "../../core/live.ts";
import type { AppearancePrefs } from "../../core/records/appearance.ts";
import { localStore } from "../../core/storage/localStore.ts";
import {
  appearancePrefsKey,
  applyAppearancePrefs,
  loadAppearancePrefs,
} from "./appearancePrefs.ts";

export const appearance = live(loadAppearancePrefs());

/** Shows and keeps the preferences; they hold for this run even when the device refuses to store them. */
export function setAppearancePrefs(prefs: AppearancePrefs): void {
  appearance.set(prefs);
  localStore.set(appearancePrefsKey, JSON.stringify(prefs));
}

/** Keeps the page root in step with the preferences and with the device's dark mode, also before the login. */
export function followAppearance(): void {
  const apply = () => applyAppearancePrefs(appearance.get());
  apply();
  appearance.subscribe(apply);
  matchMedia("(prefers-color-scheme: dark)").addEventListener("change", apply);
}
