import { currentUser } from "../../core/access/currentUser.ts";
import { mainWarehouse, type Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { openStore } from "../../core/storage/storedState.ts";
import { type Counts, type CountState, countState, type TypedCount } from "./stockTake.ts";

interface StockCount {
  counts: Counts;
  /** When somebody typed last. */
  at: number;
}

/** Who counts where → his count. It stays on this device. */
type StockCounts = Readonly<Record<string, StockCount>>;

/** Over a free day. What was given up before that is not recorded with the next count. */
const keptMs = 48 * 60 * 60_000;
const isOfToday = (at: number) => Date.now() - at < 12 * 60 * 60_000;

const none: StockCounts = {};
/** Two hours of counting outlast a visit to another section, a login that ended and a page that the phone closed. */
const openCounts = () => openStore("acct.counts.v1", none);

const placeOf = (warehouseId: string) => `${currentUser()?.id ?? ""} ${warehouseId}`;

const noCount: StockCount = { counts: {}, at: 0 };

const countIn = (warehouseId: string) => openCounts().get()[placeOf(warehouseId)] ?? noCount;

export const stockCounts = {
  subscribe: (listener: () => void) => openCounts().subscribe(listener),
  of: (warehouseId: string): Counts => {
    const { counts, at } = countIn(warehouseId);
    return Date.now() - at < keptMs ? counts : noCount.counts;
  },
  /** Id of the warehouse whose count of today was only interrupted, or of the main one. */
  place: (warehouses: readonly Warehouse[]): string => {
    const [newest] = warehouses
      .map(({ id }) => ({ id, ...countIn(id) }))
      .filter(({ counts, at }) => isOfToday(at) && Object.keys(counts).length > 0)
      .sort((one, other) => other.at - one.at);
    return newest?.id ?? mainWarehouse.id;
  },
  type: (warehouseId: string, itemId: string, count: TypedCount) =>
    setCounts(warehouseId, { ...stockCounts.of(warehouseId), [itemId]: count }),
  /** Forgets those that were recorded, or all; an erased one goes with them. */
  clear: (warehouseId: string, isCleared: (itemId: string) => boolean = () => true) =>
    setCounts(
      warehouseId,
      Object.fromEntries(
        Object.entries(stockCounts.of(warehouseId)).filter(
          ([itemId, { text }]) => text && !isCleared(itemId),
        ),
      ),
    ),
};

/** How the count of an item stands by now. */
export const stateNow = (
  count: TypedCount | undefined,
  item: StockItem,
  warehouseId: string,
): CountState => (count ? countState(count, item, warehouseId, isOfToday(count.at)) : "blank");

const setCounts = (warehouseId: string, counts: Counts) =>
  openCounts().set((all) => ({ ...all, [placeOf(warehouseId)]: { counts, at: Date.now() } }));
