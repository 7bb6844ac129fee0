import { useMemo } from "react";

import { stores } from "../../books/books.ts";
import { useSettings, useStoresReady } from "../../books/readiness.ts";
import { useParties } from "../../books/useBooks.ts";
import { hasRight } from "../../core/access/rights.ts";
import { NavIcon } from "../../core/icons/NavIcon.tsx";
import { isEnglishUi } from "../../core/language/language.ts";
import { useLive } from "../../core/live.ts";
import type { Document } from "../../core/records/document.ts";
import {
  baseCurrency,
  currencyNames,
  currencySymbol,
  currencySymbols,
  latestRateRow,
} from "../../core/values/currencies.ts";
import { formatCount, formatMoney, formatSigned } from "../../core/values/numbers.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Group } from "../../kit/Group.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { documentKindRule } from "../../money/documents/documentKinds.ts";
import { netPosition } from "../../reports/figures/dashboardFigures.ts";
import type { HomeButton } from "../../settings/appearance/homeTables.ts";
import { profitOfDeals } from "../../trade/deals/dealSums.ts";
import { normalizeDeal } from "../../trade/deals/normalizeDeal.ts";
import { useSections } from "../navigation/useSections.ts";
import { useOtherSales } from "../useOtherSales.ts";
import { Alerts } from "./Alerts.tsx";
import { KpiPanel } from "./KpiPanel.tsx";
import { NetPosition } from "./NetPosition.tsx";
import { OwnCurrencies } from "./OwnCurrencies.tsx";
import { QuickButtons } from "./QuickButtons.tsx";
import { TopParties } from "./TopParties.tsx";
import { useFirstFiguresShown } from "./useFirstFiguresShown.ts";

/** The business at a glance: what is ours, what to do next, what needs a hand. */
export function Dashboard() {
  const otherSales = useOtherSales();
  const { customers, suppliers } = useParties();
  const boxes = useLive(stores.cash);
  const rateList = useLive(stores.rates);
  const items = useLive(stores.items);
  const documents = useLive(stores.documents);
  const { canOpen } = useSections();
  const { od: overdueDays, br: branches = [] } = useSettings();
  const rates = latestRateRow(rateList);
  const position = netPosition(customers, suppliers, boxes, rates);
  const showsMoney = hasRight("parties");
  const areFirstFiguresShown = useFirstFiguresShown();
  const start = (
    <>
      <NetPosition position={position} showsMoney={showsMoney} />
      <QuickButtons canOpen={canOpen} />
    </>
  );
  if (!useStoresReady())
    return (
      <div className="tx-cols">
        <div className="tx-stack">
          {start}
          <output>جاري التحميل…</output>
        </div>
      </div>
    );
  return (
    <div className="tx-cols">
      <div className="tx-stack">
        {start}
        {position.isRateMissing && (
          <Callout title="أسعار الصرف ناقصة">
            {`لحساب الإجمالي بال${currencyNames[baseCurrency]} سجّل سعر الجنيه والدينار من تبويب أسعار الصرف. الأرقام تحت ما تشملش العملات اللي ليها سعر ناقص.`}
          </Callout>
        )}
        <p className="tx-counts">
          <Count value={customers.length} label={isEnglishUi ? "Customers" : "عميل"} />
          <Count value={suppliers.length} label={isEnglishUi ? "Suppliers" : "مورد"} />
          <Count value={items.length} label="صنف في المخزن" />
          {showsMoney && <DealsProfit />}
        </p>
        <KpiPanel
          documents={documents}
          otherSales={otherSales}
          items={items}
          boxes={boxes}
          branches={branches}
          showsMoney={showsMoney}
          canOpen={canOpen}
        />
        <LastDocuments documents={documents} showsMoney={showsMoney} />
      </div>
      <aside className="tx-stack">
        {areFirstFiguresShown && (
          <>
            <Alerts showsMoney={showsMoney} rates={rates} canOpen={canOpen} />
            <OwnCurrencies
              tables={position.tables}
              rates={rates}
              lastDate={rateList.at(-1)?.d}
              showsMoney={showsMoney}
            />
            {showsMoney && (
              <>
                <TopParties
                  title="أكبر ديون العملاء (لنا)"
                  parties={customers}
                  overdueDays={overdueDays}
                  rates={rates}
                />
                <TopParties
                  title="أكبر مستحقات الموردين (علينا)"
                  parties={suppliers}
                  isSupplierSide
                  overdueDays={overdueDays}
                  rates={rates}
                />
              </>
            )}
          </>
        )}
      </aside>
    </div>
  );
}

const Count = ({ value, label }: { value: number; label: string }) => (
  <span>
    <b>
      <bdi className="tx-n">{formatCount(value)}</bdi>
    </b>
    {label}
  </span>
);

function DealsProfit() {
  const stored = useLive(stores.deals);
  const shipments = useLive(stores.shipments);
  const rates = latestRateRow(useLive(stores.rates));
  const { total, miss } = useMemo(
    () => profitOfDeals(stored.map(normalizeDeal), shipments, rates),
    [stored, shipments, rates],
  );
  return (
    <span>
      <b>
        <Sum value={formatSigned(total)} unit={currencySymbols[baseCurrency]} />
      </b>
      ربح الصفقات
      {miss && <small className="tx-is-wait">سعر صرف ناقص</small>}
    </span>
  );
}

const documentLooks: Partial<
  Record<Document["kind"], { label: string; icon: string; tone: HomeButton["tone"] }>
> = {
  inv: { label: "فاتورة بيع", icon: "docs", tone: "g" },
  pinv: { label: "فاتورة مشتريات", icon: "inv", tone: "b" },
  rcpt: { label: "سند قبض", icon: "cash", tone: "g" },
  pay: { label: "سند صرف", icon: "chq", tone: "o" },
};

function LastDocuments({
  documents,
  showsMoney,
}: {
  documents: readonly Document[];
  showsMoney: boolean;
}) {
  return (
    <Group label="آخر العمليات" heading>
      {documents.length === 0 && <p>لسه ما فيش فواتير أو سندات. ابدأ بأي زر فوق.</p>}
      <Rows>
        {documents
          .slice(-5)
          .reverse()
          .map(({ id, kind, pn, no, d, total, cur }) => {
            const { label, icon, tone } = documentLooks[kind] ?? {
              label: documentKindRule({ kind }).title,
              icon: "docs",
              tone: undefined,
            };
            return (
              <Row
                key={id}
                tone={tone}
                icon={<NavIcon n={icon} />}
                title={<span data-nolang="1">{pn}</span>}
                small={
                  <>
                    <bdi className="tx-n">{no}</bdi> · <bdi className="tx-n">{d}</bdi>
                  </>
                }
                end={showsMoney && <Sum value={formatMoney(total)} unit={currencySymbol(cur)} />}
                endSmall={label}
              />
            );
          })}
      </Rows>
    </Group>
  );
}
