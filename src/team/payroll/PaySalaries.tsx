import { useState } from "react";

import { SectionButton } from "../../core/forms/SectionButton.tsx";
import type { Tell } from "../../core/messages.ts";
import { printSheet } from "../../core/paper/printSheet.ts";
import type { CashBox } from "../../core/records/cash.ts";
import { firstNames } from "../../core/values/firstNames.ts";
import { formatMoney, round2, sumBy } from "../../core/values/numbers.ts";
import { Callout } from "../../kit/Callout.tsx";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { monthLabel } from "../staff/staff.ts";
import { exportPayrollSheet } from "./exportPayrollSheet.ts";
import {
  type PayrollEntry,
  type PayrollQuestion,
  postableEntries,
  unreadableEntries,
} from "./payroll.ts";
import type { PayrollEvents } from "./PayrollSheet.tsx";

interface PaySalariesProps extends Pick<PayrollEvents, "onPay"> {
  entries: readonly PayrollEntry[];
  question: PayrollQuestion;
  boxes: readonly CashBox[];
  /** "" for the first. */
  boxId: string;
  onBox: (id: string) => void;
  onMsg: Tell;
}

/** What becomes of the month: a sheet on paper, a file, and money out of a box. */
export function PaySalaries(props: PaySalariesProps) {
  const { entries, question, boxes, boxId, onBox, onPay, onMsg } = props;
  const [isAsking, setIsAsking] = useState(false);
  const own = boxes.filter(({ cur }) => cur === "EGP");
  const box = own.find(({ id }) => id === boxId) ?? own[0];
  const open = postableEntries(entries);
  const total = round2(sumBy(open, ({ line }) => line.net));
  const unreadable = unreadableEntries(entries);
  const sheet = `كشف مرتبات ${monthLabel(question.ym)}`;
  const share = async () => {
    const status = await exportPayrollSheet(entries, question);
    if (status.text) onMsg(status);
  };
  return (
    <Group label="التصدير والتسجيل" heading className="ac-noprint">
      <div className="tx-actions">
        <PlainButton variant="secondary" onClick={() => printSheet(sheet)}>
          طباعة / PDF
        </PlainButton>
        <PlainButton variant="secondary" onClick={() => void share()}>
          حفظ / مشاركة Excel
        </PlainButton>
      </div>
      {unreadable.length > 0 && (
        <Callout title="مش هيتدفع لحد ما رقم عنده يتصلح:">
          <span data-nolang="1">{unreadable.map(({ employee }) => employee.name).join("، ")}</span>
        </Callout>
      )}
      {!box ? (
        <>
          <p>{'عشان تسجل المرتبات في الخزينة، ضيف خزينة بالجنيه من "الخزينة والبنوك".'}</p>
          <SectionButton to="cash" />
        </>
      ) : (
        <>
          <ChoiceRow
            label="تسجيل المرتبات من"
            value={box.id}
            onChange={onBox}
            options={own.map(({ id, name }) => ({
              value: id,
              label: <span data-nolang="1">{name}</span>,
            }))}
          />
          {isAsking && open.length > 0 ? (
            <Callout
              title={
                <>
                  {`هيتسجل صرف ${formatMoney(total)} ج من `}
                  <span data-nolang="1">{box.name}</span>
                  {` (${open.length} مرتب) بتصنيف مرتبات وعمال. تأكد؟`}
                </>
              }
              actions={
                <>
                  <PlainButton
                    onClick={() => {
                      if (onPay({ ...question, boxId: box.id, total })) setIsAsking(false);
                    }}
                  >
                    أيوه سجّل
                  </PlainButton>
                  <PlainButton variant="secondary" onClick={() => setIsAsking(false)}>
                    لأ
                  </PlainButton>
                </>
              }
            >
              {/* On the first one pays the month before, and the sheet opens on the new one. */}
              {sheet}
              {/* Whoever was hired since is open in an older month too. */}
              {open.length < entries.length && (
                <span data-nolang="1">
                  {`: ${firstNames(open.map(({ employee }) => employee.name))}`}
                </span>
              )}
            </Callout>
          ) : (
            <PlainButton wide disabled={open.length === 0} onClick={() => setIsAsking(true)}>
              {open.length === 0
                ? "كل المرتبات اتسجلت أو مفيش صافي"
                : `سجّل ${open.length} مرتب في الخزينة`}
            </PlainButton>
          )}
        </>
      )}
      <p className="tx-soft">
        الكشف ده حسابات بالأرقام اللي بتكتبها بس. مفيش حساب تأمينات أو ضرائب أو قواعد قانون عمل
        تلقائي، وأي خصم بتكتبه بنفسك. خصم الغياب المقترح مجرد اقتراح (الأساسي ÷ 30 × أيام الغياب)
        وتقدر تعدله.
      </p>
    </Group>
  );
}
