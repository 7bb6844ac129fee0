/** The user's own access: `k` is a credential, `m` the model he chose, empty for the usual one. */
export interface GeminiKey {
  k: string;
  m: string;
}

/** What a screen with AI help is handed: the access, and whether the user agreed to send anything. */
export interface AiAccess {
  gem: GeminiKey;
  ok: boolean;
  setOk: (ok: boolean) => void;
}

export const usualModel = "gemini-flash-latest";

/** Where the user gets his key. */
export const geminiKeyPage = "aistudio.google.com/apikey";

/** The models in the order in which they are asked. */
export const geminiModels = (chosen = "") => [
  ...new Set([chosen.trim() || usualModel, "gemini-flash-lite-latest", usualModel]),
];

/** The body of a question, with a photo as Base64 JPEG or "" without one. */
export function geminiRequestBody(instruction: string, photo: string): string {
  const image = { inline_data: { mime_type: "image/jpeg", data: photo } };
  return JSON.stringify({
    contents: [{ parts: [{ text: instruction }, ...(photo ? [image] : [])] }],
    generationConfig: { response_mime_type: "application/json", temperature: 0 },
  });
}

interface GeminiReply {
  candidates?: { content?: { parts?: { text?: string }[] } }[];
}

/** The text of a reply. Throws the parser's error. */
export function readGeminiText(body: string): string {
  const reply = JSON.parse(body) as GeminiReply | null;
  const parts = reply?.candidates?.[0]?.content?.parts ?? [];
  return parts.map((part) => part.text ?? "").join("");
}

/** The JSON that the model wrote into its reply. Throws "empty", or the parser's error. */
export function readGeminiAnswer(body: string): unknown {
  const text = readGeminiText(body);
  if (!text) throw new Error("empty");
  // Some models wrap their answer like code in a chat.
  return JSON.parse(
    text
      .replace(/^```(?:json)?/i, "")
      .replace(/```\s*$/, "")
      .trim(),
  );
}
