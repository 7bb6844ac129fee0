import { Button } from "../../core/forms/Button.tsx";
import { confirmQuestion } from "../../core/forms/confirmQuestion.ts";
import { newId } from "../../core/values/ids.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Chips } from "../../kit/Chips.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { newWatchRule, watchFrequencies, type WatchForm, watchKinds } from "./market.ts";
import { ToolForm } from "./ToolForm.tsx";
import type { ToolProps } from "./toolProps.ts";
import { without } from "./useDailyTools.ts";
import { useForm } from "./useForm.ts";

/** What the owner would like to have watched, once there is a server that could. */
export function WatchListTab({ tools, change, setError, setStatus }: ToolProps) {
  const [form, set] = useForm<WatchForm>({
    k: watchKinds[0]!,
    q: "",
    fq: watchFrequencies[0]!,
    th: "",
  });
  const add = () => {
    if (!form.q.trim()) return setError("اكتب المنتج أو الموقع أو الكلمات اللي هتتراقب.");
    setError("");
    const rule = newWatchRule(form, newId("wl"));
    change(({ wl }) => ({ wl: [rule, ...wl] }));
    set({ q: "", th: "" });
    setStatus("اتحفظت في قايمة المراقبة (مش شغّالة لحد ما السيرفر يتفعّل).");
  };
  const remove = (id: string) => {
    if (confirmQuestion("تحذف السطر ده؟")) change(({ wl }) => ({ wl: without(wl, id) }));
  };
  return (
    <>
      <Callout title="مفيش حاجة بتتراقب دلوقتي">
        المراقبة التلقائية محتاجة سيرفر، والسيرفر مش شغّال. اللي بتكتبه هنا بيتحفظ بس.
      </Callout>
      <ToolForm label="حاجة عايز تراقبها" isFirst={tools.wl.length === 0}>
        <SelectField
          label="النوع"
          value={form.k}
          onChange={(k) => set({ k })}
          options={watchKinds.map((kind) => ({ value: kind, label: kind }))}
        />
        <TextField
          label="المنتج أو الموقع أو الكلمات"
          value={form.q}
          onChange={(q) => set({ q })}
        />
        <TextField
          label="تنبّهني إمتى؟ (اختياري)"
          placeholder="مثال: لو السعر نزل عن 500"
          value={form.th}
          onChange={(th) => set({ th })}
        />
        <Chips
          label="كل قد إيه"
          value={form.fq}
          onChange={(fq) => set({ fq })}
          options={watchFrequencies.map((often) => ({ value: often, label: often }))}
        />
        <PlainButton wide onClick={add}>
          احفظ في القايمة
        </PlainButton>
      </ToolForm>
      <div className="tx-tool-cards">
        {tools.wl.map(({ id, k, q, fq, ch, th }) => (
          <Group
            key={id}
            label={<bdi data-nolang="1">{q}</bdi>}
            heading
            actions={<Tag>مش شغّالة</Tag>}
          >
            <p>
              {`${k} · ${fq} · ${ch}`}
              {th && (
                <>
                  {" · "}
                  <bdi data-nolang="1">{th}</bdi>
                </>
              )}
            </p>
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
