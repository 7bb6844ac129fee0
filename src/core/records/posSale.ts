/** A finished sale as the cashier hands it on. */
export interface PosSale {
  lines: PosLine[];
  /** Customer and cash box ids; empty for none. */
  cust: string;
  box: string;
  cur: string;
  paid: number;
  /** Sum of the VAT, and its percent. */
  vat: number;
  rate: number;
  disc: number;
  no?: number;
  /** Sold from a price list or in another currency: the items keep their sale prices. */
  keepPrices?: boolean;
}

export interface PosLine {
  /** Id of the stock item. */
  id: string;
  name: string;
  qty: number;
  price: number;
}
