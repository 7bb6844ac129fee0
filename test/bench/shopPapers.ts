import type { Due } from "../../src/core/records/due.ts";
import type { Cheque, WeighTicket } from "../../src/core/records/money.ts";
import type { Party } from "../../src/core/records/party.ts";
import { addDays, formatDayMonthYear } from "../../src/core/values/dates.ts";

const cheque = { bank: "البنك الأهلي", cur: "EGP", note: "" };
const due = { cur: "EGP", note: "باقي فاتورة" };
const weighing = {
  tm: "10:30",
  drv: "سيد",
  pn: "",
  cur: "EGP",
  item: "رمل",
  unit: "t",
  w1: 9000,
  price: 300,
  note: "",
} as const;

/** 200 cheques, dues and weighings each: here a small shop keeps up with a big one. */
export function shopPapers(parties: readonly Party[]) {
  const papers = Array.from({ length: 200 }, (_, i) => ({
    id: `p-${i}`,
    no: `${i + 1}`,
    party: parties[i % parties.length]!.id,
    amt: 500 + i,
    dir: i % 3 > 0 ? ("in" as const) : ("out" as const),
    d: formatDayMonthYear(addDays(new Date(), (i % 60) - 30)),
    isOpen: i % 10 === 0,
  }));
  return {
    cheques: papers.map(({ isOpen, ...paper }): Cheque => ({
      ...cheque,
      ...paper,
      due: paper.d,
      st: isOpen ? "p" : "c",
    })),
    dues: papers.map(({ id, party, amt, dir, d }, ts): Due => ({
      ...due,
      id,
      party,
      amt,
      dir,
      due: d,
      st: "p",
      ts,
    })),
    weighings: papers.map(({ id, no, party: pid, dir, d, isOpen }): WeighTicket => ({
      ...weighing,
      id,
      no,
      pid,
      dir,
      d,
      veh: `ن ق ${no}`,
      ...(isOpen ? { st: "open" } : { st: "done", w2: 4000, net: 5000 }),
    })),
  };
}
