// What a shop follows without posting it: its lists begin with the newest record. States and reasons are stored as
// their texts.

export const orderStates = ["جديد", "بيتجهز", "اتشحن", "اتسلم", "اتلغى"] as const;
export type OrderState = (typeof orderStates)[number];

/** What a customer ordered, until it is delivered or cancelled. */
export interface CustomerOrder {
  /** Starts "o-". */
  id: string;
  /** Taken, ms. */
  at: number;
  /** Customer and goods as typed. */
  who: string;
  what: string;
  /** Value, when it is known. */
  amt?: number;
  cur: string;
  st: OrderState;
  /** Day of delivery, and who delivers. */
  due?: string;
  rep?: string;
}

export const consignmentStates = ["عنده", "اتباع", "رجع"] as const;
export type ConsignmentState = (typeof consignmentStates)[number];

/** Goods left with a customer or a representative, to be sold or returned. */
export interface ConsignmentItem {
  id: string;
  at: number;
  /** Holder and goods as typed. */
  who: string;
  item: string;
  qty: number;
  st: ConsignmentState;
}

export const lostSaleReasons = [
  "مش موجود عندنا",
  "السعر غالي",
  "الجودة",
  "راح لمنافس",
  "النوع أو المقاس مش متوفر",
  "سبب تاني",
] as const;
export type LostSaleReason = (typeof lostSaleReasons)[number];

/** A customer left without buying. */
export interface LostSale {
  id: string;
  at: number;
  /** The goods as typed: they need not exist in stock. */
  item: string;
  qty: number;
  why: LostSaleReason;
  note?: string;
}
