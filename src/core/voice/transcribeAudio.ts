import { sendToGemini } from "../ai/gemini.ts";
import { type GeminiKey, readGeminiText, usualModel } from "../ai/geminiRequest.ts";
import { readAsDataUrl } from "../icons/pictures.ts";
import { withinTime } from "../withinTime.ts";

// No phrases: the model reads it.
const instruction =
  "اكتب بالظبط الكلام المنطوق في التسجيل (مصري أو فصحى أو إنجليزي) كنص فقط من غير أي شرح أو علامات. لو مفيش كلام واضح رجّع نص فاضي.";

const answerTimeMs = 45_000;

/** What is said in a recording, "" when nothing can be understood. One model is asked, once. */
export async function transcribeAudio(clip: Blob, key: GeminiKey): Promise<string> {
  const data = (await readAsDataUrl(clip)).split(",")[1] ?? "";
  const mime = clip.type.split(";")[0] || "audio/webm";
  const body = JSON.stringify({
    contents: [{ parts: [{ text: instruction }, { inline_data: { mime_type: mime, data } }] }],
    generationConfig: { temperature: 0 },
  });
  const models = [key.m.trim() || usualModel];
  const reply = await withinTime(answerTimeMs, (signal) =>
    sendToGemini(key, body, { models, tries: 1, signal }),
  );
  return readGeminiText(reply).trim();
}
