import { live } from "../core/live.ts";
import type { AppearancePrefs } from "../core/records/appearance.ts";
import { localStore } from "../core/storage/localStore.ts";
import {
  appearancePrefsKey,
  applyAppearancePrefs,
  loadAppearancePrefs,
} from "../settings/appearance/appearancePrefs.ts";

export const appearance = live(loadAppearancePrefs());

/** Shows and keeps the preferences; they hold for this run even when the device refuses to store them. */
export function setAppearancePrefs(prefs: AppearancePrefs): void {
  appearance.set(prefs);
  localStore.set(appearancePrefsKey, JSON.stringify(prefs));
}

/** Keeps the page root in step with the preferences and with the device's dark mode. */
export function followAppearance(): () => void {
  const apply = () => applyAppearancePrefs(appearance.get());
  apply();
  const stop = appearance.subscribe(apply);
  const systemDark = matchMedia("(prefers-color-scheme: dark)");
  systemDark.addEventListener("change", apply);
  return () => {
    stop();
    systemDark.removeEventListener("change", apply);
  };
}
