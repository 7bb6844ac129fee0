import { useState } from "react";

import { DateField } from "../../core/forms/DateField.tsx";
import { fromTitle, toTitle } from "../../core/language/language.ts";
import { PartyPicker } from "../../core/pickers/PartyPicker.tsx";
import type { Cheque } from "../../core/records/money.ts";
import { currencyName, moneyText } from "../../core/values/currencies.ts";
import { formatDayDate } from "../../core/values/dates.ts";
import { newId } from "../../core/values/ids.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import type { ChequesScreenProps } from "./ChequesScreen.tsx";

const emptyTexts = { no: "", bank: "", amount: "", due: "", note: "" };
const emptyForm = {
  ...emptyTexts,
  partyId: "",
  /** As chosen; until then suppliers get cheques, and customers bring them. */
  dir: undefined as Cheque["dir"] | undefined,
  /** Whether the choice was for a cheque that is stored. */
  isOfLast: false,
};

/** The next cheque. Kind and party stay: a customer often brings several, one for each month. */
export function NewCheque({
  parties,
  onChange,
  onMsg,
}: Pick<ChequesScreenProps, "parties" | "onChange" | "onMsg">) {
  const [form, setForm] = useState(emptyForm);
  const set = (fields: Partial<typeof form>) => setForm({ ...form, ...fields });
  const { partyId } = form;
  const party = findRecord(parties, partyId);
  const dir = form.dir ?? (party?.k === "s" ? "out" : "in");

  const add = () => {
    const amt = typedAmount(form.amount);
    if (!party || amt <= 0) {
      onMsg("اختار العميل أو المورد واكتب مبلغ الشيك");
      return;
    }
    const cheque: Cheque = {
      id: newId("q"),
      no: form.no.trim(),
      dir,
      party: party.id,
      bank: form.bank.trim(),
      amt,
      cur: party.cur,
      due: form.due.trim(),
      st: "p",
      note: form.note.trim(),
      d: formatDayDate(Date.now()).slice(0, 5),
    };
    const done = `اتسجل الشيك: ${moneyText(amt, party.cur)}، ${party.name}، ${cheque.due || "بدون تاريخ"}.`;
    if (onChange((cheques) => [...cheques, cheque], { done }))
      set({ ...emptyTexts, isOfLast: true });
  };
  return (
    <>
      <Segments
        label="النوع"
        value={dir}
        onChange={(next) => set({ dir: next, isOfLast: false })}
        options={[
          { value: "in", label: "وارد (استلمته)" },
          { value: "out", label: "صادر (أعطيته)" },
        ]}
      />
      <PartyPicker
        label={dir === "in" ? fromTitle : toTitle}
        parties={parties}
        value={partyId}
        // A customer who got his money back by cheque is followed by one who brings his.
        onChange={(id) => set({ partyId: id, ...(form.isOfLast && { dir: undefined }) })}
      />
      <div className="tx-fields is-pair">
        <TextField label="رقم الشيك" value={form.no} onChange={(no) => set({ no })} />
        <TextField label="البنك" value={form.bank} onChange={(bank) => set({ bank })} />
      </div>
      <NumberField
        label={
          party ? (
            <>
              المبلغ (<span>{currencyName(party.cur)}</span>)
            </>
          ) : (
            "المبلغ"
          )
        }
        value={form.amount}
        onChange={(amount) => set({ amount })}
      />
      <DateField label="تاريخ الاستحقاق" value={form.due} onChange={(due) => set({ due })} />
      <TextField label="ملاحظة (اختياري)" value={form.note} onChange={(note) => set({ note })} />
      <PlainButton wide disabled={isUnclearNumber(form.amount)} onClick={add}>
        تسجيل الشيك
      </PlainButton>
    </>
  );
}
