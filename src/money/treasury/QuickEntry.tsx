import { useState } from "react";

import { DateField } from "../../core/forms/DateField.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { parseDayMonth } from "../../core/values/dates.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import type { StatementRow } from "./statementImport.ts";

const emptyTexts = { t: "", inn: "", out: "" };

interface QuickEntryProps {
  /** Without a date when none was chosen. */
  onAdd: (row: StatementRow) => boolean;
}

/** The next line of the statement; its date stays for the one after it. */
export function QuickEntry({ onAdd }: QuickEntryProps) {
  const [date, setDate] = useState("");
  const [texts, setTexts] = useState(emptyTexts);
  const description = texts.t.trim();
  // A typed number empties the field beside it.
  const [inn, out] = [Math.abs(typedAmount(texts.inn)), Math.abs(typedAmount(texts.out))];
  const missing = (!description && "اكتب البيان الأول.") || (inn || out ? "" : "اكتب المبلغ.");
  const add = () => {
    if (!missing && onAdd({ d: date, t: description, inn, out })) setTexts(emptyTexts);
  };
  const set = (fields: Partial<typeof texts>) => setTexts({ ...texts, ...fields });
  return (
    <form
      className="tx-stack"
      onSubmit={(event) => {
        event.preventDefault();
        add();
      }}
    >
      <TextField label="بيان المعاملة" value={texts.t} onChange={(t) => set({ t })} />
      <div className="tx-fields is-pair">
        <NumberField
          label="وارد"
          value={texts.inn}
          onChange={(inn) => set({ inn, ...(inn && { out: "" }) })}
        />
        <NumberField
          label="صادر"
          value={texts.out}
          onChange={(out) => set({ out, ...(out && { inn: "" }) })}
        />
      </div>
      <DateField label="التاريخ" value={date} onChange={setDate} read={parseDayMonth} />
      <PlainButton type="submit" wide disabled={missing !== ""}>
        + أضف
      </PlainButton>
      <MissingNote text={missing} />
    </form>
  );
}
