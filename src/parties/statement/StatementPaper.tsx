import { BalanceBadge } from "../../core/forms/BalanceBadge.tsx";
import { companyHeader } from "../../core/forms/company.ts";
import { PaperHead } from "../../core/forms/PaperHead.tsx";
import { WholeNumbers } from "../../core/forms/WholeNumbers.tsx";
import { SignatureBlock } from "../../core/paper/SignatureBlock.tsx";
import type { Branch } from "../../core/records/settings.ts";
import { currencyName, currencySymbol } from "../../core/values/currencies.ts";
import { formatDayDate } from "../../core/values/dates.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Sum } from "../../kit/Sum.tsx";
import type { Statement } from "./buildStatement.ts";
import type { StatementHead } from "./statementOutputs.ts";
import { StatementTable } from "./StatementTable.tsx";

interface StatementPaperProps {
  statement: Statement;
  head: StatementHead;
  brs: readonly Branch[];
  /** Id of a branch, "main" or "all". */
  branch: string;
  onBranch: (branch: string) => void;
}

/** The statement as it is read and printed. */
export function StatementPaper({ statement, head, brs, branch, onBranch }: StatementPaperProps) {
  const { rows, debit, credit, last } = statement;
  const { party } = head;
  const unit = currencySymbol(party.cur);
  const lastDate = rows.at(-1)?.d;
  return (
    <article className="tx-group tx-statement">
      <div className="tx-top">
        <PaperHead />
        <h3>كشف حساب</h3>
        <p>
          <b data-nolang="1">
            <bdi>{party.name}</bdi>
          </b>
          {" — "}
          <span>{`حساب بال${currencyName(party.cur)}`}</span>
        </p>
        {head.contacts.map((line) => (
          <ContactLine key={line} line={line} />
        ))}
        {head.safety && <p>{`تصنيف الأمان: ${head.safety}`}</p>}
        <p>
          <span>{head.period}</span>
          {" — "}
          <span>{`تاريخ الكشف: ${formatDayDate(Date.now())}`}</span>
        </p>
      </div>
      {brs.length > 0 && (
        <div className="tx-m-br ac-noprint">
          <Chips
            label="الفرع"
            value={branch}
            onChange={onBranch}
            options={[
              { value: "all", label: "كل الفروع" },
              { value: "main", label: "الفرع الرئيسي" },
              ...brs.map(({ id, name }) => ({
                value: id,
                label: <span data-nolang="1">{name}</span>,
              })),
            ]}
          />
        </div>
      )}
      <p className="tx-soft ac-noprint">
        {`${rows.length} حركة`}
        {lastDate !== undefined && ` · آخر حركة ${lastDate}`}
      </p>
      <StatementTable statement={statement} branch={branch} />
      <dl className="tx-sums">
        <div>
          <dt>إجمالي مدين</dt>
          <dd>
            <Sum value={formatMoney(debit)} unit={unit} />
          </dd>
        </div>
        <div>
          <dt>إجمالي دائن</dt>
          <dd>
            <Sum value={formatMoney(credit)} unit={unit} />
          </dd>
        </div>
        <div className="is-total">
          <dt>الرصيد النهائي</dt>
          <dd>
            <BalanceBadge v={last} cur={party.cur} />
          </dd>
        </div>
      </dl>
      {companyHeader.note && (
        <p data-nolang="1">
          <bdi>
            <WholeNumbers text={companyHeader.note} />
          </bdi>
        </p>
      )}
      <SignatureBlock />
    </article>
  );
}

/** Its name is the page's, what follows is the user's. */
function ContactLine({ line }: { line: string }) {
  const end = line.indexOf(":") + 1;
  return (
    <p>
      <span>{line.slice(0, end)}</span>
      <span data-nolang="1">
        <WholeNumbers text={line.slice(end)} />
      </span>
    </p>
  );
}
