/*
 * Adds cheques, lorry weighings and expenses to a shop that already has parties and boxes. The
 * tables refer to both by their place in the lists, so the shop must hold at least three boxes and
 * eleven parties, customers before suppliers. Each event is applied to the books left by the one
 * before, and a refused posting stops the whole build.
 */
import type { Moment } from "../src/books/postings/posting.ts";
import { clearCheque } from "../src/books/postings/settlePosting.ts";
import { recordFirstWeight, recordSecondWeight } from "../src/books/postings/weighPosting.ts";
import type { Books } from "../src/books/storeList.ts";
import type { Cheque } from "../src/core/records/money.ts";
import { addDays, formatDayDate, formatDayMonthYear } from "../src/core/values/dates.ts";
import { typedEntry } from "../src/money/treasury/boxEntries.ts";
import { withEntries } from "../src/money/treasury/cashBoxes.ts";
import { after } from "./builders.ts";

/**
 * Gives the moment so many days before today, at the hour named.
 */
type DaysAgo = (days: number, hour: number) => Moment;

/** Days until it is due, party, sum, number, bank. */
const cheques = [
  [-12, 5, 9_000, "88120", "بنك مصر"],
  [-3, 0, 12_000, "100234", "بنك مصر"],
  [0, 1, 8_500, "55812", "البنك الأهلي"],
  [4, 10, 14_200, "300871", "بنك القاهرة"],
  [13, 4, 22_000, "77120", "بنك مصر"],
  [20, 3, 6_000, "9011", "CIB"],
  [23, 9, 17_000, "300872", "بنك القاهرة"],
  [49, 6, 36_000, "41190", "البنك الأهلي"],
] as const;

/** Days ago, plate, driver, party, goods, both weights, price of a ton; without a second weight the lorry is inside. */
const lorries = [
  [6, "س ج ر 9021", "سعيد", 10, "ذرة صفرا", 28_600, 11_900, 13_000],
  [2, "م و ل 3340", "", 1, "دقيق سايب", 4_120, 7_370, 18_000],
  [0, "ط د ر 578", "حسن", 0, "أرز شعير", 12_060, 0, 21_000],
  [0, "ن ك أ 1234", "عم محمد", 9, "ذرة صفرا", 32_480, 0, 13_000],
] as const;

/** Days ago, category, text, sum, place of the box. */
const expenses = [
  [40, "إيجار", "إيجار المحل", 4_500, 1],
  [33, "مرتبات وعمال", "مرتب أحمد وكريم", 7_000, 0],
  [21, "اتصالات وإنترنت", "باقة النت", 420, 2],
  [10, "إيجار", "إيجار المحل", 4_500, 1],
  [9, "رسوم بنكية", "رسوم بنكية", 85, 1],
  [3, "مرتبات وعمال", "مرتب أحمد وكريم", 7_000, 0],
  [2, "مواصلات وانتقالات", "نقل بضاعة من السوق", 350, 0],
  [0, "تسويق", "منشورات العيد", 600, 0],
] as const;

/** The shop with cheques, lorries over its scale, and what it spends. */
export function withDemoMoney(shop: Books, supplierStart: number, daysAgo: DaysAgo): Books {
  // The books as built so far, not a time; the loops replace it step by step.
  let now = shop;
  for (const [days, category, t, a, box] of expenses) {
    const { now: date, newId } = daysAgo(days, 16);
    const entry = typedEntry({ k: "out", d: formatDayMonthYear(date), t, a, cat: category }, newId);
    // The box is taken by its place: 0, 1 or 2 from the last column. The entry goes into that box
    // and the other stores are carried over.
    now = { ...now, cash: withEntries(now.cash, now.cash[box]!.id, [entry]) };
  }
  for (const [i, [days, party, amt, no, bank]] of cheques.entries()) {
    // All cheques are written 30 days ago, whatever day they fall due.
    const made = daysAgo(30, 11);
    // The party's place decides the direction: with suppliers from 8 on, party 5 gives a cheque
    // that comes in and party 10 receives one that goes out.
    const cheque: Cheque = {
      id: made.newId("q"),
      no,
      dir: party < supplierStart ? "in" : "out",
      party: now.slot1[party]!.id,
      bank,
      amt,
      cur: "EGP",
      due: formatDayMonthYear(addDays(daysAgo(0, 9).now, days)),
      st: "p",
      note: "",
      d: formatDayDate(made.now.getTime()).slice(0, 5),
    };
    // Must be in the books before it is cleared, as the posting is given nothing but its id.
    now = { ...now, cheques: [...now.cheques, cheque] };
    // The first cheque was due 12 days ago and is cleared that same day into the second box. The
    // others keep their state "p", the one three days past its date included.
    if (i === 0)
      now = after(
        now,
        clearCheque(now, { chequeId: cheque.id, boxId: now.cash[1]!.id }, daysAgo(12, 12)),
      );
  }
  for (const [days, veh, drv, party, item, w1, w2, price] of lorries) {
    const { id: pid, name: pn, cur } = now.slot1[party]!;
    // The reverse of the cheques: goods go out to a customer and come in from a supplier. So lorry
    // 9021 arrives heavy and leaves light, 28,600 − 11,900 = 16,700, while 3340 arrives at 4,120
    // and leaves with 3,250 more.
    const dir = party < supplierStart ? "out" : "in";
    const draft = { veh, drv, pid, pn, cur, dir, item, w1, unit: "t", price, note: "" } as const;
    now = after(now, recordFirstWeight(now, draft, daysAgo(days, 9)));
    // The weighing just recorded is taken to be the last in the list; its id is needed for the
    // second weight.
    const id = now.weighings.at(-1)!.id;
    // A second weight of 0 means there is none yet, and the weighing stays open. Otherwise it
    // follows an hour after the first.
    if (w2) now = after(now, recordSecondWeight(now, { id, w2 }, daysAgo(days, 10)));
  }
  return now;
}
