/*
 * Lets the user question the books and shows the answers, newest first. Which part appears depends
 * on the access: without a key the entry for one, with a key but no consent the request for it,
 * and with both the questions. So no question leaves from here before consent is given. A question
 * is turned into a prompt with a summary of the books and sent to Gemini, and the reply or error
 * goes into local state. The answers are gone once that part is unmounted.
 */
import { type KeyboardEvent, useRef, useState } from "react";

import { AiConsent } from "../../core/ai/AiConsent.tsx";
import { askErrorMessage } from "../../core/ai/aiErrorMessage.ts";
import { askGemini } from "../../core/ai/gemini.ts";
import { GeminiKeyEntry, keySavedText } from "../../core/ai/GeminiKeyEntry.tsx";
import { type AiAccess, type GeminiKey, geminiKeyPage } from "../../core/ai/geminiRequest.ts";
import { SectionButton } from "../../core/forms/SectionButton.tsx";
import { openExternal } from "../../core/host/openExternal.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { type AssistantBooks, assistantPresets, assistantPrompt } from "./booksSummary.ts";

interface AssistantScreenProps extends AssistantBooks {
  ai: AiAccess;
  setGem: (key: GeminiKey) => void;
}

const ways = [
  { section: "rcv", label: "المستحقات المالية" },
  { section: "cap", label: "تصوير فاتورة بالذكاء الاصطناعي" },
] as const;

/** Answers questions about the books, with a summary of them that goes to Google. */
export function AssistantScreen(props: AssistantScreenProps) {
  // What remains of the props is the books, passed on as one object.
  const { ai, setGem, ...books } = props;
  // Only for the notice, which stays until the screen is left. Which part is shown follows from
  // `ai` alone.
  const [isKeySaved, setKeySaved] = useState(false);
  return (
    <>
      <Group label="المساعد الذكي" heading actions={<Tag>Gemini</Tag>}>
        <p>اسأل عن حساباتك وعملائك ومواعيدك ومخزونك بالعربي.</p>
        {isKeySaved && <output className="tx-ai-done">{keySavedText()}</output>}
        {ai.gem.k === "" ? (
          <>
            <Callout
              tone="note"
              title="مفيش مفتاح ذكاء اصطناعي"
              actions={
                <button
                  type="button"
                  className="tx-link"
                  dir="ltr"
                  onClick={() => openExternal(`https://${geminiKeyPage}`)}
                >
                  {geminiKeyPage}
                </button>
              }
            >
              انسخ مفتاح Gemini من صفحة جوجل للمفاتيح والصقه هنا. المساعد هيشتغل بعدها، ومحتاج
              إنترنت.
            </Callout>
            <GeminiKeyEntry setGem={setGem} onDone={() => setKeySaved(true)} />
          </>
        ) : ai.ok ? (
          <Questions gem={ai.gem} books={books} />
        ) : (
          <AiConsent ai={ai} />
        )}
      </Group>
      <div className="tx-actions">
        {ways.map(({ section, label }) => (
          <SectionButton key={section} to={section}>
            {label}
          </SectionButton>
        ))}
      </div>
    </>
  );
}

interface AssistantAnswer {
  q: string;
  a: string;
}

function Questions({ gem, books }: { gem: GeminiKey; books: AssistantBooks }) {
  const [text, setText] = useState("");
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState("");
  const [answers, setAnswers] = useState<AssistantAnswer[]>([]);
  // A running `ask` still sees the `text` of the render in which it began. The ref tells it what
  // is in the field now, so `type` must set both; setText alone would leave the ref behind.
  const typed = useRef(text);
  const type = (next: string) => {
    typed.current = next;
    setText(next);
  };

  const ask = async (question: string) => {
    // The button is disabled while busy, but Enter in the field comes here directly.
    if (isBusy || question.trim() === "") return;
    const before = typed.current;
    setBusy(true);
    setError("");
    try {
      // The shape of the reply is only assumed here, so `answer` stays unknown until its type is
      // checked.
      const reply = (await askGemini(gem, assistantPrompt(question, books))) as {
        answer?: unknown;
      } | null;
      const given = reply?.answer;
      // "How many?" may be answered by a bare number.
      const answer = typeof given === "string" || typeof given === "number" ? String(given) : "";
      // An answer of 0 has become "0" and is shown; only an empty one gets the replacement text.
      // The list grows at the front and the keys below count from the end: with three answers the
      // newest has 3 and the oldest 1, so an article keeps its key when another comes in.
      setAnswers((known) => [{ q: question, a: answer || "مفيش إجابة." }, ...known]);
      // The next question may be half typed already.
      if (typed.current === before) type("");
    } catch (failure) {
      setError(askErrorMessage(failure instanceof Error ? failure.message : ""));
    }
    // Reached after a failure too, since the catch does not throw on; otherwise asking would stay
    // blocked.
    setBusy(false);
  };
  const onKeyDown = ({ key, nativeEvent }: KeyboardEvent) => {
    // While an input method is composing, Enter confirms the word and must not send the question.
    if (key === "Enter" && !nativeEvent.isComposing) void ask(text);
  };
  return (
    <>
      <div className="tx-ask-box">
        <input
          className="tx-input"
          aria-label="سؤال"
          placeholder="اكتب سؤالك"
          autoComplete="off"
          enterKeyHint="send"
          value={text}
          onChange={(event) => type(event.target.value)}
          onKeyDown={onKeyDown}
        />
        <PlainButton disabled={isBusy || text.trim() === ""} onClick={() => void ask(text)}>
          {isBusy ? "..." : "اسأل"}
        </PlainButton>
      </div>
      <div className="tx-chips is-open">
        {assistantPresets.map((preset) => (
          <button
            key={preset}
            type="button"
            className="tx-chip"
            disabled={isBusy}
            onClick={() => void ask(preset)}
          >
            {preset}
          </button>
        ))}
      </div>
      {error && (
        <p className="tx-ai-err" role="alert">
          {error}
        </p>
      )}
      <div className="tx-answers" aria-live="polite">
        {answers.map(({ q, a }, index) => (
          <article key={answers.length - index} data-nolang="1" dir="auto">
            <b>{q}</b>
            <p className="tx-answer">{a}</p>
          </article>
        ))}
      </div>
      <small className="tx-soft">
        الإجابات من الذكاء الاصطناعي وممكن تكون غلط. راجع الأرقام من الشاشات. بيتبعت لجوجل ملخص حساباتك
        (أسماء وأرصدة ومواعيد وأرصدة أصناف) وقت السؤال. محتاج إنترنت.
      </small>
    </>
  );
}
