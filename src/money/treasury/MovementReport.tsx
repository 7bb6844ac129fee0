import { memo, useDeferredValue, useMemo, useState } from "react";

import { appDisplayName } from "../../core/appInfo.ts";
import { companyLine } from "../../core/forms/company.ts";
import { DateField } from "../../core/forms/DateField.tsx";
import { fromLabel, toLabel } from "../../core/forms/rangeLabels.ts";
import { printSheet } from "../../core/paper/printSheet.ts";
import type { CashBox } from "../../core/records/cash.ts";
import { todayShort } from "../../core/values/dates.ts";
import { formatMoney, round2 } from "../../core/values/numbers.ts";
import type { LabelledValue } from "../../core/values/vocabulary.ts";
import { Button } from "../../kit/Button.tsx";
import { Group } from "../../kit/Group.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { Table } from "../../kit/Table.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { BoxSum } from "./BoxSum.tsx";
import { currencyName, currencySymbol } from "./cashBoxes.ts";
import {
  type Movement,
  openingBalances,
  type Period,
  type ReportFilter,
  reportMovements,
  searchMovements,
  sumsByCurrency,
} from "./movements.ts";

const periods: readonly LabelledValue<Period>[] = [
  { value: "t", label: "النهارده" },
  { value: "w", label: "آخر 7 أيام" },
  { value: "m", label: "آخر 31 يوم" },
  { value: "r", label: "من تاريخ إلى تاريخ" },
  { value: "a", label: "الكل" },
];
const directions: readonly LabelledValue<ReportFilter["direction"]>[] = [
  { value: "", label: "داخل وخارج" },
  { value: "in", label: "داخل بس" },
  { value: "out", label: "خارج بس" },
];
const shownMovements = 400;

/** Every movement of the boxes, by account, direction, period and text; prints as one sheet. */
export function MovementReport({ boxes }: { boxes: readonly CashBox[] }) {
  const [filter, setFilter] = useState<ReportFilter>({
    box: "",
    direction: "",
    period: "m",
    from: "",
    to: "",
  });
  const [search, setSearch] = useState("");
  const searched = useDeferredValue(search);
  const set = (fields: Partial<ReportFilter>) => setFilter({ ...filter, ...fields });

  const day = todayShort();
  const { movements, openings } = useMemo(() => {
    const now = new Date();
    return {
      movements: reportMovements(boxes, filter, now),
      openings: openingBalances(boxes, filter, now),
    };
    // Also after midnight: the day is part of the question.
    // oxlint-disable-next-line react/exhaustive-deps
  }, [boxes, filter, day]);
  const found = useMemo(() => searchMovements(movements, searched), [movements, searched]);
  const shown = useMemo(() => found.slice(0, shownMovements), [found]);
  const chosen = boxes.find(({ id }) => id === filter.box);
  return (
    <>
      <Group label="بحث وفلترة الحركات" heading className="ac-noprint">
        <div className="tx-fields">
          <SelectField
            label="الحساب"
            value={filter.box}
            onChange={(box) => set({ box })}
            options={[
              { value: "", label: "كل الخزن والبنوك" },
              ...boxes.map(({ id, name }) => ({ value: id, label: name, isName: true })),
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
            placeholder="ابحث في البيان"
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
        {filter.period === "r" && (
          <div className="tx-fields is-pair">
            <DateField
              fmt="iso"
              label={fromLabel}
              value={filter.from}
              onChange={(from) => set({ from })}
            />
            <DateField fmt="iso" label={toLabel} value={filter.to} onChange={(to) => set({ to })} />
          </div>
        )}
        <div className="tx-actions">
          <Button variant="secondary" onClick={() => printSheet(`تقرير الخزينة ${day}`)}>
            طباعة تقرير الحركات / PDF
          </Button>
        </div>
      </Group>
      <section className="tx-group pay-sheet" aria-label="تقرير حركة الخزينة">
        <div className="tx-head-text">
          <p className="tx-only-print">
            <b data-nolang="1">{appDisplayName}</b>
          </p>
          <p className="tx-only-print" data-nolang="1">
            {companyLine()}
          </p>
          <h2>
            {chosen ? (
              <>
                {"كشف حساب: "}
                <span data-nolang="1">{chosen.name}</span>
              </>
            ) : (
              "تقرير حركة الخزينة"
            )}
          </h2>
          <small className="tx-soft">
            <span>{periodText(filter)}</span>
            {filter.direction && <span>{` • ${labelOf(directions, filter.direction)}`}</span>}
          </small>
        </div>
        {found.length === 0 ? (
          <p>مفيش حركات بالفلتر ده.</p>
        ) : (
          <>
            <CurrencyTable movements={found} openings={openings} />
            <MovementTable movements={shown} showsBox={!chosen} />
          </>
        )}
        {found.length > shownMovements && <p>معروض أول 400 حركة. ضيّق الفلتر لو عايز الباقي.</p>}
      </section>
    </>
  );
}

const labelOf = (list: readonly LabelledValue[], wanted: string) =>
  list.find(({ value }) => value === wanted)?.label ?? "";

function periodText({ period, from, to }: ReportFilter): string {
  const written = (iso: string) => iso.split("-").reverse().join("/");
  if (period === "r") return `من ${written(from) || "البداية"} إلى ${written(to) || "النهارده"}`;
  return period === "a" ? "كل الفترات" : labelOf(periods, period);
}

const Figure = ({ amount }: { amount: number }) => (
  <bdi className="tx-n">{formatMoney(amount)}</bdi>
);

interface CurrencyTableProps {
  movements: readonly Movement[];
  openings: ReadonlyMap<string, number>;
}

const CurrencyTable = ({ movements, openings }: CurrencyTableProps) => (
  <Table
    label="الإجمالي حسب العملة"
    columns={[
      { title: "العملة" },
      { title: "رصيد أول الفترة", num: true },
      { title: "داخل", num: true },
      { title: "خارج", num: true },
      { title: "رصيد آخر الفترة", num: true },
    ]}
    rows={[...sumsByCurrency(movements)].map(([cur, { inn, out }]) => {
      const opening = openings.get(cur) ?? 0;
      return {
        key: cur,
        cells: [
          currencyName(cur),
          <BoxSum key="opening" amount={opening} />,
          <Figure key="in" amount={inn} />,
          <Figure key="out" amount={out} />,
          <b key="closing">
            <BoxSum amount={round2(opening + inn - out)} />
          </b>,
        ],
      };
    })}
  />
);

interface MovementTableProps {
  movements: readonly Movement[];
  /** False when they all belong to one account. */
  showsBox: boolean;
}

const MovementTable = memo(({ movements, showsBox }: MovementTableProps) => (
  <table className="tx-table" aria-label="الحركات">
    <thead>
      <tr>
        <th scope="col" className="is-sum">
          التاريخ
        </th>
        {showsBox && <th scope="col">الحساب</th>}
        <th scope="col">البيان</th>
        <th scope="col" className="is-sum">
          الرصيد قبلها
        </th>
        <th scope="col" className="is-sum">
          داخل
        </th>
        <th scope="col" className="is-sum">
          خارج
        </th>
        <th scope="col" className="is-sum">
          الرصيد بعدها
        </th>
        <th scope="col">العملة</th>
      </tr>
    </thead>
    <tbody>
      {movements.map(({ box, entry, index, before, after }) => (
        <tr key={`${box.id} ${index}`}>
          <td className="is-sum is-date" data-l="التاريخ">
            <bdi className="tx-n">{entry.d}</bdi>
          </td>
          {showsBox && (
            <td className="is-name" data-l="الحساب">
              <span data-nolang="1">{box.name}</span>
            </td>
          )}
          <td className="is-text">
            <b data-nolang="1">{entry.t}</b>
          </td>
          <td className="is-sum is-rest" data-l="الرصيد قبلها">
            <BoxSum amount={before} />
          </td>
          <td className="is-sum is-key" data-l="داخل">
            {entry.inn > 0 && <Figure amount={entry.inn} />}
          </td>
          <td className={entry.inn > 0 ? "is-sum" : "is-sum is-key"} data-l="خارج">
            {entry.out > 0 && <Figure amount={entry.out} />}
          </td>
          <td className="is-sum is-bal" data-l="الرصيد بعدها">
            <BoxSum amount={after} />
          </td>
          <td data-l="العملة">{currencySymbol(box.cur)}</td>
        </tr>
      ))}
    </tbody>
  </table>
));
