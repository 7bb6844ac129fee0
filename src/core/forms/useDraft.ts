import { useEffect, useRef, useState } from "react";

import { useBeforeLeaving } from "./useBeforeLeaving.ts";

const pauseMs = 600;

/**
 * A record whose fields are stored by themselves: together after a pause in typing, and when the screen or the page
 * closes. `store` answers whether they are stored; what is refused stays as typed and goes with the next change.
 */
export function useDraft<Fields extends object>(
  record: Fields,
  store: (fields: Partial<Fields>) => boolean,
): [shown: Fields, set: (fields: Partial<Fields>) => void] {
  const [typed, setTyped] = useState<Partial<Fields>>({});
  const newest = useRef({ store, typed });
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => {
    newest.current.store = store;
  });
  const storeNow = () => {
    clearTimeout(timer.current);
    const fields = newest.current.typed;
    if (Object.keys(fields).length === 0 || !newest.current.store(fields)) return;
    newest.current.typed = {};
    setTyped({});
  };
  useEffect(() => storeNow, []);
  useBeforeLeaving(storeNow);
  const set = (fields: Partial<Fields>) => {
    newest.current.typed = { ...newest.current.typed, ...fields };
    setTyped(newest.current.typed);
    clearTimeout(timer.current);
    timer.current = setTimeout(storeNow, pauseMs);
  };
  return [{ ...record, ...typed }, set];
}
