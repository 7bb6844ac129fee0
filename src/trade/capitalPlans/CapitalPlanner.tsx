import { useState } from "react";

import type { AiAccess } from "../../core/ai/geminiRequest.ts";
import { Button } from "../../core/forms/Button.tsx";
import { confirmQuestion } from "../../core/forms/confirmQuestion.ts";
import type { CapitalPlan } from "../../core/records/capitalPlan.ts";
import type { Change } from "../../core/records/change.ts";
import { currencyOptions, moneyText } from "../../core/values/currencies.ts";
import { newId } from "../../core/values/ids.ts";
import { removeRecord } from "../../core/values/recordIndex.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { TextField } from "../../kit/TextField.tsx";
import {
  draftCapital,
  draftOfPlan,
  emptyPlan,
  type PlanDraft,
  planOfDraft,
  withPlan,
} from "./capitalPlans.ts";
import { planTemplate, planTemplates, templateBuckets } from "./planBuckets.ts";
import { PlanBuckets } from "./PlanBuckets.tsx";
import { SuggestedSplit } from "./SuggestedSplit.tsx";

export interface CapitalPlannerProps {
  ai: AiAccess;
  plans: readonly CapitalPlan[];
  setPlans: Change<CapitalPlan[]>;
}

/** Divides a starting capital over what it has to pay. Planning only: nothing is posted. */
export function CapitalPlanner({ ai, plans, setPlans }: CapitalPlannerProps) {
  const [draft, setDraft] = useState(emptyPlan);
  // A suggestion belongs to the plan for which it was asked.
  const [round, setRound] = useState(0);
  const set = (fields: Partial<PlanDraft>) => setDraft({ ...draft, ...fields });
  const begin = (next: PlanDraft) => {
    setDraft(next);
    setRound(round + 1);
  };
  const capital = draftCapital(draft);
  const split = () => begin({ ...draft, b: templateBuckets(draft.type, newId), ai: false });
  const clear = () => begin({ ...emptyPlan, type: draft.type, cur: draft.cur });
  const save = () => {
    const plan = planOfDraft(draft, draft.id || newId("pl"), Date.now());
    const along = { done: "تم حفظ الخطة.", forMs: 3000 };
    if (setPlans((now) => withPlan(now, plan), along)) set({ id: plan.id });
  };
  const remove = (id: string) => {
    if (setPlans((now) => removeRecord(now, id)) && id === draft.id) clear();
  };
  return (
    <div className="tx-cols">
      <div className="tx-stack">
        <Group label="تخطيط رأس المال" heading>
          <p>اكتب المبلغ ونوع المشروع والبرنامج يوزّعه. ده تخطيط فقط ومش بيتسجل في الحسابات.</p>
          <ChoiceRow
            label="نوع المشروع"
            value={draft.type}
            onChange={(type) => set({ type })}
            options={planTemplates.map(({ type, l }) => ({ value: type, label: l }))}
          />
          <div className="tx-fields">
            <NumberField
              label="رأس المال"
              placeholder="مثال: 5000000"
              value={draft.capital}
              onChange={(text) => set({ capital: text })}
            />
            <SelectField
              label="العملة"
              value={draft.cur}
              onChange={(cur) => set({ cur })}
              options={currencyOptions}
            />
          </div>
          <TextField
            label="اسم الخطة / المشروع"
            value={draft.name}
            onChange={(name) => set({ name })}
          />
          <TextField
            label="وصف المشروع (اختياري، يساعد الذكاء الاصطناعي)"
            value={draft.desc}
            onChange={(desc) => set({ desc })}
          />
          <div className="tx-actions">
            <Button disabled={!(capital > 0)} onClick={split}>
              وزّع تلقائياً
            </Button>
            {draft.b.length > 0 && (
              <Button variant="ghost" onClick={clear}>
                خطة جديدة
              </Button>
            )}
          </div>
          {!(capital > 0) && <p>اكتب رأس المال الأول.</p>}
        </Group>
        {capital > 0 && draft.b.length > 0 && (
          <PlanBuckets draft={draft} onChange={set} onRestart={split} onSave={save} />
        )}
      </div>
      <aside className="tx-stack">
        {capital > 0 && draft.b.length > 0 && (
          <SuggestedSplit key={round} ai={ai} draft={draft} onApply={(b) => set({ b, ai: true })} />
        )}
        {plans.length > 0 && (
          <Group label={`الخطط المحفوظة (${plans.length})`} heading>
            <Rows>
              {plans.map((plan) => (
                <Row
                  key={plan.id}
                  title={<span data-nolang="1">{plan.name}</span>}
                  small={
                    <>
                      <span>{planTemplate(plan.type).l}</span> ·{" "}
                      <bdi>{moneyText(plan.cap, plan.cur)}</bdi>
                      {plan.ai && (
                        <>
                          {" · "}
                          <span>بمساعدة الذكاء الاصطناعي</span>
                        </>
                      )}
                    </>
                  }
                  end={
                    <>
                      <Button variant="ghost" compact onClick={() => begin(draftOfPlan(plan))}>
                        فتح
                      </Button>
                      <Button
                        variant="ghost"
                        compact
                        className="tx-is-out"
                        onClick={() => {
                          if (confirmQuestion("الخطة دي هتتمسح نهائي ومش هترجع من السلة. تمسحها؟"))
                            remove(plan.id);
                        }}
                      >
                        حذف
                      </Button>
                    </>
                  }
                />
              ))}
            </Rows>
          </Group>
        )}
      </aside>
    </div>
  );
}
