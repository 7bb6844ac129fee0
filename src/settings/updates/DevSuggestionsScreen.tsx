/*
 * Lets the user ask Gemini for ideas about the program, sort them and pass on the approved ones.
 * An idea's state `s` decides its place: "new" and "ok" have a list each, "no" is only counted.
 * `AskForIdeas` fetches an answer and puts its new ideas on top of the stored list, and `mark`
 * moves an idea between the states. Both write through `onSave` with a function over the settings,
 * and the screen redraws from `st`.
 */
import { useState } from "react";

import { askGemini } from "../../core/ai/gemini.ts";
import type { GeminiKey } from "../../core/ai/geminiRequest.ts";
import { SectionButton } from "../../core/forms/SectionButton.tsx";
import type { Tell } from "../../core/messages.ts";
import { shareTextFile } from "../../core/paper/outlets.ts";
import type { Settings } from "../../core/records/settings.ts";
import type { DevSuggestion } from "../../core/records/suggestions.ts";
import { newId } from "../../core/values/ids.ts";
import { Callout } from "../../kit/Callout.tsx";
import { CopyButton } from "../../kit/CopyButton.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import type { ChangeSettings } from "../settingsRules.ts";
import { suggestionKind, suggestionKindLabels } from "./suggestionKinds.ts";
import { approvedListText, ideasPrompt, newIdeas, noSuggestions } from "./suggestions.ts";

interface DevSuggestionsScreenProps {
  st: Settings;
  onSave: ChangeSettings;
  /**
   * With an empty `k` a pointer to the key's section replaces the question; ideas stored earlier
   * can still be sorted and shared.
   */
  gem: GeminiKey;
  onMsg: Tell;
}

/** Ideas of the AI for the program: the user picks, and sends the makers what he approved. */
export function DevSuggestionsScreen({ st, onSave, gem, onMsg }: DevSuggestionsScreenProps) {
  // `sg` may be missing from the settings, so `noSuggestions` takes its place here and in both
  // writers.
  const { items, note } = st.sg ?? noSuggestions;
  const inState = (state: string) => items.filter(({ s }) => s === state);
  // `map` yields a list of unknown length to TypeScript; the cast says that there are three, in
  // the order of the states. An item with another state would appear in no group.
  const [fresh, approved, dismissed] = ["new", "ok", "no"].map(inState) as [
    DevSuggestion[],
    DevSuggestion[],
    DevSuggestion[],
  ];
  // Works on the settings that `onSave` hands in, not on `st` of this render, so ideas that
  // arrived in between aren't overwritten. The item keeps its place in the list; only `s` changes.
  const mark = (id: string, s: string) =>
    onSave((settings) => {
      const sg = settings.sg ?? noSuggestions;
      const marked = sg.items.map((item) => (item.id === id ? { ...item, s } : item));
      return { ...settings, sg: { ...sg, items: marked } };
    });
  const share = async () => {
    // No phrases: the makers read it.
    const fileName = "طلبات-تطوير.txt";
    // Gets all items, just as the copy button does, so both ways out carry the same text.
    const status = await shareTextFile(fileName, "text/plain", approvedListText(items));
    // An empty text means there is nothing to tell.
    if (status.text) onMsg(status);
  };
  return (
    <>
      <Group label="اقتراحات التطوير" heading>
        <Callout tone="note" title="إزاي بتشتغل (بصراحة)">
          الذكاء الاصطناعي بيقترح أفكار تطوير، وانت بتوافق أو ترفض. الموافقة بتسجّل الفكرة كطلب تطوير
          عندك، ومش بتغيّر البرنامج لوحدها: البرنامج المثبت مينفعش يعدّل كوده بنفسه. الأفكار الموافق
          عليها بتبعتها لينا ونضيفها في تحديث جاي. الاقتراحات من نموذج الذكاء الاصطناعي (مش بحث مباشر
          في الإنترنت).
        </Callout>
        {gem.k ? (
          <AskForIdeas gem={gem} lastNote={note} onSave={onSave} />
        ) : (
          <Callout title="محتاج مفتاح الذكاء الاصطناعي" actions={<SectionButton to="cap" compact />}>
            افتح «تصوير فاتورة أو سند» وأكمل إعداد القراءة الذكية مرة واحدة، وبعدين ارجع هنا.
          </Callout>
        )}
      </Group>
      {fresh.length > 0 && (
        <Group label={`اقتراحات جديدة (${fresh.length})`} heading>
          {fresh.map((item) => (
            <Idea key={item.id} {...item}>
              <PlainButton compact onClick={() => mark(item.id, "ok")}>
                موافق
              </PlainButton>
              <PlainButton compact variant="ghost" onClick={() => mark(item.id, "no")}>
                مش مهم
              </PlainButton>
            </Idea>
          ))}
        </Group>
      )}
      {approved.length > 0 && (
        <Group label={`موافق عليها (${approved.length})`} heading>
          {approved.map((item) => (
            <Idea key={item.id} {...item} waits>
              <PlainButton compact variant="ghost" onClick={() => mark(item.id, "new")}>
                رجّعها للاقتراحات
              </PlainButton>
            </Idea>
          ))}
          <div className="tx-actions">
            <CopyButton text={() => approvedListText(items)}>
              نسخ قائمة الطلبات (لإرسالها)
            </CopyButton>
            <PlainButton variant="secondary" onClick={() => void share()}>
              مشاركة القائمة
            </PlainButton>
          </div>
        </Group>
      )}
      {dismissed.length > 0 && (
        <p className="tx-soft">{`${dismissed.length} اقتراح مرفوض اتخفى.`}</p>
      )}
    </>
  );
}

interface IdeaProps extends DevSuggestion {
  /** Approved: it waits for an update. */
  waits?: boolean;
  children: React.ReactNode;
}

/**
 * The idea's own texts carry `data-nolang`, as they come from the AI and aren't phrases of the
 * program. `k` goes through `suggestionKind` before it picks a label.
 */
const Idea = ({ t, why, k, waits, children }: IdeaProps) => (
  <article className="tx-idea">
    <b data-nolang="1">{t}</b>
    <small>
      <span>{suggestionKindLabels[suggestionKind(k)]}</span>
      {waits && <span> | بانتظار التنفيذ في تحديث</span>}
    </small>
    {why && <p data-nolang="1">{why}</p>}
    <div className="tx-actions">{children}</div>
  </article>
);

interface AskForIdeasProps {
  gem: GeminiKey;
  lastNote: string;
  onSave: ChangeSettings;
}

/** Shows the whole question before anything is sent. */
function AskForIdeas({ gem, lastNote, onSave }: AskForIdeasProps) {
  // `lastNote` only fills the field at first. A note stored later doesn't replace what the user is
  // typing.
  const [note, setNote] = useState(lastNote);
  // True while the question is on show and waits for consent. The field stays open meanwhile, and
  // the shown question follows each letter.
  const [isAsking, setAsking] = useState(false);
  const [isBusy, setBusy] = useState(false);
  const [notice, setNotice] = useState("");

  // Sends the question built from the note of the render in which the button was pressed, so it is
  // the same text that stood on the screen.
  const requestDevIdeas = async () => {
    setBusy(true);
    setNotice("");
    // Brings the first button back, which `isBusy` keeps disabled and labelled as thinking until
    // the answer is in.
    setAsking(false);
    try {
      const answer = await askGemini(gem, ideasPrompt(note));
      // Carries the result out of the callback. It is read right after `onSave` returns, so
      // `onSave` has to run the function before returning; run later, it would leave the notice
      // claiming that nothing new came.
      let hasNew = false;
      const isStored = onSave((settings) => {
        const { items } = settings.sg ?? noSuggestions;
        // Compares with the items of the settings at the moment of saving, not with those from
        // before the request, which may have taken a while.
        const ideas = newIdeas(answer, items, newId, Date.now());
        hasNew = ideas.length > 0;
        // New ideas go before the old ones, and the note is kept with them. Without new ideas the
        // same object goes back, so neither the list nor the note changes.
        return hasNew ? { ...settings, sg: { items: [...ideas, ...items], note } } : settings;
      });
      // When `onSave` returns false no notice appears here, since the lack of ideas isn't what
      // went wrong.
      setNotice(isStored && !hasNew ? nothingNew : "");
    } catch (failure) {
      // Only the message "timeout" gets the sentence about a slow connection; other failures share
      // the one about network and key.
      const isLate = failure instanceof Error && failure.message === "timeout";
      setNotice(isLate ? "الاتصال أخد وقت طويل. جرّب تاني." : failed);
    }
    // Reached after success and failure alike, because the catch above throws nothing on.
    setBusy(false);
  };

  return (
    <>
      <TextField
        label="عايز تطوير في إيه؟ (اختياري)"
        placeholder="مثال: تقارير أسهل للمحاسب"
        value={note}
        onChange={setNote}
      />
      {isAsking ? (
        <>
          <Callout title="هيتبعت لجوجل (Gemini) النص ده بس">
            <p dir="rtl" data-nolang="1">
              {ideasPrompt(note)}
            </p>
          </Callout>
          <p>مفيش أي بيانات من حساباتك (عملاء، مبالغ، فواتير) بتتبعت.</p>
          <div className="tx-actions">
            <PlainButton disabled={isBusy} onClick={() => void requestDevIdeas()}>
              موافق، ابعت
            </PlainButton>
            <PlainButton variant="ghost" onClick={() => setAsking(false)}>
              إلغاء
            </PlainButton>
          </div>
        </>
      ) : (
        <div className="tx-actions">
          <PlainButton disabled={isBusy} onClick={() => setAsking(true)}>
            {isBusy ? "جاري التفكير…" : "هات اقتراحات جديدة"}
          </PlainButton>
        </div>
      )}
      {notice && (
        <Callout tone="note" title="تنبيه" alert>
          {notice}
        </Callout>
      )}
    </>
  );
}

const nothingNew =
  "الذكاء الاصطناعي ما رجّعش اقتراحات جديدة مفهومة. جرّب تكتب ملاحظة أو حاول تاني بعد شوية.";
const failed = "تعذر الحصول على اقتراحات. اتأكد من الإنترنت ومن مفتاح جوجل.";
