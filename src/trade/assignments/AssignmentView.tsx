import { useState } from "react";

import { hasRight } from "../../core/access/rights.ts";
import { BalanceText } from "../../core/forms/BalanceText.tsx";
import { Button } from "../../core/forms/Button.tsx";
import { DeleteInTwo } from "../../core/forms/DeleteInTwo.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { NoBoxNote } from "../../core/forms/NoBoxNote.tsx";
import { TypedText } from "../../core/forms/TypedText.tsx";
import type { CashBox } from "../../core/records/cash.ts";
import type { Party } from "../../core/records/party.ts";
import type { Assignment } from "../../core/records/trade.ts";
import { currencyName, currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney, formatSigned, typedAmount } from "../../core/values/numbers.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Chips } from "../../kit/Chips.tsx";
import { Group } from "../../kit/Group.tsx";
import { Hero } from "../../kit/Hero.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { assignmentKinds, assignmentStatuses } from "./assignmentLabels.ts";
import { assignmentPaid, assignmentRest, isIncoming } from "./assignments.ts";
import type { AssignmentEvents } from "./AssignmentsScreen.tsx";

interface AssignmentViewProps extends Omit<AssignmentEvents, "onNew"> {
  assignment: Assignment;
  party: Party | undefined;
  /** Those of the assignment's currency. */
  boxes: readonly CashBox[];
  onClose: () => void;
}

const statuses = Object.entries(assignmentStatuses) as [Assignment["st"], string][];

export function AssignmentView(props: AssignmentViewProps) {
  const { assignment, party, onStatus, onDelPay, onClose } = props;
  const { kind, no, d, name, desc, val, cur, st, pays } = assignment;
  const unit = currencySymbol(cur);
  const paid = assignmentPaid(assignment);
  const rest = assignmentRest(assignment);
  return (
    <div className="tx-cols">
      <div className="tx-stack">
        <Hero
          top={
            <>
              <h2 data-nolang="1">{name}</h2>
              <small>
                <span>{assignmentKinds[kind]}</span> · <bdi>{no}</bdi> · <bdi>{d}</bdi>
              </small>
            </>
          }
          label="باقي"
          value={formatSigned(rest)}
          unit={unit}
          parts={[
            {
              label: isIncoming(party) ? "محصّل" : "مدفوع",
              value: formatMoney(paid),
              unit,
              share: paid,
            },
            {
              label: "القيمة",
              value: formatMoney(val),
              unit,
              share: paid > 0 && rest > 0 ? rest : undefined,
              isWhole: true,
            },
          ]}
        >
          {desc && <p data-nolang="1">{desc}</p>}
          {party && (
            <p>
              {"مربوط بحساب: "}
              <span data-nolang="1">{party.name}</span>
            </p>
          )}
        </Hero>
        <Group label="الحالة" heading>
          <Chips
            label="الحالة"
            value={st}
            onChange={(next) => void onStatus(assignment, next)}
            options={statuses.map(([value, label]) => ({ value, label }))}
          />
        </Group>
        <Group label="الدفعات" heading>
          {pays.length === 0 && <p>لسه ما فيش دفعات.</p>}
          <Rows>
            {[...pays].reverse().map(({ id, amt, d: date, note }) => (
              <Row
                key={id}
                title="دفعة"
                small={
                  <>
                    <bdi>{date}</bdi>
                    {note && (
                      <>
                        {" · "}
                        <TypedText text={note} />
                      </>
                    )}
                  </>
                }
                end={<Sum value={formatMoney(amt)} unit={unit} />}
                endSmall={<DeleteInTwo onDelete={() => void onDelPay(assignment, id)} />}
              />
            ))}
          </Rows>
        </Group>
      </div>
      <aside className="tx-stack">
        <NewPayment {...props} />
        {hasRight("del") && <Correction {...props} />}
        <Button variant="ghost" onClick={onClose}>
          رجوع للتكليفات
        </Button>
      </aside>
    </div>
  );
}

function NewPayment({ assignment, party, boxes, onPay }: AssignmentViewProps) {
  const [form, setForm] = useState({ amount: "", note: "", boxId: "" });
  const [refusal, setRefusal] = useState("");
  const set = (fields: Partial<typeof form>) => setForm({ ...form, ...fields });
  const rest = assignmentRest(assignment);
  const amount = typedAmount(form.amount);
  const isIncome = isIncoming(party);
  const pay = () => {
    const answer = onPay(assignment, amount, form.note.trim(), form.boxId);
    setRefusal(answer.ok ? "" : answer.reason);
    if (answer.ok) set({ amount: "", note: "" });
  };
  return (
    <Group label={isIncome ? "دفعة جديدة (تحصيل)" : "دفعة جديدة"} heading>
      {party && hasRight("parties") && (
        // What was paid by voucher is none of the payments here.
        <small className="tx-soft">
          {"رصيده دلوقتي: "}
          <BalanceText party={party} />
        </small>
      )}
      <NumberField
        label={`المبلغ (${currencyName(assignment.cur)})`}
        placeholder={rest > 0 ? `الباقي ${formatMoney(rest)}` : ""}
        value={form.amount}
        onChange={(text) => set({ amount: text })}
      />
      <TextField label="ملاحظة (اختياري)" value={form.note} onChange={(note) => set({ note })} />
      {boxes.length > 0 && (
        <SelectField
          label={isIncome ? "تدخل في خزينة" : "تخرج من خزينة"}
          value={form.boxId}
          onChange={(boxId) => set({ boxId })}
          options={[
            { value: "", label: "بدون خزينة" },
            ...boxes.map(({ id, name }) => ({ value: id, label: name, isName: true })),
          ]}
        />
      )}
      {amount > 0 && !form.boxId && <NoBoxNote />}
      {refusal && <Callout alert title={refusal} />}
      <Button wide disabled={!(amount > 0)} onClick={pay}>
        تسجيل الدفعة
      </Button>
      {!(amount > 0) && <MissingNote text="اكتب المبلغ." />}
    </Group>
  );
}

function Correction({ assignment, onEditVal, onDel, onClose }: AssignmentViewProps) {
  const [text, setText] = useState("");
  const [isAsking, setIsAsking] = useState(false);
  const val = typedAmount(text);
  const save = () => {
    if (onEditVal(assignment, val)) setText("");
  };
  const remove = () => {
    if (onDel(assignment)) onClose();
  };
  return (
    <Group label="تعديل" heading>
      <NumberField
        label="تعديل القيمة"
        placeholder={String(assignment.val)}
        value={text}
        onChange={setText}
      />
      <div className="tx-actions">
        <Button variant="ghost" disabled={!(val > 0)} onClick={save}>
          حفظ القيمة الجديدة
        </Button>
        {!isAsking && (
          <Button variant="ghost" className="tx-is-out" onClick={() => setIsAsking(true)}>
            حذف التكليف
          </Button>
        )}
      </div>
      {isAsking && (
        <Callout
          title="حذف التكليف ودفعاته وقيوده من الحسابات؟"
          actions={
            <>
              <Button variant="danger" onClick={remove}>
                أيوه احذف
              </Button>
              <Button variant="ghost" onClick={() => setIsAsking(false)}>
                لا
              </Button>
            </>
          }
        >
          التكليف مش بينزل سلة المحذوفات: بعد الحذف مش هيرجع.
        </Callout>
      )}
    </Group>
  );
}
