/** How much the books hold. */
export interface DataCounts {
  cust: number;
  supp: number;
  ent: number;
  items: number;
  boxes: number;
  deals: number;
  ships: number;
  rates: number;
}
