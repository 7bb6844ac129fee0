import { liveOfUser } from "../../core/live.ts";
import type { Counts, TypedCount } from "./stockTake.ts";

/** Warehouse id → its counts. Two hours of counting outlast a visit to another section. */
const countsByWarehouse = liveOfUser<Readonly<Record<string, Counts>>>({});

const none: Counts = {};

export const stockCounts = {
  subscribe: countsByWarehouse.subscribe,
  of: (warehouseId: string): Counts => countsByWarehouse.get()[warehouseId] ?? none,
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
  countsByWarehouse.set({ ...countsByWarehouse.get(), [warehouseId]: counts });
