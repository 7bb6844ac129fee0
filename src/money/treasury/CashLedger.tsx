import { type CSSProperties, memo, type ReactNode, useMemo } from "react";

import { formatMoney } from "../../core/values/numbers.ts";
import { inBlocks } from "../../kit/blocks.ts";
import { classes } from "../../kit/classes.ts";
import { useNearScreen } from "../../kit/useNearScreen.ts";
import { BoxSum } from "./BoxSum.tsx";
import type { BoxLine } from "./cashBoxes.ts";

interface CashLedgerProps {
  label: string;
  lines: readonly BoxLine[];
  /** What the descriptions are called here. */
  textTitle: string;
  /** Currency symbol beside each balance. */
  unit?: string | undefined;
  /** Numbers the lines from 1. */
  numbered?: boolean | undefined;
  /** What stands in the text's cell. Keep it the same between drawings: a long box is drawn block by block. */
  text: (line: BoxLine) => ReactNode;
  /** Buttons at the end of a line. */
  actions?: ((line: BoxLine) => ReactNode) | undefined;
  /** Stands below the line with this id, over its whole width. */
  openId?: string | undefined;
  openPanel?: ReactNode;
}

/** The entries of a box in stored order, each with what it left. */
export const CashLedger = memo(function CashLedger(props: CashLedgerProps) {
  const { label, lines, openId = "", openPanel, ...shared } = props;
  const { textTitle, numbered, actions } = shared;
  const blocks = useMemo(() => inBlocks(lines), [lines]);
  const columns = [
    numbered && "64px",
    "112px minmax(0, 2fr) repeat(2, minmax(0, 1fr)) minmax(0, 1.4fr)",
    actions && "72px",
  ].filter(Boolean);
  return (
    <table
      className={classes("tx-table is-ledger", blocks.length > 1 && "is-long")}
      aria-label={label}
      style={{ "--columns": columns.join(" ") } as CSSProperties}
    >
      <thead>
        <tr>
          {numbered && <th scope="col">م</th>}
          <th scope="col" className="is-sum">
            التاريخ
          </th>
          <th scope="col">{textTitle}</th>
          <th scope="col" className="is-sum">
            وارد
          </th>
          <th scope="col" className="is-sum">
            صادر
          </th>
          <th scope="col" className="is-sum">
            الرصيد
          </th>
          {actions && <th scope="col" aria-label="إجراءات" />}
        </tr>
      </thead>
      {blocks.map(({ start, items }) => {
        const isOpen = openId !== "" && items.some(({ entry }) => entry.id === openId);
        return (
          <Block
            key={start}
            lines={items}
            isFirst={start === 0}
            openId={isOpen ? openId : ""}
            openPanel={isOpen && openPanel}
            {...shared}
          />
        );
      })}
    </table>
  );
});

interface BlockProps extends Omit<CashLedgerProps, "label"> {
  isFirst: boolean;
}

const Block = memo(
  function Block({ lines, isFirst, ...shared }: BlockProps) {
    const [isNear, element] = useNearScreen<HTMLTableSectionElement>(isFirst);
    return (
      <tbody
        ref={element}
        className={isNear ? undefined : "is-waiting"}
        style={{ "--rows": lines.length } as CSSProperties}
      >
        {isNear && lines.map((line) => <Line key={line.entry.id} line={line} {...shared} />)}
      </tbody>
    );
  },
  ({ lines: before, ...old }, { lines: after, ...next }) =>
    before.length === after.length &&
    before.every((line, index) => isSameLine(line, after[index])) &&
    (Object.keys(next) as (keyof typeof next)[]).every((key) => next[key] === old[key]),
);

/** A new entry gives the whole box new lines. */
const isSameLine = (before: BoxLine, after: BoxLine | undefined) =>
  before.entry === after?.entry && before.balance === after.balance && before.index === after.index;

type LineProps = Omit<BlockProps, "lines" | "isFirst"> & { line: BoxLine };

function Line({ line, unit, numbered, text, actions, openId, openPanel }: LineProps) {
  const { entry, index, balance } = line;
  // On a phone one sum heads the card: of a line with both, the other stands below.
  const hasBoth = entry.inn !== 0 && entry.out !== 0;
  return (
    <>
      <tr className={entry.hl ? "is-edited" : undefined}>
        {numbered && <td className="is-no tx-soft">{index + 1}</td>}
        <Cell label="التاريخ" kind="is-date">
          {entry.d || "-"}
        </Cell>
        <td className="is-text">{text(line)}</td>
        <Cell label="وارد" kind="is-key">
          {entry.inn !== 0 && formatMoney(entry.inn)}
        </Cell>
        <Cell label="صادر" kind={hasBoth ? "" : "is-key"}>
          {entry.out !== 0 && formatMoney(entry.out)}
        </Cell>
        <td className="is-sum is-bal" data-l="الرصيد">
          <BoxSum amount={balance} unit={unit} />
        </td>
        {actions && <td className="is-act">{actions(line)}</td>}
      </tr>
      {entry.id === openId && (
        <tr className="is-asking">
          <td colSpan={numbered ? 7 : 6}>{openPanel}</td>
        </tr>
      )}
    </>
  );
}

/** A blank one stays wholly empty, so that a card on the phone can leave it out. */
const Cell = ({ label, kind, children }: { label: string; kind: string; children: ReactNode }) => (
  <td className={classes("is-sum", kind)} data-l={label}>
    {children && <bdi className="tx-n">{children}</bdi>}
  </td>
);
