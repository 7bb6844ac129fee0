import type { Tell } from "../../core/messages.ts";
import type { Change } from "../../core/records/change.ts";
import type { HrData, HrRequestState } from "../../core/records/staff.ts";
import { isoDate } from "../../core/values/dates.ts";
import type { EmployeeForm, RequestForm } from "./staff.ts";

/** What the user is doing, kept while he looks at another tab. */
export interface StaffWork {
  employee: EmployeeForm;
  request: RequestForm;
  /** Which requests are shown. */
  state: HrRequestState | "all";
  /** Whose attendance is marked, yyyy-mm-dd. */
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
}

export const emptyEmployee: EmployeeForm = { name: "", job: "", dept: "", salary: "" };

export function newWork(): StaffWork {
  const today = isoDate(new Date());
  return {
    employee: emptyEmployee,
    request: { eid: "", k: "lv", from: today, to: today, note: "" },
    state: "all",
    day: today,
    file: "",
  };
}
