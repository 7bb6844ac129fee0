import { useMemo } from "react";

import { TextField, type TextFieldProps } from "../../kit/TextField.tsx";
import { nameKey, normalizeArabic } from "../values/textKeys.ts";
import { NameWithOffers } from "./NameWithOffers.tsx";
import { Suggestion } from "./Suggestion.tsx";

interface Named {
  name: string;
}

interface KnownNameFieldProps<Known extends Named> extends TextFieldProps {
  /** Records whose names are offered, in this order. */
  known: readonly Known[];
  /** Whether a record's name holds what was typed. */
  search?: (text: string) => (record: Known) => boolean;
  /** Offers nothing more once a record has this very name. */
  isDoneWhenKnown?: boolean;
}

const mostNames = 6;

/** A free text, for which the names of parties or items are offered while it is typed. Nothing is created. */
export function KnownNameField<Known extends Named>({
  known,
  search = partyNameSearch,
  isDoneWhenKnown = false,
  ...field
}: KnownNameFieldProps<Known>) {
  const { value, onChange } = field;
  const names = useMemo(
    () => namesLike(value.trim(), known, search, isDoneWhenKnown),
    [value, known, search, isDoneWhenKnown],
  );
  return (
    <NameWithOffers>
      <TextField autoComplete="off" {...field} />
      {names.length > 0 && (
        <div className="tx-suggest">
          <ul>
            {names.map((name) => (
              <Suggestion key={name} name={name} onClick={() => onChange(name)} />
            ))}
          </ul>
        </div>
      )}
    </NameWithOffers>
  );
}

function partyNameSearch(text: string): (record: Named) => boolean {
  const wanted = normalizeArabic(text);
  return (record) => nameKey(record).includes(wanted);
}

function namesLike<Known extends Named>(
  text: string,
  known: readonly Known[],
  search: (text: string) => (record: Known) => boolean,
  isDoneWhenKnown: boolean,
): string[] {
  const names = new Set<string>();
  if (!text || (isDoneWhenKnown && known.some(({ name }) => name === text))) return [];
  const holdsText = search(text);
  for (const record of known) {
    if (names.size === mostNames) break;
    if (record.name !== text && holdsText(record)) names.add(record.name);
  }
  return [...names];
}
