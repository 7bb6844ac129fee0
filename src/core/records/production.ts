/** One run of making goods: what goes in, what it costs, what comes out. */
export interface ProductionOrder {
  /** Starts "pr-". */
  id: string;
  no: number;
  /** Made, ms. */
  at: number;
  /** Item id of the finished product; empty until chosen. */
  fin: string;
  /** Quantity produced. All quantities, costs and amounts stay texts as typed. */
  qty: string;
  /** Currency of every cost of the order. */
  cur: string;
  raws: RawMaterial[];
  ex: ProductionCost[];
  /** Executed, and on which day. */
  done: boolean;
  dd?: string;
  /** How often its execution was undone: every later run marks its movements anew. */
  und?: number;
  note: string;
}

export interface RawMaterial {
  /** Item id; empty until chosen. */
  id: string;
  /** Quantity and unit cost. */
  q: string;
  c: string;
}

export interface ProductionCost {
  /** What it is for, and its amount. */
  l: string;
  a: string;
}
