import { useMemo, useState, useSyncExternalStore } from "react";

import { normalizeSettings } from "../core/records/settings.ts";
import { remember } from "../core/values/remember.ts";
import { uniqueValues } from "../core/values/textKeys.ts";
import { usePrepared } from "../core/values/usePrepared.ts";
import { currentBooks, stores } from "./books.ts";
import type { Books } from "./storeList.ts";

/**
 * Every currency that an amount in the books is told in, first seen first. Such a currency must not be removed: its
 * amounts would lose their name and symbol.
 */
export function usedCurrencies(books: Books): string[] {
  const { settings, slot1, slot2, slot3, cash, deals, ...others } = books;
  const { bc, dc, prj = [] } = normalizeSettings(settings);
  const lists = [slot1, slot2, slot3, cash, deals, prj, ...Object.values<unknown>(others)];
  return uniqueValues([
    ...lists.flatMap((list) => (isList(list) ? codesOfList(list) : [])),
    bc,
    dc,
  ]);
}

/** The codes of the newest books, undefined until all are read; draws again only when one comes or goes. */
export function useUsedCurrencies(): readonly string[] | undefined {
  const [records] = useState(() => Object.values<unknown>(currentBooks()).filter(isList).flat());
  const areRead = usePrepared(records, codesOf);
  const codes = useSyncExternalStore(subscribe, () =>
    areRead ? usedCurrencies(currentBooks()).join(" ") : undefined,
  );
  return useMemo(() => codes?.split(" "), [codes]);
}

const subscribe = (listener: () => void) => {
  const stops = Object.values(stores).map((store) => store.subscribe(listener));
  return () => stops.forEach((stop) => stop());
};

type Fields = Record<string, unknown>;

const isList = (value: unknown): value is Fields[] => Array.isArray(value);

const codesOfList = remember<Fields[], string[]>((list) => uniqueValues(list.flatMap(codesOf)));

/** Of the record itself and of its lines: costs of a deal, movements of an item. */
const codesOf = remember<Fields, string[]>((record) => {
  const codes = new Set<string>();
  const note = ({ cur, cc }: Fields) => {
    if (typeof cur === "string") codes.add(cur);
    if (typeof cc === "string") codes.add(cc);
  };
  note(record);
  for (const lines of Object.values(record))
    if (isList(lines)) for (const line of lines) if (line) note(line);
  return [...codes];
});
