/*
 * Lets the user pick an employee and shows that person's details, shift, leave, attendance this
 * month and requests. The choice lives in work.file, outside this component, and File is drawn
 * only when it leads to an employee. Edits are stored field by field through setHr, with no save
 * button and no draft of the whole record here. The figures for leave and attendance are worked
 * out from hr on each render, so they follow any change of the data.
 */
import { DateField } from "../../core/forms/DateField.tsx";
import { MoneyField } from "../../core/forms/MoneyField.tsx";
import { StoredNumberField } from "../../core/forms/StoredNumberField.tsx";
import { StoredTextField } from "../../core/forms/StoredTextField.tsx";
import type { Employee } from "../../core/records/staff.ts";
import { formatCount, formatSigned } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { useToday } from "../../core/values/useToday.ts";
import { Empty } from "../../kit/Empty.tsx";
import { Figures } from "../../kit/Figures.tsx";
import { Group } from "../../kit/Group.tsx";
import { Row } from "../../kit/Row.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { attendanceCodes, countAttendance } from "./attendance.ts";
import { RequestDays, RequestState } from "./Requests.tsx";
import {
  hrRequestKinds,
  labelOf,
  leaveOf,
  newestRequests,
  setEmployeeField,
  setLeaveBalance,
  setSalary,
} from "./staff.ts";
import { staffWord } from "./staffWord.ts";
import type { StaffTabProps } from "./staffWork.ts";

/** All that is known of one employee. Every field is stored by itself. */
export function EmployeeFile(props: StaffTabProps) {
  const { hr, work, setWork, toStaff } = props;
  // Stopped employees are found and offered too, with a note after the name. When no employee
  // matches, the select falls back to its empty option and nothing is drawn below it.
  const employee = findRecord(hr.emps, work.file);
  return (
    <>
      <Group label="ملف الموظف" heading>
        {hr.emps.length === 0 ? (
          <Empty title="مفيش موظفين لسه. ضيفهم من تبويب الموظفين والحضور.">{toStaff}</Empty>
        ) : (
          <SelectField
            label="الموظف "
            value={employee ? employee.id : ""}
            onChange={(file) => setWork({ file })}
            options={[
              { value: "", label: "اختار موظف" },
              ...hr.emps.map(({ id, name, off }) => ({
                value: id,
                label: off ? `${name} (موقوف)` : name,
                isName: !off,
              })),
            ]}
          />
        )}
      </Group>
      {employee && <File key={employee.id} {...props} employee={employee} />}
    </>
  );
}

/**
 * The keys must be fields of Employee that setEmployeeField accepts, since text uses them both to
 * read the value and to store it. as const keeps inputMode and dir as exact literals, which the
 * props of the field need, instead of plain strings.
 */
const texts = {
  name: { label: "الاسم" },
  job: { label: "الوظيفة" },
  dept: { label: staffWord("القسم") },
  ph: { label: "رقم التليفون", inputMode: "tel", dir: "ltr" },
  nid: { label: "الرقم القومي (اختياري)", inputMode: "numeric", dir: "ltr" },
  nt: { label: "ملاحظات" },
} as const;

/**
 * Applied after the requests of other employees are filtered out, so up to 20 of this person's own
 * are shown.
 */
const newestShown = 20;
/**
 * Headings for the codes in attendanceCodes. The order of the figures comes from that list and not
 * from here, and a code added there needs a heading here as well.
 */
const monthCounts = { ح: "حضور", غ: "غياب", إ: "إجازة", ت: "تأخير" };

/**
 * EmployeeFile gives it the id of the employee as key, so choosing someone else mounts it anew.
 * Without that, a half-typed text held inside a field could stay on and be stored for the next
 * person.
 */
function File({ hr, setHr, employee }: StaffTabProps & { employee: Employee }) {
  // For lvb, undefined and 0 differ: undefined means no balance was entered and leaves the field
  // empty, while 0 is shown as a balance of no days.
  const { id, lvb } = employee;
  const today = useToday();
  // Today is an ISO date, so the first four letters are the year: 2025-03-14 gives 2025. The
  // attendance figures take the first seven, 2025-03, for the month.
  const year = today.slice(0, 4);
  // left may be undefined and is then shown as a dash. It may also be negative, when more leave
  // was taken than the balance allows: 21 days with 23 taken leaves -2, which is flagged as bad.
  // Pending days are counted over all years and are told apart from the rest.
  const leave = leaveOf(hr, employee, year);
  const requests = newestRequests(hr).filter(({ eid }) => eid === id);
  // Makes the handler for one field. The field type is read from the third parameter of
  // setEmployeeField, so the two can't drift apart. The change is applied to the newest data and
  // not to the hr of this render, so quick edits in two fields don't undo each other. void drops
  // the result of setHr, as the fields expect nothing back.
  const set = (field: Parameters<typeof setEmployeeField>[2]) => (text: string) =>
    void setHr((now) => setEmployeeField(now, id, field, text), { isTyping: true });
  // A field that was never filled in is undefined in the record and is given to the input as an
  // empty text.
  const text = (field: keyof typeof texts) => (
    <StoredTextField {...texts[field]} value={employee[field] ?? ""} onCommit={set(field)} />
  );
  return (
    <>
      <Group label="البيانات" heading>
        <div className="tx-fields is-pair tx-staff-file">
          {text("name")}
          {text("job")}
          {text("dept")}
          {text("ph")}
          {text("nid")}
          <DateField
            label="تاريخ التعيين"
            fmt="iso"
            value={employee.hire ?? ""}
            onChange={set("hire")}
          />
          <MoneyField
            label="المرتب الشهري (بالجنيه)"
            value={employee.salary ?? 0}
            onCommit={(amount) => setHr((now) => setSalary(now, id, amount), { isTyping: true })}
          />
          {text("nt")}
        </div>
      </Group>
      <Group label="الوردية" heading>
        <div className="tx-fields is-pair">
          <TextField
            type="time"
            label="بداية الوردية "
            value={employee.sh1 ?? ""}
            onChange={set("sh1")}
          />
          <TextField
            type="time"
            label="نهاية الوردية "
            value={employee.sh2 ?? ""}
            onChange={set("sh2")}
          />
        </div>
        <p className="tx-soft">
          الوردية بتتكتب بإيدك وبتظهر جنب اسم الموظف في الحضور. التأخير لسه بتسجله إنت.
        </p>
      </Group>
      <Group label={`رصيد الإجازات سنة ${year}`} heading>
        <StoredNumberField
          label="رصيد الإجازات السنوي (أيام)"
          value={lvb === undefined ? "" : String(lvb)}
          onCommit={(days) => setHr((now) => setLeaveBalance(now, id, days), { isTyping: true })}
        />
        <Figures
          items={[
            { label: "اتاخد (موافق عليه)", value: formatCount(leave.taken) },
            {
              label: "المتبقي",
              value: leave.left === undefined ? "—" : formatSigned(leave.left),
              bad: (leave.left ?? 0) < 0,
            },
            { label: "مرضي", value: formatCount(leave.sick) },
          ]}
        />
        <p className="tx-soft">
          <span>
            {lvb === undefined
              ? "اكتب رصيد الإجازات المتفق عليه علشان يتحسب المتبقي. مفيش رقم جاهز."
              : "المتبقي = الرصيد اللي كتبته ناقص أيام الإجازة اللي اتوافق عليها السنة دي."}
          </span>
          {leave.pendingOfAllYears > 0 && (
            <span>{` فيه ${leave.pendingOfAllYears} يوم إجازة في الانتظار مش محسوبين.`}</span>
          )}
        </p>
      </Group>
      <Group label="الحضور الشهر ده" heading>
        <Figures
          columns={4}
          items={attendanceCodes.map(({ value }) => ({
            label: monthCounts[value],
            value: countAttendance(hr, id, value, today.slice(0, 7)),
          }))}
        />
      </Group>
      <Group label="طلبات الموظف" heading>
        {requests.length === 0 ? (
          <p>مفيش طلبات.</p>
        ) : (
          <ul className="tx-rows">
            {requests.slice(0, newestShown).map((request) => (
              <Row
                key={request.id}
                title={labelOf(hrRequestKinds, request.k)}
                small={<RequestDays {...request} />}
                end={<RequestState st={request.st} />}
              />
            ))}
          </ul>
        )}
      </Group>
    </>
  );
}
