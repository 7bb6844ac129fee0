import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { DateField } from "../../core/forms/DateField.tsx";
import { StoredNumberField } from "../../core/forms/StoredNumberField.tsx";
import { StoredTextField } from "../../core/forms/StoredTextField.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import type { Project, ProjectTask } from "../../core/records/settings.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { newId } from "../../core/values/ids.ts";
import { isoToDmy } from "../../core/values/isoDates.ts";
import { formatMoney, typedAmount } from "../../core/values/numbers.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Group } from "../../kit/Group.tsx";
import { Progress } from "../../kit/Progress.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { TaskRow } from "../../kit/TaskRow.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { projectProgress, projectWarnings } from "./projects.ts";
import type { ChangeProject } from "./ProjectView.tsx";

interface ProjectTasksProps {
  project: Project;
  onProject: ChangeProject;
}

/** Who does what until when, and how far it is. */
export function ProjectTasks({ project, onProject }: ProjectTasksProps) {
  const { own = "", dl = "", ts = [], pr = 0, sp0, cur } = project;
  const progress = projectProgress(project);
  const set = (fields: Partial<Project>) => void onProject(() => fields, { isTyping: true });
  const changeTask = (id: string, fields: Partial<ProjectTask>) =>
    void onProject((newest) => ({
      ts: (newest.ts ?? []).map((task) =>
        task.id === id ? { ...task, ...fields, u: Date.now() } : task,
      ),
    }));
  const removeTask = (id: string) =>
    void onProject((newest) => ({ ts: (newest.ts ?? []).filter((task) => task.id !== id) }));
  return (
    <Group label="المتابعة والمهام" heading>
      <Progress label={`التقدّم ${progress}%`} value={progress} />
      {projectWarnings(project).map((warning) => (
        <Callout key={warning} tone="bad" title={warning} />
      ))}
      <Rows>
        {ts.map((task) => (
          <TaskRow
            key={task.id}
            title={<span data-nolang="1">{task.t}</span>}
            small={
              <>
                {task.own ? <span data-nolang="1">{task.own}</span> : "بدون مسؤول"}
                {task.due && ` · ${isoToDmy(task.due)}`}
                {!task.dn && ` · ${task.pr}%`}
              </>
            }
            isDone={task.dn}
            tickLabels={["خلّصت", "رجّع"]}
            onToggle={() => changeTask(task.id, task.dn ? { dn: false } : { dn: true, pr: 100 })}
            end={
              <>
                {!task.dn && (
                  <input
                    type="range"
                    className="tx-range"
                    aria-label="تقدم المهمة"
                    min={0}
                    max={100}
                    step={10}
                    value={task.pr}
                    onChange={({ target }) => changeTask(task.id, { pr: Number(target.value) })}
                  />
                )}
                <button
                  type="button"
                  className="tx-iconbtn"
                  aria-label="حذف المهمة"
                  onClick={() => removeTask(task.id)}
                >
                  <Glyph n="x" s={20} />
                </button>
              </>
            }
          />
        ))}
      </Rows>
      <NewTask
        person={own}
        onAdd={(task) => onProject((newest) => ({ ts: [...(newest.ts ?? []), task] }))}
      />
      <StoredTextField
        label="المسؤول عن المشروع"
        value={own}
        onCommit={(text) => set({ own: text })}
      />
      <DateField
        label="ميعاد التسليم"
        fmt="iso"
        value={dl}
        onChange={(date) => set({ dl: date })}
      />
      {ts.length === 0 && (
        <StoredNumberField
          label="نسبة التقدّم %"
          unit="%"
          value={pr ? String(pr) : ""}
          onCommit={(text) => set({ pr: Math.min(100, Math.max(0, typedAmount(text))) })}
        />
      )}
      {sp0 ? (
        <p>
          {`مصروف كان مكتوب بإيدك قبل الدمج: ${formatMoney(sp0)} ${currencySymbol(cur)} (للعلم بس. المصروف الفعلي بيتحسب من القيود).`}
        </p>
      ) : null}
    </Group>
  );
}

function NewTask({ person, onAdd }: { person: string; onAdd: (task: ProjectTask) => boolean }) {
  const [form, setForm] = useState({ t: "", own: "", due: "" });
  const set = (fields: Partial<typeof form>) => setForm({ ...form, ...fields });
  const add = () => {
    const task: ProjectTask = {
      id: newId("pt"),
      t: form.t.trim(),
      own: form.own.trim() || person,
      due: form.due,
      pr: 0,
      dn: false,
      u: Date.now(),
    };
    if (onAdd(task)) set({ t: "", due: "" });
  };
  return (
    <details className="tx-unfold">
      <summary>
        <Glyph n="plus" s={20} />
        <b>مهمة جديدة</b>
      </summary>
      <div className="tx-stack">
        <TextField label="مهمة جديدة" value={form.t} onChange={(t) => set({ t })} />
        <div className="tx-fields">
          <TextField
            label="المسؤول عنها"
            value={form.own}
            onChange={(text) => set({ own: text })}
          />
          <DateField
            label="ميعاد المهمة"
            fmt="iso"
            value={form.due}
            onChange={(due) => set({ due })}
          />
        </div>
        <div className="tx-actions">
          <Button variant="secondary" disabled={!form.t.trim()} onClick={add}>
            إضافة المهمة
          </Button>
        </div>
      </div>
    </details>
  );
}
