import { useEffect, useMemo, useState } from "react";

import { TextField } from "../../kit/TextField.tsx";
import type { StockItem } from "../records/stock.ts";
import { VoiceButton } from "../voice/VoiceButton.tsx";
import { SectionName } from "./SectionName.tsx";
import { prepareStockSearch, searchStock, type StockMatches } from "./stockSearch.ts";
import { Suggestion } from "./Suggestion.tsx";

interface SectionItemSearchProps {
  items: readonly StockItem[];
  onItem: (item: StockItem) => void;
  /** A section was chosen; "بدون قسم" stands for the items without one. */
  onSec?: ((section: string) => void) | undefined;
  /** What stands beside an item; else its unit. */
  info?: ((item: StockItem) => string) | undefined;
  label?: string | undefined;
  /** It can also be spoken. */
  hasVoice?: boolean;
}

/** One search over stock items and their sections. */
export function SectionItemSearch(props: SectionItemSearchProps) {
  const { items, onItem, onSec, info, label = "بحث بالقسم أو الصنف", hasVoice } = props;
  const [search, setSearch] = useState("");
  const matches = useMemo(() => searchStock(items, search), [items, search]);
  useEffect(() => prepareStockSearch(items), [items]);
  return (
    <div className="tx-name">
      <TextField
        label={label}
        placeholder="مثال: فول سوداني بالقشر"
        value={search}
        onChange={setSearch}
        unit={hasVoice && <VoiceButton text={search} onText={setSearch} />}
      />
      {matches && (
        <Matches
          {...matches}
          sections={onSec ? matches.sections : []}
          info={info}
          onSec={(section) => {
            onSec?.(section);
            setSearch("");
          }}
          onItem={(item) => {
            onItem(item);
            setSearch("");
          }}
        />
      )}
    </div>
  );
}

interface MatchesProps extends StockMatches, Pick<SectionItemSearchProps, "onItem" | "info"> {
  onSec: (section: string) => void;
}

function Matches({ sections, groups, count, info, onSec, onItem }: MatchesProps) {
  const shown = groups.reduce((sum, { items }) => sum + items.length, 0);
  if (sections.length + shown === 0) return <p className="tx-soft">مفيش قسم ولا صنف بالاسم ده.</p>;
  return (
    <>
      <div className="tx-suggest">
        {sections.length > 0 && (
          <ul>
            {sections.map((section) => (
              <Suggestion
                key={section.name}
                section={section.name}
                name={section.name}
                info={`قسم · ${section.count} صنف`}
                onClick={() => onSec(section.name)}
              />
            ))}
          </ul>
        )}
        {groups.map((group) => (
          <div key={group.section}>
            <h4>
              القسم: <SectionName name={group.section} />
            </h4>
            <ul>
              {group.items.map((item) => (
                <Suggestion
                  key={item.id}
                  name={item.name}
                  info={info ? info(item) : item.unit}
                  onClick={() => onItem(item)}
                />
              ))}
            </ul>
          </div>
        ))}
      </div>
      {count > shown && <p className="tx-soft">{`فيه ${count} نتيجة. كمّل كتابة عشان تضيّق.`}</p>}
    </>
  );
}
