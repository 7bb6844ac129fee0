import { useEffect, useRef, useState } from "react";

import type { GeminiKey } from "../ai/geminiRequest.ts";
import { Glyph } from "../icons/Glyph.tsx";
import type { Tell } from "../messages.ts";
import { type Attempt, listen, type VoiceState } from "./listen.ts";

interface MicButtonProps {
  gem: GeminiKey | undefined;
  /** What stands in the box. Who types meanwhile is not overwritten: it ends the attempt. */
  text: string;
  /** A box that closes hears no more. */
  isOpen?: boolean;
  onText: (text: string) => void;
  /** "" takes the last message away. */
  onMsg: Tell;
}

const titles: Record<VoiceState, string> = {
  idle: "اتكلم وهو يكتب",
  on: "اضغط للإيقاف",
  busy: "بيكتب كلامك…",
};

/** Beside a search box: what is said takes the place of its text. */
export function MicButton({ gem, text, isOpen = true, onText, onMsg }: MicButtonProps) {
  const [state, setState] = useState<VoiceState>("idle");
  const attempt = useRef<Attempt>(undefined);
  const newest = useRef({ onText, onMsg });
  useEffect(() => {
    newest.current = { onText, onMsg };
  });
  useEffect(() => {
    if (!isOpen) return;
    return () => {
      if (!attempt.current) return;
      attempt.current.leave();
      attempt.current = undefined;
      setState("idle");
      newest.current.onMsg("");
    };
  }, [text, isOpen]);

  const press = () => {
    if (state === "on") return attempt.current?.stop();
    // While the permission is asked, or the recording is being written down.
    if (attempt.current) return;
    let hasEnded = false;
    const started = listen(gem, {
      onState: (next) => {
        setState(next);
        hasEnded = next === "idle";
        if (hasEnded) attempt.current = undefined;
      },
      onText: (heard) => newest.current.onText(heard),
      onMsg: (told) => newest.current.onMsg(told),
    });
    // Without a key it ends at once.
    if (!hasEnded) attempt.current = started;
  };
  return (
    <button
      type="button"
      className={state === "on" ? "tx-iconbtn tx-mic on" : "tx-iconbtn tx-mic"}
      data-st={state}
      aria-label="بحث بالصوت"
      title={titles[state]}
      onClick={press}
    >
      {state === "busy" ? "…" : <Glyph n="mic" s={22} />}
    </button>
  );
}
