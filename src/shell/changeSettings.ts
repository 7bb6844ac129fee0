import type { AuditKind } from "../core/access/auditLog.ts";
import type { Change } from "../core/records/change.ts";
import { normalizeSettings, type Settings } from "../core/records/settings.ts";
import { changerOf, changerWithin } from "./post.ts";

/**
 * Changes the newest settings, whole and in their types: a screen may stand open while another device's changes arrive.
 * `log` is its line in the activity log, `kind` that of its deletions in the deletion log.
 */
export function settingsChanger(log?: string, kind?: AuditKind): Change<Settings> {
  const change = changerOf("settings", { ...(log && { log }), ...(kind && { kind }) });
  return changerWithin(change, normalizeSettings, (_, settings) => settings);
}
