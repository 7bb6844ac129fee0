import type { Due } from "../../core/records/due.ts";
import type { Party } from "../../core/records/party.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { parseDateThisYear } from "../../core/values/dates.ts";
import { isClockTime } from "../../core/values/dues.ts";
import type { NewId } from "../../core/values/ids.ts";
import { round2, typedAmount } from "../../core/values/numbers.ts";
import { instalmentSchedule, type PlanTexts } from "./instalments.ts";

/** What is typed into the form of a new due, single or as a plan. */
export interface NewDueTexts extends PlanTexts {
  /** Party id. */
  party: string;
  ph: string;
  dir: Due["dir"];
  isPlan: boolean;
  tm: string;
  pre: number;
  note: string;
}

export const emptyNewDue: NewDueTexts = {
  party: "",
  ph: "",
  dir: "in",
  isPlan: false,
  amt: "",
  down: "",
  due: "",
  count: "6",
  every: "m",
  tm: "",
  pre: 0,
  note: "",
};

/** The party brings its phone and the usual direction along. */
export const withParty = (texts: NewDueTexts, party: Party | undefined): NewDueTexts => ({
  ...texts,
  party: party?.id ?? "",
  ph: party?.ph ?? "",
  ...(party && { dir: party.k === "s" ? "out" : "in" }),
});

/** After saving, who, how and how often stay for the next due. */
export const withoutSaved = (texts: NewDueTexts): NewDueTexts => ({
  ...texts,
  amt: "",
  due: "",
  note: "",
  tm: "",
  pre: 0,
  ...(texts.isPlan && { down: "" }),
});

/** What the form still lacks; "" when it can be added. A plan without a schedule says in its place what it needs. */
export function missingInDue(texts: NewDueTexts, party: Party | undefined): string {
  if (!party) return "اختار العميل أو المورد";
  if (texts.isPlan && texts.dir === "out") return "التقسيط للبيع بس: اختار عميل";
  if (!(typedAmount(texts.amt) > 0)) return "اكتب المبلغ.";
  if (parseDateThisYear(texts.due) === null) return "اختار التاريخ";
  const isPlanWhole = typedAmount(texts.down) >= 0 && instalmentSchedule(texts).length > 0;
  return texts.isPlan && !isPlanWhole ? "راجع المقدم وعدد الأقساط" : "";
}

/** Whether less is owed than the instalments come to: once they are collected, the shop would owe the customer. */
export const lacksSale = (texts: NewDueTexts, party: Party) =>
  !missingInDue(texts, party) &&
  partyBalance(party) < round2(typedAmount(texts.amt) - typedAmount(texts.down));

/** Whether the down payment is in no account yet; a sales invoice mostly brought it along. */
export const lacksDownPayment = ({ amt, down }: NewDueTexts, party: Party) =>
  typedAmount(down) > 0 && partyBalance(party) >= typedAmount(amt);

interface Moment {
  now: number;
  newId: NewId;
}

/** The dues that a form asks for: one, or one an instalment. */
export function duesOfForm(
  texts: NewDueTexts,
  { id: party, cur }: Party,
  { now, newId }: Moment,
): Due[] {
  const { tm, pre } = texts;
  const note = texts.note.trim();
  const shared = {
    party,
    cur,
    st: "p" as const,
    ...(isClockTime(tm) && { tm }),
    ...(pre > 0 && { pre }),
  };
  if (!texts.isPlan) {
    const amt = typedAmount(texts.amt);
    const due = texts.due.trim();
    return [{ ...shared, id: newId("d"), dir: texts.dir, amt, due, note, ts: now }];
  }
  const plan = newId("p");
  return instalmentSchedule(texts).map((line, i, { length }) => ({
    ...shared,
    ...line,
    id: `${newId("d")}${i}`,
    dir: "in",
    note: `قسط ${i + 1} من ${length}${note && ` - ${note}`}`,
    ts: now + i,
    plan,
  }));
}
