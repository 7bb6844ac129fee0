import { useEffect, useRef } from "react";

import { currentUser } from "../access/currentUser.ts";
import { openStore } from "../storage/storedState.ts";
import { useFormOfDay } from "./useFormOfDay.ts";

/** What somebody typed for a record that is still to be made. It stays on this device. */
interface BegunForm {
  /** Id of the user who did; nobody else sees it. */
  by: string;
  /** What the record belongs to, such as an account. */
  of: string;
  at: number;
  typed: object;
}

const none: Record<string, BegunForm> = {};
const keptMs = 24 * 60 * 60_000;

/**
 * The form of the next record. What is typed waits for a day: for whoever looks something up elsewhere, or whose phone
 * closes the page. `startNext` follows a save, after which nothing waits.
 */
export function useNewForm<Form extends object>(name: string, empty: () => Form, of = "") {
  const store = openStore("acct.forms.new.v1", none);
  const by = currentUser()?.id ?? "";
  const [form, setForm, typed] = useFormOfDay(empty, () => {
    const begun = store.get()[name];
    const isWanted = begun?.by === by && begun.of === of && Date.now() - begun.at < keptMs;
    return isWanted ? (begun.typed as Partial<Form>) : {};
  });
  const stored = useRef(typed);
  const isSaved = useRef(false);
  useEffect(() => {
    if (stored.current === typed) return;
    stored.current = typed;
    const { [name]: _, ...others } = store.get();
    const isBegun = !isSaved.current && Object.keys(typed).length > 0;
    store.set(isBegun ? { ...others, [name]: { by, of, at: Date.now(), typed } } : others);
    isSaved.current = false;
  }, [store, name, of, by, typed]);
  const startNext = (next: Form) => {
    isSaved.current = true;
    setForm(next);
  };
  return [form, setForm, startNext] as const;
}
