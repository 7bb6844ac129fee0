import { type CSSProperties, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { FormBeside } from "../../core/forms/FormBeside.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import type { CashBox } from "../../core/records/cash.ts";
import type { Change } from "../../core/records/change.ts";
import type { Party } from "../../core/records/party.ts";
import type { Project } from "../../core/records/settings.ts";
import { builtinCurrencyOptions, currencySymbol } from "../../core/values/currencies.ts";
import { todayShort } from "../../core/values/dates.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { newId } from "../../core/values/ids.ts";
import { isoToDmy } from "../../core/values/isoDates.ts";
import {
  formatMoney,
  formatSigned,
  typedAmount,
  round2,
  sumBy,
} from "../../core/values/numbers.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { TextField } from "../../kit/TextField.tsx";
import type { ProjectExpenseForm } from "./ProjectExpense.tsx";
import {
  newProject,
  projectProgress,
  projectTotals,
  projectWarnings,
  spentPercent,
} from "./projects.ts";
import { ProjectView } from "./ProjectView.tsx";

export interface ProjectsScreenProps {
  prjs: readonly Project[];
  setPrjs: Change<Project[]>;
  cash: readonly CashBox[];
  parties: readonly Party[];
  /** Money out of a box for an item. */
  onSpend: (projectId: string, expense: ProjectExpenseForm) => boolean;
}

/** Every project with what was spent and what is left; an open one takes the screen. */
export function ProjectsScreen(props: ProjectsScreenProps) {
  const { prjs, setPrjs } = props;
  const [openId, setOpenId] = useState("");
  const open = prjs.find(({ id }) => id === openId);
  const close = () => setOpenId("");
  const create = (project: Project) => {
    const done = "تم إنشاء المشروع. وزّع المبلغ على البنود من تحت.";
    const isStored = setPrjs((list) => [...list, project], { done, forMs: 3000 });
    if (isStored) setOpenId(project.id);
    return isStored;
  };
  return (
    <FormBeside
      label="مشروع جديد"
      form={<NewProject onCreate={create} />}
      onCloseRecord={close}
      record={open && <ProjectView key={open.id} project={open} {...props} onClose={close} />}
    >
      {!open && <ProjectList {...props} onOpen={setOpenId} />}
    </FormBeside>
  );
}

interface ProjectListProps extends Pick<ProjectsScreenProps, "prjs" | "cash" | "parties"> {
  onOpen: (projectId: string) => void;
}

function ProjectList({ prjs, cash, parties, onOpen }: ProjectListProps) {
  const rows = prjs.map((project) => ({ project, ...projectTotals(project, { cash, parties }) }));
  return (
    <Group label="المشاريع والتكاليف" heading>
      {rows.length === 0 && <Empty title="لسه مفيش مشاريع. أنشئ أول مشروع." />}
      <Rows>
        {rows.map(({ project, spent, left }) => (
          <li key={project.id}>
            <button
              type="button"
              className={spent > project.budget ? "tx-spent is-over" : "tx-spent"}
              onClick={() => onOpen(project.id)}
            >
              <b data-nolang="1">{project.name}</b>
              <b className={left < 0 ? "tx-is-out" : undefined}>
                <Sum value={formatSigned(left)} unit={currencySymbol(project.cur)} />
              </b>
              <i style={{ "--w": `${spentPercent(spent, project.budget)}%` } as CSSProperties} />
              <small>
                <span>المصروف</span> <bdi>{formatMoney(spent)}</bdi> <span>من</span>{" "}
                <bdi>{formatMoney(project.budget)}</bdi>
              </small>
              <small>الباقي</small>
              <ProjectState project={project} />
            </button>
          </li>
        ))}
      </Rows>
      {[...groupBy(rows, ({ project }) => project.cur)].map(([cur, own]) => {
        const budget = round2(sumBy(own, ({ project }) => project.budget));
        const spent = round2(sumBy(own, (row) => row.spent));
        const mark = currencySymbol(cur);
        return (
          <p key={cur}>
            <span>إجمالي المشاريع بعملة</span> <bdi>{mark}</bdi>:
            <br />
            <span>مبلغ البداية</span> <bdi>{formatMoney(budget)}</bdi>، <span>المصروف</span>{" "}
            <bdi>{formatMoney(spent)}</bdi>، <span>الباقي</span>{" "}
            <bdi>{formatSigned(round2(budget - spent))}</bdi>.{" "}
            <span>(كل عملة لوحدها بدون تحويل)</span>
          </p>
        );
      })}
      <p>
        كل مشروع ليه مبلغ بداية بتوزعه على بنود (خامات، عمالة، نقل...). المصروف بيتحسب من قيود
        الخزينة وحسابات الموردين الفعلية بس، ومفيش أرقام بتتحسب بره الدفاتر. كل مشروع بعملة واحدة.
      </p>
    </Group>
  );
}

function ProjectState({ project }: { project: Project }) {
  const progress = projectProgress(project);
  const warnings = projectWarnings(project).length;
  if (!progress && !project.ts?.length && !project.dl) return null;
  return (
    <small className={warnings > 0 ? "tx-whole tx-is-out" : "tx-whole"}>
      <span>{`التقدّم ${progress}%`}</span>
      {project.dl && (
        <>
          {" · "}
          <span>{`التسليم ${isoToDmy(project.dl)}`}</span>
        </>
      )}
      {warnings > 0 && (
        <>
          {" · "}
          <span>{`${warnings} تنبيه`}</span>
        </>
      )}
    </small>
  );
}

const emptyForm = { name: "", cur: "EGP", budget: "" };

function NewProject({ onCreate }: { onCreate: (project: Project) => boolean }) {
  const [form, setForm] = useState(emptyForm);
  const set = (fields: Partial<typeof form>) => setForm({ ...form, ...fields });
  const name = form.name.trim();
  const budget = round2(typedAmount(form.budget));
  const missing = (!name && "اكتب الاسم") || (budget > 0 ? "" : "اكتب المبلغ.");
  const create = () => {
    const project = newProject({ name, cur: form.cur, budget }, todayShort(), newId);
    if (onCreate(project)) setForm(emptyForm);
  };
  return (
    <>
      <TextField
        label="اسم المشروع"
        placeholder="مثال: عمارة بلبيس"
        value={form.name}
        onChange={(text) => set({ name: text })}
      />
      <ChoiceRow
        label="العملة"
        value={form.cur}
        onChange={(cur) => set({ cur })}
        options={builtinCurrencyOptions}
      />
      <NumberField
        label="مبلغ البداية (الميزانية)"
        value={form.budget}
        onChange={(text) => set({ budget: text })}
      />
      <div className="tx-actions">
        <Button disabled={missing !== ""} onClick={create}>
          إنشاء المشروع
        </Button>
        <MissingNote text={missing} />
      </div>
    </>
  );
}
