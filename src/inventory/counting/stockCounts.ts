import { currentUser } from "../../core/access/currentUser.ts";
import { mainWarehouse, type Warehouse } from "../../core/records/settings.ts";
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
const pauseMs = 12 * 60 * 60_000;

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
  /** Where a count of today was only interrupted, or the main warehouse. */
  place: (warehouses: readonly Warehouse[]): Warehouse => {
    const typedAt = ({ id }: Warehouse) => {
      const { counts = noCounts, at = 0 } = openCounts().get()[placeOf(id)] ?? {};
      return Date.now() - at < pauseMs && Object.keys(counts).length > 0 ? at : 0;
    };
    const later = (one: Warehouse, next: Warehouse) => (typedAt(next) > typedAt(one) ? next : one);
    return warehouses.reduce(later, mainWarehouse);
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
