import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import type { PlanBucket } from "../../core/records/capitalPlan.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { newId } from "../../core/values/ids.ts";
import { formatMoney, round2, sumBy, typedAmount } from "../../core/values/numbers.ts";
import { Callout } from "../../kit/Callout.tsx";
import { CopyButton } from "../../kit/CopyButton.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { draftCapital, type PlanDraft, planText, withAmount, withPercent } from "./capitalPlans.ts";
import {
  bucketAmounts,
  normalizePercents,
  percentTotal,
  planColour,
  planWarnings,
} from "./planBuckets.ts";

interface PlanBucketsProps {
  draft: PlanDraft;
  onChange: (fields: Pick<PlanDraft, "b">) => void;
  /** Back to the split of the template. */
  onRestart: () => void;
  onSave: () => void;
}

export function PlanBuckets({ draft, onChange, onRestart, onSave }: PlanBucketsProps) {
  const { b, cur } = draft;
  // By bucket and field: what is being typed, and what is unclear until it is mended.
  const [texts, setTexts] = useState<Readonly<Record<string, string | undefined>>>({});
  const unit = currencySymbol(cur);
  const capital = draftCapital(draft);
  const amounts = bucketAmounts(capital, b);
  const total = percentTotal(b);
  const missing = round2(capital - sumBy(amounts, (amount) => amount));
  const warnings = planWarnings(b);
  const fields = b.flatMap(({ id }) => [`${id} pct`, `${id} amount`]);
  const isUnclear = fields.some((field) => isUnclearNumber(texts[field] ?? ""));
  const worked = (field: string) => ({
    typed: texts[field],
    onType: (text: string | undefined) => setTexts((now) => ({ ...now, [field]: text })),
  });
  const change = (next: PlanBucket) =>
    onChange({ b: b.map((bucket) => (bucket.id === next.id ? next : bucket)) });
  return (
    <Group
      label="رأس المال"
      heading={`${formatMoney(capital)} ${unit}`}
      actions={
        <CopyButton disabled={isUnclear} text={() => planText(draft)}>
          نسخ الخطة كنص
        </CopyButton>
      }
    >
      <div className="tx-plan-bar" aria-hidden="true">
        {b.map(({ id, n, pct }, place) => (
          <i
            key={id}
            title={n}
            style={{
              inlineSize: `${(Math.max(0, pct) / Math.max(total, 100)) * 100}%`,
              background: planColour(place),
            }}
          />
        ))}
      </div>
      <p className={total === 100 ? "tx-is-in" : "tx-is-out"}>
        <span>مجموع النسب:</span> <bdi>{`${total}%`}</bdi>{" "}
        {total === 100 ? (
          "✓"
        ) : (
          <>
            (<span>{total > 100 ? "زيادة" : "ناقص"}</span>{" "}
            <Sum value={formatMoney(missing)} unit={unit} />)
          </>
        )}
      </p>
      <ul className="tx-plan">
        {b.map((bucket, place) => (
          <li key={bucket.id} style={{ borderInlineStartColor: planColour(place) }}>
            <input
              className="tx-input"
              aria-label="اسم البند"
              data-nolang="1"
              value={bucket.n}
              onChange={(event) => change({ ...bucket, n: event.target.value })}
            />
            <button
              type="button"
              className="tx-iconbtn"
              aria-label="حذف البند"
              title="حذف البند"
              onClick={() => onChange({ b: b.filter(({ id }) => id !== bucket.id) })}
            >
              <Glyph n="x" />
            </button>
            <WorkedNumber
              {...worked(`${bucket.id} pct`)}
              label="النسبة"
              unit="%"
              value={bucket.pct}
              onChange={(percent) => change(withPercent(bucket, percent))}
            />
            <WorkedNumber
              {...worked(`${bucket.id} amount`)}
              label="المبلغ"
              unit={unit}
              value={amounts[place] ?? 0}
              onChange={(amount) => change(withAmount(bucket, amount, capital))}
            />
          </li>
        ))}
      </ul>
      <div className="tx-actions">
        <Button
          variant="secondary"
          onClick={() => onChange({ b: [...b, { id: newId("pb"), n: "بند جديد", pct: 0 }] })}
        >
          + إضافة بند
        </Button>
        <Button variant="secondary" onClick={() => onChange({ b: normalizePercents(b) })}>
          ضبط المجموع 100%
        </Button>
        <Button variant="ghost" onClick={onRestart}>
          رجوع للتوزيع الافتراضي
        </Button>
      </div>
      {warnings.length > 0 && (
        <Callout title="راجع التوزيع">
          {warnings.map((warning) => (
            <p key={warning}>{warning}</p>
          ))}
        </Callout>
      )}
      <Button wide disabled={isUnclear} onClick={onSave}>
        {draft.id ? "حفظ التعديلات" : "حفظ الخطة"}
      </Button>
    </Group>
  );
}

interface WorkedNumberProps {
  label: string;
  unit: string;
  value: number;
  typed: string | undefined;
  onType: (text: string | undefined) => void;
  onChange: (number: number) => void;
}

/** A figure that its own typing changes: the typed text stands until the field is left, an unclear one longer. */
function WorkedNumber(props: WorkedNumberProps) {
  const { label, unit, value, typed, onType, onChange } = props;
  return (
    <NumberField
      label={<span className="tx-sr">{label}</span>}
      unit={unit}
      value={typed ?? formatMoney(value)}
      onChange={(text) => {
        onType(text);
        if (!isUnclearNumber(text)) onChange(typedAmount(text));
      }}
      onBlur={() => typed !== undefined && !isUnclearNumber(typed) && onType(undefined)}
    />
  );
}
