import { useEffect, useMemo, useState } from "react";

import { TextField } from "../../kit/TextField.tsx";
import type { StockItem } from "../records/stock.ts";
import { SectionItemSearch } from "./SectionItemSearch.tsx";
import { SectionName } from "./SectionName.tsx";
import {
  countSections,
  findItems,
  findSections,
  firstItems,
  prepareStockSearch,
  sectionOf,
} from "./stockSearch.ts";
import { Suggestion } from "./Suggestion.tsx";

export interface StockItemPickerProps {
  items: readonly StockItem[];
  /** Heading of the picker. */
  label: string;
  onPick: (item: StockItem) => void;
  /** What stands beside an item, such as its stock; else its unit. */
  info?: ((item: StockItem) => string) | undefined;
  /** What to do when the section holds no such item. */
  hint?: string | undefined;
}

const allSections = "*";
const shownAtFirst = 8;

/** Chooses a stock item: its section first, then the item. A chosen section stays for the next item. */
export function StockItemPicker({ items, label, onPick, info, hint }: StockItemPickerProps) {
  const [chosen, setChosen] = useState("");
  const sections = useMemo(() => countSections(items), [items]);
  useEffect(() => prepareStockSearch(items), [items]);
  if (items.length === 0) return null;
  const only = sections.length === 1 ? sections[0]!.name : "";
  const section = only || chosen;
  return (
    <fieldset className="tx-choice">
      <legend>{label}</legend>
      <div className="tx-stack">
        {section ? (
          <ItemStep
            key={section}
            items={items}
            section={section}
            onChange={only ? undefined : () => setChosen("")}
            onPick={onPick}
            info={info}
            hint={hint}
          />
        ) : (
          <SectionStep
            items={items}
            sections={sections}
            onChoose={setChosen}
            onPick={onPick}
            info={info}
          />
        )}
      </div>
    </fieldset>
  );
}

interface SectionStepProps extends Pick<StockItemPickerProps, "items" | "onPick" | "info"> {
  sections: ReturnType<typeof countSections>;
  onChoose: (section: string) => void;
}

function SectionStep({ items, sections, onChoose, onPick, info }: SectionStepProps) {
  const [search, setSearch] = useState("");
  const found = useMemo(() => findSections(sections, search), [sections, search]);
  return (
    <>
      {items.length > 3 && (
        <SectionItemSearch
          items={items}
          info={info}
          onSec={onChoose}
          onItem={(item) => {
            onChoose(sectionOf(item));
            onPick(item);
          }}
        />
      )}
      <div className="tx-name">
        <TextField
          label="1) القسم (اكتب أول حرف أو اختار)"
          placeholder="مثال: مك"
          value={search}
          onChange={setSearch}
        />
        {found.length > 0 ? (
          <div className="tx-suggest">
            <ul>
              {found.slice(0, shownAtFirst).map(({ name, count }) => (
                <Suggestion
                  key={name}
                  section={name}
                  name={name}
                  info={`${count} صنف`}
                  onClick={() => onChoose(name)}
                />
              ))}
            </ul>
          </div>
        ) : (
          <p className="tx-soft">مفيش قسم بالاسم ده.</p>
        )}
        <button type="button" className="tx-link" onClick={() => onChoose(allSections)}>
          بحث في كل الأقسام
        </button>
      </div>
    </>
  );
}

interface ItemStepProps extends Omit<StockItemPickerProps, "label"> {
  section: string;
  /** Leads back to the sections; absent when there is only one. */
  onChange: (() => void) | undefined;
}

function ItemStep({ items, section, onChange, onPick, info, hint }: ItemStepProps) {
  const [search, setSearch] = useState("");
  const [showsAll, setShowsAll] = useState(false);
  const isAll = section === allSections;
  const found = useMemo(
    () => findItems(items, isAll ? undefined : section, search),
    [items, isAll, section, search],
  );
  const most = showsAll ? found.length : shownAtFirst;
  const shown = useMemo(() => firstItems(found, search, most), [found, search, most]);

  return (
    <>
      <div className="tx-pick">
        <span className="tx-body">
          <small>القسم:</small> <b>{isAll ? "كل الأقسام" : <SectionName name={section} />}</b>
        </span>
        {onChange && (
          <button type="button" className="tx-link" onClick={onChange}>
            غيّر القسم
          </button>
        )}
      </div>
      <div className="tx-name">
        <TextField
          label="2) الصنف (اكتب أول حرف أو اضغط عليه)"
          placeholder="مثال: فول سوداني"
          value={search}
          onChange={(text) => {
            setSearch(text);
            setShowsAll(false);
          }}
        />
        {found.length > 0 ? (
          <div className="tx-suggest">
            <ul>
              {shown.map((item) => (
                <Suggestion
                  key={item.id}
                  name={item.name}
                  info={
                    <>
                      {isAll && `${sectionOf(item)} · `}
                      {info ? info(item) : item.unit}
                    </>
                  }
                  onClick={() => {
                    onPick(item);
                    setSearch("");
                  }}
                />
              ))}
            </ul>
          </div>
        ) : (
          <p className="tx-soft">
            {hint ??
              "مفيش صنف بالاسم ده في القسم. تقدر تكتب اسم صنف جديد تحت وهيتفتح في المخزن تلقائيًا."}
          </p>
        )}
        {!showsAll && found.length > shownAtFirst && (
          <button type="button" className="tx-link" onClick={() => setShowsAll(true)}>
            عرض كل أصناف القسم ({found.length})
          </button>
        )}
      </div>
    </>
  );
}
