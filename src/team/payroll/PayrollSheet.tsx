import { useMemo, useState } from "react";

import type { Tell } from "../../core/messages.ts";
import type { CashBox } from "../../core/records/cash.ts";
import type { Change } from "../../core/records/change.ts";
import type { HrData, PayrollMonth, PayrollRow } from "../../core/records/staff.ts";
import { formatSigned } from "../../core/values/numbers.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { Hero } from "../../kit/Hero.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { MonthStep, thisMonth } from "../staff/PeriodStep.tsx";
import { monthLabel, noDepartmentText, setEmployeeField } from "../staff/staff.ts";
import { staffWord } from "../staff/staffWord.ts";
import type { StaffTabProps } from "../staff/staffWork.ts";
import {
  absenceCut,
  allDepartments,
  changePayrollRow,
  departments,
  isInDepartment,
  noDepartment,
  payrollEntries,
  type PayrollQuestion,
  payrollTotals,
} from "./payroll.ts";
import { PayrollCard } from "./PayrollCard.tsx";
import { PayrollPaper } from "./PayrollPaper.tsx";
import { PaySalaries } from "./PaySalaries.tsx";

export interface PayrollEvents {
  /** Pays the open nets, which come to this total. */
  onPay: (event: PayrollQuestion & { boxId: string; total: number }) => boolean;
  onUndoPay: (event: { ym: string; employeeId: string }) => boolean;
}

export interface PayrollSheetProps extends PayrollEvents, Pick<StaffTabProps, "toStaff"> {
  hr: HrData;
  setHr: Change<HrData>;
  pay: PayrollMonth[];
  setPay: Change<PayrollMonth[]>;
  cash: readonly CashBox[];
  /** Boxes in the recycle bin: what they paid is paid. */
  deletedBoxes: readonly CashBox[];
  onMsg: Tell;
}

const views = [
  { value: "ed", label: "تعديل البيانات" },
  { value: "sh", label: "الكشف للطباعة" },
] as const;

/** The salaries of a month: typed, printed to be signed, and paid out of a cash box. */
export function PayrollSheet(props: PayrollSheetProps) {
  const { hr, setHr, pay, setPay, cash, deletedBoxes, onPay, onUndoPay, onMsg, toStaff } = props;
  const [ym, setYm] = useState(thisMonth);
  const [chosen, setDept] = useState(allDepartments);
  const [view, setView] = useState<"ed" | "sh">("ed");
  const [openId, setOpenId] = useState("");
  const [boxId, setBoxId] = useState("");
  const names = departments(hr);
  // A department may be renamed while it is chosen.
  const isKnown = names.includes(chosen) || (chosen === noDepartment && names.length > 0);
  const dept = isKnown ? chosen : allDepartments;
  const question = { ym, dept };
  const all = useMemo(
    () => payrollEntries(hr, pay, [...cash, ...deletedBoxes], { ym, dept: allDepartments }),
    [hr, pay, cash, deletedBoxes, ym],
  );
  const entries = all.filter(({ employee }) => isInDepartment(employee, dept));
  // Whose department is being typed anew stays until his card is closed.
  const cards = all.filter(
    ({ employee }) => isInDepartment(employee, dept) || employee.id === openId,
  );
  const { basic, al, ot, dd, ad, net } = payrollTotals(entries);
  const sum = (amount: number) => (amount === 0 ? "-" : formatSigned(amount));
  const setRow = (id: string, change: (row: PayrollRow) => PayrollRow) =>
    setPay((now) => changePayrollRow(now, ym, id, change), { isTyping: true });
  return (
    <>
      <Hero
        label="صافي المرتبات (جنيه)"
        value={sum(net)}
        unit={net !== 0 && "ج"}
        top={<MonthStep ym={ym} onChange={setYm} />}
        parts={[
          { label: staffWord("الأساسي"), value: sum(basic) },
          { label: "بدلات وإضافي", value: sum(al + ot) },
          { label: "خصومات وسلف", value: sum(dd + ad) },
        ]}
      />
      {names.length > 0 && (
        <Chips
          label={staffWord("القسم")}
          value={dept}
          onChange={setDept}
          options={[
            { value: allDepartments, label: staffWord("كل الأقسام") },
            ...names.map((name) => ({
              value: name,
              label: <span data-nolang="1">{name}</span>,
            })),
            { value: noDepartment, label: staffWord(noDepartmentText) },
          ]}
        />
      )}
      <Segments<"ed" | "sh"> label="العرض" value={view} onChange={setView} options={views} />
      <div className={view === "ed" ? "tx-cols" : "tx-stack"}>
        <div className="tx-stack">
          {view === "ed" &&
            (cards.length === 0 ? (
              <Empty title="مفيش موظفين هنا. ضيف الموظفين من تبويب الحضور.">{toStaff}</Empty>
            ) : (
              <Group label="" aria-label={`بيانات ${monthLabel(ym)}`}>
                <ul className="tx-rows">
                  {cards.map((entry) => {
                    const { employee, line } = entry;
                    const { id } = employee;
                    return (
                      <PayrollCard
                        key={`${ym}-${id}`}
                        entry={entry}
                        cut={absenceCut(hr, employee, line, ym)}
                        isOpen={id === openId}
                        onOpen={(isOpen) => setOpenId(isOpen ? id : "")}
                        onFigure={(field, text) => setRow(id, (row) => ({ ...row, [field]: text }))}
                        onDepartment={(text) =>
                          setHr((now) => setEmployeeField(now, id, "dept", text.trim()), {
                            isTyping: true,
                          })
                        }
                        onUndo={() => onUndoPay({ ym, employeeId: id })}
                      />
                    );
                  })}
                </ul>
              </Group>
            ))}
          <PayrollPaper entries={entries} question={question} isForPaper={view === "ed"} />
        </div>
        <PaySalaries
          key={`${ym}-${dept}`}
          entries={entries}
          question={question}
          boxes={cash}
          boxId={boxId}
          onBox={setBoxId}
          onPay={onPay}
          onMsg={onMsg}
        />
      </div>
    </>
  );
}
