/** An import or export deal. */
export interface Deal {
  id: string;
  no: string;
  d: string;
  t: string;
  cur: string;
  /** Customer, supplier and shipment ids; empty for none. */
  cust: string;
  sup: string;
  ship: string;
  lines: DealLine[];
  costs: CostLine[];
  /** Posted to the customer, to the supplier, into stock, out of stock. */
  postS?: boolean;
  postB?: boolean;
  invIn?: boolean;
  invOut?: boolean;
}

export interface DealLine {
  item: string;
  qty: number;
  buy: number;
  sell: number;
}

export interface CostLine {
  id: string;
  t: string;
  cur: string;
  amt: number;
}

/** The older form of a deal: one item, one sum of expenses. */
export interface LegacyDeal {
  id: string;
  d: string;
  t: string;
  cur: string;
  qty: number;
  buy: number;
  sell: number;
  exp: number;
}

export interface Shipment {
  id: string;
  no: string;
  d: string;
  eta: string;
  st: string;
  costs: CostLine[];
  note: string;
  due?: string;
  paid?: boolean;
}

/** Work ordered by or from a party for an agreed value. */
export interface Assignment {
  id: string;
  no: string;
  d: string;
  st: "new" | "run" | "done" | "cancel";
  kind: "factory" | "company" | "project";
  name: string;
  desc: string;
  pid?: string;
  val: number;
  cur: string;
  pays: AssignmentPayment[];
}

export interface AssignmentPayment {
  id: string;
  d: string;
  amt: number;
  note: string;
  /** Cash box id. */
  bid?: string;
}
