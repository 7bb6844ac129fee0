import { useState } from "react";

import { AiConsent } from "../../core/ai/AiConsent.tsx";
import { askErrorMessage } from "../../core/ai/aiErrorMessage.ts";
import { askGemini } from "../../core/ai/gemini.ts";
import type { AiAccess } from "../../core/ai/geminiRequest.ts";
import { Button } from "../../core/forms/Button.tsx";
import type { PlanBucket } from "../../core/records/capitalPlan.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { newId } from "../../core/values/ids.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Group } from "../../kit/Group.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { draftCapital, type PlanDraft } from "./capitalPlans.ts";
import { bucketAmounts } from "./planBuckets.ts";
import { type PlanSuggestion, readSuggestion, splitQuestion } from "./planSuggestion.ts";

interface SuggestedSplitProps {
  ai: AiAccess;
  draft: PlanDraft;
  onApply: (buckets: PlanBucket[]) => void;
}

/** Asks for a split of the capital. The user takes it over or leaves it; figures are always worked out here. */
export function SuggestedSplit({ ai, draft, onApply }: SuggestedSplitProps) {
  const [isBusy, setIsBusy] = useState(false);
  const [error, setError] = useState("");
  const [suggestion, setSuggestion] = useState<PlanSuggestion>();
  const ask = async () => {
    setIsBusy(true);
    setError("");
    setSuggestion(undefined);
    try {
      const found = readSuggestion(await askGemini(ai.gem, splitQuestion(draft)), newId);
      setSuggestion(found);
      if (!found) setError("الرد مش مفهوم. جرّب تاني.");
    } catch (failure) {
      setError(askErrorMessage(failure instanceof Error ? failure.message : ""));
    }
    setIsBusy(false);
  };
  return (
    <Group label="اقتراح بالذكاء الاصطناعي" heading>
      {!ai.gem.k ? (
        <p>محتاج مفتاح Gemini (من تصوير فاتورة / سند ثم الإعدادات) وإنترنت.</p>
      ) : !ai.ok ? (
        <AiConsent ai={ai} />
      ) : (
        <>
          <p>
            بيقترح النسب بس. الأرقام بتتحسب في البرنامج، ومفيش أي حاجة بتتسجل في الحسابات. الاقتراح مش
            قرار، راجعه.
          </p>
          <Button variant="secondary" disabled={isBusy} onClick={() => void ask()}>
            {isBusy ? "بيفكر..." : "اقترح توزيع"}
          </Button>
          {error && <Callout alert title={error} />}
          {suggestion && (
            <Suggestion
              suggestion={suggestion}
              draft={draft}
              onApply={() => {
                onApply(suggestion.b.map(({ id, n, pct }) => ({ id, n, pct })));
                setSuggestion(undefined);
              }}
              onDrop={() => setSuggestion(undefined)}
            />
          )}
        </>
      )}
    </Group>
  );
}

interface SuggestionProps {
  suggestion: PlanSuggestion;
  draft: PlanDraft;
  onApply: () => void;
  onDrop: () => void;
}

function Suggestion({ suggestion: { b, tips }, draft, onApply, onDrop }: SuggestionProps) {
  const amounts = bucketAmounts(draftCapital(draft), b);
  return (
    <>
      <Tag tone="info">اقتراح من الذكاء الاصطناعي · مش معتمد</Tag>
      <Rows>
        {b.map(({ id, n, pct, why }, place) => (
          <Row
            key={id}
            title={<span data-nolang="1">{n}</span>}
            small={why && <span data-nolang="1">{why}</span>}
            end={<bdi>{`${pct}%`}</bdi>}
            endSmall={
              <Sum value={formatMoney(amounts[place] ?? 0)} unit={currencySymbol(draft.cur)} />
            }
          />
        ))}
      </Rows>
      {tips.map((tip) => (
        <p key={tip} data-nolang="1">
          {tip}
        </p>
      ))}
      <div className="tx-actions">
        <Button onClick={onApply}>طبّق الاقتراح (تقدر تعدّله)</Button>
        <Button variant="ghost" onClick={onDrop}>
          تجاهل
        </Button>
      </div>
    </>
  );
}
