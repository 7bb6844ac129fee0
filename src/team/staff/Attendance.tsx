/*
 * Shows the attendance of one day, with a row of mark buttons for each active employee, and a
 * separate list of stopped employees who can be brought back. The staff data and the chosen day
 * come in through the props, while the open row and the form for a new employee are local state.
 * Person holds no state: it reads its mark and counts from hr and reports touches upward, where
 * they become changes of the newest data through setHr.
 */
import { useState } from "react";

import { NewRecord } from "../../core/forms/NewRecord.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { weekdayName } from "../../core/language/dayTexts.ts";
import type { AttendanceCode, Employee, HrData } from "../../core/records/staff.ts";
import { parseIsoDate } from "../../core/values/dates.ts";
import { addDaysIso } from "../../core/values/isoDates.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { useToday } from "../../core/values/useToday.ts";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { attendanceCodes, countAttendance, markAttendance } from "./attendance.ts";
import { NewEmployee } from "./NewEmployee.tsx";
import { PeriodStep } from "./PeriodStep.tsx";
import { activeEmployees, toggleStopped } from "./staff.ts";
import { staffWord } from "./staffWord.ts";
import type { StaffTabProps } from "./staffWork.ts";

/** Who came to work: one touch a person. */
export function Attendance(props: StaffTabProps) {
  const { hr, setHr, work, setWork } = props;
  // At most one row is open, since opening another replaces the id. It is an id and not a
  // position, so the open row stays with its person when the list changes.
  const [openId, setOpenId] = useState("");
  // The form is also open while there are no employees at all, whatever this says; stopped ones
  // count as employees there.
  const [isAdding, setIsAdding] = useState(false);
  const today = useToday();
  // An empty work.day stands for today, so a screen left on today moves on with the date. That is
  // why step stores "" on reaching today instead of the date itself. Days are ISO texts, whose
  // alphabetical order is their order in time, so day >= today can mark the last day that may be
  // stepped to.
  const day = work.day || today;
  const step = (by: number) => {
    const next = addDaysIso(day, by);
    setWork({ day: next === today ? "" : next });
  };
  const active = activeEmployees(hr);
  const stopped = hr.emps.filter(({ off }) => off);
  // Serves both directions: the stop button in a person's row and the button that brings a stopped
  // person back.
  const toggle = (id: string) => setHr((now) => toggleStopped(now, id));
  return (
    <>
      <NewRecord
        label="موظف جديد"
        heading="الموظفين"
        isOpen={isAdding || hr.emps.length === 0}
        onOpen={setIsAdding}
      >
        <NewEmployee {...props} />
      </NewRecord>
      <Group label="الحضور" heading>
        <PeriodStep
          title={<bdi className="tx-n">{day}</bdi>}
          small={day === today ? "النهاردة" : weekday(day)}
          labels={["اليوم اللي قبله", "اليوم اللي بعده"]}
          onStep={step}
          isLast={day >= today}
        />
        {active.length === 0 ? (
          <p>مفيش موظفين لسه.</p>
        ) : (
          <ul className="tx-rows tx-staff">
            {active.map((employee) => (
              <Person
                key={employee.id}
                hr={hr}
                employee={employee}
                day={day}
                isOpen={employee.id === openId}
                onOpen={(isOpen) => setOpenId(isOpen ? employee.id : "")}
                onMark={(code) => setHr((now) => markAttendance(now, day, employee.id, code))}
                onStop={() => toggle(employee.id)}
              />
            ))}
          </ul>
        )}
        {stopped.length > 0 && (
          <>
            <h3>موقوفين</h3>
            <div className="tx-actions">
              {stopped.map(({ id, name }) => (
                <PlainButton key={id} variant="secondary" compact onClick={() => toggle(id)}>
                  <span data-nolang="1">{name}</span>
                  <span> (رجّعه)</span>
                </PlainButton>
              ))}
            </div>
          </>
        )}
      </Group>
    </>
  );
}

/**
 * Gives nothing for a day that can't be parsed, and the small line under the date then stays
 * empty.
 */
const weekday = (day: string) => {
  const date = parseIsoDate(day);
  return date && weekdayName(date);
};

interface PersonProps {
  hr: HrData;
  employee: Employee;
  day: string;
  isOpen: boolean;
  onOpen: (isOpen: boolean) => void;
  /**
   * Gets the touched code even when it is already the mark of that day; what a second touch does
   * is decided in markAttendance.
   */
  onMark: (code: AttendanceCode) => void;
  onStop: () => void;
}

/**
 * A shift is shown only when both its start and its end are filled in. A salary of 0 is still
 * shown, since only undefined hides it. The counts and the stop button are drawn only while the
 * row is open.
 */
function Person({ hr, employee, day, isOpen, onOpen, onMark, onStop }: PersonProps) {
  const { id, name, job, sh1, sh2, salary } = employee;
  // A day on which nobody was marked may have no entry in att, hence the ?. before the id. Without
  // a mark no button is shown as pressed.
  const mark = hr.att[day]?.[id];
  // Counts in the month of the shown day, which need not be the current one: for 2025-03-14 the
  // slice gives 2025-03. Stepping back into an earlier month therefore changes the counts.
  const count = (code: AttendanceCode) => countAttendance(hr, id, code, day.slice(0, 7));
  return (
    <li>
      <button
        type="button"
        className="tx-staff-who"
        aria-expanded={isOpen}
        onClick={() => onOpen(!isOpen)}
      >
        <span data-nolang="1">
          <b>{name}</b>
          {(job || (sh1 && sh2)) && (
            <small>
              {job && ` · ${job}`}
              {sh1 && sh2 && (
                <>
                  {" · "}
                  <bdi className="tx-n">{`${sh1}–${sh2}`}</bdi>
                </>
              )}
            </small>
          )}
        </span>
        {salary !== undefined && (
          <small>
            <Sum value={formatMoney(salary)} unit="ج" />
          </small>
        )}
        <Glyph n={isOpen ? "up" : "dn"} s={20} />
      </button>
      <fieldset className="tx-marks" aria-label={`حضور ${name}`}>
        {attendanceCodes.map(({ value, label, tone }) => (
          <button
            key={value}
            type="button"
            className={tone}
            aria-pressed={mark === value}
            onClick={() => onMark(value)}
          >
            {staffWord(label)}
          </button>
        ))}
      </fieldset>
      {isOpen && (
        <div className="tx-staff-more">
          <span>
            {`الشهر ده: حضور ${count("ح")} · غياب ${count("غ")} · إجازة ${count("إ")} · تأخير ${count("ت")}`}
          </span>
          <PlainButton variant="danger" compact onClick={onStop}>
            إيقاف الموظف
          </PlainButton>
        </div>
      )}
    </li>
  );
}
