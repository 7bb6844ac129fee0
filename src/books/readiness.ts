import { useEffect, useSyncExternalStore } from "react";

import { setSettingsCompany } from "../core/forms/company.ts";
import { useLive } from "../core/live.ts";
import { normalizeSettings, type Settings } from "../core/records/settings.ts";
import { applyCustomCurrencies, setBaseCurrency } from "../core/values/currencies.ts";
import { stores } from "./books.ts";
import { migrateDailyToolsProjects } from "./migrateProjects.ts";
import type { StoreName } from "./storeList.ts";

// What every screen needs. Logs, weighings, assignments, archive and restore points may come later.
const neededStores = [
  "slot1",
  "slot2",
  "slot3",
  "items",
  "cash",
  "deals",
  "rates",
  "shipments",
  "cheques",
  "documents",
] as const satisfies readonly StoreName[];

/** Whether the sections may be shown. A store that could not be read counts: its trouble is told, not waited for. */
export const areStoresReady = () =>
  neededStores.every((name) => stores[name].state() !== "loading");

const subscribe = (listener: () => void) => {
  const stops = neededStores.map((name) => stores[name].subscribe(listener));
  return () => stops.forEach((stop) => stop());
};

export const useStoresReady = () => useSyncExternalStore(subscribe, areStoresReady);

/** Whether the net position can be told; what it is made of is read first. */
const isPositionReady = () =>
  (["slot1", "slot2", "slot3", "cash", "rates"] as const).every(
    (name) => stores[name].state() !== "loading",
  );

export const usePositionReady = () => useSyncExternalStore(subscribe, isPositionReady);

/** The settings as every screen reads them. */
export const useSettings = (): Settings => normalizeSettings(useLive(stores.settings));

/** Currencies and company are module state that printouts read too: they follow the settings before anything is drawn. */
export function useApplySettings(): void {
  const settings = useSettings();
  applySettings(settings);
  const isReady = useStoresReady();
  useEffect(() => {
    if (isReady) migrateDailyToolsProjects();
  }, [isReady]);
}

let applied: Settings | undefined;

function applySettings(settings: Settings): void {
  if (settings === applied) return;
  applied = settings;
  applyCustomCurrencies(settings.cur);
  setBaseCurrency(settings.bc);
  setSettingsCompany(settings.co);
}
