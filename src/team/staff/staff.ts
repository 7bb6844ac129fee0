import type { Employee, HrData, HrRequest, HrRequestState } from "../../core/records/staff.ts";
import { daysBetween, parseIsoDate } from "../../core/values/dates.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { isUnpayable, sumBy, typedAmount } from "../../core/values/numbers.ts";
import { changeRecord, findRecord, removeRecord } from "../../core/values/recordIndex.ts";
import { monthNames } from "../../core/values/vocabulary.ts";

export const hrRequestKinds = [
  { value: "lv", label: "إجازة" },
  { value: "sk", label: "مرضي" },
  { value: "pm", label: "إذن" },
  { value: "ad", label: "سلفة" },
  { value: "ot", label: "طلب تاني" },
] as const satisfies readonly { value: HrRequest["k"]; label: string }[];

export const hrRequestStates = [
  { value: "p", label: "في الانتظار", tone: "wait" },
  { value: "a", label: "تمت الموافقة", tone: "in" },
  { value: "r", label: "مرفوض", tone: "out" },
] as const satisfies readonly { value: HrRequestState; label: string; tone: string }[];

/** The label of a key; one of a newer version is shown as it is. */
export const labelOf = (table: readonly { value: string; label: string }[], key: string) =>
  table.find(({ value }) => value === key)?.label ?? key;

export const goneEmployeeText = "موظف اتمسح";
export const noDepartmentText = "بدون قسم";

export const employeeName = ({ emps }: HrData, id: string) =>
  findRecord(emps, id)?.name ?? goneEmployeeText;

export const activeEmployees = ({ emps }: HrData) => emps.filter(({ off }) => !off);

export const departmentOf = ({ dept = "" }: Employee) => dept.trim();

/** "مارس 2026" of "2026-03". */
export function monthLabel(ym: string): string {
  const [year, month] = ym.split("-");
  return `${monthNames[Number(month) - 1] ?? month} ${year}`;
}

/** Both days count; 0 when one can't be read or they are reversed. */
export function inclusiveDays(from: string, to: string): number {
  const [first, last] = [parseIsoDate(from), parseIsoDate(to)];
  return first && last ? Math.max(0, daysBetween(first, last) + 1) : 0;
}

/** How many active employees each department has, the largest first. */
export const peopleByDepartment = (hr: HrData) =>
  [...groupBy(activeEmployees(hr), departmentOf)]
    .map(([name, { length }]) => ({ name: name || noDepartmentText, count: length }))
    .sort((a, b) => b.count - a.count);

/** Days of leave by the year in which it begins. A balance that was never agreed has no rest. */
export function leaveOf({ req = [] }: HrData, { id, lvb }: Employee, year: string) {
  const days = (kind: HrRequest["k"], state: HrRequestState, start = year) =>
    sumBy(
      req.filter(
        ({ eid, k, st, from }) =>
          eid === id && k === kind && st === state && from.startsWith(start),
      ),
      ({ from, to }) => inclusiveDays(from, to),
    );
  const taken = days("lv", "a");
  return {
    taken,
    left: lvb === undefined ? undefined : lvb - taken,
    sick: days("sk", "a"),
    pending: days("lv", "p"),
    pendingOfAllYears: days("lv", "p", ""),
  };
}

export const onLeave = (hr: HrData, today: string) =>
  activeEmployees(hr).filter(({ id }) =>
    hr.req?.some(
      ({ eid, k, st, from, to }) =>
        eid === id && (k === "lv" || k === "sk") && st === "a" && from <= today && today <= to,
    ),
  );

export const newestRequests = ({ req = [] }: HrData) => [...req].sort((a, b) => b.at - a.at);

// Changes. Each runs on the newest record and gives the same one when it finds nothing to change.

export interface EmployeeForm {
  name: string;
  job: string;
  dept: string;
  salary: string;
}

export function addEmployee(hr: HrData, form: EmployeeForm, id: string): HrData {
  const [name, job, dept] = [form.name.trim(), form.job.trim(), form.dept.trim()];
  if (!name || isUnpayable(form.salary)) return hr;
  const salary = typedAmount(form.salary);
  const employee: Employee = {
    id,
    name,
    ...(job && { job }),
    ...(dept && { dept }),
    ...(salary > 0 && { salary }),
    cur: "EGP",
  };
  return { ...hr, emps: [...hr.emps, employee] };
}

/** Without a value the field goes. */
function setField<Field extends keyof Employee>(
  hr: HrData,
  id: string,
  field: Field,
  value: Employee[Field] | undefined,
): HrData {
  const emps = changeRecord(hr.emps, id, (employee) => {
    const next: Partial<Employee> = { ...employee };
    if (value === undefined) delete next[field];
    else next[field] = value;
    return next as Employee;
  });
  return emps === hr.emps ? hr : { ...hr, emps };
}

export const toggleStopped = (hr: HrData, id: string): HrData =>
  setField(hr, id, "off", findRecord(hr.emps, id)?.off ? undefined : true);

type TextFieldName = "name" | "job" | "dept" | "ph" | "nid" | "hire" | "nt" | "sh1" | "sh2";

/** An empty text takes the field away; a name stays. */
export const setEmployeeField = (hr: HrData, id: string, field: TextFieldName, text: string) =>
  field === "name" && !text.trim() ? hr : setField(hr, id, field, text || undefined);

export const setSalary = (hr: HrData, id: string, amount: number) =>
  setField(hr, id, "salary", amount > 0 ? amount : undefined);

/** A blank text means that no balance was agreed. */
export const setLeaveBalance = (hr: HrData, id: string, text: string) =>
  setField(hr, id, "lvb", text.trim() ? Math.max(0, typedAmount(text)) : undefined);

export type RequestForm = Pick<HrRequest, "eid" | "k" | "from" | "to"> & { note: string };

export const isRequestWhole = ({ eid, from, to }: RequestForm) =>
  eid !== "" && inclusiveDays(from, to) > 0;

export function addHrRequest(hr: HrData, form: RequestForm, id: string, at: number): HrData {
  if (!isRequestWhole(form) || !findRecord(hr.emps, form.eid)) return hr;
  const { note, ...fields } = form;
  const text = note.trim();
  return {
    ...hr,
    req: [{ id, ...fields, ...(text && { note: text }), st: "p", at }, ...(hr.req ?? [])],
  };
}

export const setHrRequestState = (hr: HrData, id: string, st: HrRequestState): HrData =>
  hr.req ? { ...hr, req: changeRecord(hr.req, id, (request) => ({ ...request, st })) } : hr;

export const deleteHrRequest = (hr: HrData, id: string): HrData =>
  hr.req ? { ...hr, req: removeRecord(hr.req, id) } : hr;
