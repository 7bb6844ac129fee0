/*
 * Sends a question to the AI and hands back plain text, while the caller can show which question
 * is under way. Failures don't reach the caller as exceptions: they go to the error callback, and
 * the answer is "".
 */
import { useState } from "react";

import { askErrorMessage } from "../../core/ai/aiErrorMessage.ts";
import { askGemini } from "../../core/ai/gemini.ts";
import type { GeminiKey } from "../../core/ai/geminiRequest.ts";
import { isRecord } from "../../core/records/complete.ts";

export type Question = readonly [instruction: string, input: string];

/** Asks the AI for a text; "" when it gave none. The tag says whose button is busy. */
export type AskForText = (tag: string, question: Question) => Promise<string>;

export function useAskForText(
  gem: GeminiKey,
  onError: (text: string) => void,
): [busy: string, ask: AskForText] {
  const [busy, setBusy] = useState("");
  const ask: AskForText = async (tag, [instruction, input]) => {
    setBusy(tag);
    onError("");
    try {
      const question = `${instruction} Return ONLY JSON: {"text":"..."}\n\n${input}`;
      const answer = await askGemini(gem, question);
      const text = isRecord(answer) ? answer.text : "";
      // A number is accepted too, since a question about a price may be answered with 95 instead
      // of "95".
      return typeof text === "string" || typeof text === "number" ? String(text) : "";
    } catch (failure) {
      onError(askErrorMessage(failure instanceof Error ? failure.message : ""));
      return "";
    } finally {
      setBusy("");
    }
  };
  return [busy, ask];
}
