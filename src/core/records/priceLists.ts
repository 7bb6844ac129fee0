/** Named sets of prices, such as wholesale. */
export interface PriceLists {
  /** In the order in which they were made. */
  lists: PriceList[];
  /** List id → item id → price; an item without an entry sells at its own sale price. */
  px: Record<string, Record<string, number>>;
}

export interface PriceList {
  id: string;
  name: string;
}
