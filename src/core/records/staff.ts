import type { Sample } from "./complete.ts";

export interface Employee {
  /** Starts "em-". */
  id: string;
  name: string;
  job?: string;
  dept?: string;
  /** Basic pay of a month, in Egyptian pounds. */
  salary?: number;
  cur: string;
  /** No longer works here. */
  off?: boolean;
  ph?: string;
  /** National id. */
  nid?: string;
  /** Hired on, yyyy-mm-dd. */
  hire?: string;
  nt?: string;
  /** The shift begins and ends, hh:mm. */
  sh1?: string;
  sh2?: string;
  /** Agreed days of leave in a year. */
  lvb?: number;
}

/** "p" waits, "a" is approved, "r" refused. */
export type HrRequestState = "p" | "a" | "r";

export interface HrRequest {
  id: string;
  /** Employee id. */
  eid: string;
  /** Kind: leave, sick leave, permission, salary advance, other. */
  k: "lv" | "sk" | "pm" | "ad" | "ot";
  /** First and last day, yyyy-mm-dd. */
  from: string;
  to: string;
  note?: string;
  st: HrRequestState;
  /** Made at, ms. */
  at: number;
}

/** Present, absent, on leave, late. */
export type AttendanceCode = "ح" | "غ" | "إ" | "ت";

/** Employee id to his mark of the day. */
export type AttendanceDay = Record<string, AttendanceCode>;

export interface HrData {
  /** As they were added. */
  emps: Employee[];
  /** By day, yyyy-mm-dd. */
  att: Record<string, AttendanceDay>;
  /** Newest first. */
  req?: HrRequest[];
}

/** An employee's figures of a month, each as it was typed. */
export interface PayrollRow {
  /** Basic, where it differs from the salary. */
  b?: string;
  /** Allowances. */
  al?: string;
  /** Overtime: hours, and what an hour brings. */
  oh?: string;
  or?: string;
  /** Deductions; advances taken back. */
  dd?: string;
  ad?: string;
  nt?: string;
  px?: PayrollPosting;
}

/** The net went out of a cash box. */
export interface PayrollPosting {
  box: string;
  /** Cash entry id. */
  eid: string;
  at: number;
  /** The basic that was paid: a later raise leaves it as it was. */
  b?: string;
}

export interface PayrollMonth {
  /** yyyy-mm */
  ym: string;
  /** By employee id. */
  r: Record<string, PayrollRow>;
}

export const hrSample = {
  emps: [
    {
      id: "",
      name: "",
      "job?": "",
      "dept?": "",
      "salary?": 0,
      cur: "EGP",
      "off?": false,
      "ph?": "",
      "nid?": "",
      "hire?": "",
      "nt?": "",
      "sh1?": "",
      "sh2?": "",
      "lvb?": 0,
    },
  ],
  att: { "*": { "*": "" } },
  "req?": [{ id: "", eid: "", k: "ot", from: "", to: "", "note?": "", st: "p", at: 0 }],
} satisfies Sample<HrData>;

export const payrollSample = {
  ym: "",
  r: {
    "*": {
      "b?": "",
      "al?": "",
      "oh?": "",
      "or?": "",
      "dd?": "",
      "ad?": "",
      "nt?": "",
      "px?": { box: "", eid: "", at: 0, "b?": "" },
    },
  },
} satisfies Sample<PayrollMonth>;
