import { useMemo, useState } from "react";

import { TypedText } from "../../core/forms/TypedText.tsx";
import { numberTitle } from "../../core/language/language.ts";
import { formatQuantity, formatSigned } from "../../core/values/numbers.ts";
import { inBlocks } from "../../kit/blocks.ts";
import { Chips } from "../../kit/Chips.tsx";
import { type LongColumn, LongTable } from "../../kit/LongTable.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { type RowKind, rowsOfKind, type Statement } from "./buildStatement.ts";

const kinds: readonly { value: RowKind; label: string }[] = [
  { value: "all", label: "كل الحركات" },
  { value: "db", label: "مدين" },
  { value: "cr", label: "دائن" },
  { value: "gd", label: "بضاعة" },
];

interface StatementTableProps {
  statement: Statement;
  /** Another branch begins at its first page. */
  branch: string;
}

/** On screen one page of fifty rows; on paper all of them. */
export function StatementTable({ statement, branch }: StatementTableProps) {
  const { opening, rows, debit, credit, last } = statement;
  const [kind, setKind] = useState<RowKind>("all");
  const [wanted, setWanted] = useState({ page: 0, branch });
  const listed = useMemo(() => rowsOfKind(rows, kind), [rows, kind]);
  const pageCount = inBlocks(listed).length;
  const lastPage = Math.max(pageCount - 1, 0);
  const page = wanted.branch === branch ? Math.min(wanted.page, lastPage) : 0;
  const showPage = (next: number) => setWanted({ page: next, branch });
  return (
    <>
      <div className="ac-noprint">
        <Chips
          label="نوع الحركة"
          value={kind}
          onChange={(next) => {
            setKind(next);
            showPage(0);
          }}
          options={kinds}
        />
      </div>
      <LongTable
        label="حركات الكشف"
        className="is-statement"
        columns={columns}
        items={listed}
        keyOf={rowId}
        page={page}
        top={
          opening === null
            ? undefined
            : ["", "", "رصيد أول الفترة", "", "", "", "", "", balance(opening)]
        }
        foot={["", "", "الإجمالي", sum(debit), sum(credit), "", "", "", balance(last)]}
      />
      {lastPage > 0 && (
        <nav className="tx-pager ac-noprint" aria-label="صفحات الكشف">
          <Turn label="الأولى" sign="«" to={0} page={page} onPage={showPage} />
          <Turn label="السابقة" sign="‹" to={Math.max(page - 1, 0)} page={page} onPage={showPage} />
          <span>{`صفحة ${page + 1} من ${pageCount}`}</span>
          <Turn
            label="التالية"
            sign="›"
            to={Math.min(page + 1, lastPage)}
            page={page}
            onPage={showPage}
          />
          <Turn label="الأخيرة" sign="»" to={lastPage} page={page} onPage={showPage} />
        </nav>
      )}
    </>
  );
}

interface TurnProps {
  label: string;
  sign: string;
  to: number;
  page: number;
  onPage: (page: number) => void;
}

const Turn = ({ label, sign, to, page, onPage }: TurnProps) => (
  <PlainButton
    variant="secondary"
    compact
    aria-label={label}
    disabled={to === page}
    onClick={() => onPage(to)}
  >
    {sign}
  </PlainButton>
);

type Listed = ReturnType<typeof rowsOfKind>[number];

const rowId = ({ row }: Listed) => row.id;
const sum = (amount: number) => (amount ? formatSigned(amount) : "-");
const quantity = (amount: number) => (amount ? formatQuantity(amount) : "-");
const balance = (amount: number) => (
  <bdi className={amount < 0 ? "tx-n tx-is-out" : "tx-n"}>{formatSigned(amount)}</bdi>
);

const columns: LongColumn<Listed>[] = [
  { title: numberTitle, kind: "no", cell: ({ number }) => number },
  { title: "تاريخ", kind: "date", cell: ({ row }) => row.d },
  {
    title: "البيان",
    kind: "text",
    cell: ({ row }) => (
      <bdi>
        <TypedText text={row.t} />
      </bdi>
    ),
  },
  { title: "مدين", kind: "key", cell: ({ row }) => sum(row.db) },
  { title: "دائن", kind: "key", cell: ({ row }) => sum(row.cr) },
  { title: "بضائع وارد", kind: "qty", cell: ({ row }) => quantity(row.qi) },
  { title: "بضائع صادر", kind: "qty", cell: ({ row }) => quantity(row.qo) },
  { title: "السعر", kind: "price", cell: ({ row }) => row.p || "-" },
  { title: "رصيد", kind: "bal", cell: ({ row }) => balance(row.bal) },
];
