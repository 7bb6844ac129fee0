/*
 * Records sales by representatives and the commissions paid to them, and lists the latest of both.
 * Each form checks what was typed, builds a record with a new id and puts it at the front of its
 * list through setData; its fields are cleared only when that succeeds. The list below depends on
 * this order, as it simply takes the first records.
 */
import { useState } from "react";

import { DeleteInTwo } from "../../core/forms/DeleteInTwo.tsx";
import { FormBeside } from "../../core/forms/FormBeside.tsx";
import { NoBoxNote } from "../../core/forms/NoBoxNote.tsx";
import type { RepPayment, RepSale, SalesRep } from "../../core/records/marketing.ts";
import { currencyName, currencySymbol, currencySymbols } from "../../core/values/currencies.ts";
import { formatDayDate } from "../../core/values/dates.ts";
import { newId } from "../../core/values/ids.ts";
import { formatMoney, typedAmount } from "../../core/values/numbers.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { computedCommission } from "./commissions.ts";
import type { RepBookProps } from "./MarketingScreen.tsx";

/**
 * Counted for sales and for payments separately, so up to 60 rows can show.
 */
const mostInSight = 30;

/**
 * The currency code is the value that gets stored; name and symbol are only its label.
 */
export const currencyChoices = () =>
  Object.keys(currencySymbols).map((value) => ({
    value,
    label: `${currencyName(value)} ${currencySymbol(value)}`,
  }));

export function RepSales({ onAddRep, ...book }: RepBookProps & { onAddRep?: () => void }) {
  // Shown in both branches, since sales and payments can outlast the representative they belong
  // to.
  const latest = <LatestRecords {...book} />;
  // With nobody to choose, a note stands in for each form, and the first one offers a button that
  // calls onAddRep.
  if (book.data.reps.length === 0)
    return (
      <>
        <Group label="تسجيل عملية بيع" heading>
          <Empty title="أضف مندوب الأول من تبويب المندوبين.">
            <PlainButton variant="secondary" onClick={onAddRep}>
              المندوبين
            </PlainButton>
          </Empty>
        </Group>
        <Group label="تسجيل دفع عمولة" heading>
          <Empty title="مفيش مندوبين." />
        </Group>
        {latest}
      </>
    );
  return (
    <FormBeside
      label="تسجيل عملية بيع"
      button="عملية بيع أو دفع عمولة"
      form={<NewSale {...book} />}
      more={<NewPayment {...book} />}
    >
      {latest}
    </FormBeside>
  );
}

function NewSale({ data: { reps }, setData, showBriefly }: RepBookProps) {
  const [repId, setRepId] = useState("");
  const [what, setWhat] = useState("");
  const [typed, setTyped] = useState("");
  const [cur, setCur] = useState("EGP");
  const [typedComm, setTypedComm] = useState("");
  // Undefined until a choice is made, and also when the chosen representative is no longer in the
  // list; the check on saving refuses both.
  const rep = reps.find(({ id }) => id === repId);
  const amt = typedAmount(typed);
  const computed = computedCommission(rep, amt);
  const recordRepSale = () => {
    // The test is on the text, not on the number, so a typed "0" records a commission of zero,
    // while an empty field takes the computed one.
    const comm = typedComm.trim() ? typedAmount(typedComm) : computed;
    // The first failing check gives the message. The comparisons are negated so that NaN is
    // refused too: NaN <= 0 is false, but !(NaN > 0) is true. A sale must be above zero; a
    // commission may be zero.
    const refusal =
      (!rep && "اختار المندوب") ||
      (!(amt > 0) && "اكتب قيمة البيع") ||
      (!(comm >= 0) && "العمولة غير صحيحة");
    if (refusal) {
      showBriefly(refusal);
      return;
    }
    const d = formatDayDate(Date.now());
    // The commission is stored as a number beside the amount, and LatestRecords shows it without
    // computing it again.
    const sale = { id: newId("ms"), rep: repId, d, what: what.trim(), amt, cur, comm };
    const along = { done: "اتسجلت العملية والعمولة", forMs: 2500 };
    // A falsy answer from setData stops here and leaves the fields as typed, so nothing has to be
    // entered again. The updater adds to the book it is handed, not to the one this form was drawn
    // with.
    if (!setData((book) => ({ ...book, sales: [sale, ...book.sales] }), along)) return;
    // Representative and currency stay chosen for the next sale.
    setWhat("");
    setTyped("");
    setTypedComm("");
  };
  return (
    <>
      <RepChoice reps={reps} value={repId} onChange={setRepId} />
      <div className="tx-fields">
        <TextField label="اللي اتباع (وصف)" value={what} onChange={setWhat} />
        <NumberField
          label="قيمة البيع"
          unit={currencySymbol(cur)}
          value={typed}
          onChange={setTyped}
        />
        <SelectField label="العملة" value={cur} onChange={setCur} options={currencyChoices()} />
        <NumberField
          label={
            rep && amt > 0
              ? `العمولة (المحسوبة ${formatMoney(computed)})`
              : "العمولة (تتحسب تلقائي، أو اكتبها بنفسك)"
          }
          unit={currencySymbol(cur)}
          value={typedComm}
          onChange={setTypedComm}
        />
      </div>
      <div className="tx-actions">
        <PlainButton
          disabled={isUnclearNumber(typed) || isUnclearNumber(typedComm)}
          onClick={recordRepSale}
        >
          حفظ العملية
        </PlainButton>
      </div>
    </>
  );
}

/**
 * Follows the same steps as NewSale. The amount is not compared with what is owed: paying 120 on a
 * commission of 100 is accepted, and CommissionReport then shows the remainder with a minus.
 */
function NewPayment({ data: { reps }, setData, showBriefly }: RepBookProps) {
  const [repId, setRepId] = useState("");
  const [typed, setTyped] = useState("");
  const [cur, setCur] = useState("EGP");
  const [note, setNote] = useState("");
  const recordRepPayment = () => {
    const amt = typedAmount(typed);
    const refusal = (!repId && "اختار المندوب") || (!(amt > 0) && "اكتب المبلغ المدفوع");
    if (refusal) {
      showBriefly(refusal);
      return;
    }
    const d = formatDayDate(Date.now());
    // Must not get a field called comm, because LatestRecords tells sales from payments by it.
    const payment = { id: newId("mp"), rep: repId, d, amt, cur, n: note.trim() };
    const along = { done: "اتسجل الدفع", forMs: 2500 };
    // As in NewSale, the fields are cleared only after setData accepted the change.
    if (!setData((book) => ({ ...book, pays: [payment, ...book.pays] }), along)) return;
    setTyped("");
    setNote("");
  };
  return (
    <Group label="تسجيل دفع عمولة" heading>
      <RepChoice reps={reps} value={repId} onChange={setRepId} />
      <div className="tx-fields">
        <NumberField
          label="المبلغ المدفوع"
          unit={currencySymbol(cur)}
          value={typed}
          onChange={setTyped}
        />
        <SelectField label="العملة" value={cur} onChange={setCur} options={currencyChoices()} />
        <TextField label="ملاحظة (اختياري)" value={note} onChange={setNote} />
      </div>
      {typedAmount(typed) > 0 && <NoBoxNote />}
      <div className="tx-actions">
        <PlainButton disabled={isUnclearNumber(typed)} onClick={recordRepPayment}>
          حفظ الدفع
        </PlainButton>
      </div>
    </Group>
  );
}

interface RepChoiceProps {
  reps: readonly SalesRep[];
  /**
   * Empty while nobody is chosen.
   */
  value: string;
  onChange: (id: string) => void;
}

const RepChoice = ({ reps, value, onChange }: RepChoiceProps) => (
  <ChoiceRow
    label="المندوب"
    value={value}
    onChange={onChange}
    options={reps.map(({ id, name }) => ({
      value: id,
      label: <span data-nolang="1">{name}</span>,
    }))}
  />
);

/**
 * Lists sales first and payments after them, not mixed by date. The DeleteInTwo used here comes
 * from core/forms and takes no isPending, unlike the one in this folder.
 */
function LatestRecords({ data, setData }: RepBookProps) {
  const { reps, sales, pays } = data;
  // Draws either kind of record. Deleting filters both lists by id, so the row need not know which
  // one it came from; this relies on a sale and a payment never sharing an id.
  const row = (record: RepSale | RepPayment) => {
    const { id, rep: repId, d, amt, cur } = record;
    // Stays undefined for a representative who is gone, and the row then shows a fixed word in
    // place of the name.
    const name = reps.find((rep) => rep.id === repId)?.name;
    // Also narrows the type, which lets the next line read what from a sale and n from a payment.
    const isSale = "comm" in record;
    const note = isSale ? record.what : record.n;
    return (
      <Row
        key={id}
        title={
          <>
            <span data-nolang={name && "1"}>{name ?? "محذوف"}</span>
            {" — "}
            {isSale ? "بيع" : "دفع"} <Sum value={formatMoney(amt)} unit={currencySymbol(cur)} />
          </>
        }
        small={
          <>
            <bdi>{d}</bdi>
            {note && <span data-nolang="1">{` — ${note}`}</span>}
            {isSale && (
              <>
                {" — "}
                <span>عمولة</span>{" "}
                <Sum value={formatMoney(record.comm)} unit={currencySymbol(cur)} />
              </>
            )}
          </>
        }
        end={
          <DeleteInTwo
            confirmLabel="تأكيد"
            onDelete={() =>
              void setData((book) => ({
                ...book,
                sales: book.sales.filter((sale) => sale.id !== id),
                pays: book.pays.filter((payment) => payment.id !== id),
              }))
            }
          />
        }
      />
    );
  };
  return (
    <Group label="آخر العمليات والمدفوعات" heading>
      {sales.length + pays.length === 0 && <Empty title="مفيش عمليات لسه." />}
      <Rows>
        {sales.slice(0, mostInSight).map(row)}
        {pays.slice(0, mostInSight).map(row)}
      </Rows>
    </Group>
  );
}
