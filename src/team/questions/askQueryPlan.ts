import { askGemini } from "../../core/ai/gemini.ts";
import type { GeminiKey } from "../../core/ai/geminiRequest.ts";
import { currencySymbols } from "../../core/values/currencies.ts";
import { isoDate, parseIsoDate } from "../../core/values/dates.ts";
import { type QueryPlan, queryPlanTypes } from "./queryPlan.ts";

/** The AI says only which stored query is meant: it sees no record and counts nothing. Undefined when it didn't understand. */
export const askQueryPlan = async (key: GeminiKey, question: string, now = new Date()) =>
  readQueryPlan(await askGemini(key, queryPlanPrompt(question, now)));

const queryPlanPrompt = (question: string, now: Date) =>
  `Turn a business question in Egyptian Arabic into a JSON query plan for an accounting app.
Today is ${isoDate(now)}.
Never answer the question, never calculate, never invent data: only choose which stored query to run.
Reply with JSON only:
{"t": one of the types below,
 "cur": "EGP", "USD", "KWD" or null,
 "from": "YYYY-MM-DD" or null, "to": "YYYY-MM-DD" or null,
 "over": true only if the question asks for overdue or late items,
 "dir": "in" (money to collect), "out" (money to pay) or null,
 "name": the person or company name mentioned, or null,
 "text": 1 to 3 keywords for a plain search, or null}
Types:
"debtors": customers who owe the business money
"creditors": accounts the business owes money to
"sales": sales invoices
"purchases": purchase invoices
"lowstock": items at or below minimum stock
"dues": scheduled collections and payments
"cheques": pending cheques
"party": look up one named customer or supplier
"text": anything else, a plain keyword search
Resolve relative dates (today, this week, this month) from today.
Question: ${JSON.stringify(question.slice(0, 300))}`;

/** What of an AI answer is a plan. */
export function readQueryPlan(answer: unknown): QueryPlan | undefined {
  const read = (answer ?? {}) as Record<string, unknown>;
  const t = queryPlanTypes.find((type) => type === read["t"]);
  if (!t) return undefined;
  const cur = textOf(read["cur"]);
  const [from, to] = [parseIsoDate(read["from"]), parseIsoDate(read["to"])];
  const isTurned = from && to && from > to;
  return {
    t,
    cur: cur && Object.hasOwn(currencySymbols, cur) ? cur : undefined,
    from: isTurned ? to : from,
    to: isTurned ? from : to,
    over: read["over"] === true,
    dir: read["dir"] === "in" || read["dir"] === "out" ? read["dir"] : undefined,
    name: textOf(read["name"], 60),
    text: textOf(read["text"], 80),
  };
}

const textOf = (value: unknown, most?: number) =>
  (typeof value === "string" && value.trim().slice(0, most)) || undefined;
