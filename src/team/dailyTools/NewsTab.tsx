/*
 * Records news that the owner types in, shows it as cards and keeps a digest text. The entry form,
 * the digest and the cards work on the same tools: items sit in nw, digests in wk under a key
 * derived from today. A summary from the assistant goes into the form and is stored only when the
 * item is added, while a digest is written to the records at once. Both requests check after the
 * wait that the text they would replace is still the same.
 */
import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { confirmQuestion } from "../../core/forms/confirmQuestion.ts";
import { DateField } from "../../core/forms/DateField.tsx";
import { StoredTextField } from "../../core/forms/StoredTextField.tsx";
import type { NewsItem } from "../../core/records/dailyTools.ts";
import { newId } from "../../core/values/ids.ts";
import { isoToDmy } from "../../core/values/isoDates.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { Unfold } from "../../kit/Unfold.tsx";
import { AskButton } from "./AskButton.tsx";
import {
  digestKey,
  digestQuestion,
  emptyNewsForm,
  importances,
  isOldNews,
  recentNews,
  sortedNews,
  summaryQuestion,
} from "./news.ts";
import { SiteButton } from "./SiteButton.tsx";
import { ToolForm } from "./ToolForm.tsx";
import { ToolNotice } from "./ToolNotice.tsx";
import type { ToolProps } from "./toolProps.ts";
import { toolWord } from "./toolWord.ts";
import { without } from "./useDailyTools.ts";
import { useForm } from "./useForm.ts";

/** News that the owner read, and a digest of the last seven days. */
export function NewsTab(props: ToolProps) {
  // New items are put at the front of nw, but the cards follow sortedNews. Deleting goes by id, so
  // the two orders need not agree.
  const { tools, change, today } = props;
  return (
    <>
      <ToolNotice>
        البرنامج مش بيراقب مواقع ولا بيجيب أخبار لوحده. أنت بتسجّل الخبر (عنوان ومصدر ورابط وتاريخ) أو
        تلصق نصه، والمساعد (لو شغّلته) بيلخّص وبيجهّز نشرة من اللي سجّلته بس. صحة الخبر وتاريخه عليك
        تتأكد منها من المصدر.
      </ToolNotice>
      <ToolForm label="خبر جديد" isFirst={tools.nw.length === 0}>
        <NewsFields {...props} />
      </ToolForm>
      <Digest {...props} />
      {tools.nw.length === 0 && <Empty title="لسه مفيش أخبار مسجّلة." />}
      <div className="tx-tool-cards">
        {sortedNews(tools.nw).map((item) => (
          <NewsCard
            key={item.id}
            item={item}
            isOld={isOldNews(item, today)}
            onDelete={() => change(({ nw }) => ({ nw: without(nw, item.id) }))}
          />
        ))}
      </div>
    </>
  );
}

function NewsFields(props: ToolProps) {
  const { change, today, setError, busy, ask, canAsk, aiNotice } = props;
  // The pasted text serves the assistant alone: it sits in the form but is taken out before an
  // item is stored.
  const [form, set, newest] = useForm({ ...emptyNewsForm, pasted: "" });
  const add = () => {
    if (!form.t.trim()) return setError("اكتب عنوان الخبر.");
    setError("");
    // An undefined date becomes today at the moment of adding. A form left open past midnight
    // therefore follows the new value of today, while a date that was picked stays.
    const { pasted: _, d = today, ...fields } = form;
    // The trimmed title stands after the spread, so it replaces the raw one that comes with the
    // other fields.
    const item: NewsItem = { ...fields, id: newId("nw"), t: form.t.trim(), d };
    change(({ nw }) => ({ nw: [item, ...nw] }));
    set({ ...emptyNewsForm, pasted: "" });
  };
  // Here form is the state at the click and newest() the state after the wait. If the reason was
  // empty at the click and the owner types one meanwhile, the two differ and the summary is
  // dropped.
  const summarise = async () => {
    if (!form.pasted.trim()) return setError("الصق نص الخبر الأول.");
    const summary = await ask("ns", summaryQuestion(form.pasted));
    // Another piece of news, or the owner wrote himself why it matters.
    const { pasted, why } = newest();
    if (summary && pasted === form.pasted && why === form.why) set({ why: summary });
  };
  return (
    <>
      <TextField label={toolWord("العنوان")} value={form.t} onChange={(t) => set({ t })} />
      <div className="tx-fields is-pair">
        <TextField label="المصدر" value={form.src} onChange={(src) => set({ src })} />
        <TextField
          label="الرابط"
          dir="ltr"
          inputMode="url"
          value={form.url}
          onChange={(url) => set({ url })}
        />
      </div>
      <DateField
        label="تاريخ النشر"
        fmt="iso"
        value={form.d ?? today}
        onChange={(d) => set({ d })}
      />
      <Chips
        label="الأهمية"
        value={String(form.imp)}
        onChange={(imp) => set({ imp: Number(imp) })}
        options={importances}
      />
      <TextField label="ليه مهم" rows={2} value={form.why} onChange={(why) => set({ why })} />
      <TextField label="فرصة ممكن نستفيد منها" value={form.opp} onChange={(opp) => set({ opp })} />
      {canAsk ? (
        <>
          <TextField
            label="أو الصق نص الخبر والمساعد يلخّصه"
            rows={3}
            value={form.pasted}
            onChange={(pasted) => set({ pasted })}
          />
          <AskButton busy={busy} tag="ns" wait="بيلخّص..." onClick={summarise}>
            لخّص بالمساعد
          </AskButton>
        </>
      ) : (
        aiNotice
      )}
      <PlainButton wide onClick={add}>
        سجّل الخبر
      </PlainButton>
    </>
  );
}

/**
 * Building and typing by hand write to the same entry, so the text field shows whichever was saved
 * last.
 */
function Digest({ tools, change, today, setError, busy, ask, canAsk }: ToolProps) {
  const key = digestKey(today);
  // Undefined until there is a digest for this key; the text field then starts empty.
  const stored = tools.wk[key];
  // As it was at the start: the field must not fold away while one empties it.
  const [hasOne] = useState(Boolean(stored));
  // Copies wk first, because change replaces the field as a whole and the digests under other keys
  // must stay.
  const keep = (text: string) => change(({ wk }) => ({ wk: { ...wk, [key]: text } }));
  // Stops before asking when no item is recent enough, so old news alone sends no request.
  const build = async () => {
    const recent = recentNews(tools.nw, today);
    if (recent.length === 0) return setError("ضيف أخبار الأول عشان النشرة تتكوّن منها.");
    // Both key and stored are fixed at the click. A request that runs past midnight still writes
    // to the entry it was asked for. For a first digest, stored and the current entry are both
    // undefined, so the answer goes in. If the owner saved a text meanwhile, they differ, and the
    // empty object leaves the records alone.
    const digest = await ask("dg", digestQuestion(recent));
    // What the owner wrote into it meanwhile stays.
    if (digest) change(({ wk }) => (wk[key] === stored ? { wk: { ...wk, [key]: digest } } : {}));
  };
  return (
    <Unfold title="نشرة اليوم" open={hasOne}>
      {canAsk ? (
        <AskButton busy={busy} tag="dg" wait="بيجهّز..." onClick={build}>
          جهّز النشرة من أخبار آخر 7 أيام
        </AskButton>
      ) : (
        <small className="tx-soft">
          النشرة بالمساعد محتاجة مفتاح Gemini. تقدر تقرا الأخبار المسجّلة تحت.
        </small>
      )}
      <StoredTextField
        label="نشرة اليوم"
        placeholder="النشرة هتظهر هنا، وتقدر تعدّلها بإيدك."
        rows={8}
        value={typeof stored === "string" ? stored : ""}
        onCommit={keep}
      />
    </Unfold>
  );
}

/**
 * The tab works out the age and the deletion, so the card needs neither today nor change.
 */
interface NewsCardProps {
  item: NewsItem;
  isOld: boolean;
  onDelete: () => void;
}

/**
 * An importance that matches none of the listed values gets the fallback label, and only 3 gets
 * the stronger tone. A missing source is named as such, while an empty reason or opportunity
 * leaves no gap.
 */
function NewsCard({ item, isOld, onDelete }: NewsCardProps) {
  const { t, src, url, d, imp, why, opp } = item;
  const remove = () => {
    if (confirmQuestion("تحذف الخبر؟")) onDelete();
  };
  return (
    <Group
      label={<bdi data-nolang="1">{t}</bdi>}
      heading
      actions={
        <Tag tone={imp === 3 ? "out" : undefined}>
          {importances.find(({ value }) => value === String(imp))?.label ?? "عادي"}
        </Tag>
      }
    >
      <p>
        {src ? <bdi data-nolang="1">{src}</bdi> : "مصدر غير مذكور"}
        {d && ` · ${isoToDmy(d)}`}
        {isOld && " · قديم"}
      </p>
      {why && <div data-nolang="1">{why}</div>}
      {opp && (
        <div>
          {"فرصة: "}
          <bdi data-nolang="1">{opp}</bdi>
        </div>
      )}
      <div className="tx-actions">
        <SiteButton address={url}>افتح المصدر</SiteButton>
        <Button variant="ghost" compact onClick={remove}>
          حذف
        </Button>
      </div>
    </Group>
  );
}
