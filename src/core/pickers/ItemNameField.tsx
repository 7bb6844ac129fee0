import { useMemo, useState } from "react";

import { TextField } from "../../kit/TextField.tsx";
import { buildSectionPool } from "../itemSections/sectionPool.ts";
import { DrugRows } from "./DrugSuggestions.tsx";
import { type NameSuggestions, nameSuggestions, type OutsideName } from "./nameSuggestions.ts";
import { NameWithOffers } from "./NameWithOffers.tsx";
import { SectionItemList } from "./SectionItemList.tsx";
import { SectionSelect } from "./SectionSelect.tsx";
import { Suggestion } from "./Suggestion.tsx";
import { useDrugSuggestions } from "./useDrugSuggestions.ts";

export interface ItemNameFieldProps {
  label: string;
  value: string;
  /** Every key, and a chosen name. */
  onChange: (text: string) => void;
  placeholder?: string | undefined;
  /** Names of the user's stock items. Keep the list the same between drawings. */
  extra?: readonly string[] | undefined;
  /** Names from an outside list. */
  ext?: readonly OutsideName[] | undefined;
  /** After `onChange`, when a name was chosen. The unit is "" where the source knows none. */
  onPick?: ((name: string, unit: string) => void) | undefined;
}

const none: never[] = [];

/** A text field for an item name, with suggestions and a chooser over all sections. */
export function ItemNameField({
  label,
  value,
  onChange,
  placeholder = "اكتب أول حرف من الصنف",
  extra = none,
  ext = none,
  onPick,
}: ItemNameFieldProps) {
  const [isChoosing, setIsChoosing] = useState(false);
  // After a choice they would only push away what comes next.
  const [isTyping, setIsTyping] = useState(false);
  const typed = isTyping ? value : "";
  const names = useMemo(() => nameSuggestions(typed, extra, ext), [typed, extra, ext]);
  const drugs = useDrugSuggestions(typed, typed);

  function pick(name: string, unit = "") {
    onChange(name);
    onPick?.(name, unit);
    setIsChoosing(false);
    setIsTyping(false);
  }

  const { outside, stock, catalogue } = names;
  const hasNames = outside.length + stock.length + catalogue.length > 0;
  return (
    <NameWithOffers>
      <TextField
        label={label}
        value={value}
        onChange={(text) => {
          setIsTyping(true);
          onChange(text);
        }}
        placeholder={placeholder}
      />
      {(hasNames || drugs.length > 0) && (
        <div className="tx-suggest">
          {hasNames && <NameRows {...names} onPick={pick} />}
          {drugs.length > 0 && <DrugRows drugs={drugs} onPick={(name) => pick(name)} />}
        </div>
      )}
      <button
        type="button"
        className="tx-link"
        // Behind a typed name comes its quantity.
        tabIndex={value ? -1 : undefined}
        aria-expanded={isChoosing}
        onClick={() => setIsChoosing(!isChoosing)}
      >
        {isChoosing ? "إخفاء الأقسام" : "اختار من الأقسام"}
      </button>
      {isChoosing && <SectionChooser value={value} onPick={pick} />}
    </NameWithOffers>
  );
}

function NameRows({
  outside,
  stock,
  catalogue,
  onPick,
}: NameSuggestions & { onPick: (name: string, unit?: string) => void }) {
  return (
    <ul>
      {outside.map(({ n, info }, place) => (
        <Suggestion
          key={`o${place}`}
          name={n}
          info={<mark data-nolang="">{info}</mark>}
          onClick={() => onPick(n)}
        />
      ))}
      {stock.map((name, place) => (
        <Suggestion key={`s${place}`} name={name} info="من المخزن" onClick={() => onPick(name)} />
      ))}
      {catalogue.map(({ n, sec }, place) => (
        <Suggestion
          key={`c${place}`}
          name={n}
          info={sec.name}
          onClick={() => onPick(n, sec.unit)}
        />
      ))}
    </ul>
  );
}

/** Section first, then the name. It begins anew whenever it is opened. */
function SectionChooser({
  value,
  onPick,
}: {
  value: string;
  onPick: (name: string, unit: string) => void;
}) {
  const [sectionId, setSectionId] = useState("");
  const pool = buildSectionPool();
  const section = pool.find(({ id }) => id === sectionId);
  return (
    <div className="tx-chooser">
      <div className="tx-field">
        <span>القسم</span>
        <SectionSelect value={sectionId} onChange={setSectionId} pool={pool} />
      </div>
      {section && (
        <div className="tx-field">
          <span>الصنف من القائمة</span>
          <SectionItemList
            sec={section}
            value={value}
            onPick={(name) => onPick(name, section.unit)}
          />
        </div>
      )}
    </div>
  );
}
