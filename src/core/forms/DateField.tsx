import { type KeyboardEvent, useId, useState } from "react";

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

interface TypedDate {
  date: string;
  /** The date that stood there, as long as its year stays; "" once a year is typed, or a day is picked. */
  over: string;
}

/** A date typed by half is still empty. */
const isSameYear = (date: string, over: string) => !date || date.slice(0, 4) === over.slice(0, 4);

export function DateField({ label, value, onChange, fmt = "dmy", bare, read }: DateFieldProps) {
  const id = useId();
  // A year is typed digit by digit: until the field is left its own value stands, not the one read back.
  const [typed, setTyped] = useState<TypedDate>();
  const isTyping = typed !== undefined && storedDateText(typed.date, fmt) === value;
  const picked = isTyping ? typed.date : dateInputValue(value, fmt, read);
  const isUnreadable = value.trim() !== "" && picked === "";
  const finish = () => {
    setTyped(undefined);
    const meant = isTyping && read ? pastValue(typed.date, typed.over) : picked;
    if (meant !== picked) onChange(storedDateText(meant, fmt));
  };
  const input = {
    value: picked,
    onChange: (event: { target: HTMLInputElement }) => {
      const date = event.target.value;
      const over = typed && isSameYear(date, typed.over) ? typed.over : "";
      setTyped({ date, over });
      onChange(storedDateText(date, fmt));
    },
    onKeyDown: ({ key }: KeyboardEvent) => {
      if (!typed) setTyped({ date: picked, over: picked });
      // A form may be saved by it.
      if (key === "Enter") finish();
    },
    onBlur: finish,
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
