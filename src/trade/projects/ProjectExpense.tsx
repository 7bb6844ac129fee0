import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { SectionButton } from "../../core/forms/SectionButton.tsx";
import type { CashBox } from "../../core/records/cash.ts";
import type { Project } from "../../core/records/settings.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { typedAmount, round2 } from "../../core/values/numbers.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { TextField } from "../../kit/TextField.tsx";

export interface ProjectExpenseForm {
  itemId: string;
  boxId: string;
  amount: number;
  note: string;
}

interface ProjectExpenseProps {
  project: Project;
  /** Those of the project's currency. */
  boxes: readonly CashBox[];
  onSpend: (expense: ProjectExpenseForm) => boolean;
}

const choose = { value: "", label: "اختار" };

export function ProjectExpense({ project, boxes, onSpend }: ProjectExpenseProps) {
  const [form, setForm] = useState({ itemId: "", boxId: "", amount: "", note: "" });
  const set = (fields: Partial<typeof form>) => setForm({ ...form, ...fields });
  const mark = currencySymbol(project.cur);
  const amount = round2(typedAmount(form.amount));
  const isWhole = form.itemId && form.boxId && amount > 0;
  const spend = () => {
    if (onSpend({ ...form, amount })) set({ amount: "", note: "" });
  };
  return (
    <Group label="تسجيل مصروف جديد (بيتسجل في الخزينة)" heading>
      <div className="tx-fields">
        <SelectField
          label="البند"
          value={form.itemId}
          onChange={(itemId) => set({ itemId })}
          options={[choose, ...project.items.map(({ id, n }) => ({ value: id, label: n }))]}
        />
        {boxes.length > 0 && (
          <SelectField
            label="من خزينة"
            value={form.boxId}
            onChange={(boxId) => set({ boxId })}
            options={[
              choose,
              ...boxes.map(({ id, name }) => ({ value: id, label: name, isName: true })),
            ]}
          />
        )}
      </div>
      {boxes.length === 0 && (
        <Callout
          title={`مفيش خزينة بنفس عملة المشروع (${mark}). أنشئ خزينة بالعملة دي الأول.`}
          actions={<SectionButton to="cash" />}
        />
      )}
      <NumberField
        label="المبلغ"
        unit={mark}
        value={form.amount}
        onChange={(text) => set({ amount: text })}
      />
      <TextField label="ملاحظة (اختياري)" value={form.note} onChange={(note) => set({ note })} />
      <Button wide disabled={!isWhole} onClick={spend}>
        تسجيل المصروف
      </Button>
      {!isWhole && <MissingNote text="اختار البند والخزينة واكتب المبلغ." />}
    </Group>
  );
}
