import { useCallback } from "react";

import { BrandHeader } from "../../core/forms/BrandHeader.tsx";
import { companyLine } from "../../core/forms/company.ts";
import { isEnglishUi } from "../../core/language/language.ts";
import { SignatureBlock } from "../../core/paper/SignatureBlock.tsx";
import type { Party } from "../../core/records/party.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { LongTable } from "../../kit/LongTable.tsx";
import { Sum } from "../../kit/Sum.tsx";
import type { BalanceGroup } from "./balanceGroups.ts";
import {
  balanceColumns,
  kindWord,
  lastMovementText,
  netLabel,
  type StatementStamp,
  statementTitle,
} from "./balancePapers.ts";

interface BalanceStatementProps {
  groups: readonly BalanceGroup[];
  stamp: StatementStamp;
}

/** The paper as it will be printed. */
export function BalanceStatement({ groups, stamp }: BalanceStatementProps) {
  const company = companyLine();
  return (
    <article className="tx-group tx-report">
      <header>
        <div>
          <BrandHeader />
          {company && <p data-nolang="1">{company}</p>}
        </div>
        <div>
          <h2>{statementTitle}</h2>
          <p>
            {"رقم الكشف: "}
            <bdi data-nolang="1">{stamp.no}</bdi>
          </p>
          <p>
            {"التاريخ: "}
            <bdi className="tx-n">{stamp.time}</bdi>
          </p>
          <p>{stamp.side}</p>
        </div>
      </header>
      {groups.length === 0 && <p>مفيش أرصدة بالتصفية دي.</p>}
      {groups.map((group) => (
        <Balances key={group.cur} group={group} day={stamp.day} />
      ))}
      <SignatureBlock />
      <footer className="tx-soft">
        {"صدر بتاريخ "}
        <bdi className="tx-n">{stamp.time}</bdi>
        {" · "}
        {"رقم الكشف "}
        <bdi data-nolang="1">{stamp.no}</bdi>
      </footer>
    </article>
  );
}

const heads = (
  <>
    {balanceColumns.map((title) => (
      <th
        key={title}
        scope="col"
        className={title.startsWith("مستحق") ? "is-sum" : undefined}
        data-nolang={title === "م" ? "1" : undefined}
      >
        {/* Alone, this letter is also the afternoon's. */}
        {title === "م" && isEnglishUi ? "No." : title}
      </th>
    ))}
  </>
);

function Balances({ group, day }: { group: BalanceGroup; day: number }) {
  const { cur, parties, toUs, byUs, net } = group;
  const unit = currencySymbol(cur);
  const row = useCallback(
    (party: Party, index: number) => (
      <BalanceRow key={party.id} party={party} number={index + 1} day={day} />
    ),
    [day],
  );
  return (
    <section className="tx-stack">
      <h3>
        {`العملة: ${cur}`} <small className="tx-soft">{`(${parties.length} حساب)`}</small>
      </h3>
      <LongTable
        label={`العملة: ${cur}`}
        className="is-balances"
        columns="44px minmax(0, 2.4fr) minmax(0, 0.7fr) repeat(3, minmax(0, 1.1fr))"
        head={heads}
        items={parties}
        row={row}
        foot={
          <>
            <td className="is-text is-wide">الإجمالي</td>
            <td className="is-sum is-key">
              <bdi className="tx-n">{formatMoney(toUs)}</bdi>
            </td>
            <td className="is-sum is-key">
              <bdi className="tx-n">{formatMoney(byUs)}</bdi>
            </td>
          </>
        }
      />
      <dl className="tx-sums">
        <Total label="إجمالي مستحق لنا" className="tx-is-in" sum={toUs} unit={unit} />
        <Total label="إجمالي مستحق علينا" className="tx-is-out" sum={byUs} unit={unit} />
        <Total label={netLabel(group)} isLast sum={net} unit={unit} />
      </dl>
    </section>
  );
}

interface TotalProps {
  label: string;
  sum: number;
  unit: string;
  className?: string;
  isLast?: boolean;
}

const Total = ({ label, sum, unit, className, isLast }: TotalProps) => (
  <div className={isLast ? "is-total" : undefined}>
    <dt>{label}</dt>
    <dd className={className}>
      <Sum value={formatMoney(sum)} unit={unit} />
    </dd>
  </div>
);

interface BalanceRowProps {
  party: Party;
  number: number;
  day: number;
}

function BalanceRow({ party, number, day }: BalanceRowProps) {
  const balance = partyBalance(party);
  return (
    <tr>
      <td className="is-no">{number}</td>
      <td className="is-text" data-nolang="1">
        {party.name}
      </td>
      <td className="is-kind">{kindWord(party)}</td>
      <td className="is-sum is-key tx-is-in" data-l="مستحق لنا">
        {balance > 0 && <bdi className="tx-n">{formatMoney(balance)}</bdi>}
      </td>
      <td className="is-sum is-key tx-is-out" data-l="مستحق علينا">
        {balance < 0 && <bdi className="tx-n">{formatMoney(balance)}</bdi>}
      </td>
      <td className="is-date" data-l="آخر حركة">
        <bdi className="tx-n">{lastMovementText(party, day)}</bdi>
      </td>
    </tr>
  );
}
