import { memo, type ReactNode, useMemo } from "react";

import { TimestampLabel } from "../../core/forms/TimestampLabel.tsx";
import { TypedText } from "../../core/forms/TypedText.tsx";
import { numberTitle } from "../../core/language/language.ts";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { formatQuantity } from "../../core/values/numbers.ts";
import { movesWithBalances } from "../../core/values/stock.ts";
import { type ShownDate, useShownDate } from "../../core/values/useToday.ts";
import { type LongColumn, LongTable } from "../../kit/LongTable.tsx";
import { Quantity } from "../Quantity.tsx";
import { warehouseName } from "../warehouses/warehouseSummary.ts";

interface MoveTableProps {
  item: StockItem;
  whs: readonly Warehouse[];
  /** Shows so many lines from the end alone. */
  last: number | undefined;
  /** The line with the panel below it. */
  openId: string;
  panel: ReactNode;
  /** Keep it the same between drawings. */
  onOpen: ((line: { id: string }) => void) | undefined;
}

type Line = ReturnType<typeof movesWithBalances>[number];

/** What came in and went out, in stored order, each with what it left. */
export const MoveTable = memo(function MoveTable(props: MoveTableProps) {
  const { item, whs, last, openId, panel, onOpen } = props;
  const { unit } = item;
  const lines = useMemo(() => movesWithBalances(item), [item]);
  const dateOf = useShownDate();
  const columns = useMemo(() => moveColumns(whs, unit, dateOf), [whs, unit, dateOf]);
  return (
    <LongTable
      label="حركات الصنف"
      className="is-moves"
      columns={columns}
      items={lines}
      keyOf={lineId}
      last={last}
      openKey={openId}
      panel={panel}
      onOpen={onOpen}
    />
  );
});

const lineId = ({ id }: Line) => id;
const moved = (quantity: number) => quantity !== 0 && formatQuantity(quantity);

const moveColumns = (
  whs: readonly Warehouse[],
  unit: string,
  dateOf: ShownDate,
): LongColumn<Line>[] => [
  { title: numberTitle, kind: "no", width: "40px", cell: (_, index) => index + 1 },
  { title: "التاريخ", kind: "date", width: "112px", cell: (line) => dateOf(line) || "-" },
  {
    title: "البيان",
    kind: "text",
    width: "minmax(0, 2.2fr)",
    cell: ({ t, w }) => <TypedText text={w ? `${t} • ${warehouseName(whs, w)}` : t} />,
    note: ({ ts }) => <TimestampLabel ts={ts} />,
  },
  { title: "وارد", kind: "key", width: "minmax(72px, 0.7fr)", cell: ({ qi }) => moved(qi) },
  { title: "صادر", kind: "key", width: "minmax(72px, 0.7fr)", cell: ({ qo }) => moved(qo) },
  {
    title: "الرصيد",
    kind: "bal",
    width: "minmax(0, 1.3fr)",
    cell: ({ s }) => <Quantity value={s} unit={unit} />,
  },
];
