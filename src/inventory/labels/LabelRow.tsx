import { memo } from "react";

import { Glyph } from "../../core/icons/Glyph.tsx";
import type { StockItem } from "../../core/records/stock.ts";
import { limitLabels, readLabelCount } from "./labels.ts";

interface LabelRowProps {
  item: StockItem;
  count: number;
  onCount: (itemId: string, next: (count: number) => number) => void;
}

export const LabelRow = memo(function LabelRow({ item, count, onCount }: LabelRowProps) {
  const { id, name, bc } = item;
  return (
    <li>
      <div className="tx-row">
        <span className="tx-body" id={`label-${id}`}>
          <b data-nolang="1">{name}</b>
          <small>
            <bdi dir="ltr">{bc}</bdi>
          </small>
        </span>
        <span className="tx-step">
          <button
            type="button"
            aria-label="أنقص"
            disabled={count === 0}
            onClick={() => onCount(id, (now) => limitLabels(now - 1))}
          >
            <Glyph n="minus" s={20} />
          </button>
          <input
            className="tx-input is-num"
            aria-labelledby={`label-${id}`}
            inputMode="numeric"
            autoComplete="off"
            placeholder="0"
            value={count || ""}
            onChange={({ target }) => onCount(id, () => readLabelCount(target.value))}
          />
          <button
            type="button"
            aria-label="زوّد"
            onClick={() => onCount(id, (now) => limitLabels(now + 1))}
          >
            <Glyph n="plus" s={20} />
          </button>
        </span>
      </div>
    </li>
  );
});
