import { type CSSProperties, memo } from "react";

import { Code128Barcode } from "../../core/barcodes/Code128Barcode.tsx";
import type { StockItem } from "../../core/records/stock.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { useNearScreen } from "../../kit/useNearScreen.ts";

interface LabelSheetProps {
  labels: readonly StockItem[];
  columns: number;
  hasPrice: boolean;
}

/** Fills whole rows of two, three and four columns. */
const blockSize = 48;

/** The labels as they are printed. 2,000 of them hold 100,000 bars: those far from the screen wait for the printer. */
export const LabelSheet = memo(function LabelSheet({ labels, columns, hasPrice }: LabelSheetProps) {
  const starts = Array.from(
    { length: Math.ceil(labels.length / blockSize) },
    (_, block) => block * blockSize,
  );
  return (
    <div className="pay-sheet tx-labels" data-nolang="1">
      {starts.map((start) => (
        <LabelBlock
          key={start}
          isFirst={start === 0}
          labels={labels.slice(start, start + blockSize)}
          columns={columns}
          hasPrice={hasPrice}
        />
      ))}
    </div>
  );
});

function LabelBlock({
  isFirst,
  labels,
  columns,
  hasPrice,
}: LabelSheetProps & { isFirst: boolean }) {
  const [isNear, element] = useNearScreen<HTMLDivElement>(isFirst);
  const style = { "--across": columns, "--rows": Math.ceil(labels.length / columns) };
  return (
    <div ref={element} className={isNear ? undefined : "is-waiting"} style={style as CSSProperties}>
      {isNear && labels.map((item, place) => <Label key={place} item={item} hasPrice={hasPrice} />)}
    </div>
  );
}

const Label = memo(function Label({ item, hasPrice }: { item: StockItem; hasPrice: boolean }) {
  const { name, bc = "", sp } = item;
  return (
    <div className="tx-label">
      <b>{name}</b>
      <Code128Barcode text={bc} />
      <small>{bc}</small>
      {hasPrice && sp ? <strong>{formatMoney(sp)}</strong> : null}
    </div>
  );
});
