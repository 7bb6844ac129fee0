export interface Cheque {
  id: string;
  no: string;
  /** Received from the party, or issued to it. */
  dir: "in" | "out";
  /** Party id. */
  party: string;
  bank: string;
  amt: number;
  cur: string;
  due: string;
  /** Pending, cleared, bounced. */
  st: "p" | "c" | "b";
  note: string;
  d: string;
  /** Cash box that it was cleared into, "" for none; absent while it pends, and on older ones. */
  box?: string;
}

/** Units of each currency for one US dollar on a date; 0 means not given. */
export interface RateRecord {
  d: string;
  EGP: number;
  KWD: number;
  x?: Record<string, number>;
}

/** A vehicle weighed twice at the weighbridge. */
export interface WeighTicket {
  id: string;
  no: string;
  d: string;
  tm: string;
  st: "open" | "done";
  veh: string;
  drv: string;
  pid: string;
  pn: string;
  cur: string;
  dir: "in" | "out";
  item: string;
  iid?: string;
  /** First and second weight and their difference, kg. */
  w1: number;
  w2?: number;
  net?: number;
  /** Unit of the stock quantity and price for one unit. */
  unit: "t" | "kg";
  price: number;
  note: string;
  by?: string;
  /** Value posted to the party and the id of that entry. */
  amt?: number;
  eid?: string;
  /** Items that the posting created by name. */
  nit?: string[];
  /** The sale price that it gave to an item which had none. */
  sp?: number;
}
