import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { confirmQuestion } from "../../core/forms/confirmQuestion.ts";
import { DateField } from "../../core/forms/DateField.tsx";
import { StoredTextField } from "../../core/forms/StoredTextField.tsx";
import type { ContentItem } from "../../core/records/dailyTools.ts";
import { newId } from "../../core/values/ids.ts";
import { isoToDmy } from "../../core/values/isoDates.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { Unfold } from "../../kit/Unfold.tsx";
import { AskButton } from "./AskButton.tsx";
import {
  type ContentForm,
  contentKinds,
  contentPlan,
  contentStatuses,
  draftQuestion,
  ideasQuestion,
  isTitleUsed,
  newContent,
  newIdea,
  readIdeas,
} from "./content.ts";
import { ToolForm } from "./ToolForm.tsx";
import { ToolNotice } from "./ToolNotice.tsx";
import type { ToolProps } from "./toolProps.ts";
import { withAnswer, withFields, without } from "./useDailyTools.ts";
import { useForm } from "./useForm.ts";

const idsAndStates = (items: readonly ContentItem[]) => items.map(({ id, st }) => id + st).join();

/** Ideas, drafts and the plan of what appears when. */
export function ContentTab(props: ToolProps) {
  const { tools, change, today, setError } = props;
  const [form, set] = useForm<ContentForm>({ t: "", k: contentKinds[0]!, pf: "", d: "" });
  // Laid out anew when something comes, goes or is published, not at a new date: the card would close under the hand.
  const [laidOut, layOut] = useState(tools.ct);
  if (idsAndStates(laidOut) !== idsAndStates(tools.ct)) layOut(tools.ct);
  const plan = contentPlan(laidOut, today);
  const add = () => {
    if (!form.t.trim()) return setError("اكتب عنوان أو فكرة المحتوى.");
    setError("");
    const item = newContent(form, newId("ct"));
    change(({ ct }) => ({ ct: [item, ...ct] }));
    set({ t: "", d: "" });
  };
  const part = (title: string, items: readonly ContentItem[]) =>
    items.length > 0 && (
      <>
        <h2 className="tx-part">{title}</h2>
        {items.map(({ id }) => (
          <ContentCard key={id} {...props} item={findRecord(tools.ct, id)!} />
        ))}
      </>
    );
  return (
    <>
      <ToolNotice>
        خطة اللي هتنشره: أفكار ومسودات ومواعيد. البرنامج مش بينشر حاجة بنفسه. أنت اللي بتنشر وبتكتب
        النتيجة هنا.
      </ToolNotice>
      <ToolForm label="محتوى جديد" isFirst={tools.ct.length === 0}>
        <TextField
          label="العنوان أو الفكرة"
          value={form.t}
          onChange={(t) => set({ t })}
          hint={isTitleUsed(tools.ct, form.t) && "العنوان ده مكتوب عندك قبل كده."}
        />
        <Chips
          label="النوع"
          value={form.k}
          onChange={(k) => set({ k })}
          options={contentKinds.map((kind) => ({ value: kind, label: kind }))}
        />
        <div className="tx-fields is-pair">
          <TextField label="المنصة (اختياري)" value={form.pf} onChange={(pf) => set({ pf })} />
          <DateField
            label="ميعاد النشر (اختياري)"
            fmt="iso"
            value={form.d}
            onChange={(d) => set({ d })}
          />
        </div>
        <PlainButton wide onClick={add}>
          ضيف المحتوى
        </PlainButton>
      </ToolForm>
      <Ideas {...props} />
      {tools.ct.length === 0 && <Empty title="لسه مفيش محتوى. ضيف أول فكرة فوق." />}
      {part("ميعادها عدّى", plan.late)}
      {part("الأسبوع ده", plan.week)}
      {part("بعد كده", plan.later)}
      {part("من غير ميعاد", plan.undated)}
      {part("اتنشر قبل كده", plan.done)}
    </>
  );
}

function Ideas({ tools, change, setStatus, busy, ask, canAsk, aiNotice }: ToolProps) {
  const [{ topic }, set] = useForm({ topic: "" });
  if (!canAsk) return aiNotice;
  const suggest = async () => {
    const titles = readIdeas(await ask("ci", ideasQuestion(topic, tools.ct)));
    const ideas = titles.map((title) => newIdea(title, newId("ct")));
    if (ideas.length === 0) return;
    change(({ ct }) => ({ ct: [...ideas, ...ct] }));
    setStatus(`اتضافت الأفكار تحت «من غير ميعاد»: ${ideas.length}`);
  };
  return (
    <Unfold title="أفكار جديدة بالمساعد">
      <TextField
        label="موضوع الأفكار"
        hint="من غير موضوع، الأفكار هتكون دعاية للبرنامج ده."
        value={topic}
        onChange={(text) => set({ topic: text })}
      />
      <AskButton busy={busy} tag="ci" wait="بيفكّر..." onClick={suggest}>
        اقترح 5 أفكار
      </AskButton>
    </Unfold>
  );
}

function ContentCard({ item, ...props }: ToolProps & { item: ContentItem }) {
  const { change, busy, ask, canAsk } = props;
  const { id, t, k, pf, b, d, st, perf } = item;
  const set = (fields: Partial<ContentItem>) =>
    change(({ ct }) => ({ ct: withFields(ct, id, fields) }));
  const draft = async () => {
    const answer = await ask(`cd${id}`, draftQuestion(item));
    if (answer) change(({ ct }) => ({ ct: withAnswer(ct, item, "b", answer) }));
  };
  const remove = () => {
    if (confirmQuestion("تحذف المحتوى ده؟")) change(({ ct }) => ({ ct: without(ct, id) }));
  };
  return (
    <Unfold
      title={<bdi data-nolang="1">{t}</bdi>}
      hint={
        <>
          {`${k} · ${st}`}
          {d && ` · ${isoToDmy(d)}`}
          {pf && (
            <>
              {" · "}
              <bdi data-nolang="1">{pf}</bdi>
            </>
          )}
        </>
      }
    >
      <Chips
        label="الحالة"
        value={st}
        onChange={(status) => set({ st: status })}
        options={contentStatuses.map((status) => ({ value: status, label: status }))}
      />
      <DateField label="ميعاد النشر" fmt="iso" value={d} onChange={(day) => set({ d: day })} />
      <StoredTextField label="المسودة" rows={5} value={b} onCommit={(text) => set({ b: text })} />
      {canAsk && (
        <AskButton busy={busy} tag={`cd${id}`} wait="بيكتب..." onClick={draft}>
          اكتب مسودة بالمساعد
        </AskButton>
      )}
      <StoredTextField
        label="النتيجة بعد النشر"
        rows={2}
        value={perf}
        onCommit={(text) => set({ perf: text })}
      />
      <div className="tx-actions">
        <Button variant="ghost" compact onClick={remove}>
          حذف
        </Button>
      </div>
    </Unfold>
  );
}
