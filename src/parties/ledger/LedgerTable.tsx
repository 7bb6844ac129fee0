import { memo, type ReactNode, useMemo } from "react";

import { BalanceBadge } from "../../core/forms/BalanceBadge.tsx";
import { TimestampLabel } from "../../core/forms/TimestampLabel.tsx";
import { TypedText } from "../../core/forms/TypedText.tsx";
import { numberTitle } from "../../core/language/language.ts";
import type { Party } from "../../core/records/party.ts";
import { ledgerWithBalances } from "../../core/values/balances.ts";
import { formatQuantity, formatSigned } from "../../core/values/numbers.ts";
import { type ShownDate, useShownDate } from "../../core/values/useToday.ts";
import { type LongColumn, LongTable } from "../../kit/LongTable.tsx";

interface LedgerTableProps {
  party: Party;
  /** Shows so many lines from the end alone. */
  last: number | undefined;
  /** The line with the panel below it. */
  openId: string;
  panel: ReactNode;
  /** Keep it the same between drawings. */
  onOpen: ((line: { id: string }) => void) | undefined;
}

type Line = ReturnType<typeof ledgerWithBalances>[number];

/** The account line by line in stored order, each with what it left. */
export const LedgerTable = memo(function LedgerTable(props: LedgerTableProps) {
  const { party, last, openId, panel, onOpen } = props;
  const { cur } = party;
  const lines = useMemo(() => ledgerWithBalances(party), [party]);
  const hasGoods = useMemo(() => party.e.some(({ qi, qo }) => qi || qo), [party]);
  const dateOf = useShownDate();
  const columns = useMemo(() => ledgerColumns(cur, hasGoods, dateOf), [cur, hasGoods, dateOf]);
  return (
    <LongTable
      label="كشف الحساب"
      className={hasGoods ? "is-ledger is-goods" : "is-ledger"}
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
const sum = (amount: number) => amount !== 0 && formatSigned(amount);
const quantity = (amount: number) => amount !== 0 && formatQuantity(amount);

const goodsColumns: LongColumn<Line>[] = [
  {
    title: "وارد",
    label: "بضائع وارد",
    kind: "qty",
    width: "0.7fr",
    cell: ({ qi }) => quantity(qi),
  },
  {
    title: "صادر",
    label: "بضائع صادر",
    kind: "qty",
    width: "0.7fr",
    cell: ({ qo }) => quantity(qo),
  },
  { title: "السعر", kind: "price", width: "0.7fr", cell: ({ p }) => p !== 0 && p },
];

const ledgerColumns = (cur: string, hasGoods: boolean, dateOf: ShownDate): LongColumn<Line>[] => [
  { title: numberTitle, kind: "no", width: "64px", cell: (_, index) => index + 1 },
  { title: "التاريخ", kind: "date", width: "112px", cell: (line) => dateOf(line) || "-" },
  {
    title: "البيان",
    kind: "text",
    width: "minmax(0, 2.4fr)",
    cell: ({ t }) => <TypedText text={t} />,
    note: ({ ts }) => <TimestampLabel ts={ts} />,
  },
  ...(hasGoods ? goodsColumns : []),
  { title: "مدين", kind: "key", width: "minmax(0, 1fr)", cell: ({ db }) => sum(db) },
  { title: "دائن", kind: "key", width: "minmax(0, 1fr)", cell: ({ cr }) => sum(cr) },
  {
    title: "الرصيد",
    kind: "bal",
    width: "minmax(0, 1.6fr)",
    cell: ({ bal }) => <BalanceBadge v={bal} cur={cur} />,
  },
];
