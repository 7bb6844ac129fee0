import { useMemo, useState } from "react";

import { Section } from "../../core/forms/Section.tsx";
import type { ReportSection } from "../../core/paper/reportModel.ts";
import { ReportTable } from "../../core/paper/ReportTable.tsx";
import { PartyPicker } from "../../core/pickers/PartyPicker.tsx";
import type { Party } from "../../core/records/party.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import type { ViewProps } from "./AccountantScreen.tsx";
import { creditMarked, type PackScope } from "./pack.ts";
import { partyLedger } from "./trialBalance.ts";

export function LedgerView({ data, scope }: ViewProps) {
  const [chosen, setChosen] = useState("");
  const own = useMemo(
    () => data.parties.filter(({ cur }) => cur === scope.code),
    [data.parties, scope.code],
  );
  const party = findRecord(own, chosen);
  return (
    <Section label="دفتر الأستاذ" heading>
      <PartyPicker
        label="الحساب"
        parties={own}
        value={party ? chosen : ""}
        onChange={setChosen}
        noneLabel="اختار الحساب"
      />
      {party && <PartyLedger party={party} scope={scope} />}
    </Section>
  );
}

function PartyLedger({ party, scope }: { party: Party; scope: PackScope }) {
  const { opening, closing, section } = useMemo(() => ledgerSection(party, scope), [party, scope]);
  const balance = (amount: number) => `${creditMarked(amount)} ${currencySymbol(scope.code)}`;
  return (
    <>
      <dl className="tx-sums">
        <div>
          <dt>رصيد أول المدة</dt>
          <dd>
            <bdi>{balance(opening)}</bdi>
          </dd>
        </div>
      </dl>
      {section.rows.length > 0 ? <ReportTable section={section} /> : <p>مفيش حركة في الفترة.</p>}
      <dl className="tx-sums">
        <div className="is-total">
          <dt>رصيد آخر المدة</dt>
          <dd>
            <bdi>{balance(closing)}</bdi>
          </dd>
        </div>
      </dl>
    </>
  );
}

function ledgerSection(party: Party, scope: PackScope) {
  const { opening, rows, closing } = partyLedger(party, scope);
  const sum = (amount: number) => (amount ? formatMoney(amount) : "-");
  const section: ReportSection = {
    h: scope.text,
    head: ["البيان", "التاريخ", "مدين", "دائن", "الرصيد"],
    rows: rows.map(({ d, n, db, cr, b }) => () => [n, d, sum(db), sum(cr), creditMarked(b)]),
    cols: ["name", "text", "sum", "sum", "key"],
  };
  return { opening, closing, section };
}
