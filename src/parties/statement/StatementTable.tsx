import { memo, type ReactNode, useMemo, useState } from "react";

import { isEnglishUi } from "../../core/language/language.ts";
import type { StatementRow } from "../../core/paper/statementModel.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { inBlocks } from "../../kit/blocks.ts";
import { Chips } from "../../kit/Chips.tsx";
import { classes } from "../../kit/classes.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { useNearScreen } from "../../kit/useNearScreen.ts";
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
  const pages = useMemo(() => inBlocks(rowsOfKind(rows, kind)), [rows, kind]);
  const lastPage = Math.max(pages.length - 1, 0);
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
      <table className="tx-table is-statement" aria-label="حركات الكشف">
        <thead>
          <tr>
            {/* Alone, this letter is also the afternoon's. */}
            <th scope="col" data-nolang="1">
              {isEnglishUi ? "No." : "م"}
            </th>
            <th scope="col" className="is-sum">
              تاريخ
            </th>
            <th scope="col">البيان</th>
            <th scope="col" className="is-sum">
              مدين
            </th>
            <th scope="col" className="is-sum">
              دائن
            </th>
            <th scope="col" className="is-sum">
              بضائع وارد
            </th>
            <th scope="col" className="is-sum">
              بضائع صادر
            </th>
            <th scope="col" className="is-sum">
              السعر
            </th>
            <th scope="col" className="is-sum">
              رصيد
            </th>
          </tr>
        </thead>
        {opening !== null && (
          <tbody className="is-total">
            <tr>
              <td colSpan={8} className="is-text">
                رصيد أول الفترة
              </td>
              <Balance value={opening} />
            </tr>
          </tbody>
        )}
        {pages.map(({ start, items }, index) => (
          <Page key={start} items={items} isShown={index === page} />
        ))}
        <tfoot className="is-total">
          <tr>
            <td colSpan={3} className="is-text">
              الإجمالي
            </td>
            <Cell label="مدين" value={debit} />
            <Cell label="دائن" value={credit} />
            <td colSpan={3} aria-hidden="true" />
            <Balance value={last} />
          </tr>
        </tfoot>
      </table>
      {lastPage > 0 && (
        <nav className="tx-pager ac-noprint" aria-label="صفحات الكشف">
          <Turn label="الأولى" sign="«" to={0} page={page} onPage={showPage} />
          <Turn label="السابقة" sign="‹" to={Math.max(page - 1, 0)} page={page} onPage={showPage} />
          <span>{`صفحة ${page + 1} من ${pages.length}`}</span>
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

interface PageProps {
  items: readonly { row: StatementRow; number: number }[];
  isShown: boolean;
}

const Page = memo(function Page({ items, isShown }: PageProps) {
  const [wasNear, element] = useNearScreen<HTMLTableSectionElement>(isShown);
  return (
    <tbody ref={element} className={isShown ? undefined : "is-other-page"}>
      {(isShown || wasNear) &&
        items.map(({ row, number }) => <Line key={row.id} row={row} number={number} />)}
    </tbody>
  );
});

const Line = memo(({ row, number }: { row: StatementRow; number: number }) => {
  const { d, t, db, cr, qi, qo, p, bal } = row;
  return (
    <tr>
      <td className="is-no tx-soft">{number}</td>
      <td className="is-sum is-date">
        <bdi className="tx-n">{d}</bdi>
      </td>
      <td className="is-text">
        <span data-nolang="1">{t}</span>
      </td>
      <Cell label="مدين" value={db} className={db ? "is-key" : ""} />
      <Cell label="دائن" value={cr} className={db ? "" : "is-key"} />
      <Cell label="بضائع وارد" value={qi} className="is-qty" />
      <Cell label="بضائع صادر" value={qo} className="is-qty" />
      <Cell label="السعر" value={p} className="is-price">
        {p}
      </Cell>
      <Balance value={bal} />
    </tr>
  );
});

interface CellProps {
  label: string;
  value: number;
  className?: string;
  /** Instead of the value as a sum. */
  children?: ReactNode;
}

const Cell = ({ label, value, className, children }: CellProps) => (
  <td className={classes("is-sum", className, !value && "is-none")} data-l={label}>
    <bdi className="tx-n">{value ? (children ?? formatMoney(value)) : "-"}</bdi>
  </td>
);

const Balance = ({ value }: { value: number }) => (
  <td className={classes("is-sum is-bal", value < 0 && "tx-is-out")} data-l="رصيد">
    <bdi className="tx-n">{formatMoney(value)}</bdi>
  </td>
);
