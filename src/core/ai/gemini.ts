import { callDriveBridge, hasDriveBridge } from "../host/driveBridge.ts";
import { services } from "../host/services.ts";
import { withinTime } from "../withinTime.ts";
import { documentReadingPrompt } from "./documentReadingPrompt.ts";
import {
  type GeminiKey,
  geminiModels,
  geminiRequestBody,
  readGeminiAnswer,
} from "./geminiRequest.ts";

const retryDelayMs = 1500;
const answerTimeMs = 45_000;
const freshMs = 300_000;

/**
 * Asks the service with the user's key, with a photo as Base64 JPEG or "". Gives the JSON of the answer, still to be
 * checked by the caller. Rejects with a code for `aiErrorMessage`. Once the signal ends it, nothing more is sent.
 */
export async function callGemini(
  photo: string,
  key: GeminiKey,
  instruction = documentReadingPrompt,
  signal?: AbortSignal,
): Promise<unknown> {
  const body = geminiRequestBody(instruction, photo);
  return readGeminiAnswer(await sendToGemini(key, body, { models: geminiModels(key.m), signal }));
}

interface Sending {
  /** Asked one after the other while the service is busy. */
  models: string[];
  /** How often each of them is asked. */
  tries?: number;
  signal?: AbortSignal | undefined;
}

/** The service's reply to a request, through the host where it has a channel of its own. */
export async function sendToGemini(
  { k }: GeminiKey,
  body: string,
  { models, tries = 2, signal }: Sending,
): Promise<string> {
  const secret = k.trim();
  const ask = hasDriveBridge() ? askThroughHost : askService;
  try {
    return await ask(models, secret, body, tries, signal);
  } catch (error) {
    throw withoutSecret(error, secret);
  }
}

const geminiCache = new Map<string, { t: number; v: unknown }>();

/** Asks without a photo and waits at most 45 seconds. The same question within five minutes is answered at once. */
export async function askGemini(key: GeminiKey, instruction: string): Promise<unknown> {
  const question = `${key.m}|${instruction}`;
  const known = geminiCache.get(question);
  if (known && Date.now() - known.t < freshMs) return known.v;
  const answer = await withinTime(answerTimeMs, (signal) =>
    callGemini("", key, instruction, signal),
  );
  if (geminiCache.size > 40) geminiCache.clear();
  geminiCache.set(question, { t: Date.now(), v: answer });
  return answer;
}

type Ask = (
  models: string[],
  key: string,
  body: string,
  tries: number,
  signal?: AbortSignal,
) => Promise<string>;

const askThroughHost: Ask = async (models, key, text, _tries, signal) => {
  let failure = "gem";
  for (const model of models) {
    signal?.throwIfAborted();
    const reply = await callDriveBridge("gem", { key, model, text });
    if (reply.ok && reply.text) return reply.text;
    failure = reply.ok ? "gem" : (reply.err ?? "gem");
    const isBusy = /503|429|500|404|unavailable|overload|demand/i.test(failure);
    if (!isBusy) break;
  }
  throw new Error(failure);
};

const askService: Ask = async (models, key, body, tries, signal) => {
  let status = 0;
  for (const model of models)
    for (let attempt = 1; attempt <= tries; attempt++) {
      const path = `/v1beta/models/${encodeURIComponent(model)}:generateContent`;
      const response = await fetch(services.gemini + path, {
        method: "POST",
        headers: { "content-type": "application/json", "x-goog-api-key": key },
        body,
        signal: signal ?? null,
      });
      if (response.ok) return response.text();
      status = response.status;
      const isBusy = [503, 429, 500].includes(status);
      if (!isBusy || tries === 1) break;
      await new Promise((resolve) => setTimeout(resolve, retryDelayMs));
      signal?.throwIfAborted();
    }
  throw new Error(`gem_${status}`);
};

/** A host or browser may quote what it was given, and error texts are kept and shown. */
function withoutSecret(error: unknown, secret: string): unknown {
  const text = String(error instanceof Error ? error.message : error);
  return secret && text.includes(secret) ? new Error(text.replaceAll(secret, "…")) : error;
}
