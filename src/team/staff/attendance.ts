import type { AttendanceCode, HrData } from "../../core/records/staff.ts";
import { rememberLast } from "../../core/values/remember.ts";

export const attendanceCodes = [
  { value: "ح", label: "حاضر", tone: "is-g" },
  { value: "غ", label: "غايب", tone: "is-r" },
  { value: "إ", label: "إجازة", tone: "is-b" },
  { value: "ت", label: "متأخر", tone: "is-o" },
] as const satisfies readonly { value: AttendanceCode; label: string; tone: string }[];

type Attendance = HrData["att"];

/** Of every employee the days of each mark, counted once a month for all of them. */
const marksOf = rememberLast((att: Attendance, month: string) => {
  const marks = new Map<string, string[]>();
  for (const day of Object.keys(att).sort()) {
    if (!day.startsWith(month)) continue;
    for (const [id, code] of Object.entries(att[day]!)) {
      const days = marks.get(code + id);
      if (days) days.push(day);
      else marks.set(code + id, [day]);
    }
  }
  return marks;
});

/** The days of a month, yyyy-mm, on which an employee has this mark. */
export const markedDays = (
  { att }: HrData,
  id: string,
  code: AttendanceCode,
  month: string,
): readonly string[] => marksOf(att, month).get(code + id) ?? [];

export const countAttendance = (hr: HrData, id: string, code: AttendanceCode, month: string) =>
  markedDays(hr, id, code, month).length;

/** The same mark again takes it away. The day stays. */
export function markAttendance(hr: HrData, day: string, id: string, code: AttendanceCode): HrData {
  const { [id]: before, ...others } = hr.att[day] ?? {};
  return {
    ...hr,
    att: { ...hr.att, [day]: before === code ? others : { ...others, [id]: code } },
  };
}
