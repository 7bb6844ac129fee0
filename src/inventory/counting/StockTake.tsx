import { memo, useDeferredValue, useMemo, useState, useSyncExternalStore } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { confirmQuestion } from "../../core/forms/confirmQuestion.ts";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { SearchBox } from "../../core/forms/SearchBox.tsx";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { newId } from "../../core/values/ids.ts";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { LongTable } from "../../kit/LongTable.tsx";
import { WarehouseChoice } from "../WarehouseChoice.tsx";
import { countColumns, outdatedText } from "./countColumns.tsx";
import { stateNow, stockCounts } from "./stockCounts.ts";
import { countDifferences, countedItems, recordStockTake } from "./stockTake.ts";
import type { StockTakePanelProps } from "./StockTakePanel.tsx";

interface StockTakeProps extends StockTakePanelProps {
  warehouse: Warehouse;
  onWarehouse: (warehouseId: string) => void;
  search: string;
  onSearch: (text: string) => void;
}

const Table = memo(CountTable);

/** Counts one warehouse. Only what differs from the books is recorded, each as a movement of its own. */
export function StockTake(props: StockTakeProps) {
  const { items, whs, warehouse, onWarehouse, search, onSearch, onCount } = props;
  const searched = useDeferredValue(search);
  const listed = useMemo(
    () => countedItems(items, warehouse.id, searched),
    [items, warehouse.id, searched],
  );
  return (
    <>
      {/* Behind the last count, Tab and Enter would wipe an hour's work: it stands above them. */}
      <Group label="جرد المخزن" heading actions={<WipeButton warehouseId={warehouse.id} />}>
        {whs.length > 1 && (
          <WarehouseChoice
            label="المخزن"
            warehouses={whs}
            value={warehouse.id}
            onChange={onWarehouse}
          />
        )}
        <SearchBox
          label="بحث في الجرد"
          placeholder="ابحث عن صنف"
          value={search}
          onChange={onSearch}
        />
        {listed.length === 0 ? (
          <Empty title="مفيش أصناف في المخزن ده." />
        ) : (
          <Table key={warehouse.id} items={listed} warehouseId={warehouse.id} />
        )}
        <p>
          اختار المخزن، اكتب الكمية اللي عديتها فعلا قدام كل صنف، وسيب اللي ما عديتوش فاضي. الفرق
          بيظهر فورا، ومفيش حاجة بتتسجل غير لما تدوس «تسجيل الفروقات».
        </p>
      </Group>
      <RecordBar listed={listed} warehouse={warehouse} onCount={onCount} />
    </>
  );
}

interface CountTableProps {
  items: readonly StockItem[];
  warehouseId: string;
}

function CountTable({ items, warehouseId }: CountTableProps) {
  const columns = useMemo(() => countColumns(warehouseId), [warehouseId]);
  // Among hundreds nobody finds them. They lead as the list opens, and nothing moves while one types.
  const [again] = useState(() => {
    const counts = stockCounts.of(warehouseId);
    const isOutdated = (item: StockItem) =>
      stateNow(counts[item.id], item, warehouseId) === "outdated";
    return new Set(items.filter(isOutdated).map(itemId));
  });
  const rows = useMemo(
    () => [...items].sort((a, b) => Number(again.has(b.id)) - Number(again.has(a.id))),
    [items, again],
  );
  return (
    <LongTable
      label="جرد المخزن"
      className="is-count"
      columns={columns}
      items={rows}
      keyOf={itemId}
    />
  );
}

const itemId = ({ id }: StockItem) => id;

interface RecordBarProps extends Pick<StockTakeProps, "warehouse" | "onCount"> {
  listed: readonly StockItem[];
}

/** Follows all counts, so that a key redraws this line and its own row, not the table. */
function RecordBar({ listed, warehouse, onCount }: RecordBarProps) {
  const counts = useCounts(warehouse.id);
  const items = useMemo(() => new Map(listed.map((item) => [item.id, item])), [listed]);
  const stateOf = (id: string) => {
    const item = items.get(id);
    return item && stateNow(counts[id], item, warehouse.id);
  };
  const isCounted = (id: string) => stateOf(id) === "holds";
  const differences = countDifferences(counts, isCounted);
  const { length } = differences;
  const { name } = warehouse;
  const states = new Set(Object.keys(counts).map(stateOf));
  const missing =
    (states.has("outdated") && outdatedText) ||
    (states.has("holds") ? "اللي اتعد زي الدفتر، مفيش فرق يتسجل" : "اكتب اللي عديته قدام الصنف");

  const record = () => {
    const question = `تسجيل ${length} فرق جرد في ${name}؟ هتتضاف حركات تسوية وسجل الحركات القديم مايتغيرش.`;
    if (!confirmQuestion(question)) return;
    const taking = { id: newId("tk"), now: new Date() };
    const isStored = onCount((items) => recordStockTake(items, warehouse, differences, taking), {
      what: `جرد ${name}: ${length} صنف`,
      why: "جرد مخزون",
      done: `اتسجلت ${length} تسوية جرد في ${name}.`,
    });
    if (isStored) stockCounts.clear(warehouse.id, isCounted);
  };
  return (
    <div className="tx-paybar">
      {length === 0 && <MissingNote text={missing} />}
      <Button wide disabled={length === 0} onClick={record}>
        {length > 0 ? `تسجيل ${length} فرق` : "تسجيل الفروقات"}
      </Button>
    </div>
  );
}

function WipeButton({ warehouseId }: { warehouseId: string }) {
  const isEmpty = Object.keys(useCounts(warehouseId)).length === 0;
  const wipe = () => {
    if (confirmQuestion("كل اللي اتعد في المخزن ده هيتمسح. تمسحه؟")) stockCounts.clear(warehouseId);
  };
  return (
    <Button variant="ghost" compact disabled={isEmpty} onClick={wipe}>
      مسح العد
    </Button>
  );
}

const useCounts = (warehouseId: string) =>
  useSyncExternalStore(stockCounts.subscribe, () => stockCounts.of(warehouseId));
