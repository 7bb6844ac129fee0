/*
 * Collects a new employee's details and hands a finished record to the parent through onAdd. The
 * job and the rights are separate states that steer each other: choosing a job fills in its
 * rights, and switching a single right turns the job into "custom". Until saving succeeds
 * everything stays inside the form, so cancelling has nothing to undo.
 */
import { useState } from "react";

import { jobTemplates } from "../../core/access/rights.ts";
import { makeUser } from "../../core/access/users.ts";
import { Button } from "../../core/forms/Button.tsx";
import { LabeledInput } from "../../core/forms/LabeledInput.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { Section } from "../../core/forms/Section.tsx";
import type { UserRecord } from "../../core/records/access.ts";
import { toggled } from "../../core/values/toggled.ts";
import { Callout } from "../../kit/Callout.tsx";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { RightSwitches } from "./RightSwitches.tsx";
import { newUserFault } from "./userRules.ts";

interface NewUserFormProps {
  users: readonly UserRecord[];
  onAdd: (user: UserRecord) => void;
  onCancel: () => void;
}

/**
 * Derived from the templates, so that one added there can be chosen here without a second list.
 */
type Job = (typeof jobTemplates)[number]["key"];

export function NewUserForm({ users, onAdd, onCancel }: NewUserFormProps) {
  const [name, setName] = useState("");
  const [userName, setUserName] = useState("");
  const [password, setPassword] = useState("");
  // No template is looked up until a job is chosen, so this job and the rights below it must be
  // kept in agreement by hand.
  const [job, setJob] = useState<Job>("cashier");
  const [rights, setRights] = useState<string[]>(["pos"]);
  const [error, setError] = useState("");

  const chooseJob = (key: Job) => {
    setJob(key);
    const template = jobTemplates.find((other) => other.key === key);
    // "custom" keeps the rights as they are, as a start for changes: after the cashier's ["pos"]
    // it is still ["pos"]. Other jobs replace them with a copy, which keeps the shared template
    // apart from this form's state.
    if (template && key !== "custom") setRights([...template.rights]);
  };
  const toggle = (right: string) => {
    setRights(toggled(rights, right));
    // Holds even if the rights happen to equal a template again, because they aren't compared.
    setJob("custom");
  };
  const add = () => {
    const fault = newUserFault(users, userName, password);
    // Set in both cases: an empty fault also clears the message of an earlier try.
    setError(fault);
    // The role is fixed, so this form can't create an admin. The rights come from the switches as
    // they stand, not from the job's name.
    if (!fault) onAdd(makeUser({ name, userName, password, role: "staff", perms: rights }));
  };

  return (
    <Section label="موظف جديد" heading>
      <LabeledInput label="اسم الموظف" value={name} onChange={setName} />
      <LabeledInput label="اليوزر" value={userName} onChange={setUserName} />
      <LabeledInput
        label="الباسورد"
        type="password"
        auto="new-password"
        value={password}
        onChange={setPassword}
      />
      <ChoiceRow
        label="نوع الوظيفة (بيحدد الصلاحيات الجاهزة)"
        value={job}
        onChange={chooseJob}
        options={jobTemplates.map(({ key, label }) => ({ value: key, label }))}
      />
      <RightSwitches rights={rights} onToggle={toggle} />
      <div className="tx-stack tx-form-end">
        {error && <Callout tone="bad" alert title={error} />}
        <div className="tx-actions">
          <Button disabled={!userName || !password} onClick={add}>
            حفظ الموظف
          </Button>
          <Button variant="ghost" onClick={onCancel}>
            إلغاء
          </Button>
          <MissingNote text={(!userName && "اكتب اليوزر") || (password ? "" : "اكتب الباسورد")} />
        </div>
      </div>
    </Section>
  );
}
