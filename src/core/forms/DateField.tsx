import { useId, useRef, useState } from "react";

import { Glyph } from "../icons/Glyph.tsx";
import {
  type DateFormat,
  dateInputValue,
  pastValue,
  shownDate,
  storedDateText,
  todayValue,
} from "./dateTexts.ts";

interface DateFieldProps {
  label: string;
  /** The stored date text, as somebody once typed it. */
  value: string;
  onChange: (text: string) => void;
  fmt?: DateFormat | undefined;
  /** The input alone, named by `label` for screen readers. */
  bare?: boolean | undefined;
  /** How a date without year is understood: as the past where it tells what happened, else as this year. */
  read?: ((text: string) => Date | null) | undefined;
}

export function DateField({ label, value, onChange, fmt = "dmy", bare, read }: DateFieldProps) {
  const id = useId();
  // A year is typed digit by digit: until the field is left its own value stands, not the one read back.
  const [typed, setTyped] = useState<string>();
  const entered = useRef({ from: "", digits: 0 });
  const isTyping = typed !== undefined && storedDateText(typed, fmt) === value;
  const picked = isTyping ? typed : dateInputValue(value, fmt, read);
  const isUnreadable = value.trim() !== "" && picked === "";
  const input = {
    value: picked,
    onChange: (event: { target: HTMLInputElement }) => {
      setTyped(event.target.value);
      onChange(storedDateText(event.target.value, fmt));
    },
    onFocus: () => {
      entered.current = { from: picked, digits: 0 };
    },
    onKeyDown: ({ key }: { key: string }) => {
      if (/^\p{Nd}$/u.test(key)) entered.current.digits += 1;
    },
    onBlur: () => {
      setTyped(undefined);
      const { from, digits } = entered.current;
      // Up to four are day and month, before the year that stood there.
      if (isTyping && read && digits > 0 && digits < 5)
        onChange(storedDateText(pastValue(typed, from), fmt));
    },
  };
  const shown = <bdi>{shownDate(picked)}</bdi>;
  if (bare) {
    return (
      <span className="tx-date">
        {shown}
        <input
          {...input}
          type="date"
          className="tx-df-i tx-df-bare"
          aria-label={label}
          title={isUnreadable ? value : label}
        />
      </span>
    );
  }
  return (
    <div className="tx-field">
      <span className="tx-field-head">
        <label htmlFor={id}>{label}</label>
        <button
          type="button"
          className="tx-link"
          onClick={() => onChange(storedDateText(todayValue(fmt), fmt))}
        >
          {fmt === "month" ? "الشهر ده" : "النهاردة"}
        </button>
        <button type="button" className="tx-link" onClick={() => onChange("")}>
          مسح
        </button>
      </span>
      <span className="tx-date">
        {shown}
        <Glyph n="calendar" s={20} />
        <input {...input} id={id} type={fmt === "month" ? "month" : "date"} className="tx-df-i" />
      </span>
      {isUnreadable && (
        <small>
          {"القيمة الحالية «"}
          <bdi data-nolang="1">{value}</bdi>
          {"» اختار تاريخ من التقويم يحلّ محلها."}
        </small>
      )}
    </div>
  );
}
