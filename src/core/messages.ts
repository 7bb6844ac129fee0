import { liveOfUser } from "./live.ts";

/** Done is green and goes soon, plain says what is under way, refused is amber and stays: it says what to do. */
export type MessageTone = "done" | "plain" | "refused";

interface Message {
  text: string;
  tone: MessageTone;
}

const none: Message = { text: "", tone: "plain" };

/** The one text that the program has for the user; empty when there is none. */
export const message = liveOfUser(none);

/** Success says so in its first word, as in "تم الحفظ" and "اتسجلت الحركة"; "اتأكد" asks the user to look himself. */
export function toneOf(text: string): MessageTone {
  if (/^(جاري|اضغط|اتلغى ال(حفظ|فتح))/.test(text)) return "plain";
  return /^(تم|تمت|تمام|رجعت|هيظهر|(?!اتأكد|اتصل)ات\S+)(\s|$)/.test(text) ? "done" : "refused";
}

/** Replaces the message; "" takes it away. */
export function showMessage(text: string, tone = toneOf(text)): void {
  // A long answer is read in peace.
  if (tone === "done" && text.length < 90) showPassing(text, 4000);
  else put(text, tone);
}

/** As a screen asks for it: for so long, or until the next message. */
export const tell = (text: string, durationMs?: number) =>
  durationMs ? showPassing(text, durationMs) : showMessage(text);

let passing: ReturnType<typeof setTimeout> | undefined;

/** A message that goes by itself, unless another took its place. Told again, it stays its whole time again. */
export function showPassing(text: string, durationMs = 3000): void {
  put(text, toneOf(text));
  const told = message.get();
  passing = setTimeout(() => {
    if (message.get() === told) message.set(none);
  }, durationMs);
}

function put(text: string, tone: MessageTone): void {
  clearTimeout(passing);
  toldAt = Date.now();
  message.set(text ? { text, tone } : none);
}

let toldAt = 0;

/** Another section has opened: what went well before is no news there. What led there just now is. */
export function endPassingMessage(): void {
  if (message.get().tone !== "refused" && Date.now() - toldAt > 500) message.set(none);
}
