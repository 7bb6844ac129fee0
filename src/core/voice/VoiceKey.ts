import { createContext } from "react";

import type { GeminiKey } from "../ai/geminiRequest.ts";

/** The user's key for search boxes deep inside a screen; the shell provides it. */
export const VoiceKey = createContext<GeminiKey | undefined>(undefined);
