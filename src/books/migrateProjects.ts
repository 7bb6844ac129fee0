import { defaultDailyTools, dailyToolsKey, type OldProject } from "../core/records/dailyTools.ts";
import type { Project } from "../core/records/settings.ts";
import { normalizeSettings } from "../core/records/settings.ts";
import { storageTrouble } from "../core/storage/storageTrouble.ts";
import { openStore } from "../core/storage/storedState.ts";
import { todayShort } from "../core/values/dates.ts";
import { normalizeDailyTools } from "../team/dailyTools/normalizeDailyTools.ts";
import { stores } from "./books.ts";

/** Projects that the daily tools of older versions kept move to the settings. Runs until they are safely there. */
export function migrateDailyToolsProjects(): void {
  const tools = openStore(dailyToolsKey, defaultDailyTools);
  const old = normalizeDailyTools(tools.get()).pj;
  if (old.length === 0) return;
  const known = new Set(normalizeSettings(stores.settings.get()).prj?.map(({ id }) => id));
  const moved = old.filter(({ id }) => !known.has(id)).map(projectOf);
  if (moved.length > 0)
    stores.settings.set((settings) => ({ ...settings, prj: [...(settings.prj ?? []), ...moved] }));
  // The old list is emptied only when the device holds the new one.
  if (!(stores.settings.key in storageTrouble.get().unsaved))
    tools.set((newest) => ({ ...newest, pj: [] }));
}

const projectOf = ({ id, n, cur, bud, own, dl, pr, c, sp, ts }: OldProject): Project => ({
  id,
  name: n || "مشروع",
  cur,
  budget: bud,
  d: todayShort(),
  items: [],
  own,
  dl,
  pr,
  c: c || Date.now(),
  sp0: sp,
  ts,
});
