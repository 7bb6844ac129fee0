import { memo, useCallback, useMemo } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { DeleteReasonPrompt } from "../../core/forms/DeleteReasonPrompt.tsx";
import { TimestampLabel } from "../../core/forms/TimestampLabel.tsx";
import { isEnglishUi } from "../../core/language/language.ts";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { movesWithBalances } from "../../core/values/stock.ts";
import { classes } from "../../kit/classes.ts";
import { LongTable } from "../../kit/LongTable.tsx";
import { Quantity } from "../Quantity.tsx";
import { warehouseName } from "../warehouses/warehouseSummary.ts";

interface MoveTableProps extends MoveActions {
  item: StockItem;
  whs: readonly Warehouse[];
  /** Stands marked while its editor is open below. */
  editingId: string;
  /** Asks for the reason of its deletion. */
  deletingId: string;
}

/** Keep them the same between drawings: a long history is drawn block by block. */
interface MoveActions {
  onEdit: (moveId: string) => void;
  /** Asks before it deletes; "" takes the question back. */
  onAskDelete: (moveId: string) => void;
  onDelete: (moveId: string, reason: string) => void;
}

type Line = ReturnType<typeof movesWithBalances>[number];

/** What came in and went out, in stored order, each with what it left. */
export const MoveTable = memo(function MoveTable(props: MoveTableProps) {
  const { item, whs, editingId, deletingId, onEdit, onAskDelete, onDelete } = props;
  const { unit } = item;
  const lines = useMemo(() => movesWithBalances(item), [item]);
  const row = useCallback(
    (line: Line, index: number) => (
      <MoveLines
        key={line.id}
        number={index + 1}
        line={line}
        place={line.w && warehouseName(whs, line.w)}
        unit={unit}
        isEdited={line.id === editingId}
        isAsking={line.id === deletingId}
        {...{ onEdit, onAskDelete, onDelete }}
      />
    ),
    [whs, unit, editingId, deletingId, onEdit, onAskDelete, onDelete],
  );
  return (
    <LongTable
      label="حركات الصنف"
      className="is-moves"
      columns="32px 100px minmax(0, 2.2fr) minmax(72px, 0.7fr) minmax(72px, 0.7fr) minmax(0, 1.3fr) 60px"
      head={
        <>
          {/* Alone, this letter is also the afternoon's. */}
          <th scope="col" data-nolang="1">
            {isEnglishUi ? "No." : "م"}
          </th>
          <th scope="col" className="is-sum">
            التاريخ
          </th>
          <th scope="col">البيان</th>
          <th scope="col" className="is-sum">
            وارد
          </th>
          <th scope="col" className="is-sum">
            صادر
          </th>
          <th scope="col" className="is-sum">
            الرصيد
          </th>
          <th scope="col" aria-label="إجراءات" />
        </>
      }
      items={lines}
      row={row}
    />
  );
});

interface MoveLinesProps extends MoveActions {
  number: number;
  line: Line;
  /** The name of its warehouse, unless it is the main one. */
  place: string | undefined;
  unit: string;
  isEdited: boolean;
  isAsking: boolean;
}

function MoveLines(props: MoveLinesProps) {
  const { number, line, place, unit, isEdited, isAsking, onEdit, onAskDelete, onDelete } = props;
  const { id, d, t, ts, qi, qo, s } = line;
  return (
    <>
      <tr className={isEdited ? "is-edited" : undefined}>
        <td className="is-no tx-soft">{number}</td>
        <td className="is-sum is-date" data-l="التاريخ">
          <bdi className="tx-n">{d || "-"}</bdi>
        </td>
        <td className="is-text">
          <button type="button" className="tx-textbtn" data-nolang="1" onClick={() => onEdit(id)}>
            {place ? `${t} • ${place}` : t}
          </button>
          <TimestampLabel ts={ts} />
        </td>
        <Moved label="وارد" quantity={qi} isKey />
        <Moved label="صادر" quantity={qo} isKey={qi === 0} />
        <td className="is-sum is-bal" data-l="الرصيد">
          <Quantity value={s} unit={unit} />
        </td>
        <td className="is-act">
          <Button variant="ghost" compact className="tx-is-out" onClick={() => onAskDelete(id)}>
            حذف
          </Button>
        </td>
      </tr>
      {isAsking && (
        <tr className="is-asking">
          <td colSpan={7}>
            <DeleteReasonPrompt
              onOk={(reason) => onDelete(id, reason)}
              onNo={() => onAskDelete("")}
            />
          </td>
        </tr>
      )}
    </>
  );
}

/** A blank cell stays wholly empty, so that a card on the phone can leave it out. */
const Moved = (props: { label: string; quantity: number; isKey: boolean }) => (
  <td className={classes("is-sum", props.isKey && "is-key")} data-l={props.label}>
    {props.quantity !== 0 && <bdi className="tx-n">{formatMoney(props.quantity)}</bdi>}
  </td>
);
