import { useCallback } from "react";

import {
  type DailyTools,
  dailyToolsKey,
  defaultDailyTools,
} from "../../core/records/dailyTools.ts";
import { useStoredState } from "../../core/storage/storedState.ts";
import { remember } from "../../core/values/remember.ts";
import { normalizeDailyTools } from "./normalizeDailyTools.ts";

/** Gives the fields of the record that change, worked out from the newest one. */
export type ChangeTools = (change: (newest: DailyTools) => Partial<DailyTools>) => void;

/** The stored tools in today's form, and the way to change them. */
export function useDailyTools(): [DailyTools, ChangeTools] {
  const [stored, set] = useStoredState(dailyToolsKey, defaultDailyTools);
  const change = useCallback<ChangeTools>(
    (fieldsOf) =>
      set((newest) => {
        const tools = read(newest);
        const next = { ...tools, ...fieldsOf(tools) };
        whole.add(next);
        return next;
      }),
    [set],
  );
  return [read(stored), change];
}

/** What was made here needs no second look: its unchanged entries stay the same objects. */
const whole = new WeakSet<DailyTools>();
const read = remember((tools: DailyTools) =>
  whole.has(tools) ? tools : normalizeDailyTools(tools),
);

interface Entry {
  id: string;
}

/** The list with other fields in the entry of that id; an entry that is gone stays gone. */
export const withFields = <Item extends Entry>(
  list: readonly Item[],
  id: string,
  fields: Partial<Item>,
): Item[] => list.map((item) => (item.id === id ? { ...item, ...fields } : item));

export const without = <Item extends Entry>(list: readonly Item[], id: string): Item[] =>
  list.filter((item) => item.id !== id);

/**
 * An answer that was waited for, in the one field that it fills. What the owner wrote there in the meantime is worth
 * more, and an entry that is gone stays gone.
 */
export const withAnswer = <Item extends Entry, Field extends keyof Item>(
  list: readonly Item[],
  asked: Item,
  field: Field,
  answer: Item[Field],
): Item[] =>
  list.map((item) =>
    item.id === asked.id && item[field] === asked[field] ? { ...item, [field]: answer } : item,
  );
