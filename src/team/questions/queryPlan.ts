import { currencyName } from "../../core/values/currencies.ts";
import { formatDayDate } from "../../core/values/dates.ts";

/** What can be asked of the books; an answer's heading. */
export const queryPlanLabels = {
  debtors: "العملاء اللي عليهم فلوس",
  creditors: "الحسابات اللي ليها فلوس عندك",
  sales: "فواتير البيع",
  purchases: "فواتير المشتريات",
  lowstock: "الأصناف اللي وصلت للحد الأدنى",
  dues: "مواعيد التحصيل والسداد",
  cheques: "الشيكات المعلقة",
  party: "بحث عن حساب",
  text: "بحث بالكلمات",
} as const;

export type QueryPlanType = keyof typeof queryPlanLabels;

export const queryPlanTypes = Object.keys(queryPlanLabels) as QueryPlanType[];

/** A question, understood: which stored query answers it, with its filters. */
export interface QueryPlan {
  t: QueryPlanType;
  /** Currency code. */
  cur?: string | undefined;
  /** First and last day, at midnight. */
  from?: Date | undefined;
  to?: Date | undefined;
  /** Only what is overdue. */
  over?: boolean;
  /** Dues and cheques: to collect or to pay. */
  dir?: "in" | "out" | undefined;
  /** Somebody named in the question. */
  name?: string | undefined;
  /** Words for a plain search. */
  text?: string | undefined;
}

type Filter = "cur" | "over" | "period";

const filters: Record<QueryPlanType, readonly Filter[]> = {
  debtors: ["cur", "over"],
  creditors: ["cur"],
  sales: ["cur", "period"],
  purchases: ["cur", "period"],
  lowstock: [],
  dues: ["cur", "over", "period"],
  cheques: ["cur", "over", "period"],
  party: [],
  text: [],
};

/** What was asked for and the filters that the answer kept to, in pieces that are translated one by one. */
export function planHeading({ t, over, cur, from, to }: QueryPlan): string[] {
  const has = (filter: Filter) => filters[t].includes(filter);
  const isOverdue = over && has("over");
  // What is overdue is asked for whole.
  const hasPeriod = (from || to) && has("period") && !isOverdue;
  const hasEnd = to && to.getTime() !== from?.getTime();
  return [
    queryPlanLabels[t],
    ...(isOverdue ? [" ", "(المتأخرة)"] : []),
    ...(cur && has("cur") ? [" · ", currencyName(cur)] : []),
    ...(hasPeriod ? [" · ", from ? formatDayDate(from.getTime()) : ""] : []),
    ...(hasPeriod && hasEnd ? [" ", "إلى", " ", formatDayDate(to.getTime())] : []),
  ];
}
