import { memo } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { ItemNameField } from "../../core/pickers/ItemNameField.tsx";
import type { StockItem } from "../../core/records/stock.ts";
import { isUnclearNumber, unclearNumberText } from "../../kit/unclearNumber.ts";
import { Note } from "../Note.tsx";
import {
  bestStockMatch,
  computedTotal,
  hasUnclearNumber,
  isWronglyAdded,
  nameClass,
} from "./captureLines.ts";
import type { KeyedLine } from "./CaptureReview.tsx";

interface PaperLineProps {
  line: KeyedLine;
  /** Counted from 1. */
  number: number;
  inv: readonly StockItem[];
  stockNames: readonly string[];
  /** Changes the newest lines; nothing takes the line away. */
  onChange: (key: number, change: (line: KeyedLine) => KeyedLine | undefined) => void;
}

const amounts = [
  { field: "q", label: "الكمية", sign: "×" },
  { field: "p", label: "السعر", sign: "=" },
  { field: "t", label: "الإجمالي", sign: "" },
] as const;

/** A line as it stands on the paper: name, then quantity × price = total. */
export const PaperLine = memo(function PaperLine(props: PaperLineProps) {
  const { line, number, inv, stockNames, onChange } = props;
  const { key } = line;
  const change = (fields: Partial<KeyedLine>) => onChange(key, (now) => ({ ...now, ...fields }));
  return (
    <li>
      <div className="tx-read-name">
        <ItemNameField
          label={`الصنف ${number}`}
          value={line.n}
          extra={stockNames}
          onChange={(n) => change({ n })}
        />
        <Button
          variant="ghost"
          compact
          needs="delete"
          aria-label="حذف البند"
          title="حذف البند"
          onClick={() => onChange(key, () => undefined)}
        >
          <Glyph n="bin" />
        </Button>
      </div>
      <div className="tx-read-sum">
        {amounts.map(({ field, label, sign }) => (
          <span key={field}>
            <label>
              <span>{`${label} ${number}`}</span>
              <input
                className="tx-input is-num"
                dir="ltr"
                inputMode="decimal"
                autoComplete="off"
                aria-invalid={isUnclearNumber(line[field]) || undefined}
                value={line[field]}
                onChange={({ target }) => change({ [field]: target.value })}
              />
            </label>
            {sign && <i aria-hidden="true">{sign}</i>}
          </span>
        ))}
      </div>
      {hasUnclearNumber(line) && <Note isWarning>{unclearNumberText}</Note>}
      <NameNote line={line} inv={inv} onName={(n) => change({ n })} />
      {isWronglyAdded(line) && (
        <Note isWarning>
          {"الكمية × السعر مش بيساوي الإجمالي. راجع الأرقام. "}
          <button
            type="button"
            className="tx-link"
            onClick={() => change({ t: computedTotal(line) })}
          >
            احسب الإجمالي
          </button>
        </Note>
      )}
    </li>
  );
});

interface NameNoteProps {
  line: KeyedLine;
  inv: readonly StockItem[];
  onName: (name: string) => void;
}

/** What the stock knows of the name. */
function NameNote({ line, inv, onName }: NameNoteProps) {
  if (!line.n.trim() || inv.length === 0) return null;
  const match = bestStockMatch(line.n, inv);
  const found = nameClass(line.n, match);
  if (found === "matched") return <Note isGood>مطابق لصنف في المخزن</Note>;
  if (!match || found === "new") return <Note>صنف جديد: مش موجود في المخزن بالاسم ده</Note>;
  const { name } = match.item;
  return (
    <Note>
      {"هل تقصد: "}
      <b data-nolang="1">{name}</b>
      {"؟ "}
      <button type="button" className="tx-link" onClick={() => onName(name)}>
        استخدم الاسم ده
      </button>
    </Note>
  );
}
