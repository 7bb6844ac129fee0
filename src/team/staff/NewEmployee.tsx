import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { newId } from "../../core/values/ids.ts";
import { isUnpayable } from "../../core/values/numbers.ts";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { addEmployee, type EmployeeForm } from "./staff.ts";
import { emptyEmployee, type StaffTabProps } from "./staffWork.ts";

export function NewEmployee({ setHr, work, setWork }: StaffTabProps) {
  const form = work.employee;
  const set = (fields: Partial<EmployeeForm>) => setWork({ employee: { ...form, ...fields } });
  const add = () => {
    const id = newId("em");
    const done = `اتضاف الموظف: ${form.name.trim()}`;
    if (setHr((now) => addEmployee(now, form, id), { done })) set(emptyEmployee);
  };
  return (
    <>
      <p className="tx-soft">سجل الموظفين وحضورهم اليومي. المرتبات من تبويب كشف المرتبات.</p>
      <div className="tx-fields">
        <TextField label="الاسم" value={form.name} onChange={(name) => set({ name })} />
        <TextField label="الوظيفة (اختياري)" value={form.job} onChange={(job) => set({ job })} />
        <TextField label="القسم (اختياري)" value={form.dept} onChange={(dept) => set({ dept })} />
        <NumberField
          label="المرتب الشهري بالجنيه (اختياري)"
          value={form.salary}
          isUnclear={isUnpayable}
          onChange={(salary) => set({ salary })}
        />
      </div>
      <PlainButton wide disabled={!form.name.trim() || isUnpayable(form.salary)} onClick={add}>
        أضف الموظف
      </PlainButton>
      {!form.name.trim() && <MissingNote text="اكتب الاسم" />}
    </>
  );
}
