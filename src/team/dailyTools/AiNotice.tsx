import { AiConsent } from "../../core/ai/AiConsent.tsx";
import { GeminiKeyEntry } from "../../core/ai/GeminiKeyEntry.tsx";
import type { AiAccess, GeminiKey } from "../../core/ai/geminiRequest.ts";
import { Unfold } from "../../kit/Unfold.tsx";

interface AiNoticeProps {
  ai: AiAccess;
  setGem: (key: GeminiKey) => void;
}

/** What the AI still needs: a key, then the user's consent. Nothing once it has both. */
export function AiNotice({ ai, setGem }: AiNoticeProps) {
  if (ai.gem.k) return <AiConsent ai={ai} />;
  return (
    <Unfold title="المساعد الذكي" hint="محتاج مفتاح Gemini">
      <p className="tx-soft">
        المساعد الذكي مش شغال لأنه محتاج مفتاح Gemini. الصق المفتاح مرة واحدة من شاشة «المساعد الذكي»
        وبعدها الأزرار دي تشتغل. بدونه تقدر تكتب كل حاجة بإيدك.
      </p>
      <GeminiKeyEntry setGem={setGem} />
    </Unfold>
  );
}
