import { useDeferredValue, useMemo, useState } from "react";

import { WholeNumbers } from "../../core/forms/WholeNumbers.tsx";
import {
  directions,
  type MovementFilter,
  movementPeriods,
  shownMovements,
  startFilter,
} from "../../core/movements/movementFilter.ts";
import { MovementFilters } from "../../core/movements/MovementFilters.tsx";
import { MovementSheet } from "../../core/movements/MovementSheet.tsx";
import type { CashBox } from "../../core/records/cash.ts";
import { currencyName, currencySymbol } from "../../core/values/currencies.ts";
import { formatSigned, round2 } from "../../core/values/numbers.ts";
import { periodText } from "../../core/values/periods.ts";
import { type ShownDate, useShownDate, useToday } from "../../core/values/useToday.ts";
import type { LabelledValue } from "../../core/values/vocabulary.ts";
import { type LongColumn, LongTable } from "../../kit/LongTable.tsx";
import { Table } from "../../kit/Table.tsx";
import { BoxSum } from "./BoxSum.tsx";
import {
  type Movement,
  openingBalances,
  reportMovements,
  searchMovements,
  sumsByCurrency,
} from "./movements.ts";

/** Every movement of the boxes, by box, direction, period and text; prints as one sheet. */
export function MovementReport({ boxes }: { boxes: readonly CashBox[] }) {
  const [filter, setFilter] = useState(startFilter);
  const [search, setSearch] = useState("");
  const searched = useDeferredValue(search);

  const day = useToday();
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
  const chosen = boxes.find(({ id }) => id === filter.place);
  return (
    <>
      <MovementFilters
        title="بحث وفلترة الحركات"
        filter={filter}
        onFilter={setFilter}
        placeLabel="الحساب"
        places={[
          { value: "", label: "كل الخزن والبنوك" },
          ...boxes.map(({ id, name }) => ({ value: id, label: name, isName: true })),
        ]}
        search={search}
        onSearch={setSearch}
        searchHint="ابحث في البيان"
        hasRange
        printTitle={`تقرير الخزينة ${day}`}
      />
      <MovementSheet
        label="تقرير حركة الخزينة"
        heading={
          chosen && (
            <>
              {"كشف حساب: "}
              <span data-nolang="1">{chosen.name}</span>
            </>
          )
        }
        small={
          <>
            <span>{movementPeriodText(filter)}</span>
            {filter.direction && <span>{` • ${labelOf(directions, filter.direction)}`}</span>}
          </>
        }
        count={found.length}
      >
        <CurrencyTable
          movements={found}
          openings={openings}
          isWhole={found.length === movements.length}
        />
        <MovementTable movements={shown} showsBox={!chosen} />
      </MovementSheet>
    </>
  );
}

const labelOf = (list: readonly LabelledValue[], wanted: string) =>
  list.find(({ value }) => value === wanted)?.label ?? "";

function movementPeriodText({ period, from, to }: MovementFilter): string {
  const written = (iso: string) => iso.split("-").reverse().join("/");
  if (period === "r")
    return periodText({ from: written(from), to: written(to) }, ["البداية", "النهارده"]);
  return period === "a" ? "كل الفترات" : labelOf(movementPeriods, period);
}

const Figure = ({ amount }: { amount: number }) => (
  <bdi className="tx-n">{formatSigned(amount)}</bdi>
);

interface CurrencyTableProps {
  movements: readonly Movement[];
  openings: ReadonlyMap<string, number>;
  /** False when a search left some out: what it found makes no balance. */
  isWhole: boolean;
}

const CurrencyTable = ({ movements, openings, isWhole }: CurrencyTableProps) => (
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
          isWhole && (
            <b key="closing">
              <BoxSum amount={round2(opening + inn - out)} />
            </b>
          ),
        ],
      };
    })}
  />
);

interface MovementTableProps {
  movements: readonly Movement[];
  /** False when they all belong to one box. */
  showsBox: boolean;
}

function MovementTable({ movements, showsBox }: MovementTableProps) {
  const dateOf = useShownDate();
  const columns = useMemo(
    () => movementColumns(dateOf).filter(({ title }) => showsBox || title !== "الحساب"),
    [dateOf, showsBox],
  );
  return <LongTable label="الحركات" columns={columns} items={movements} keyOf={keyOf} />;
}

const keyOf = ({ box, index }: Movement) => `${box.id} ${index}`;

const movementColumns = (dateOf: ShownDate): LongColumn<Movement>[] => [
  { title: "التاريخ", kind: "date", cell: ({ entry }) => dateOf(entry) },
  {
    title: "الحساب",
    kind: "field",
    className: "is-name",
    cell: ({ box }) => <span data-nolang="1">{box.name}</span>,
  },
  {
    title: "البيان",
    kind: "text",
    cell: ({ entry }) => (
      <b data-nolang="1">
        <WholeNumbers text={entry.t} />
      </b>
    ),
  },
  {
    title: "الرصيد قبلها",
    kind: "sum",
    className: "is-rest",
    cell: ({ before }) => <BoxSum amount={before} />,
  },
  {
    title: "داخل",
    kind: "key",
    cell: ({ entry: { inn } }) => inn !== 0 && <Figure amount={inn} />,
  },
  {
    title: "خارج",
    kind: "key",
    cell: ({ entry: { out } }) => out !== 0 && <Figure amount={out} />,
  },
  { title: "الرصيد بعدها", kind: "bal", cell: ({ after }) => <BoxSum amount={after} /> },
  { title: "العملة", kind: "sum", cell: ({ box }) => currencySymbol(box.cur) },
];
