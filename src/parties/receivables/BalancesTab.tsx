import { useDeferredValue, useMemo, useState } from "react";

import { SearchBox } from "../../core/forms/SearchBox.tsx";
import { Section } from "../../core/forms/Section.tsx";
import { ZoomBar } from "../../core/forms/ZoomBar.tsx";
import { langPrefs } from "../../core/language/language.ts";
import { type Tell, underWay } from "../../core/messages.ts";
import { pdfFileName, todayDashed } from "../../core/paper/fileNames.ts";
import { printPage } from "../../core/paper/outlets.ts";
import { shareDocumentPdf } from "../../core/paper/shareDocumentPdf.ts";
import { shareExcel } from "../../core/paper/shareExcel.ts";
import type { Party } from "../../core/records/party.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { usePrepared } from "../../core/values/usePrepared.ts";
import { useStartOfDay } from "../../core/values/useToday.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Hero } from "../../kit/Hero.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { Switch } from "../../kit/Switch.tsx";
import { Unfold } from "../../kit/Unfold.tsx";
import {
  type BalanceFilter,
  balanceGroups,
  partyCurrencies,
  searchedName,
  wholeList,
} from "./balanceGroups.ts";
import {
  balanceDocument,
  balanceGrid,
  netLabel,
  statementStamp,
  statementTitle,
} from "./balancePapers.ts";
import { BalanceStatement } from "./BalanceStatement.tsx";

export interface ReceivablesTabProps {
  parties: readonly Party[];
  /** Shows a text until the next one; "" hides it. */
  onMsg: Tell;
}

const sides: { value: BalanceFilter["side"]; label: string }[] = [
  { value: "all", label: "الكل" },
  { value: "c", label: "عملاء" },
  { value: "s", label: "موردين" },
];
const orders: { value: BalanceFilter["sort"]; label: string }[] = [
  { value: "amt", label: "الأكبر مبلغا" },
  { value: "name", label: "بالاسم" },
  { value: "date", label: "آخر حركة" },
];

/** All balances on one paper, to be filtered, sent and printed. */
export function BalancesTab({ parties, onMsg }: ReceivablesTabProps) {
  const [filter, setFilter] = useState(wholeList);
  const set = (fields: Partial<BalanceFilter>) => setFilter({ ...filter, ...fields });
  const day = useStartOfDay();
  usePrepared(parties, searchedName);
  const wanted = useDeferredValue(filter);
  const groups = useMemo(
    () => balanceGroups(parties, wanted, new Date(day)),
    [parties, wanted, day],
  );
  const stamp = statementStamp(wanted.side);

  const sendPdf = async () => {
    onMsg(underWay("جاري تجهيز ملف PDF…"));
    const name = pdfFileName("كشف-المستحقات", todayDashed());
    const paper = balanceDocument(groups, stamp, langPrefs.doc);
    onMsg(await shareDocumentPdf(paper, name, statementTitle));
  };
  const sendSheet = async () => {
    const fileName = `كشف-المستحقات-${new Date().toISOString().slice(0, 10)}.xls`;
    const status = await shareExcel(fileName, statementTitle, balanceGrid(groups, stamp));
    if (status.text) onMsg(status);
  };
  return (
    <>
      {groups.map((group) => (
        <div key={group.cur} className="ac-noprint">
          <Hero
            low
            label={netLabel(group)}
            value={formatMoney(group.net)}
            unit={currencySymbol(group.cur)}
            parts={[
              { label: "إجمالي مستحق لنا", value: formatMoney(group.toUs) },
              { label: "إجمالي مستحق علينا", value: formatMoney(group.byUs) },
            ]}
          />
        </div>
      ))}
      <Section label={statementTitle} heading className="ac-noprint">
        <p>
          كل اللي لينا عند العملاء واللي علينا للموردين في ورقة واحدة. الأرقام من حركات الحسابات،
          والعملات مش بتتجمع على بعض.
        </p>
        <SearchBox
          label="ابحث بالاسم"
          placeholder="ابحث بالاسم"
          value={filter.search}
          onChange={(search) => set({ search })}
        />
        <Chips
          label="النوع"
          value={filter.side}
          onChange={(side) => set({ side })}
          options={sides}
        />
        <div className="tx-actions">
          <PlainButton onClick={() => void sendPdf()}>مشاركة PDF</PlainButton>
          <PlainButton
            variant="secondary"
            onClick={() => printPage(`${statementTitle} ${stamp.no}`)}
          >
            طباعة
          </PlainButton>
          <PlainButton variant="secondary" onClick={() => void sendSheet()}>
            مشاركة إكسل
          </PlainButton>
        </div>
      </Section>
      <div className="ac-noprint">
        <Unfold title="الترتيب">
          <Segments
            label="الترتيب"
            value={filter.sort}
            onChange={(sort) => set({ sort })}
            options={orders}
          />
          <Chips
            label="العملة"
            value={filter.cur}
            onChange={(cur) => set({ cur })}
            options={[
              { value: "all", label: "كل العملات" },
              ...partyCurrencies(parties).map((cur) => ({ value: cur, label: cur })),
            ]}
          />
          <Switch
            label="اللي عليهم رصيد بس"
            checked={filter.onlyOpen}
            onChange={(onlyOpen) => set({ onlyOpen })}
          />
          <ZoomBar />
        </Unfold>
      </div>
      <BalanceStatement groups={groups} stamp={stamp} />
    </>
  );
}
