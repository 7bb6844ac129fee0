import type { ReactNode } from "react";

import type { Tell } from "../../core/messages.ts";
import type { Change } from "../../core/records/change.ts";
import type { HrData, HrRequestState } from "../../core/records/staff.ts";
import type { EmployeeForm, RequestForm } from "./staff.ts";

/** What the user is doing, kept while he looks at another tab. */
export interface StaffWork {
  employee: EmployeeForm;
  /** Without days it is for today. */
  request: Omit<RequestForm, "from" | "to"> & Partial<Pick<RequestForm, "from" | "to">>;
  /** Which requests are shown. */
  state: HrRequestState | "all";
  /** The day whose attendance is marked, yyyy-mm-dd; "" is today, which may be another one tomorrow. */
  day: string;
  /** Id of the employee whose file is open. */
  file: string;
}

export interface StaffTabProps {
  hr: HrData;
  setHr: Change<HrData>;
  onMsg: Tell;
  work: StaffWork;
  setWork: (fields: Partial<StaffWork>) => void;
  /** Leads to the tab where employees are added. */
  toStaff?: ReactNode;
}

export const emptyEmployee: EmployeeForm = { name: "", job: "", dept: "", salary: "" };

export const newWork: StaffWork = {
  employee: emptyEmployee,
  request: { eid: "", k: "lv", note: "" },
  state: "all",
  day: "",
  file: "",
};
