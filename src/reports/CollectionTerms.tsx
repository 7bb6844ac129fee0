import { useState } from "react";

import { DateField } from "../core/forms/DateField.tsx";
import { StoredNumberField } from "../core/forms/StoredNumberField.tsx";
import { Glyph } from "../core/icons/Glyph.tsx";
import type { Change } from "../core/records/change.ts";
import type { Party } from "../core/records/party.ts";
import { type CollectionSettings, defaultCollectionSettings } from "../core/records/settings.ts";
import { typedAmount } from "../core/values/numbers.ts";
import { normalizeForSearch } from "../core/values/textKeys.ts";
import { TextField } from "../kit/TextField.tsx";

interface CollectionTermsProps {
  parties: readonly Party[];
  ct?: CollectionSettings | undefined;
  onCt: Change<CollectionSettings>;
}

const longestTerm = 365;
const shownCustomers = 6;

/** After how many days a balance is to be collected: for everybody, and for a customer of his own. */
export function CollectionTerms({
  parties,
  ct = defaultCollectionSettings,
  onCt,
}: CollectionTermsProps) {
  const [search, setSearch] = useState("");
  const wanted = normalizeForSearch(search);
  const found = wanted
    ? parties
        .filter(({ k, name }) => k !== "s" && normalizeForSearch(name).includes(wanted))
        .slice(0, shownCustomers)
    : [];
  const saveTerm = (days: number) =>
    onCt((terms) => ({
      ...terms,
      dok: true,
      def: Math.min(longestTerm, Math.max(1, days || defaultCollectionSettings.def)),
    }));
  return (
    <details className="tx-group tx-unfold ac-noprint">
      <summary>
        <b>موعد التحصيل التلقائي</b>
        <small className="tx-soft">{`${ct.def} يوم`}</small>
        <Glyph n="dn" />
      </summary>
      <div className="tx-unfold-in">
        <p className="tx-soft">
          لو مسجلتش مدة سداد، التاريخ بيظهر (تقديري) ومفيش عليه تنبيه. الموعد بيتحسب من آخر فاتورة
          على العميل + مدة التحصيل. لو للعميل موعد مسجل في «مواعيد التحصيل» بيتاخد هو. تقدر تغيّر
          المدة لكل العملاء أو تكتب موعد بإيدك لعميل.
        </p>
        <TermField label="مدة التحصيل لكل العملاء (أيام)" days={ct.def} onDays={saveTerm} />
        <TextField
          label="دوّر على عميل عشان تغيّر مدته أو موعده"
          value={search}
          onChange={setSearch}
        />
        {found.map(({ id, name }) => (
          <fieldset key={id} className="tx-stack">
            <legend data-nolang="1">
              <b>{name}</b>
            </legend>
            <div className="tx-fields">
              <TermField
                label="مدة (أيام)"
                days={ct.per[id]}
                onDays={(days) =>
                  onCt(
                    (terms) => ({
                      ...terms,
                      per: withEntry(terms.per, id, days > 0 && Math.min(longestTerm, days)),
                    }),
                    { isTyping: true },
                  )
                }
              />
              <DateField
                label="موعد بإيدك"
                value={ct.ov[id] ?? ""}
                onChange={(date) =>
                  onCt((terms) => ({ ...terms, ov: withEntry(terms.ov, id, date.trim() && date) }))
                }
              />
            </div>
          </fieldset>
        ))}
      </div>
    </details>
  );
}

/** A nothing takes the entry out. */
function withEntry<Value>(
  entries: Readonly<Record<string, Value>>,
  id: string,
  value: Value | false | "",
): Record<string, Value> {
  const { [id]: _, ...others } = entries;
  return value ? { ...others, [id]: value as Value } : others;
}

interface TermFieldProps {
  label: string;
  days: number | undefined;
  onDays: (days: number) => void;
}

const TermField = ({ label, days, onDays }: TermFieldProps) => (
  <StoredNumberField
    label={label}
    value={String(days ?? "")}
    onCommit={(text) => onDays(Math.round(typedAmount(text)))}
  />
);
