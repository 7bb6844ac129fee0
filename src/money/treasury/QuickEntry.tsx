import { useState } from "react";

import { DateField } from "../../core/forms/DateField.tsx";
import { parseDayMonth } from "../../core/values/dates.ts";
import { hasLetters } from "../../kit/letters.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { parseStatementAmount, type StatementRow } from "./statementImport.ts";

const emptyTexts = { t: "", inn: "", out: "" };

interface QuickEntryProps {
  /** Without a date when none was chosen. Answers "" when the line is stored. */
  onAdd: (row: StatementRow) => string;
}

/** A line of the statement in one line of fields; the date stays for the next one. */
export function QuickEntry({ onAdd }: QuickEntryProps) {
  const [date, setDate] = useState("");
  const [texts, setTexts] = useState(emptyTexts);
  const description = texts.t.trim();
  const inn = parseStatementAmount(texts.inn);
  const out = inn > 0 ? 0 : parseStatementAmount(texts.out);
  const isUnreadable = hasLetters(texts.inn + texts.out);
  const canAdd = description !== "" && !isUnreadable && (inn > 0 || out > 0);
  const add = () => {
    if (canAdd && onAdd({ d: date, t: description, inn, out }) === "") setTexts(emptyTexts);
  };
  const field = (name: keyof typeof texts, label: string, emptied?: keyof typeof texts) => (
    <input
      className={name === "t" ? "tx-input" : "tx-input is-num"}
      inputMode={name === "t" ? undefined : "decimal"}
      autoComplete="off"
      aria-label={label}
      placeholder={label}
      aria-invalid={(name !== "t" && hasLetters(texts[name])) || undefined}
      value={texts[name]}
      onChange={({ target: { value } }) =>
        setTexts({ ...texts, [name]: value, ...(emptied && value && { [emptied]: "" }) })
      }
    />
  );
  return (
    <form
      className="tx-quickline"
      onSubmit={(event) => {
        event.preventDefault();
        add();
      }}
    >
      <DateField bare label="تاريخ" value={date} onChange={setDate} read={parseDayMonth} />
      {field("t", "بيان المعاملة")}
      {field("inn", "وارد", "out")}
      {field("out", "صادر", "inn")}
      <PlainButton type="submit" disabled={!canAdd}>
        + أضف
      </PlainButton>
    </form>
  );
}
