import type { Change } from "../core/records/change.ts";
import { normalizeSettings, type Settings } from "../core/records/settings.ts";
import { changerOf } from "./post.ts";

/**
 * Changes the newest settings, whole and in their types: a screen may stand open while another device's changes arrive.
 * With a line for the activity log where the change is one.
 */
export function settingsChanger(log?: string): Change<Settings> {
  const change = changerOf("settings", log ? { log } : {});
  return (edit) =>
    change((stored) => {
      const settings = normalizeSettings(stored);
      const next = edit(settings);
      return next === settings ? stored : next;
    });
}
