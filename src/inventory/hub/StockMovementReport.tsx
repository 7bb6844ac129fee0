import { memo, useDeferredValue, useMemo, useState } from "react";

import { appDisplayName } from "../../core/appInfo.ts";
import { companyLine } from "../../core/forms/company.ts";
import { printSheet } from "../../core/paper/printSheet.ts";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { todayShort } from "../../core/values/dates.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { isOwnWarehouse } from "../../core/values/stock.ts";
import type { LabelledValue } from "../../core/values/vocabulary.ts";
import { Button } from "../../kit/Button.tsx";
import { Group } from "../../kit/Group.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { TextField } from "../../kit/TextField.tsx";
import {
  type ItemMovement,
  type MovementFilter,
  type Period,
  reportMovements,
  searchMovements,
} from "./stockMovements.ts";

const directions: readonly LabelledValue<MovementFilter["direction"]>[] = [
  { value: "", label: "داخل وخارج" },
  { value: "in", label: "داخل بس" },
  { value: "out", label: "خارج بس" },
];
const periods: readonly LabelledValue<Period>[] = [
  { value: "t", label: "النهارده" },
  { value: "w", label: "آخر 7 أيام" },
  { value: "m", label: "آخر 31 يوم" },
  { value: "a", label: "الكل" },
];
const shownMovements = 400;

interface StockMovementReportProps {
  items: readonly StockItem[];
  whs: readonly Warehouse[];
}

/** Every movement of every item, by warehouse, direction, period and text; prints as one sheet. */
export function StockMovementReport({ items, whs }: StockMovementReportProps) {
  const [filter, setFilter] = useState<MovementFilter>({
    warehouse: "",
    direction: "",
    period: "m",
  });
  const [search, setSearch] = useState("");
  const searched = useDeferredValue(search);
  const set = (fields: Partial<MovementFilter>) => setFilter({ ...filter, ...fields });

  const day = todayShort();
  const movements = useMemo(
    () => reportMovements(items, filter, new Date()),
    // Also after midnight: the day is part of the question.
    // oxlint-disable-next-line react/exhaustive-deps
    [items, filter, day],
  );
  // One more than is shown tells that there are others.
  const found = useMemo(
    () => searchMovements(movements, searched, shownMovements + 1),
    [movements, searched],
  );
  const shown = useMemo(() => found.slice(0, shownMovements), [found]);
  return (
    <>
      <Group label="بحث وفلترة حركات المخزون" heading className="ac-noprint">
        <div className="tx-fields">
          <SelectField
            label="المخزن"
            value={filter.warehouse}
            onChange={(warehouse) => set({ warehouse })}
            options={[
              { value: "", label: "كل المخازن" },
              ...whs.map((warehouse) => ({
                value: warehouse.id,
                label: warehouse.name,
                isName: isOwnWarehouse(warehouse),
              })),
            ]}
          />
          <SelectField
            label="الفترة"
            value={filter.period}
            onChange={(period) => set({ period })}
            options={periods}
          />
          <TextField
            label="بحث"
            type="search"
            placeholder="ابحث باسم الصنف أو البيان"
            value={search}
            onChange={setSearch}
          />
        </div>
        <Segments
          label="الاتجاه"
          value={filter.direction}
          onChange={(direction) => set({ direction })}
          options={directions}
        />
        <div className="tx-actions">
          <Button variant="secondary" onClick={() => printSheet(`حركة المخزون ${day}`)}>
            طباعة تقرير الحركات / PDF
          </Button>
        </div>
      </Group>
      <section className="tx-group pay-sheet" aria-label="تقرير حركة المخزون">
        <div className="tx-head-text">
          <p className="tx-only-print">
            <b data-nolang="1">{appDisplayName}</b>
          </p>
          <p className="tx-only-print" data-nolang="1">
            {companyLine()}
          </p>
          <h2>تقرير حركة المخزون</h2>
        </div>
        {found.length === 0 ? <p>مفيش حركات بالفلتر ده.</p> : <MovementTable movements={shown} />}
        {found.length > shownMovements && <p>معروض أول 400 حركة. ضيّق الفلتر لو عايز الباقي.</p>}
      </section>
    </>
  );
}

const MovementTable = memo(({ movements }: { movements: readonly ItemMovement[] }) => (
  <table className="tx-table" aria-label="الحركات">
    <thead>
      <tr>
        <th scope="col" className="is-sum">
          التاريخ
        </th>
        <th scope="col">الصنف</th>
        <th scope="col">البيان</th>
        <th scope="col" className="is-sum">
          داخل
        </th>
        <th scope="col" className="is-sum">
          خارج
        </th>
      </tr>
    </thead>
    <tbody>
      {movements.map(({ item, move: { d, t, qi, qo }, index }) => (
        <tr key={`${item.id} ${index}`}>
          <td className="is-sum is-date" data-l="التاريخ">
            <bdi className="tx-n">{d}</bdi>
          </td>
          <td className="is-text">
            <b data-nolang="1">{item.name}</b>
          </td>
          <td className="is-rest is-name">
            <span data-nolang="1">{t}</span>
          </td>
          <td className="is-sum is-key" data-l="داخل">
            {qi > 0 && <bdi className="tx-n">{formatMoney(qi)}</bdi>}
          </td>
          <td className={qi > 0 ? "is-sum" : "is-sum is-key"} data-l="خارج">
            {qo > 0 && <bdi className="tx-n">{formatMoney(qo)}</bdi>}
          </td>
        </tr>
      ))}
    </tbody>
  </table>
));
