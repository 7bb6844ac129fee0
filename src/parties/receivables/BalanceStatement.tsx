import { useMemo } from "react";

import { PaperHead } from "../../core/forms/PaperHead.tsx";
import { WholeNumbers } from "../../core/forms/WholeNumbers.tsx";
import { isEnglishUi } from "../../core/language/language.ts";
import { SignatureBlock } from "../../core/paper/SignatureBlock.tsx";
import { keepsLanguage, type Party } from "../../core/records/party.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { type LongColumn, LongTable } from "../../kit/LongTable.tsx";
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
  return (
    <article className="tx-group tx-report">
      <div className="tx-top">
        <PaperHead />
        <div>
          <h2>{statementTitle}</h2>
          <p>
            {"رقم الكشف: "}
            <bdi data-nolang="1">
              <WholeNumbers text={stamp.no} />
            </bdi>
          </p>
          <p>
            {"التاريخ: "}
            <bdi className="tx-n">{stamp.time}</bdi>
          </p>
          <p>{stamp.side}</p>
        </div>
      </div>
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
        <bdi data-nolang="1">
          <WholeNumbers text={stamp.no} />
        </bdi>
      </footer>
    </article>
  );
}

function Balances({ group, day }: { group: BalanceGroup; day: number }) {
  const { cur, parties, toUs, byUs, net } = group;
  const unit = currencySymbol(cur);
  const columns = useMemo(() => balanceTable(day), [day]);
  return (
    <section className="tx-stack">
      <h3>
        {`العملة: ${cur}`} <small className="tx-soft">{`(${parties.length} حساب)`}</small>
      </h3>
      <LongTable
        label={`العملة: ${cur}`}
        className="is-balances"
        columns={columns}
        items={parties}
        keyOf={partyId}
        foot={["", "الإجمالي", "", formatMoney(toUs), formatMoney(byUs), ""]}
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

const partyId = ({ id }: Party) => id;

function balanceTable(day: number): LongColumn<Party>[] {
  const [number = "", name = "", kind = "", toUs = "", byUs = "", last = ""] = balanceColumns;
  const sum = (amount: number, className: string) =>
    amount > 0 && <bdi className={`tx-n ${className}`}>{formatMoney(amount)}</bdi>;
  return [
    {
      title: isEnglishUi ? "No." : number,
      kind: "no",
      width: "44px",
      cell: (_, index) => index + 1,
    },
    {
      title: name,
      kind: "text",
      width: "minmax(0, 2.4fr)",
      cell: (party) => <bdi data-nolang={keepsLanguage(party)}>{party.name}</bdi>,
    },
    { title: kind, kind: "state", width: "minmax(0, 0.7fr)", cell: kindWord },
    {
      title: toUs,
      kind: "key",
      width: "minmax(0, 1.1fr)",
      cell: (party) => sum(partyBalance(party), "tx-is-in"),
    },
    {
      title: byUs,
      kind: "key",
      width: "minmax(0, 1.1fr)",
      cell: (party) => sum(-partyBalance(party), "tx-is-out"),
    },
    {
      title: last,
      kind: "date",
      width: "minmax(0, 1.1fr)",
      cell: (party) => lastMovementText(party, day),
    },
  ];
}
