/** An inventory item with its movements. */
export interface StockItem {
  /** Starts "i-". */
  id: string;
  /** Created or last changed on an inventory screen, ms. */
  ts?: number;
  name: string;
  unit: string;
  /** Movements in the order they were posted. */
  m: StockMove[];
  /** Item section, sale price, barcode, low-stock level, note. */
  sec?: string;
  sp?: number;
  bc?: string;
  min?: number;
  nt?: string;
  /** Blocked: screens warn before it is bought or sold. */
  blk?: boolean;
  /** Sold by weight: the cashier asks for the quantity. */
  wt?: boolean;
}

/** One movement of an item. A posting fills exactly one of `qi` and `qo`. */
export interface StockMove {
  /** Its shape tells which posting made the movement, and is how the undoing finds it. */
  id: string;
  ts?: number;
  d: string;
  t: string;
  qi: number;
  qo: number;
  /** Unit cost and its currency, on goods that came in with a price. */
  c?: number;
  cc?: string;
  /** Warehouse id; absent for the main warehouse. */
  w?: string;
}
