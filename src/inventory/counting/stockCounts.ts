import { currentUser } from "../../core/access/currentUser.ts";
import { openStore } from "../../core/storage/storedState.ts";
import type { Counts, TypedCount } from "./stockTake.ts";

interface StockCount {
  counts: Counts;
  /** When somebody typed last. */
  at: number;
}

/** Who counts where → his count. It stays on this device. */
type StockCounts = Readonly<Record<string, StockCount>>;

/** Over a free day. What was given up before that is not recorded with the next count. */
const keptMs = 48 * 60 * 60_000;

const none: StockCounts = {};
/** Two hours of counting outlast a visit to another section, a login that ended and a page that the phone closed. */
const openCounts = () => openStore("acct.counts.v1", none);

const placeOf = (warehouseId: string) => `${currentUser()?.id ?? ""} ${warehouseId}`;

const noCounts: Counts = {};

export const stockCounts = {
  subscribe: (listener: () => void) => openCounts().subscribe(listener),
  of: (warehouseId: string): Counts => {
    const { counts = noCounts, at = 0 } = openCounts().get()[placeOf(warehouseId)] ?? {};
    return Date.now() - at < keptMs ? counts : noCounts;
  },
  type: (warehouseId: string, itemId: string, count: TypedCount) =>
    setCounts(warehouseId, { ...stockCounts.of(warehouseId), [itemId]: count }),
  /** Forgets those that were recorded, or all. */
  clear: (warehouseId: string, isCleared: (itemId: string) => boolean = () => true) =>
    setCounts(
      warehouseId,
      Object.fromEntries(
        Object.entries(stockCounts.of(warehouseId)).filter(([itemId]) => !isCleared(itemId)),
      ),
    ),
};

const setCounts = (warehouseId: string, counts: Counts) =>
  openCounts().set((all) => ({ ...all, [placeOf(warehouseId)]: { counts, at: Date.now() } }));
