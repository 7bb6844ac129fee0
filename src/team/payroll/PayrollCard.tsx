import { useState } from "react";

import { StoredTextField } from "../../core/forms/StoredTextField.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { formatMoney, formatSigned, isUnpayable } from "../../core/values/numbers.ts";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { staffWord } from "../staff/staffWord.ts";
import { type AbsenceCut, type PayrollEntry, type PayrollFigure, shownBasic } from "./payroll.ts";

interface PayrollCardProps {
  entry: PayrollEntry;
  /** What may be deducted for days of absence. */
  cut: AbsenceCut | undefined;
  isOpen: boolean;
  onOpen: (isOpen: boolean) => void;
  /** Stores what was typed, at every key. */
  onFigure: (field: PayrollFigure | "nt", text: string) => boolean;
  onDepartment: (text: string) => void;
  onUndo: () => void;
}

const figures = [
  { field: "b", label: "الأساسي" },
  { field: "al", label: "بدلات" },
  { field: "oh", label: "ساعات إضافي" },
  { field: "or", label: "سعر الساعة" },
  { field: "dd", label: "خصومات" },
  { field: "ad", label: "سلف" },
] as const;

/** One line with the net; opened, the month's figures, and the net in sight below them. */
export function PayrollCard(props: PayrollCardProps) {
  const { entry, cut, isOpen, onOpen, onFigure, onDepartment, onUndo } = props;
  const { employee, row, line, unreadable, paid, isLost } = entry;
  const { name, job } = employee;
  const isPaid = paid !== undefined;
  const hasChanged = isPaid && paid !== line.net;
  const needsLook = isLost || (!isPaid && unreadable.length > 0);
  // The net beside it is not what was paid.
  const paidText = hasChanged ? `اتسجل في الخزينة: ${formatMoney(paid)} ج` : "اتسجل في الخزينة";
  const state = isPaid ? paidText : needsLook && "محتاج مراجعة";
  const net = <Sum value={formatSigned(line.net)} unit="ج" />;
  return (
    <li className="tx-pay">
      <button
        type="button"
        className="tx-pay-who"
        aria-expanded={isOpen}
        onClick={() => onOpen(!isOpen)}
      >
        <span className="tx-body">
          <b data-nolang="1">{name}</b>
          <small>
            {job && <span data-nolang="1">{job}</span>}
            {job && state && " · "}
            {state && (
              <span className={isPaid && !hasChanged ? "tx-is-in" : "tx-is-wait"}>{state}</span>
            )}
          </small>
        </span>
        {!isOpen && <b>{net}</b>}
        <Glyph n={isOpen ? "up" : "dn"} s={20} />
      </button>
      {isOpen && (
        <>
          <div className="tx-fields">
            {figures.map(({ field, label }) => (
              <Figure
                key={field}
                label={staffWord(label)}
                value={field === "b" ? shownBasic(employee, row) : (row[field] ?? "")}
                placeholder={field === "b" ? String(line.basic || "") : undefined}
                onStore={(text) => onFigure(field, text)}
              />
            ))}
            <StoredTextField
              label={staffWord("القسم")}
              value={employee.dept ?? ""}
              onCommit={onDepartment}
            />
            <Figure
              label="ملاحظة"
              isText
              value={row.nt ?? ""}
              onStore={(text) => onFigure("nt", text)}
            />
          </div>
          {(cut || isPaid || isLost) && (
            <div className="tx-pay-ways">
              {/* Without its mark it was paid on another device, by the figures typed there. */}
              {hasChanged && row.px && (
                <p className="tx-is-wait">
                  {`اتدفع ${formatMoney(paid)} ج من الخزينة، والصافي اتغير بعدها. خلّيه كل اللي أخده عن الشهر، والغي التسجيل وسجّل تاني.`}
                </p>
              )}
              {isLost && (
                <p className="tx-is-wait">
                  المرتب ده متعلّم إنه اتدفع، بس حركته مش موجودة في الخزينة. إلغاء التسجيل بيشيل
                  العلامة.
                </p>
              )}
              {cut && (
                <PlainButton variant="secondary" compact onClick={() => onFigure("dd", cut.amount)}>
                  {`اقترح خصم الغياب (${cut.days} يوم ÷ 30)`}
                </PlainButton>
              )}
              {(isPaid || isLost) && (
                <PlainButton variant="secondary" compact onClick={onUndo}>
                  إلغاء التسجيل من الخزينة
                </PlainButton>
              )}
            </div>
          )}
          <div className="tx-pay-net">
            <small>الصافي</small>
            <b>{net}</b>
          </div>
        </>
      )}
    </li>
  );
}

interface FigureProps {
  label: string;
  value: string;
  placeholder?: string | undefined;
  isText?: boolean;
  onStore: (text: string) => boolean;
}

/** Stored at every key, so that the net follows. What could not be stored stays in sight until the field is left. */
function Figure({ value, isText, onStore, ...rest }: FigureProps) {
  const [typed, setTyped] = useState<string>();
  const field = {
    ...rest,
    value: typed ?? value,
    onChange: (text: string) => {
      setTyped(text);
      onStore(text);
    },
    onBlur: () => {
      if (typed === undefined || typed === value || onStore(typed)) setTyped(undefined);
    },
  };
  return isText ? <TextField {...field} /> : <NumberField {...field} isUnclear={isUnpayable} />;
}
