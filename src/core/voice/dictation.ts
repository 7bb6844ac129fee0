export interface SpeechInput {
  lang: string;
  interimResults: boolean;
  continuous: boolean;
  onresult: ((event: { results: ArrayLike<ArrayLike<{ transcript: string }>> }) => void) | null;
  onend: (() => void) | null;
  onerror: (() => void) | null;
  start: () => void;
  stop: () => void;
  abort: () => void;
}

type SpeechWindow = Partial<
  Record<"SpeechRecognition" | "webkitSpeechRecognition", new () => SpeechInput>
>;

const speechClass = () => {
  const { SpeechRecognition, webkitSpeechRecognition } = window as SpeechWindow;
  return SpeechRecognition ?? webkitSpeechRecognition;
};

export const hasSpeechInput = () => speechClass() !== undefined;

/** The browser's own recogniser, for one utterance in Egyptian Arabic. */
export function newSpeechInput(): SpeechInput {
  const input = new (speechClass()!)();
  input.lang = "ar-EG";
  input.interimResults = false;
  input.continuous = false;
  return input;
}

interface DictationEvents {
  onText: (text: string) => void;
  /** It is over, `hasFailed` or not. */
  onEnd: (hasFailed: boolean) => void;
}

/**
 * Writes down one utterance in Egyptian Arabic with the browser's own speech input. "missing" where it has none,
 * "refused" where it can't start; else what stops it.
 */
export function startDictation({ onText, onEnd }: DictationEvents) {
  if (!hasSpeechInput()) return "missing";
  try {
    const input = newSpeechInput();
    let hasFailed = false;
    input.onresult = ({ results }) =>
      onText(
        Array.from(results, (heard) => heard[0]?.transcript ?? "")
          .join(" ")
          .trim(),
      );
    input.onerror = () => {
      hasFailed = true;
    };
    input.onend = () => onEnd(hasFailed);
    input.start();
    return {
      stop: () => input.stop(),
      /** For a screen that closes: nothing is told any more. */
      forget: () => {
        input.onresult = input.onerror = input.onend = null;
        input.abort();
      },
    };
  } catch {
    return "refused"; // the browser says why nowhere
  }
}
