import { useState } from "react";

import { PlainButton } from "../../kit/PlainButton.tsx";
import { Tabs } from "../../kit/Tabs.tsx";
import { PayrollSheet, type PayrollSheetProps } from "../payroll/PayrollSheet.tsx";
import { Attendance } from "./Attendance.tsx";
import { EmployeeFile } from "./EmployeeFile.tsx";
import { HrReports } from "./HrReports.tsx";
import { Requests } from "./Requests.tsx";
import { StaffDashboard } from "./StaffDashboard.tsx";
import { newWork, type StaffWork } from "./staffWork.ts";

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
export function HrScreen(props: Omit<PayrollSheetProps, "toStaff">) {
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
