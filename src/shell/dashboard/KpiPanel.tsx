import { type CSSProperties, memo, useMemo, useState } from "react";

import type { SectionId } from "../../core/navigation/sectionTable.ts";
import type { CashBox } from "../../core/records/cash.ts";
import type { Document } from "../../core/records/document.ts";
import type { Branch } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { cashBalance } from "../../core/values/balances.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatCount, formatMoney } from "../../core/values/numbers.ts";
import { type Span, spans } from "../../core/values/periods.ts";
import { isLowStock } from "../../core/values/stock.ts";
import { useToday } from "../../core/values/useToday.ts";
import { type OtherSales, otherSalesNotes } from "../../core/values/vocabulary.ts";
import { Figures } from "../../kit/Figures.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { Unfold } from "../../kit/Unfold.tsx";
import { type CurrencyTable, currencyTable } from "../../reports/figures/dashboardFigures.ts";
import {
  barHeight,
  periodFigures,
  type Seller,
  weekBars,
} from "../../reports/figures/periodFigures.ts";
import { goToSection } from "../navigation/navigation.ts";
import { Amounts } from "./Amounts.tsx";

interface KpiPanelProps {
  documents: readonly Document[];
  /** They are no documents. */
  otherSales: OtherSales;
  items: readonly StockItem[];
  boxes: readonly CashBox[];
  branches: readonly Branch[];
  showsMoney: boolean;
  canOpen: (id: string) => boolean;
}

const reports: readonly { section: SectionId; label: string }[] = [
  { section: "dst", label: "كشف المستحقات" },
  { section: "inv", label: "المخزون" },
  { section: "slk", label: "دفتر المبيعات" },
  { section: "rep", label: "كل التقارير" },
];

/** What was sold, bought, received and paid in a period. */
export const KpiPanel = memo(
  ({ documents, otherSales, items, boxes, branches, showsMoney, canOpen }: KpiPanelProps) => {
    const [period, setPeriod] = useState<Span>("m");
    useToday();
    const figures = periodFigures(documents, period);
    const low = useMemo(() => items.filter(isLowStock).length, [items]);
    const money = (table: CurrencyTable) => (showsMoney ? <Amounts table={table} /> : "••••");
    const openReports = reports.filter(({ section }) => canOpen(section));
    return (
      <>
        <Group label="">
          <h2 className="tx-sr">أرقام الفترة</h2>
          <Segments label="الفترة" value={period} onChange={setPeriod} options={spans} />
          <Figures
            items={[
              { label: "مبيعات الفترة", value: money(figures.sales) },
              { label: "عدد الفواتير", value: formatCount(figures.invoices) },
              { label: "مشتريات الفترة", value: money(figures.purchases) },
              { label: "مقبوضات الفترة", value: money(figures.receipts) },
              { label: "مدفوعات الفترة", value: money(figures.payments) },
              {
                label: "أصناف تحت الحد الأدنى",
                value: low,
                wait: low > 0,
                onClick: canOpen("inv") ? () => goToSection("inv") : undefined,
              },
            ]}
          />
          {otherSales && <small className="tx-soft">{otherSalesNotes[otherSales]}</small>}
          {showsMoney && <WeekChart documents={documents} />}
        </Group>
        {openReports.length > 0 && (
          <Unfold title="تقارير بضغطة">
            <div className="tx-actions">
              {openReports.map(({ section, label }) => (
                <PlainButton key={section} variant="secondary" onClick={() => goToSection(section)}>
                  {label}
                </PlainButton>
              ))}
            </div>
            <p>كل تقرير بيطلع بضغطة ويتصدّر PDF أو إكسل من شاشته.</p>
          </Unfold>
        )}
        {showsMoney && <BestSellers sellers={figures.best} />}
        {showsMoney && branches.length > 0 && (
          <Branches branches={branches} boxes={boxes} canOpen={canOpen} />
        )}
      </>
    );
  },
);

function WeekChart({ documents }: { documents: readonly Document[] }) {
  const week = weekBars(documents);
  if (!week) return null;
  const { cur, bars } = week;
  return (
    <>
      <h3 className="tx-head">
        مبيعات آخر 7 أيام <span className="tx-cur">{currencySymbol(cur)}</span>
      </h3>
      <ul className="tx-bars" aria-label="مبيعات آخر 7 أيام">
        {bars.map(({ day, value }, index) => {
          const isToday = index === bars.length - 1;
          return (
            <li key={day} title={formatMoney(value)} aria-current={isToday ? "date" : undefined}>
              {isToday && <bdi className="tx-n">{formatMoney(value)}</bdi>}
              <i style={{ "--h": barHeight(value, bars) } as CSSProperties} />
              {day}
            </li>
          );
        })}
      </ul>
    </>
  );
}

function BestSellers({ sellers }: { sellers: readonly Seller[] }) {
  const most = Math.max(1, sellers[0]?.value ?? 0);
  return (
    <Group label="الأكثر مبيعًا" heading>
      {sellers.length === 0 && <p>مفيش مبيعات في الفترة دي.</p>}
      <div>
        {sellers.map(({ name, cur, value }) => (
          <div
            key={cur + name}
            className="tx-rank"
            style={{ "--w": `${(value / most) * 100}%` } as CSSProperties}
          >
            <span data-nolang="1">{name}</span>
            <b>
              <Sum value={formatMoney(value)} unit={currencySymbol(cur)} />
            </b>
          </div>
        ))}
      </div>
    </Group>
  );
}

const mainBranch: Branch = { id: "", name: "الفرع الرئيسي" };

function Branches({
  branches,
  boxes,
  canOpen,
}: Pick<KpiPanelProps, "branches" | "boxes" | "canOpen">) {
  return (
    <Group label="الفروع" heading>
      <Rows>
        {[mainBranch, ...branches].map(({ id, name }) => {
          const own = boxes.filter(({ br = "" }) => br === id);
          return (
            <Row
              key={id}
              title={id ? <span data-nolang="1">{name}</span> : name}
              small={`${own.length} خزينة`}
              end={<Amounts table={currencyTable(own, cashBalance)} />}
              onClick={canOpen("wh") ? () => goToSection("wh") : undefined}
            />
          );
        })}
      </Rows>
      <p>عرض بس. الحركات من الكاشير والميزان والتصوير بتظهر تحت الرئيسي.</p>
    </Group>
  );
}
