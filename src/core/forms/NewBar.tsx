import type { ReactNode } from "react";

import { PlainButton } from "../../kit/PlainButton.tsx";
import { Glyph } from "../icons/Glyph.tsx";

interface NewBarProps {
  /** "طلب جديد". */
  label: string;
  /** Heading of the list, beside the button on a wide screen. */
  heading?: ReactNode;
  /** Further ways beside the button. */
  more?: ReactNode;
  onNew: () => void;
}

/** The way to a new record: under the thumb on a phone, at the top on a wide screen. */
export const NewBar = ({ label, heading, more, onNew }: NewBarProps) => (
  <div className="tx-paybar tx-new">
    {heading && <h2>{heading}</h2>}
    {more}
    <PlainButton wide onClick={onNew}>
      {!label.startsWith("+") && <Glyph n="plus" s={20} />}
      {label}
    </PlainButton>
  </div>
);
