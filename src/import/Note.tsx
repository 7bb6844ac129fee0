import type { ReactNode } from "react";

import { Glyph } from "../core/icons/Glyph.tsx";
import type { Doubt } from "./readers/doubts.ts";

interface NoteProps {
  children: ReactNode;
  isWarning?: boolean;
  isGood?: boolean;
}

/** What speaks against a reading. */
export const DoubtNote = ({ doubt: { text, of } }: { doubt: Doubt }) => (
  <Note isWarning>
    {text} <bdi data-nolang="1">{of}</bdi>
  </Note>
);

/** One line with its sign. */
export function Note({ children, isWarning, isGood }: NoteProps) {
  const [tone, sign] = isWarning ? ["is-warn", "alert"] : isGood ? ["is-good", "ok"] : ["", "info"];
  return (
    <p className={`tx-note-line ${tone}`}>
      <Glyph n={sign} />
      <span>{children}</span>
    </p>
  );
}
