import { useDeferredValue, useMemo } from "react";

import type { Tell } from "../../core/messages.ts";
import { toCsv } from "../../core/paper/csv.ts";
import { saveFile } from "../../core/paper/outlets.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { formatQuantity } from "../../core/values/numbers.ts";
import { dayNumber } from "../../core/values/recordDays.ts";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { type LongColumn, LongTable } from "../../kit/LongTable.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Quantity } from "../Quantity.tsx";
import {
  type PurchaseSuggestion,
  readDays,
  suggestionTable,
  suggestPurchases,
} from "./purchaseSuggestion.ts";

type Days = Record<"period" | "cover", string>;

interface PurchaseSuggestionsProps {
  items: readonly StockItem[];
  /** As typed: the days to look back on, and those that the stock is to last. */
  days: Days;
  onDays: (days: Days) => void;
  onMsg: Tell;
}

/** How long the stock lasts as it went lately, and what to buy. */
export function PurchaseSuggestions({ items, days, onDays, onMsg }: PurchaseSuggestionsProps) {
  const period = useDeferredValue(readDays(days.period));
  const cover = useDeferredValue(readDays(days.cover));
  const today = dayNumber(new Date());
  const rows = useMemo(
    () => suggestPurchases(items, { period, cover, today }),
    [items, period, cover, today],
  );
  const exportTable = async () =>
    onMsg(await saveFile("اقتراح-شراء.csv", "text/csv", toCsv(suggestionTable(rows))));
  return (
    <Group
      label="اقتراح كميات الشراء"
      heading
      actions={
        <PlainButton
          variant="secondary"
          compact
          disabled={rows.length === 0}
          onClick={() => void exportTable()}
        >
          تصدير CSV
        </PlainButton>
      }
    >
      <div className="tx-fields is-pair">
        <NumberField
          label="احسب من آخر (يوم)"
          inputMode="numeric"
          value={days.period}
          onChange={(period) => onDays({ ...days, period })}
        />
        <NumberField
          label="عايز المخزون يكفي (يوم)"
          inputMode="numeric"
          value={days.cover}
          onChange={(cover) => onDays({ ...days, cover })}
        />
      </div>
      {rows.length === 0 ? (
        <Empty title="مفيش حركات صرف في المدة دي." />
      ) : (
        <LongTable
          label="اقتراح كميات الشراء"
          className="is-buy"
          columns={columns}
          items={rows}
          keyOf={itemId}
        />
      )}
      <p>
        تقدير من حركات البيع والصرف الفعلية في المدة اللي تختارها (من غير النقل بين المخازن وتسويات
        الجرد). مش توقع مضمون، وتقدر تغير المدتين.
      </p>
    </Group>
  );
}

const itemId = ({ item }: PurchaseSuggestion) => item.id;
const figure = { width: "minmax(0, 1fr)" };

const columns: LongColumn<PurchaseSuggestion>[] = [
  {
    title: "الصنف",
    kind: "text",
    width: "minmax(0, 2fr)",
    cell: ({ item }) => (
      <>
        <b data-nolang="1">{item.name}</b>{" "}
        <small className="tx-soft" data-nolang="1">
          {item.unit}
        </small>
      </>
    ),
  },
  {
    ...figure,
    title: "الرصيد",
    kind: "sum",
    cell: ({ st }) => (
      <span className={st === 0 ? "tx-is-out" : undefined}>
        <Quantity value={st} unit="" />
      </span>
    ),
  },
  { ...figure, title: "صُرف", kind: "sum", cell: ({ out }) => formatQuantity(out) },
  {
    ...figure,
    title: "يكفي",
    kind: "sum",
    cell: ({ days }) => <span>{days < 1 ? "أقل من يوم" : `${Math.floor(days)} يوم`}</span>,
  },
  {
    ...figure,
    title: "مقترح شراء",
    kind: "key",
    cell: ({ sug }) => (sug > 0 ? formatQuantity(sug) : <span>كفاية</span>),
  },
];
