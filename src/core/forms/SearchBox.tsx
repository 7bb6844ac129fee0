import type { ReactNode, Ref } from "react";

import { Glyph } from "../icons/Glyph.tsx";
import { VoiceButton } from "../voice/VoiceButton.tsx";

interface SearchBoxProps {
  /** What screen readers say; the placeholder tells it to the others. */
  label: string;
  placeholder: string;
  value: string;
  onChange: (text: string) => void;
  ref?: Ref<HTMLInputElement>;
  type?: "search";
  /** Takes the focus when the screen opens. */
  autoFocus?: boolean;
  onFocus?: () => void;
  /** It can also be spoken. */
  hasVoice?: boolean;
  /** Further buttons at its end. */
  end?: ReactNode;
}

/** The search above a list. */
export const SearchBox = ({ label, value, onChange, hasVoice, end, ...rest }: SearchBoxProps) => (
  <div className="tx-affix">
    <Glyph n="find" s={20} />
    <input
      {...rest}
      className="tx-input"
      aria-label={label}
      autoComplete="off"
      enterKeyHint="search"
      value={value}
      onChange={(event) => onChange(event.target.value)}
    />
    {value && (
      <button
        type="button"
        className="tx-iconbtn"
        aria-label="مسح البحث"
        title="مسح البحث"
        onClick={() => onChange("")}
      >
        <Glyph n="x" />
      </button>
    )}
    {hasVoice && <VoiceButton text={value} onText={onChange} />}
    {end}
  </div>
);
