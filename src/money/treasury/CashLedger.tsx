import { memo, type ReactNode, useMemo } from "react";

import { numberTitle } from "../../core/language/language.ts";
import { formatSigned } from "../../core/values/numbers.ts";
import { useShownDate } from "../../core/values/useToday.ts";
import { classes } from "../../kit/classes.ts";
import { type LongColumn, LongTable } from "../../kit/LongTable.tsx";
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
  /** Shows so many lines from the end alone. */
  last?: number | undefined;
  /** What stands in the text's cell. Keep it the same between drawings: a long box is drawn block by block. */
  text: (line: BoxLine) => ReactNode;
  /** That cell holds a button: it answers wherever the line is pressed. */
  hasButtons?: boolean;
  /** The line is pressed. */
  onOpen?: ((line: BoxLine) => void) | undefined;
  /** The line with the panel below it. */
  openId?: string | undefined;
  panel?: ReactNode;
}

/** The entries of a box in stored order, each with what it left. */
export const CashLedger = memo(function CashLedger(props: CashLedgerProps) {
  const { label, lines, textTitle, unit, numbered, last, text, onOpen, openId, panel, hasButtons } =
    props;
  const dateOf = useShownDate();
  const columns = useMemo<LongColumn<BoxLine>[]>(() => {
    const number: LongColumn<BoxLine> = {
      title: numberTitle,
      kind: "no",
      width: "64px",
      cell: ({ index }) => index + 1,
    };
    return [
      ...(numbered ? [number] : []),
      {
        title: "التاريخ",
        kind: "date",
        width: "112px",
        cell: ({ entry }) => dateOf(entry) || "-",
      },
      { title: textTitle, kind: "text", width: "minmax(0, 2fr)", cell: text },
      { title: "وارد", kind: "key", width: "minmax(0, 1fr)", cell: ({ entry }) => sum(entry.inn) },
      { title: "صادر", kind: "key", width: "minmax(0, 1fr)", cell: ({ entry }) => sum(entry.out) },
      {
        title: "الرصيد",
        kind: "bal",
        width: "minmax(0, 1.4fr)",
        cell: ({ balance }) => <BoxSum amount={balance} unit={unit} />,
      },
    ];
  }, [numbered, textTitle, text, unit, dateOf]);
  return (
    <LongTable
      label={label}
      className="is-ledger"
      columns={columns}
      items={lines}
      keyOf={lineId}
      rowClass={hasButtons ? pressedMarkOf : markOf}
      last={last}
      onOpen={onOpen}
      openKey={openId}
      panel={panel}
    />
  );
});

const sum = (amount: number) => amount !== 0 && formatSigned(amount);
const lineId = ({ entry }: BoxLine) => entry.id;
const markOf = ({ entry }: BoxLine) => (entry.hl ? "is-edited" : undefined);
const pressedMarkOf = (line: BoxLine) => classes("is-open", markOf(line));
