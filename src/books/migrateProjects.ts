import type { Project, ProjectTask } from "../core/records/settings.ts";
import { normalizeSettings } from "../core/records/settings.ts";
import { localStore } from "../core/storage/localStore.ts";
import { todayShort } from "../core/values/dates.ts";
import { stores } from "./books.ts";

const toolsKey = "acct.dtk.v1";

/** Projects that the daily tools of older versions kept move to the settings. Runs until they are safely there. */
export function migrateDailyToolsProjects(): void {
  const tools = readTools();
  if (!tools) return;
  const known = normalizeSettings(stores.settings.get()).prj ?? [];
  const moved = projectsFromTools(tools.pj, new Set(known.map(({ id }) => id)));
  if (moved.length > 0)
    stores.settings.set((settings) => ({ ...settings, prj: [...(settings.prj ?? []), ...moved] }));
  // The old list is emptied only when the device really holds the new one: an earlier run may have been refused.
  const stored = localStore.get(stores.settings.key) ?? "";
  if (withId(tools.pj).every(({ id }) => stored.includes(JSON.stringify(text(id)))))
    localStore.set(toolsKey, JSON.stringify({ ...tools, pj: [] }));
}

function readTools(): { pj: unknown[] } | undefined {
  try {
    const tools = JSON.parse(localStore.get(toolsKey) ?? "null") as { pj?: unknown } | null;
    return Array.isArray(tools?.pj) && tools.pj.length > 0
      ? { ...tools, pj: tools.pj as unknown[] }
      : undefined;
  } catch {
    return undefined; // not readable: its own screen starts afresh too
  }
}

const text = (value: unknown, fallback = "") =>
  (typeof value === "string" || typeof value === "number" ? String(value) : "") || fallback;
const number = (value: unknown) => Number(value) || 0;

const withId = (records: readonly unknown[]) =>
  (records as (Record<string, unknown> | null)[]).filter(
    (record): record is Record<string, unknown> => Boolean(record?.["id"]),
  );

/** The old projects whose ids are not taken, in today's form. */
function projectsFromTools(old: readonly unknown[], taken: ReadonlySet<string>): Project[] {
  return withId(old)
    .filter(({ id }) => !taken.has(text(id)))
    .map(({ id, n, cur, bud, own, dl, pr, c, sp, ts }) => ({
      id: text(id),
      name: text(n, "مشروع"),
      cur: text(cur, "EGP"),
      budget: number(bud),
      d: todayShort(),
      items: [],
      own: text(own),
      dl: text(dl),
      pr: number(pr),
      c: number(c) || Date.now(),
      sp0: number(sp),
      ts: Array.isArray(ts) ? withId(ts).map(oldTask) : [],
    }));
}

const oldTask = ({ id, t, own, due, pr, dn, u }: Record<string, unknown>): ProjectTask => ({
  id: text(id),
  t: text(t),
  own: text(own),
  due: text(due),
  pr: number(pr),
  dn: Boolean(dn),
  u: number(u),
});
