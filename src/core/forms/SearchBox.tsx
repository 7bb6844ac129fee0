import type { Ref } from "react";

import { Glyph } from "../icons/Glyph.tsx";

interface SearchBoxProps {
  /** What screen readers say; the placeholder tells it to the others. */
  label: string;
  placeholder: string;
  value: string;
  onChange: (text: string) => void;
  ref?: Ref<HTMLInputElement>;
}

/** The search above a list. */
export const SearchBox = ({ label, placeholder, value, onChange, ref }: SearchBoxProps) => (
  <div className="tx-affix">
    <Glyph n="find" s={20} />
    <input
      ref={ref}
      className="tx-input"
      aria-label={label}
      placeholder={placeholder}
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
        ×
      </button>
    )}
  </div>
);
