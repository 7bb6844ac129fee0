/*
 * Keeps notes on competitors and the market, with the newest first, and can have the assistant
 * compare them. Notes are stored in tools.mk through change. The comparison stays in the form
 * state beside the half-typed note, so it is shown on screen but not saved with the records. Its
 * button appears once asking is possible and there are at least two notes to compare.
 */
import { Button } from "../../core/forms/Button.tsx";
import { confirmQuestion } from "../../core/forms/confirmQuestion.ts";
import type { MarketNote } from "../../core/records/dailyTools.ts";
import { newId } from "../../core/values/ids.ts";
import { isoToDmy } from "../../core/values/isoDates.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { Answer } from "./Answer.tsx";
import { AskButton } from "./AskButton.tsx";
import { compareQuestion, marketNoteKinds } from "./market.ts";
import { ToolForm } from "./ToolForm.tsx";
import { ToolNotice } from "./ToolNotice.tsx";
import type { ToolProps } from "./toolProps.ts";
import { without } from "./useDailyTools.ts";
import { useForm } from "./useForm.ts";

/** A notebook on competitors and the market. */
export function MarketNotesTab(props: ToolProps) {
  const { tools, change, today, setError, busy, ask, canAsk } = props;
  // The exclamation mark relies on marketNoteKinds having at least one entry: the first one is the
  // kind chosen at the start.
  const [form, set] = useForm({ k: marketNoteKinds[0]!, t: "", note: "", comparison: "" });
  const add = () => {
    if (!form.t.trim()) return setError("اكتب الاسم أو العنوان.");
    setError("");
    // Picks the fields of a note by name, because comparison belongs to the form and must not end
    // up in the record. The title is trimmed, so " Shop A " is stored as "Shop A", while the note
    // stays as typed.
    const { k, t, note } = form;
    const added: MarketNote = { id: newId("mk"), k, t: t.trim(), note, d: today };
    change(({ mk }) => ({ mk: [added, ...mk] }));
    // Leaves the kind and the comparison alone, so several notes of one kind can be entered in a
    // row.
    set({ t: "", note: "" });
  };
  // Sends the notes as they are at the click. An empty answer keeps the comparison that is already
  // on screen, and text typed during the wait stays, since set replaces just the one field.
  const compare = async () => {
    const comparison = await ask("mq", compareQuestion(tools.mk));
    if (comparison) set({ comparison });
  };
  const remove = (id: string) => {
    if (confirmQuestion("تحذف الملاحظة؟")) change(({ mk }) => ({ mk: without(mk, id) }));
  };
  return (
    <>
      <ToolNotice>
        دفتر ملاحظات للمنافسين والسوق بتكتبه أنت. التقارير والمبيعات والمصروفات ودراسة الجدوى والمهام
        ليها مكان واحد بس في القايمة الرئيسية (مش مكررة هنا). البرنامج مش بيدوّر على منافسين ولا بيجمّع
        بيانات من الإنترنت.
      </ToolNotice>
      <ToolForm
        label="ملاحظات السوق والمنافسين"
        button="+ ملاحظة جديدة"
        isFirst={tools.mk.length === 0}
      >
        <Chips
          label="النوع"
          value={form.k}
          onChange={(k) => set({ k })}
          options={marketNoteKinds.map((kind) => ({ value: kind, label: kind }))}
        />
        <TextField label="الاسم أو العنوان" value={form.t} onChange={(t) => set({ t })} />
        <TextField label="ملاحظاتك" rows={3} value={form.note} onChange={(note) => set({ note })} />
        <PlainButton wide onClick={add}>
          ضيف
        </PlainButton>
      </ToolForm>
      {canAsk && tools.mk.length > 1 && (
        <Group label="">
          <AskButton busy={busy} tag="mq" wait="بيحلّل..." onClick={compare}>
            قارن من ملاحظاتي بالمساعد
          </AskButton>
          <Answer text={form.comparison} />
        </Group>
      )}
      <div className="tx-tool-cards">
        {tools.mk.map(({ id, k, t, note, d }) => (
          <Group key={id} label={<bdi data-nolang="1">{t}</bdi>} heading actions={<Tag>{k}</Tag>}>
            <p>{isoToDmy(d)}</p>
            <Answer text={note} />
            <div className="tx-actions">
              <Button variant="ghost" compact onClick={() => remove(id)}>
                حذف
              </Button>
            </div>
          </Group>
        ))}
      </div>
    </>
  );
}
