import { isOwnBrand } from "../../core/appInfo.ts";
import { saveBrandLogo, storedBrandLogo } from "../../core/forms/brand.ts";
import { applyBusinessTypeSections } from "../../core/itemSections/userSections.ts";
import type { AppearancePrefs } from "../../core/records/appearance.ts";
import { isRecord } from "../../core/records/complete.ts";
import { localStore } from "../../core/storage/localStore.ts";
import { keepStored } from "../../core/storage/storedState.ts";
import { appearance, setAppearancePrefs } from "../../settings/appearance/appearance.ts";
import { normalizeDailyTools } from "../../team/dailyTools/normalizeDailyTools.ts";
import { areaKey, type LocalArea } from "./localAreas.ts";

/** Puts back what single screens keep for themselves. A field that the text lacks, or of another kind, changes nothing. */
export function restoreAreas(fields: Readonly<Record<string, unknown>>): void {
  for (const [area, read] of Object.entries(readers)) {
    const value = read(fields[area]);
    if (value !== undefined) keepStored(areaKey(area as LocalArea), value);
  }
  applyBusinessTypeSections();
  const logo = isOwnBrand && isRecord(fields.brand) ? storedBrandLogo(fields.brand) : "";
  if (logo) saveBrandLogo(logo);
  if (isRecord(fields.lay)) setAppearancePrefs(withLayout(appearance.get(), fields.lay));
}

const record = (value: unknown) => (isRecord(value) ? value : undefined);
const list = (value: unknown) => (Array.isArray(value) ? (value as unknown[]) : undefined);

const readers: Record<LocalArea, (value: unknown) => unknown> = {
  lang: record,
  acc: record,
  eta: record,
  opt: record,
  clk: record,
  fs: record,
  imp: list,
  fss: list,
  dtk: (value) => (isRecord(value) ? normalizeDailyTools(value) : undefined),
  usg: joinUsage,
  secx: (value) => (Array.isArray(value) && value.length > 0 ? (value as unknown[]) : undefined),
};

/** Working time by day: of each day, and of the total, the longer one. Days that the total has taken in stay there. */
function joinUsage(value: unknown): unknown {
  if (!isRecord(value) || !isRecord(value.d)) return undefined;
  const stored = storedUsage();
  const days = isRecord(stored.d) ? stored.d : {};
  const oldest = Number(stored.t) > 0 ? (Object.keys(days).sort()[0] ?? "") : "";
  const d = { ...days };
  for (const [day, time] of Object.entries(value.d))
    if (day >= oldest) d[day] = longer(days[day], time);
  return { ...stored, t: longer(stored.t, value.t), d };
}

const longer = (one: unknown, other: unknown) => Math.max(Number(one) || 0, Number(other) || 0);

function storedUsage(): Record<string, unknown> {
  try {
    return record(JSON.parse(localStore.get(areaKey("usg")) ?? "{}")) ?? {};
  } catch {
    return {}; // an unreadable count gives way to the restored one
  }
}

function withLayout({ ...prefs }: AppearancePrefs, { bar, tl }: Record<string, unknown>) {
  delete prefs.bar;
  delete prefs.tl;
  if (isTexts(bar) && bar.length >= 2) prefs.bar = bar.slice(0, 5);
  if (isTexts(tl)) prefs.tl = tl.slice(0, 40);
  return prefs;
}

const isTexts = (value: unknown): value is string[] =>
  Array.isArray(value) && value.every((text) => typeof text === "string");
