import type { ReactNode } from "react";

import { PlainButton } from "../../kit/PlainButton.tsx";
import { Glyph } from "../icons/Glyph.tsx";
import { langPrefs } from "../language/language.ts";
import { translateFor } from "../language/translate.ts";

interface NewBarProps {
  /** "طلب جديد"; a "+" before it is drawn as the sign that all have. */
  label: string;
  /** Heading of the list, beside the button on a wide screen. */
  heading?: ReactNode;
  /** Further ways beside the button. */
  more?: ReactNode;
  /** Something else on the screen is being worked on. */
  isQuiet?: boolean;
  onNew: () => void;
}

/** The way to a new record: under the thumb on a phone, at the top on a wide screen. */
export const NewBar = ({ label, heading, more, isQuiet, onNew }: NewBarProps) => (
  <div className="tx-paybar tx-new">
    {heading && <h2>{heading}</h2>}
    {more}
    <PlainButton
      wide
      variant={isQuiet ? "secondary" : undefined}
      onClick={() => {
        // Before it opens: the way back leads to the list's top, where the new one is.
        scrollTo(0, 0);
        onNew();
      }}
      aria-label={label}
    >
      <Glyph n="plus" s={20} />
      {translateFor(langPrefs.app, label).replace(/^\+ /, "")}
    </PlainButton>
  </div>
);
