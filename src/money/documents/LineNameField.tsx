import { type KeyboardEvent, useEffect, useMemo, useState } from "react";

import { prepareStockSearch } from "../../core/pickers/stockSearch.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { prepareFigures } from "../../core/values/prepareFigures.ts";
import { itemStock } from "../../core/values/stock.ts";
import { nameKey } from "../../core/values/textKeys.ts";
import { InStock } from "../InStock.tsx";
import { lineChoices } from "./lineChoices.ts";

interface LineNameFieldProps {
  id: string;
  label: string;
  value: string;
  items: readonly StockItem[];
  onType: (text: string) => void;
  /** An item was chosen, or the name is right as typed. */
  onDone: (item?: StockItem) => void;
  /** Enter in the empty field: there are no more lines. */
  onSkip: () => void;
  onLeave: () => void;
  autoFocus?: boolean | undefined;
}

/** The name of a line's item with the stock items that fit it. Arrows mark one of them, Enter or Tab takes it. */
export function LineNameField(props: LineNameFieldProps) {
  const { id, label, value, items, onType, onDone, onSkip, onLeave, autoFocus } = props;
  const [isOpen, setIsOpen] = useState(false);
  const [marked, setMarked] = useState(0);
  useEffect(() => prepareStockSearch(items), [items]);
  useEffect(() => prepareFigures(items, nameKey), [items]);
  const choices = useMemo(() => (isOpen ? lineChoices(items, value) : []), [isOpen, items, value]);

  const onKeyDown = (event: KeyboardEvent) => {
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    if (step && choices.length > 0) {
      event.preventDefault();
      setMarked((marked + step + choices.length) % choices.length);
    } else if (event.key === "Escape" && isOpen) {
      event.stopPropagation();
      setIsOpen(false);
    } else if (event.key === "Enter" || (event.key === "Tab" && !event.shiftKey && value.trim())) {
      event.preventDefault();
      if (value.trim()) onDone(choices[marked]);
      else onSkip();
    }
  };
  return (
    <div className="tx-combo">
      <input
        id={id}
        className="tx-input"
        aria-label={label}
        autoComplete="off"
        enterKeyHint="next"
        placeholder="اكتب أول حرف من الصنف"
        autoFocus={autoFocus}
        value={value}
        onChange={(event) => {
          onType(event.target.value);
          setIsOpen(true);
          setMarked(0);
        }}
        onKeyDown={onKeyDown}
        onBlur={onLeave}
      />
      {choices.length > 0 && (
        <div className="tx-suggest">
          <ul>
            {choices.map((item, place) => (
              <li key={item?.id ?? ""}>
                <button
                  type="button"
                  tabIndex={-1}
                  aria-pressed={place === marked}
                  // The field keeps the focus, else the list would be gone before the click.
                  onMouseDown={(event) => event.preventDefault()}
                  onClick={() => onDone(item)}
                >
                  <Choice item={item} typed={value} />
                </button>
              </li>
            ))}
          </ul>
          <output className="tx-sr">
            <Choice item={choices[marked]} typed={value} />
          </output>
        </div>
      )}
    </div>
  );
}

const Choice = ({ item, typed }: { item: StockItem | undefined; typed: string }) => (
  <>
    <b data-nolang="1">{item?.name ?? typed.trim()}</b>
    <small>{item ? <InStock stock={itemStock(item)} unit={item.unit} /> : "صنف جديد"}</small>
  </>
);
