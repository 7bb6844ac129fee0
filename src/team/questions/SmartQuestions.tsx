import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from "react";

import type { AiAccess } from "../../core/ai/geminiRequest.ts";
import { Glyph } from "../../core/icons/Glyph.tsx";
import type { SectionId } from "../../core/navigation/sectionTable.ts";
import { normalizeArabicKey } from "../../core/values/textKeys.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import type { FindHit } from "../find/findHit.ts";
import { AnswerPanel } from "./AnswerPanel.tsx";
import { type Answer, answerQueryPlan, type AskedBooks } from "./answerQueryPlan.ts";
import { askQueryPlan } from "./askQueryPlan.ts";
import type { QueryPlan } from "./queryPlan.ts";
import { parseQuestionByRules } from "./questionRules.ts";

export interface SmartQuestionsProps extends AskedBooks {
  /** The question, and how to put a plain search in its place. */
  q: string;
  setQ: (text: string) => void;
  ai: AiAccess;
  canOpen: (section: SectionId) => boolean;
  /** Told whether an answer or a message is shown. */
  onAct: (isShown: boolean) => void;
  onOpen: (hit: FindHit) => void;
  /** Stands beside the button. */
  beside?: ReactNode;
}

export interface SmartAnswer extends Answer {
  plan: QueryPlan;
  /** Who understood the question. */
  src: "ai" | "local";
}

/** One question under way or answered; it ends as soon as another text stands in the box. */
interface Asked {
  question: string;
  isBusy?: boolean;
  message?: string | undefined;
  answer?: SmartAnswer;
}

const messages = {
  failed: "الذكاء الاصطناعي مردش (النت أو المفتاح). جربت فهم سريع من غيره.",
  notAccepted: "وافق على شروط المساعد الذكي الأول من شاشة المساعد الذكي. جربت فهم سريع من غيره.",
  noKey:
    "مفيش مفتاح ذكاء اصطناعي، فاستخدمت فهم سريع للسؤال. فعّل المساعد من الإعدادات علشان يفهم أي سؤال.",
  question: "مفهمتش السؤال ده. جرب تكتبه بشكل تاني، ونتايج البحث العادي تحت.",
  period: "فهمت السؤال، بس مفهمتش الفترة. اكتبها كده مثلا: «نوفمبر» أو «من 1/12 لحد 10/12».",
};

/** Answers a question in everyday words. The AI, or a few rules without it, says what is asked; every figure comes from the books. */
export function SmartQuestions(props: SmartQuestionsProps) {
  const { q, ai, onAct, onOpen, beside } = props;
  const [asked, setAsked] = useState<Asked>();
  if (asked && asked.question !== q) setAsked(undefined);
  const { isBusy = false, message, answer } = asked?.question === q ? asked : {};

  const isShown = Boolean(message ?? answer);
  useEffect(() => onAct(isShown), [onAct, isShown]);

  // Who asks may type on or leave while the AI thinks: its answer is for the question of then.
  const newest = useRef<SmartQuestionsProps>(undefined);
  useLayoutEffect(() => {
    newest.current = props;
    return () => {
      newest.current = undefined;
    };
  });

  const run = async () => {
    setAsked({ question: q, isBusy: true });
    const { plan, src, message: warning } = await understand(q, ai);
    const now = newest.current;
    if (now?.q !== q) return;
    if (!plan || plan === "period")
      setAsked({
        question: q,
        message: [warning, messages[plan ?? "question"]].filter(Boolean).join(" "),
      });
    else if (plan.t === "text") {
      setAsked(undefined);
      now.setQ(plan.text ?? q);
    } else
      setAsked({
        question: q,
        message: warning,
        answer: { plan, src, ...answerQueryPlan(plan, q, now, now.canOpen) },
      });
  };
  return (
    <>
      <div className="tx-actions">
        <PlainButton
          variant="secondary"
          disabled={isBusy || normalizeArabicKey(q).length < 3}
          onClick={() => void run()}
        >
          <Glyph n="ai" />
          {isBusy ? "بفهم سؤالك..." : "بحث ذكي بلغتك"}
        </PlainButton>
        {beside}
      </div>
      {message && <output className="tx-soft">{message}</output>}
      {answer && <AnswerPanel {...answer} onOpen={onOpen} />}
    </>
  );
}

interface Understood {
  plan: ReturnType<typeof parseQuestionByRules>;
  src: SmartAnswer["src"];
  message?: string | undefined;
}

async function understand(question: string, { gem, ok }: AiAccess): Promise<Understood> {
  const byRules = (message?: string): Understood => ({
    plan: parseQuestionByRules(question),
    src: "local",
    message,
  });
  if (!gem.k) return byRules(messages.noKey);
  if (!ok) return byRules(messages.notAccepted);
  try {
    const plan = await askQueryPlan(gem, question);
    return plan ? { plan, src: "ai" } : byRules();
  } catch {
    // Why it failed doesn't matter here: the question is answered without it.
    return byRules(messages.failed);
  }
}
