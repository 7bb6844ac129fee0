import type { DrugSuggestion } from "../itemSections/drugIndex.ts";
import { Suggestion } from "./Suggestion.tsx";
import { useDrugSuggestions } from "./useDrugSuggestions.ts";

interface DrugSuggestionsProps {
  /** The text typed in the name field. */
  q: string;
  /** The field's value: a medicine of this name is left out. */
  value: string;
  onPick: (name: string) => void;
}

/** Medicines under a name field of one's own; `ItemNameField` brings them along. */
export function DrugSuggestions({ q, value, onPick }: DrugSuggestionsProps) {
  const drugs = useDrugSuggestions(q, value);
  if (drugs.length === 0) return null;
  return (
    <div className="tx-suggest">
      <DrugRows drugs={drugs} onPick={onPick} />
    </div>
  );
}

export function DrugRows({
  drugs,
  onPick,
}: {
  drugs: DrugSuggestion[];
  onPick: (name: string) => void;
}) {
  return (
    <>
      <ul>
        {drugs.map(({ n, info }, place) => (
          <Suggestion
            key={place}
            name={n}
            info={
              <>
                فهرس الأدوية · <span data-nolang="">{info}</span>
              </>
            }
            onClick={() => onPick(n)}
          />
        ))}
      </ul>
      <p>
        اقتراحات من فهرس أدوية مصر (لقطة يونيو 2026، آخر تحديث منشور). راجع الاسم والتركيز بنفسك،
        والسعر بتكتبه إنت.
      </p>
    </>
  );
}
