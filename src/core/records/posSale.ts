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
}

export interface PosLine {
  /** Id of the stock item; "" for a line typed by hand, which moves no stock. */
  id: string;
  name: string;
  qty: number;
  price: number;
  /** Nobody typed it for everybody: the item keeps the price that it has by now. */
  keepsPrice?: boolean;
}

/** A movement of what the cashier sold is called this, or begins with it. */
export const tillWord = "كاشير";
/** What the cashier writes in an account, with the goods, and in a cash box, with the customer. */
export const tillText = (name: string) => `${tillWord} - ${name}`;
export const tillDiscountText = "خصم - كاشير";
export const cashSaleText = tillText("بيع نقدي");

/** A sale in the cashier's own log. */
export interface PosLogEntry {
  no: number;
  /** When it was made, ms. */
  at: number;
  /** The customer's name, or "نقدي". */
  who: string;
  cur: string;
  sub: number;
  disc: number;
  vat: number;
  total: number;
  paid: number;
  /** Number of lines. */
  n: number;
}

/** How the cashier works on this device. Every writer keeps the fields of the others. */
export interface PosConfig {
  /** Id of the price list in force; absent or "" for the items' own prices. */
  pl?: string;
  /** The camera reads many codes in a row, unless false. */
  cont?: boolean;
  /** After the scan of an item sold by weight, its quantity is asked for. */
  wt?: boolean;
}

export const posConfigKey = "acct.pos.cfg.v1";
