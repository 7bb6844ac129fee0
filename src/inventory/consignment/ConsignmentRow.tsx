import { memo } from "react";

import { madeOn } from "../../core/language/dayTexts.ts";
import type { ConsignmentItem, ConsignmentState } from "../../core/records/followUp.ts";
import { formatQuantity } from "../../core/values/numbers.ts";
import { DeleteFollowUp } from "../DeleteFollowUp.tsx";
import { StateLine, type StateOption } from "../StateLine.tsx";

const stateOptions: readonly StateOption<ConsignmentState>[] = [
  { value: "عنده", tone: "o" },
  { value: "اتباع", tone: "g" },
  { value: "رجع", tone: "p" },
];

interface ConsignmentRowProps {
  record: ConsignmentItem;
  onState: (id: string, state: ConsignmentState) => void;
  onDelete: (record: ConsignmentItem, reason: string) => void;
}

export const ConsignmentRow = memo(function ConsignmentRow(props: ConsignmentRowProps) {
  const { record, onState, onDelete } = props;
  const { id, at, who, item, qty, st } = record;
  return (
    <article className="tx-order-card">
      <header>
        <b data-nolang="1">{who}</b>
        <small>{madeOn(at)}</small>
      </header>
      <bdi data-nolang="1">
        {`${item} × `}
        <bdi className="tx-n">{formatQuantity(qty)}</bdi>
      </bdi>
      <footer>
        <StateLine
          label="الحالة"
          states={stateOptions}
          value={st}
          onChange={(state) => onState(id, state)}
        />
        <DeleteFollowUp onDelete={(reason) => onDelete(record, reason)} />
      </footer>
    </article>
  );
});
