import { useEffect } from "react";

import { liveOfUser, useLive } from "../core/live.ts";

/**
 * What a search elsewhere or a button asks the inventory to open: the form for a new item, the items or one of them, a
 * section, a warehouse or, without an id, their list.
 */
export type StockTarget =
  | { t: "new" | "items" }
  | { t: "item"; id: string }
  | { t: "sec"; n: string }
  | { t: "wh"; id: string };

/** In place of a warehouse's id: all of them in one list. */
export const allWarehouses = "__all";

/** Waits here until a screen that knows such targets stands. */
export const stockTarget = liveOfUser<StockTarget | undefined>(undefined);

/** Hears "tx-open", whoever sends it. */
export function listenForTargets(onTarget: (target: StockTarget) => void): () => void {
  const listener = (event: Event) => {
    const target = readTarget((event as CustomEvent<unknown>).detail);
    if (target) onTarget(target);
  };
  window.addEventListener("tx-open", listener);
  return () => window.removeEventListener("tx-open", listener);
}

/** Opens a place in the inventory: at once where that stands, else when it is opened. */
export function askFor(target: StockTarget): void {
  stockTarget.set(target);
  window.dispatchEvent(new CustomEvent("tx-open", { detail: target }));
}

export const askForNewItem = () => askFor({ t: "new" });
export const askForItems = () => askFor({ t: "items" });

function readTarget(detail: unknown): StockTarget | undefined {
  if (typeof detail !== "object" || !detail) return undefined;
  const { t, id, n } = detail as Record<string, unknown>;
  if (t === "new" || t === "items") return { t };
  if ((t === "item" || t === "wh") && typeof id === "string") return { t, id };
  return t === "sec" && typeof n === "string" ? { t, n } : undefined;
}

/** Takes a waiting target of these kinds, now and while the screen stands. */
export function useStockTarget(
  kinds: readonly StockTarget["t"][],
  open: (target: StockTarget) => void,
): void {
  const target = useLive(stockTarget);
  const isOurs = target !== undefined && kinds.includes(target.t);
  useEffect(() => {
    if (!isOurs) return;
    stockTarget.set(undefined);
    open(target);
    // Taken once: `open` and `kinds` may be new at each drawing.
    // oxlint-disable-next-line react/exhaustive-deps
  }, [target]);
}
