/*
 * Shortens the books to what goes along with a question and builds the prompt around it.
 * assistantPrompt calls assistantDataSummary, writes its data as JSON and, if a list was cut,
 * tells the model so. Balances, volumes, stock and days left are worked out beforehand, so the
 * model need not calculate them. The same `now` sets both today's date and the days left.
 */
import type { Due } from "../../core/records/due.ts";
import type { Party } from "../../core/records/party.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { partyBalance, partyVolume } from "../../core/values/balances.ts";
import { isoDate } from "../../core/values/dates.ts";
import { daysUntilDue } from "../../core/values/dues.ts";
import { itemStock } from "../../core/values/stock.ts";

export interface AssistantBooks {
  parties: readonly Party[];
  dues: readonly Due[];
  inv: readonly StockItem[];
}

/**
 * The keys must match those of `all` below, as the limit is looked up by name.
 */
const most = { accounts: 80, pendingDueDates: 60, inventory: 120 };

/** What of the books goes along with a question. Where something was left out, `partial` says how much was sent. */
export function assistantDataSummary({ parties, dues, inv }: AssistantBooks, now = new Date()) {
  // Sorts a copy, as the caller's list is read-only. The sign is ignored, so 800 that we owe comes
  // before 81 owed to us.
  const byBalance = [...parties].sort(
    (a, b) => Math.abs(partyBalance(b)) - Math.abs(partyBalance(a)),
  );
  const pending = dues.filter(({ st }) => st === "p");
  const names = new Map(parties.map(({ id, name }) => [id, name]));
  // Counted before cutting: with 70 pending out of 90 dues, `partial` says "pendingDueDates: 60 of
  // 70 sent".
  const all = { accounts: parties, pendingDueDates: pending, inventory: inv };
  return {
    data: {
      today: isoDate(now),
      accounts: byBalance.slice(0, most.accounts).map(accountRow),
      pendingDueDates: pending.slice(0, most.pendingDueDates).map((due) => ({
        party: names.get(due.party) ?? "",
        direction: due.dir === "in" ? "to_collect" : "to_pay",
        amount: due.amt,
        currency: due.cur,
        due: due.due,
        daysLeft: daysUntilDue(due, now),
      })),
      inventory: inv
        .slice(0, most.inventory)
        .map((item) => ({ item: item.name, stock: itemStock(item) })),
    },
    partial: Object.entries(all)
      .filter(([name, list]) => list.length > most[name as keyof typeof most])
      .map(([name, list]) => `${name}: ${most[name as keyof typeof most]} of ${list.length} sent`),
  };
}

function accountRow(party: Party) {
  // The sign moves into balanceSide: -800 becomes 800 with "we_owe".
  const balance = partyBalance(party);
  const { v, n, last } = partyVolume(party);
  return {
    name: party.name,
    type: party.k === "s" ? "supplier" : "customer",
    currency: party.cur,
    balance: Math.abs(balance),
    balanceSide: balance > 0 ? "owes_us" : balance < 0 ? "we_owe" : "zero",
    volume: v,
    transactions: n,
    lastDate: last,
    business: party.biz ?? "",
  };
}

/** The whole question. The same one over unchanged books is the same text, so that its answer is known. */
export function assistantPrompt(question: string, books: AssistantBooks, now = new Date()): string {
  const { data, partial } = assistantDataSummary(books, now);
  const missing =
    partial.length > 0
      ? ` The data is not complete (${partial.join("; ")}): if the answer depends on the rest, say so in it.`
      : "";
  // The names of the sides must match those in accountRow, and the JSON form must keep the
  // `answer` that the screen reads.
  return (
    "You are the accounting assistant of a trading business that works between Egypt and Kuwait. " +
    "Answer in simple Egyptian Arabic and only from the data below. Copy every number exactly as it stands there. " +
    "Never convert between currencies and never guess an exchange rate. If the data does not hold the answer, say so. " +
    '"owes_us" means that the account owes us this balance, "we_owe" that we owe it to them. Keep it short.' +
    `${missing} Return ONLY JSON: {"answer":"..."}\n\nQUESTION: ${question}\n\nDATA: ${JSON.stringify(data)}`
  );
}

/**
 * Each text is label, key and question at once, so no two may be alike.
 */
export const assistantPresets = [
  "مين أكتر 5 عملاء عليهم فلوس؟",
  "إيه المواعيد المتأخرة؟",
  "مين أكبر عميل من حيث حجم البيع؟",
  "إيه الأصناف اللي رصيدها صفر أو قليل؟",
  "لخّصلي وضع الشغل النهاردة",
] as const;
