import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { PartyPicker } from "../../core/pickers/PartyPicker.tsx";
import type { Party } from "../../core/records/party.ts";
import type { Assignment } from "../../core/records/trade.ts";
import { currencyName, currencyOptions } from "../../core/values/currencies.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { assignmentKinds } from "./assignmentLabels.ts";

export type NewAssignment = Pick<Assignment, "kind" | "name" | "desc" | "val" | "cur"> & {
  pid?: string;
};

interface NewAssignmentFormProps {
  parties: readonly Party[];
  onNew: (assignment: NewAssignment) => boolean;
}

const emptyTexts = { name: "", pid: "", desc: "", val: "" };
const emptyForm = { ...emptyTexts, kind: "factory" as Assignment["kind"], cur: "USD" };
const kinds = Object.entries(assignmentKinds) as [Assignment["kind"], string][];
const nameLabels = { factory: "اسم المصنع", company: "اسم الشركة", project: "اسم المشروع" };

export function NewAssignmentForm({ parties, onNew }: NewAssignmentFormProps) {
  const [form, setForm] = useState(emptyForm);
  const { kind } = form;
  const set = (fields: Partial<typeof form>) => setForm({ ...form, ...fields });
  const party = findRecord(parties, form.pid);
  const cur = party?.cur ?? form.cur;
  const name = form.name.trim();
  const val = typedAmount(form.val);
  const missing = (!name && "اكتب الاسم") || (val > 0 ? "" : "اكتب المبلغ.");
  const save = () => {
    const pid = party && { pid: party.id };
    if (onNew({ kind, name, ...pid, desc: form.desc.trim(), val, cur })) set(emptyTexts);
  };
  return (
    <>
      <ChoiceRow
        label="التكليف لـ"
        value={kind}
        onChange={(next) => set({ kind: next })}
        options={kinds.map(([value, label]) => ({ value, label }))}
      />
      <TextField
        label={nameLabels[kind]}
        value={form.name}
        onChange={(text) => set({ name: text })}
      />
      <PartyPicker
        label="ربط بحساب (اختياري: لو مورد بيتسجل علينا، ولو عميل بيتسجل لنا)"
        parties={parties}
        value={form.pid}
        onChange={(pid) => set({ pid })}
        sup="suffix2"
        noneLabel="بدون ربط"
      />
      <TextField label="وصف التكليف" value={form.desc} onChange={(desc) => set({ desc })} />
      <NumberField label="قيمة التكليف" value={form.val} onChange={(text) => set({ val: text })} />
      {party ? (
        <p>
          {"العملة: "}
          <span>{currencyName(cur)}</span>
          {" (من حساب "}
          <span data-nolang="1">{party.name}</span>
          {"). "}
          <span>
            {party.k === "s"
              ? "القيمة هتتسجل دائن للمورد (علينا)."
              : "القيمة هتتسجل مدين على العميل (لنا)."}
          </span>
        </p>
      ) : (
        <ChoiceRow
          label="العملة"
          value={form.cur}
          onChange={(own) => set({ cur: own })}
          options={currencyOptions}
        />
      )}
      <div className="tx-actions">
        <Button disabled={missing !== ""} onClick={save}>
          حفظ التكليف
        </Button>
        <MissingNote text={missing} />
      </div>
    </>
  );
}
