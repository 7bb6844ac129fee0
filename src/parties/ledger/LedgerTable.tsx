import { type CSSProperties, memo, type ReactNode, useMemo } from "react";

import { BalanceBadge } from "../../core/forms/BalanceBadge.tsx";
import { Button } from "../../core/forms/Button.tsx";
import { DeleteReasonPrompt } from "../../core/forms/DeleteReasonPrompt.tsx";
import { TimestampLabel } from "../../core/forms/TimestampLabel.tsx";
import { isEnglishUi } from "../../core/language/language.ts";
import type { Party } from "../../core/records/party.ts";
import { ledgerWithBalances } from "../../core/values/balances.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { inBlocks } from "../../kit/blocks.ts";
import { classes } from "../../kit/classes.ts";
import { useNearScreen } from "../../kit/useNearScreen.ts";

interface LedgerTableProps extends EntryActions {
  party: Party;
  /** Stands marked while its editor is open below. */
  editingId: string;
  /** Asks for the reason of its deletion. */
  deletingId: string;
}

/** Keep them the same between drawings: a long ledger is drawn block by block. */
export interface EntryActions {
  onEdit: (entryId: string) => void;
  /** Asks before it deletes; "" takes the question back. */
  onAskDelete: (entryId: string) => void;
  onDelete: (entryId: string, reason: string) => void;
}

type Line = ReturnType<typeof ledgerWithBalances>[number];

/** The account line by line in stored order, each with what it left. */
export const LedgerTable = memo(function LedgerTable(props: LedgerTableProps) {
  const { party, editingId, deletingId, ...actions } = props;
  const blocks = useMemo(() => inBlocks(ledgerWithBalances(party)), [party]);
  const hasGoods = useMemo(() => party.e.some(({ qi, qo }) => qi || qo), [party]);
  const isIn = (id: string, lines: readonly Line[]) =>
    id && lines.some((line) => line.id === id) ? id : "";
  return (
    <table
      className={classes(
        "tx-table is-ledger",
        hasGoods && "is-goods",
        blocks.length > 1 && "is-long",
      )}
      aria-label="كشف الحساب"
    >
      <thead>
        <tr>
          {/* Alone, this letter is also the afternoon's. */}
          <th scope="col" data-nolang="1">
            {isEnglishUi ? "No." : "م"}
          </th>
          <th scope="col" className="is-sum">
            التاريخ
          </th>
          <th scope="col">البيان</th>
          {hasGoods && (
            <>
              <th scope="col" className="is-sum">
                وارد
              </th>
              <th scope="col" className="is-sum">
                صادر
              </th>
              <th scope="col" className="is-sum">
                السعر
              </th>
            </>
          )}
          <th scope="col" className="is-sum">
            مدين
          </th>
          <th scope="col" className="is-sum">
            دائن
          </th>
          <th scope="col" className="is-sum">
            الرصيد
          </th>
          <th scope="col" aria-label="إجراءات" />
        </tr>
      </thead>
      {blocks.map(({ start, items }) => (
        <LedgerBlock
          key={start}
          start={start}
          lines={items}
          cur={party.cur}
          hasGoods={hasGoods}
          editingId={isIn(editingId, items)}
          deletingId={isIn(deletingId, items)}
          {...actions}
        />
      ))}
    </table>
  );
});

interface LedgerBlockProps extends EntryActions {
  start: number;
  lines: readonly Line[];
  cur: string;
  hasGoods: boolean;
  editingId: string;
  deletingId: string;
}

const LedgerBlock = memo(function LedgerBlock(props: LedgerBlockProps) {
  const { start, lines, cur, hasGoods, editingId, deletingId, ...actions } = props;
  const [isNear, element] = useNearScreen<HTMLTableSectionElement>(start === 0);
  return (
    <tbody
      ref={element}
      className={isNear ? undefined : "is-waiting"}
      style={{ "--rows": lines.length } as CSSProperties}
    >
      {isNear &&
        lines.map((line, index) => (
          <LedgerLine
            key={line.id}
            number={start + index + 1}
            line={line}
            cur={cur}
            hasGoods={hasGoods}
            isEdited={line.id === editingId}
            isAsking={line.id === deletingId}
            {...actions}
          />
        ))}
    </tbody>
  );
});

interface LedgerLineProps extends EntryActions {
  number: number;
  line: Line;
  cur: string;
  hasGoods: boolean;
  isEdited: boolean;
  isAsking: boolean;
}

function LedgerLine(props: LedgerLineProps) {
  const { number, line, cur, hasGoods, isEdited, isAsking, onEdit, onAskDelete, onDelete } = props;
  const { id, d, t, ts, qi, qo, p, db, cr, bal } = line;
  return (
    <>
      <tr className={isEdited ? "is-edited" : undefined}>
        <td className="is-no tx-soft">{number}</td>
        <Cell className="is-date" label="التاريخ">
          {d || "-"}
        </Cell>
        <td className="is-text">
          <button type="button" className="tx-textbtn" data-nolang="1" onClick={() => onEdit(id)}>
            {t}
          </button>
          <TimestampLabel ts={ts} />
        </td>
        {hasGoods && (
          <>
            <Cell className="is-qty" label="بضائع وارد">
              {qi !== 0 && formatMoney(qi)}
            </Cell>
            <Cell className="is-qty" label="بضائع صادر">
              {qo !== 0 && formatMoney(qo)}
            </Cell>
            <Cell className="is-price" label="السعر">
              {p !== 0 && p}
            </Cell>
          </>
        )}
        <Cell className="is-key" label="مدين">
          {db !== 0 && formatMoney(db)}
        </Cell>
        <Cell className={db === 0 ? "is-key" : ""} label="دائن">
          {cr !== 0 && formatMoney(cr)}
        </Cell>
        <td className="is-sum is-bal" data-l="الرصيد">
          <BalanceBadge v={bal} cur={cur} />
        </td>
        <td className="is-act">
          {!isAsking && (
            <>
              <Button variant="ghost" compact onClick={() => onEdit(id)}>
                تعديل
              </Button>
              <Button variant="ghost" compact className="tx-is-out" onClick={() => onAskDelete(id)}>
                حذف
              </Button>
            </>
          )}
        </td>
      </tr>
      {isAsking && (
        <tr className="is-asking">
          <td colSpan={hasGoods ? 10 : 7}>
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

/** A blank one stays wholly empty, so that a card on the phone can leave it out. */
function Cell({
  label,
  className,
  children,
}: {
  label: string;
  className?: string;
  children: ReactNode;
}) {
  return (
    <td
      className={classes("is-sum", Boolean(children) && className)}
      data-l={children ? label : undefined}
    >
      {children && <bdi className="tx-n">{children}</bdi>}
    </td>
  );
}
