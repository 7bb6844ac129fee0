import { useState } from "react";

import { AiConsent } from "../../core/ai/AiConsent.tsx";
import { askErrorMessage } from "../../core/ai/aiErrorMessage.ts";
import { askGemini } from "../../core/ai/gemini.ts";
import type { AiAccess } from "../../core/ai/geminiRequest.ts";
import type { Due } from "../../core/records/due.ts";
import type { Party } from "../../core/records/party.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { estimatePrompt, paymentFacts, readEstimate } from "./paymentFacts.ts";

interface PaymentDateEstimateProps {
  x: Due;
  c: Party;
  ai: AiAccess;
}

/** How the party has paid so far, and on demand a guess when it will pay this time. Nothing of it is stored. */
export function PaymentDateEstimate({ x, c, ai }: PaymentDateEstimateProps) {
  const [estimate, setEstimate] = useState<{ date: string; why: string }>();
  const [isBusy, setIsBusy] = useState(false);
  const [error, setError] = useState("");
  const { invN, payN, rate, avgGap, sinceLast } = paymentFacts(c);

  const ask = async () => {
    if (!navigator.onLine) {
      setError("التوقع محتاج إنترنت. القايمة شغالة عادي من غيره.");
      return;
    }
    setIsBusy(true);
    setError("");
    try {
      const answer = readEstimate(await askGemini(ai.gem, estimatePrompt(c, x)));
      if (answer) setEstimate(answer);
      else setError("مفيش رد مفهوم.");
    } catch (failure) {
      setError(askErrorMessage(failure instanceof Error ? failure.message : ""));
    }
    setIsBusy(false);
  };
  return (
    <div className="tx-due-facts">
      <small className="tx-soft">
        {`من حركة الحساب: ${invN} فاتورة، ${payN} دفعة`}
        {rate !== null && `، سدّد ${rate}% من اللي اتفوتر`}
        {avgGap !== null && `، كل ${avgGap} يوم تقريبا`}
        {sinceLast !== null && `، آخر دفعة من ${sinceLast} يوم`}.
      </small>
      {!ai.gem.k && (
        <small className="tx-soft">التوقع بالذكاء الاصطناعي محتاج مفتاح Gemini من الإعدادات.</small>
      )}
      {ai.gem.k && !ai.ok && <AiConsent ai={ai} />}
      {ai.gem.k && ai.ok && (
        <PlainButton variant="secondary" compact disabled={isBusy} onClick={() => void ask()}>
          {isBusy ? "بيتوقع..." : "توقّع معاد التحصيل (ذكاء اصطناعي)"}
        </PlainButton>
      )}
      {estimate && (
        <p>
          {"معاد التحصيل المتوقع: "}
          <b data-nolang="1">{estimate.date}</b>{" "}
          <small className="tx-soft">(تقدير الذكاء الاصطناعي، مش مسجل في الدفتر)</small>
          <br />
          <span data-nolang="1">{estimate.why}</span>
        </p>
      )}
      {error && (
        <p className="tx-ai-err" role="alert">
          {error}
        </p>
      )}
    </div>
  );
}
