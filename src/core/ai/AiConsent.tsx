import { Callout } from "../../kit/Callout.tsx";
import { Button } from "../forms/Button.tsx";
import type { AiAccess } from "./geminiRequest.ts";

/** Asks once, before anything leaves the device. */
export function AiConsent({ ai }: { ai: Pick<AiAccess, "ok" | "setOk"> }) {
  if (ai.ok) return null;
  return (
    <div className="tx-ai-consent">
      <Callout
        tone="note"
        title="قبل ما تستخدم الذكاء الاصطناعي"
        actions={<Button onClick={() => ai.setOk(true)}>موافق، فعّل الذكاء الاصطناعي</Button>}
      >
        الطلب بيتبعت لخدمة جوجل (Gemini) على الإنترنت. ممكن يتضمن أسماء ومبالغ من حساباتك حسب السؤال.
        الإجابة ممكن تكون غلط، راجع الأرقام قبل ما تعتمد عليها.
      </Callout>
    </div>
  );
}
