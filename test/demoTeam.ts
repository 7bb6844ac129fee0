/*
 * Fills a shop with six employees, their attendance, requests and payroll, and then posts the
 * salaries of one department. Staff and payroll are passed from call to call, each returning the
 * next state, and are put back into the books just before the posting. The ids are made first, in
 * the order of the people table, and that index is how requests, attendance and payroll rows find
 * their person.
 */
import { postPayroll } from "../src/books/postings/payrollPosting.ts";
import type { Moment } from "../src/books/postings/posting.ts";
import type { Books } from "../src/books/storeList.ts";
import type { AttendanceCode, HrRequest } from "../src/core/records/staff.ts";
import { addDays, isoDate } from "../src/core/values/dates.ts";
import { changePayrollRow } from "../src/team/payroll/payroll.ts";
import { markAttendance } from "../src/team/staff/attendance.ts";
import { addEmployee, setLeaveBalance } from "../src/team/staff/staff.ts";
import { after } from "./builders.ts";

const people = [
  ["أحمد سالم", "كاشير", "المحل", "6500"],
  ["منى عبد الرحمن", "محاسبة", "المحل", "8200"],
  ["كريم حسني", "بائع", "المحل", "5000"],
  ["سارة إبراهيم", "بائعة", "المحل", "5000"],
  ["محمود فتحي", "أمين مخزن", "المخزن", "7000"],
  ["عمرو جابر", "عامل تحميل", "المخزن", "4500"],
] as const;

/** Employee, kind, first day from today, days, state, note. */
const requests = [
  [5, "ad", -2, 1, "p", "سلفة 500 جنيه"],
  [3, "lv", 6, 4, "p", "سفر"],
  [1, "lv", -1, 3, "a", ""],
  [2, "sk", -12, 2, "a", "دور برد"],
  [0, "pm", -20, 1, "r", "ساعتين الصبح"],
] as const;

/** Who works in the shop: a month of attendance, requests, and this month's salaries paid in one department. */
export function withDemoTeam(shop: Books, boxId: string, at: Moment): Books {
  const { now, newId } = at;
  const ids = people.map(() => newId("em"));
  let { staff, payroll } = shop;
  for (const [i, [name, job, dept, salary]] of people.entries()) {
    staff = addEmployee(staff, { name, job, dept, salary }, ids[i]!);
    staff = setLeaveBalance(staff, ids[i]!, "21");
  }
  // Runs from 30 days ago up to today, oldest first. On the last round only the first four people
  // are marked, so today looks like a day still in progress.
  for (let days = 30; days >= 0; days--) {
    const date = addDays(now, -days);
    if (date.getDay() === 5) continue; // the shop is closed on Fridays
    for (const [i, id] of ids.entries()) {
      if (days === 0 && i > 3) continue; // not marked yet
      staff = markAttendance(staff, isoDate(date), id, markOf(i, days));
    }
  }
  // The last day counts as part of the request, hence the -1: a start of -1 with 3 days runs from
  // yesterday to tomorrow. Each further row is dated one day earlier, and an empty note is left
  // out.
  const req = requests.map(([who, k, start, days, st, note], i): HrRequest => ({
    id: newId("rq"),
    eid: ids[who]!,
    k,
    from: isoDate(addDays(now, start)),
    to: isoDate(addDays(now, start + days - 1)),
    ...(note && { note }),
    st,
    at: now.getTime() - i * 86_400_000,
  }));
  const ym = isoDate(now).slice(0, 7);
  // These rows belong to the first three people, who work in the other department. They leave the
  // posted total alone, which is the two warehouse salaries: 7,000 + 4,500 = 11,500.
  const rows = [{ al: "400", oh: "10", or: "25.5", ad: "500" }, { al: "500" }, { dd: "150" }];
  for (const [i, row] of rows.entries())
    payroll = changePayrollRow(payroll, ym, ids[i]!, () => row);
  const open: Books = { ...shop, staff: { ...staff, req }, payroll };
  return after(open, postPayroll(open, { ym, dept: "المخزن", boxId, total: 11_500 }, at));
}

/**
 * Spreads the rarer codes without real chance, so each run gives the same month. Person 3 five
 * days ago gives 21 + 25 = 46, remainder 0, so "غ"; person 0 ten days ago gives 50, remainder 4,
 * so "ت". Person 1 is fixed for yesterday and today to match the approved leave in requests.
 */
function markOf(person: number, days: number): AttendanceCode {
  if (person === 1 && days <= 1) return "إ";
  const dice = (person * 7 + days * 5) % 23;
  return dice === 0 ? "غ" : dice === 4 ? "ت" : "ح";
}
