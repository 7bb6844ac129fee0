import { useMemo } from "react";

import { stores } from "../books/books.ts";
import type { AiAccess } from "../core/ai/geminiRequest.ts";
import { useLive } from "../core/live.ts";

/** The AI with the user's own key and consent, as screens are handed it. */
export function useAi(): AiAccess {
  const gem = useLive(stores.geminiKey);
  const ok = useLive(stores.aiConsent);
  return useMemo(() => ({ gem, ok, setOk: stores.aiConsent.set }), [gem, ok]);
}
