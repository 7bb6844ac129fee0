import { useState } from "react";

import type { Tell } from "../../core/messages.ts";
import type { CashBox } from "../../core/records/cash.ts";
import type { Change } from "../../core/records/change.ts";
import type { HrData, PayrollMonth } from "../../core/records/staff.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Tabs } from "../../kit/Tabs.tsx";
import { type PayrollEvents, PayrollSheet } from "../payroll/PayrollSheet.tsx";
import { Attendance } from "./Attendance.tsx";
import { EmployeeFile } from "./EmployeeFile.tsx";
import { HrReports } from "./HrReports.tsx";
import { Requests } from "./Requests.tsx";
import { StaffDashboard } from "./StaffDashboard.tsx";
import { newWork, type StaffWork } from "./staffWork.ts";

export interface HrScreenProps extends PayrollEvents {
  hr: HrData;
  setHr: Change<HrData>;
  pay: PayrollMonth[];
  setPay: Change<PayrollMonth[]>;
  cash: readonly CashBox[];
  /** Boxes in the recycle bin: what they paid is paid. */
  deletedBoxes: readonly CashBox[];
  onMsg: Tell;
}

const tabs = [
  { value: "dash", label: "لوحة الموارد البشرية" },
  { value: "att", label: "الموظفين والحضور" },
  { value: "req", label: "الطلبات والموافقات" },
  { value: "file", label: "ملف الموظف" },
  { value: "rep", label: "التقارير" },
  { value: "pay", label: "كشف المرتبات" },
] as const;
type Tab = (typeof tabs)[number]["value"];

/** Who works here: attendance, requests, files, reports and salaries. */
export function HrScreen(props: HrScreenProps) {
  const { hr, setHr, pay, onMsg } = props;
  const [tab, setTab] = useState<Tab>("dash");
  const [work, change] = useState(newWork);
  const setWork = (fields: Partial<StaffWork>) => change((now) => ({ ...now, ...fields }));
  const toStaff = (
    <PlainButton variant="secondary" onClick={() => setTab("att")}>
      الموظفين والحضور
    </PlainButton>
  );
  const shared = { hr, setHr, onMsg, work, setWork };
  return (
    <>
      <Tabs<Tab> label="شؤون الموظفين" tabs={tabs} value={tab} onChange={setTab} />
      {tab === "dash" && <StaffDashboard hr={hr} toStaff={toStaff} />}
      {tab === "att" && <Attendance {...shared} />}
      {tab === "req" && <Requests {...shared} />}
      {tab === "file" && <EmployeeFile {...shared} toStaff={toStaff} />}
      {tab === "rep" && <HrReports hr={hr} pay={pay} onMsg={onMsg} />}
      {tab === "pay" && <PayrollSheet {...props} toStaff={toStaff} />}
    </>
  );
}
