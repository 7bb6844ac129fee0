import type { ReactNode } from "react";

import { Glyph } from "../core/icons/Glyph.tsx";

interface NoteProps {
  children: ReactNode;
  isWarning?: boolean;
  isGood?: boolean;
}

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
