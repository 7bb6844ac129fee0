import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from "react";

import { askErrorMessage } from "../../core/ai/aiErrorMessage.ts";
import { callGemini } from "../../core/ai/gemini.ts";
import type { GeminiKey } from "../../core/ai/geminiRequest.ts";
import { Glyph } from "../../core/icons/Glyph.tsx";
import type { Tell } from "../../core/messages.ts";
import { isRecord } from "../../core/records/complete.ts";
import type { Worksheet } from "../../core/records/worksheet.ts";
import { startDictation } from "../../core/voice/dictation.ts";
import { Callout } from "../../kit/Callout.tsx";
import { classes } from "../../kit/classes.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { sheetQuestion } from "./sheetCommand.ts";
import type { SheetOpsResult } from "./sheetOps.ts";

interface AskSheetProps {
  /** On a phone it waits behind a button; a wide window always has room for it. */
  isOpen: boolean;
  gem: GeminiKey;
  bookId: string;
  sheets: readonly Worksheet[];
  sheet: Worksheet;
  /** Applies the steps to the newest state of the shown workbook. */
  onSteps: (sheetId: string, steps: unknown[]) => Pick<SheetOpsResult, "n" | "bad">;
  onMsg: Tell;
}

/** The owner says what he wants of his sheet. The AI writes the steps and formulas, the program calculates. */
export function AskSheet(props: AskSheetProps) {
  const { isOpen, gem, bookId, sheet, onMsg } = props;
  const [command, setCommand] = useState("");
  const [isBusy, setIsBusy] = useState(false);
  const [answer, setAnswer] = useState<ReactNode>("");
  const newest = useRef<AskSheetProps>(undefined);
  useLayoutEffect(() => {
    newest.current = props;
    return () => {
      newest.current = undefined;
    };
  });

  const run = async () => {
    if (!gem.k) {
      onMsg("الأوامر بالذكاء محتاجة مفتاح Gemini من الإعدادات. القوالب الجاهزة شغالة من غيره.");
      return;
    }
    setIsBusy(true);
    setAnswer("");
    try {
      const reply = await callGemini("", gem, sheetQuestion(sheet, command));
      const { ops, say } = isRecord(reply) ? reply : {};
      const shown = newest.current;
      if (shown?.bookId !== bookId || !shown.sheets.some(({ id }) => id === sheet.id))
        setAnswer("فتحت حاجة تانية قبل ما الرد يوصل، فما اتنفذش حاجة. افتح الورقة واطلب تاني.");
      else {
        const { n, bad } = shown.onSteps(sheet.id, Array.isArray(ops) ? ops : []);
        const done =
          bad > 0
            ? `(اتنفذ ${n} خطوة، و${bad} اتجاهلت. تقدر تتراجع)`
            : `(اتنفذ ${n} خطوة. تقدر تتراجع)`;
        setAnswer(
          <>
            {typeof say === "string" && <span data-nolang="1">{say}</span>}{" "}
            {n > 0 ? done : "(ما اتنفذش حاجة)"}
          </>,
        );
        // What was typed in the meantime is the next command.
        if (n > 0) setCommand((typed) => (typed === command ? "" : typed));
      }
    } catch (error) {
      setAnswer(askErrorMessage(error instanceof Error ? error.message : ""));
    }
    setIsBusy(false);
  };

  return (
    <section
      className={classes("tx-group tx-ask ac-noprint", isOpen && "is-open")}
      aria-label="الذكاء الاصطناعي: اكتب أو قول اللي عايزه"
    >
      <div className="tx-ask-box">
        <Glyph n="ai" s={20} />
        <textarea
          className="tx-input"
          aria-label="الأمر"
          placeholder="مثال: اعمللي جدول مرتبات احترافي وحديث"
          rows={3}
          value={command}
          onChange={(event) => setCommand(event.target.value)}
        />
        <DictationButton
          onText={(text) => setCommand((typed) => (typed ? `${typed} ${text}` : text))}
          onMsg={onMsg}
        />
        <PlainButton disabled={isBusy || !command.trim()} onClick={() => void run()}>
          {isBusy ? "بينفذ..." : "نفّذ"}
        </PlainButton>
      </div>
      <p>
        {gem.k
          ? "الأمر ونص الورقة الحالية بيتبعتوا لجوجل Gemini بمفتاحك. الذكاء بيجهز الخطوات والمعادلات، والحسابات بيعملها البرنامج."
          : "الأوامر بالذكاء محتاجة مفتاح Gemini من الإعدادات (القوالب بتشتغل من غيره)."}
      </p>
      {answer && (
        <Callout tone="note" title="الذكاء">
          {answer}
        </Callout>
      )}
    </section>
  );
}

interface DictationButtonProps {
  onText: (text: string) => void;
  onMsg: Tell;
}

function DictationButton({ onText, onMsg }: DictationButtonProps) {
  const [listening, setListening] = useState<{ stop: () => void; forget: () => void }>();
  useEffect(() => () => listening?.forget(), [listening]);
  const toggle = () => {
    if (listening) return listening.stop();
    const started = startDictation({
      onText,
      onEnd: (hasFailed) => {
        setListening(undefined);
        if (hasFailed) onMsg("الإملاء الصوتي ما اشتغلش. اتأكد من إذن الميكروفون أو اكتب الأمر.");
      },
    });
    if (started === "missing")
      onMsg(
        "الإملاء الصوتي مش متاح جوه البرنامج على الجهاز ده. استخدم زر الميكروفون اللي في كيبورد الموبايل جوه خانة الأمر.",
      );
    else if (started === "refused") onMsg("الإملاء الصوتي ما اشتغلش. اكتب الأمر.");
    else setListening(started);
  };
  return (
    <button
      type="button"
      className="tx-iconbtn"
      aria-label={listening ? "بيسمع... اضغط للإيقاف" : "إملاء صوتي"}
      aria-pressed={Boolean(listening)}
      onClick={toggle}
    >
      <Glyph n="mic" s={20} />
    </button>
  );
}
