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

/** The next cheque. Kind and party stay: a customer often brings several, one for each month. */
export function NewCheque({
  parties,
  onChange,
  onMsg,
}: Pick<ChequesScreenProps, "parties" | "onChange" | "onMsg">) {
  const [dir, setDir] = useState<Cheque["dir"]>("in");
  const [partyId, setPartyId] = useState("");
  const [texts, setTexts] = useState(emptyTexts);
  const set = (fields: Partial<typeof texts>) => setTexts({ ...texts, ...fields });
  const party = findRecord(parties, partyId);

  const add = () => {
    const amt = typedAmount(texts.amount);
    if (!party || amt <= 0) {
      onMsg("اختار العميل أو المورد واكتب مبلغ الشيك");
      return;
    }
    const cheque: Cheque = {
      id: newId("q"),
      no: texts.no.trim(),
      dir,
      party: party.id,
      bank: texts.bank.trim(),
      amt,
      cur: party.cur,
      due: texts.due.trim(),
      st: "p",
      note: texts.note.trim(),
      d: formatDayDate(Date.now()).slice(0, 5),
    };
    const done = `اتسجل الشيك: ${moneyText(amt, party.cur)}، ${party.name}.`;
    if (onChange((cheques) => [...cheques, cheque], { done })) setTexts(emptyTexts);
  };
  return (
    <>
      <Segments
        label="النوع"
        value={dir}
        onChange={setDir}
        options={[
          { value: "in", label: "وارد (استلمته)" },
          { value: "out", label: "صادر (أعطيته)" },
        ]}
      />
      <PartyPicker
        label={dir === "in" ? fromTitle : toTitle}
        parties={parties}
        value={partyId}
        onChange={setPartyId}
      />
      <div className="tx-fields is-pair">
        <TextField label="رقم الشيك" value={texts.no} onChange={(no) => set({ no })} />
        <TextField label="البنك" value={texts.bank} onChange={(bank) => set({ bank })} />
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
        value={texts.amount}
        onChange={(amount) => set({ amount })}
      />
      <DateField label="تاريخ الاستحقاق" value={texts.due} onChange={(due) => set({ due })} />
      <TextField label="ملاحظة (اختياري)" value={texts.note} onChange={(note) => set({ note })} />
      <PlainButton wide disabled={isUnclearNumber(texts.amount)} onClick={add}>
        تسجيل الشيك
      </PlainButton>
    </>
  );
}
