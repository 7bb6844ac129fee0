import { useLayoutEffect, useRef, useState } from "react";

import { Button } from "../forms/Button.tsx";
import { AiConsent } from "./AiConsent.tsx";
import { askErrorMessage } from "./aiErrorMessage.ts";
import { askGemini } from "./gemini.ts";
import type { AiAccess } from "./geminiRequest.ts";

interface AiRewriteBarProps {
  ai: AiAccess;
  text: string;
  onText: (text: string) => void;
  /** Further wishes for the rewriting. */
  hint?: string;
}

// No phrases: the model reads it.
const politeArabic = "أعد صياغة هذه الرسالة بالعربية المصرية المهذبة والواضحة.";

const modes = [
  ["صياغة عربي", politeArabic],
  ["English", "Rewrite this business message in polite professional English."],
  ["اختصار", "Make this business message shorter and clearer, same language."],
] as const;

const rules =
  "Keep every name, number, amount and date EXACTLY as written. Do not add new facts. Return ONLY JSON:";

/** Under a message box: rewrites the message and keeps its facts. Nothing without a key. */
export function AiRewriteBar({ ai, text, onText, hint = "" }: AiRewriteBarProps) {
  const [isBusy, setIsBusy] = useState(false);
  const [error, setError] = useState("");
  const newest = useRef<{ text: string; onText: (text: string) => void }>(undefined);
  useLayoutEffect(() => {
    newest.current = { text, onText };
    return () => {
      newest.current = undefined;
    };
  }, [text, onText]);

  if (!ai.gem.k) return null;
  if (!ai.ok) return <AiConsent ai={ai} />;

  const rewrite = async (wish: string) => {
    setError("");
    setIsBusy(true);
    try {
      const question = `${wish} ${hint} ${rules} {"text":"..."}\n\nMESSAGE:\n${text}`;
      const answer = (await askGemini(ai.gem, question)) as { text?: unknown } | null;
      const rewritten = typeof answer?.text === "string" ? answer.text.trim() : "";
      if (!rewritten) setError("مفيش رد مفهوم.");
      // What the user wrote in the meantime is worth more than the answer.
      else if (newest.current?.text === text) newest.current.onText(rewritten);
      else setError("الرسالة اتغيرت قبل ما الرد يوصل. اضغط تاني.");
    } catch (failure) {
      setError(askErrorMessage(failure instanceof Error ? failure.message : ""));
    }
    setIsBusy(false);
  };

  return (
    <div className="tx-ai-pol">
      <span>بالذكاء الاصطناعي (محتاج إنترنت):</span>
      {modes.map(([label, wish]) => (
        <Button
          key={label}
          variant="secondary"
          compact
          disabled={isBusy}
          onClick={() => void rewrite(wish)}
        >
          {label}
        </Button>
      ))}
      {isBusy && <output>بيكتب...</output>}
      {error && (
        <p className="tx-ai-err" role="alert">
          {error}
        </p>
      )}
    </div>
  );
}
