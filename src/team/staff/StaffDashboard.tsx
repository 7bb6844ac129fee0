import type { CSSProperties, ReactNode } from "react";

import { addDaysIso } from "../../core/values/isoDates.ts";
import { sumBy } from "../../core/values/numbers.ts";
import { useToday } from "../../core/values/useToday.ts";
import { Empty } from "../../kit/Empty.tsx";
import { Figures } from "../../kit/Figures.tsx";
import { Group } from "../../kit/Group.tsx";
import {
  activeEmployees,
  hrRequestStates,
  noDepartmentText,
  onLeave,
  peopleByDepartment,
} from "./staff.ts";
import { staffWord } from "./staffWord.ts";
import type { StaffTabProps } from "./staffWork.ts";

/** Who is here today, what waits for an answer, and how the last week went. */
export function StaffDashboard({ hr, toStaff }: Pick<StaffTabProps, "hr" | "toStaff">) {
  const today = useToday();
  const active = activeEmployees(hr);
  const presentOn = (day: string) => sumBy(active, ({ id }) => Number(hr.att[day]?.[id] === "ح"));
  const { req = [] } = hr;
  const away = onLeave(hr, today);
  const departments = peopleByDepartment(hr);
  const largest = Math.max(1, ...departments.map(({ count }) => count));
  const week = [6, 5, 4, 3, 2, 1, 0].map((days) => addDaysIso(today, -days));
  return (
    <>
      <Group label="الموظفين والطلبات" heading>
        <Figures
          columns={4}
          items={[
            {
              label: "حضور النهارده",
              value: `${presentOn(today)} / ${active.length}`,
            },
            ...hrRequestStates.map(({ value, label }) => {
              const count = req.filter(({ st }) => st === value).length;
              return { label, value: count, wait: value === "p" && count > 0 };
            }),
          ]}
        />
        <p className="tx-soft">
          <span>{`من إجمالي ${req.length} طلب. `}</span>
          {away.length > 0 ? (
            <>
              <span>{"في إجازة النهارده (بموافقة): "}</span>
              <span data-nolang="1">{away.map(({ name }) => name).join("، ")}</span>
            </>
          ) : (
            <span>مفيش حد في إجازة موافق عليها النهارده.</span>
          )}
        </p>
      </Group>
      <Group label="عدد الموظفين لكل قسم" heading>
        {active.length === 0 ? (
          <Empty title="مفيش موظفين لسه. ضيفهم من تبويب الموظفين والحضور.">{toStaff}</Empty>
        ) : (
          <ul className="tx-rows">
            {departments.map(({ name, count }) => (
              <Bar
                key={name}
                name={
                  <span data-nolang={name === noDepartmentText ? undefined : "1"}>
                    {staffWord(name)}
                  </span>
                }
                count={count}
                percent={Math.max(4, Math.round((count / largest) * 100))}
              />
            ))}
          </ul>
        )}
        <p className="tx-soft">
          القسم بتكتبه عند إضافة الموظف أو من كشف المرتبات. عرض فقط من بياناتك، مفيش أرقام جاهزة.
        </p>
      </Group>
      <Group label="حضور آخر ٧ أيام" heading>
        <ul className="tx-rows">
          {week.map((day) => {
            const count = presentOn(day);
            const percent = active.length && Math.round((count / active.length) * 100);
            return (
              <Bar
                key={day}
                name={<bdi className="tx-n">{day.slice(5)}</bdi>}
                count={count}
                percent={active.length && Math.max(2, percent)}
              />
            );
          })}
        </ul>
      </Group>
    </>
  );
}

interface BarProps {
  name: ReactNode;
  count: number;
  percent: number;
}

const Bar = ({ name, count, percent }: BarProps) => (
  <li className="tx-spent">
    <span>{name}</span>
    <b>
      <bdi className="tx-n">{count}</bdi>
    </b>
    <i style={{ "--w": `${percent}%` } as CSSProperties} />
  </li>
);
