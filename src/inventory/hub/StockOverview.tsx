import { useMemo } from "react";

import { NewBar } from "../../core/forms/NewBar.tsx";
import { TypedText } from "../../core/forms/TypedText.tsx";
import { NavIcon } from "../../core/icons/NavIcon.tsx";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { currencyName, currencySymbol } from "../../core/values/currencies.ts";
import { todayShort } from "../../core/values/dates.ts";
import { formatCount, formatMoney, formatQuantity } from "../../core/values/numbers.ts";
import { itemStock } from "../../core/values/stock.ts";
import { useToday } from "../../core/values/useToday.ts";
import { Figures } from "../../kit/Figures.tsx";
import { Group } from "../../kit/Group.tsx";
import { Hero } from "../../kit/Hero.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { Quantity } from "../Quantity.tsx";
import { type ItemMovement, movementsToday } from "./stockMovements.ts";
import { stockOverview } from "./stockOverview.ts";

interface StockOverviewProps {
  items: readonly StockItem[];
  whs: readonly Warehouse[];
  /** Absent for a user who may not open them. */
  onNewItem: (() => void) | undefined;
  onItems: (() => void) | undefined;
  onWarehouses: (() => void) | undefined;
}

const shownLow = 12;
const shownToday = 25;
/** What the stock is worth, what runs out, and what moved today. */
export function StockOverview({
  items,
  whs,
  onNewItem,
  onItems,
  onWarehouses,
}: StockOverviewProps) {
  const { out, low, value, unpriced } = stockOverview(items);
  useToday();
  const day = todayShort();
  // Also after midnight: the day is part of the question.
  // oxlint-disable-next-line react/exhaustive-deps
  const today = useMemo(() => movementsToday(items, new Date(), shownToday), [items, day]);
  return (
    <>
      {onNewItem && <NewBar label="+ صنف جديد" heading="المخزون" onNew={onNewItem} />}
      {[...value].map(([cur, total]) => (
        <Hero
          key={cur}
          low
          label={`قيمة المخزون بآخر سعر شراء (${currencyName(cur)})`}
          value={formatMoney(total)}
          unit={currencySymbol(cur)}
        />
      ))}
      <div className={low.length > 0 ? "tx-cols" : "tx-stack"}>
        <div className="tx-stack">
          <Group label="ملخص المخزون" heading>
            <Figures
              columns={4}
              items={[
                { label: "عدد الأصناف", value: formatCount(items.length) },
                { label: "عدد المخازن", value: formatCount(Math.max(whs.length, 1)) },
                { label: "أصناف خلصت", value: formatCount(out), bad: out > 0 },
                { label: "تحت الحد الأدنى", value: formatCount(low.length), wait: low.length > 0 },
              ]}
            />
            {value.size > 0 && unpriced > 0 && (
              <p>{`${formatCount(unpriced)} صنف مالوش سعر شراء متسجل، مش داخلين في القيمة. القيمة من الأسعار اللي إنت كتبتها بس.`}</p>
            )}
            {(onItems || onWarehouses) && (
              <div className="tx-pair">
                {onItems && (
                  <button type="button" className="tx-notice" onClick={onItems}>
                    <NavIcon n="inv" />
                    <span>
                      <b>الأصناف</b>
                      <small>إضافة صنف أو حركة</small>
                    </span>
                  </button>
                )}
                {onWarehouses && (
                  <button type="button" className="tx-notice" onClick={onWarehouses}>
                    <NavIcon n="wh" />
                    <span>
                      <b>المخازن</b>
                      <small>الأقسام والفروع</small>
                    </span>
                  </button>
                )}
              </div>
            )}
          </Group>
          <Group label={`حركات النهارده (${day})`} heading>
            {today.length === 0 && <p>لسه مفيش حركات مخزون النهارده.</p>}
            <Rows>
              {today.map((movement) => (
                <TodayRow key={`${movement.item.id} ${movement.index}`} {...movement} />
              ))}
            </Rows>
          </Group>
        </div>
        {low.length > 0 && (
          <aside className="tx-stack tx-first">
            <Group label="تحت الحد الأدنى" heading>
              <Rows>
                {low.slice(0, shownLow).map((item) => (
                  <Row
                    key={item.id}
                    title={<span data-nolang="1">{item.name}</span>}
                    small={`الحد الأدنى ${formatQuantity(item.min ?? 0)}`}
                    end={<Quantity value={itemStock(item)} unit={item.unit} />}
                  />
                ))}
              </Rows>
            </Group>
          </aside>
        )}
      </div>
    </>
  );
}

function TodayRow({ item, move: { t, qi, qo } }: ItemMovement) {
  const isIn = qi > 0;
  return (
    <Row
      title={<span data-nolang="1">{item.name}</span>}
      small={<TypedText text={t} />}
      end={
        <span className={isIn ? "tx-is-in" : "tx-is-out"}>
          <Sum
            value={`${isIn ? "+" : "-"} ${formatQuantity(isIn ? qi : qo)}`}
            unit={<span data-nolang="1">{item.unit}</span>}
          />
        </span>
      }
    />
  );
}
