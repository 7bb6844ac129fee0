import { Button } from "../../core/forms/Button.tsx";
import { confirmQuestion } from "../../core/forms/confirmQuestion.ts";
import { DateField } from "../../core/forms/DateField.tsx";
import { StoredTextField } from "../../core/forms/StoredTextField.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import type { Checklist } from "../../core/records/dailyTools.ts";
import { newId } from "../../core/values/ids.ts";
import { isoToDmy } from "../../core/values/isoDates.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { TaskRow } from "../../kit/TaskRow.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { AddLine } from "./AddLine.tsx";
import {
  type ChecklistForm,
  type ChecklistGroup,
  checklistKinds,
  newChecklist,
  newEntry,
} from "./checklists.ts";
import { ToolForm } from "./ToolForm.tsx";
import type { ToolProps } from "./toolProps.ts";
import { withFields, without } from "./useDailyTools.ts";
import { useForm } from "./useForm.ts";

interface ChecklistTabProps extends ToolProps {
  group: ChecklistGroup;
}

/** Lists to tick off: for films and photos, or for trips and purchases. */
export function ChecklistTab({ group, tools, change, setError, setStatus }: ChecklistTabProps) {
  const kinds = checklistKinds[group];
  const [form, set] = useForm<ChecklistForm>({ t: "", k: kinds[0]!, d: "", bud: "" });
  const lists = tools.cl.filter(({ g }) => g === group);

  const add = () => {
    if (!form.t.trim()) return setError("اكتب اسم القايمة الأول.");
    setError("");
    const list = newChecklist(group, form, newId);
    change(({ cl }) => ({ cl: [list, ...cl] }));
    set({ t: "", d: "", bud: "" });
    setStatus("اتضافت القايمة.");
  };
  return (
    <>
      <ToolForm label="قايمة جديدة" isFirst={lists.length === 0}>
        <TextField label="اسم القايمة" value={form.t} onChange={(t) => set({ t })} />
        <Chips
          label="النوع"
          value={form.k}
          onChange={(k) => set({ k })}
          options={kinds.map((kind) => ({ value: kind, label: kind }))}
        />
        <div className="tx-fields is-pair">
          <DateField
            label="التاريخ (اختياري)"
            fmt="iso"
            value={form.d}
            onChange={(d) => set({ d })}
          />
          <NumberField
            label="الميزانية (اختياري)"
            value={form.bud}
            onChange={(bud) => set({ bud })}
          />
        </div>
        <PlainButton wide disabled={isUnclearNumber(form.bud)} onClick={add}>
          ضيف القايمة
        </PlainButton>
      </ToolForm>
      {lists.length === 0 && <Empty title="لسه مفيش قوايم. ضيف أول قايمة فوق." />}
      <div className="tx-tool-cards">
        {lists.map((list) => (
          <ChecklistCard
            key={list.id}
            list={list}
            onChange={(fieldsOf) =>
              change(({ cl }) => ({
                cl: cl.map((newest) =>
                  newest.id === list.id ? { ...newest, ...fieldsOf(newest) } : newest,
                ),
              }))
            }
            onDelete={() => change(({ cl }) => ({ cl: without(cl, list.id) }))}
          />
        ))}
      </div>
    </>
  );
}

interface ChecklistCardProps {
  list: Checklist;
  onChange: (fieldsOf: (newest: Checklist) => Partial<Checklist>) => void;
  onDelete: () => void;
}

function ChecklistCard({ list, onChange, onDelete }: ChecklistCardProps) {
  const { t, k, d, bud, note, it: entries } = list;
  const done = entries.filter(({ dn }) => dn).length;
  const remove = () => {
    if (confirmQuestion("تحذف القايمة باللي فيها؟")) onDelete();
  };
  return (
    <Group
      label={<bdi data-nolang="1">{t}</bdi>}
      heading
      actions={entries.length > 0 && <span>{`${done} من ${entries.length}`}</span>}
    >
      <p>
        {k}
        {d && ` · ${isoToDmy(d)}`}
        {bud !== 0 && ` · الميزانية ${formatMoney(bud)}`}
      </p>
      {entries.length > 0 && (
        <Rows>
          {entries.map(({ id, t: text, dn }) => (
            <TaskRow
              key={id}
              title={<bdi data-nolang="1">{text}</bdi>}
              isDone={dn}
              tickLabels={["خلّصت", "رجّع"]}
              onToggle={() => onChange(({ it }) => ({ it: withFields(it, id, { dn: !dn }) }))}
              end={
                <Button
                  variant="ghost"
                  className="tx-x"
                  needs="delete"
                  aria-label="حذف"
                  onClick={() => onChange(({ it }) => ({ it: without(it, id) }))}
                >
                  <Glyph n="x" s={20} />
                </Button>
              }
            />
          ))}
        </Rows>
      )}
      <AddLine
        label="بند جديد"
        onAdd={(text) => onChange(({ it }) => ({ it: [...it, newEntry(text, newId)] }))}
      />
      <StoredTextField
        label="ملاحظات"
        value={note}
        onCommit={(text) => onChange(() => ({ note: text }))}
      />
      <div className="tx-actions">
        <Button variant="ghost" compact onClick={remove}>
          حذف القايمة
        </Button>
      </div>
    </Group>
  );
}
