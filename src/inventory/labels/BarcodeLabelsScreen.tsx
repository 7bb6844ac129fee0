import { useCallback, useContext, useDeferredValue, useMemo, useState } from "react";

import { SearchBox } from "../../core/forms/SearchBox.tsx";
import { SectionWay } from "../../core/navigation/SectionWay.ts";
import { printSheet } from "../../core/paper/printSheet.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { formatCount, sumBy } from "../../core/values/numbers.ts";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { askForItems } from "../stockTarget.ts";
import { LabelRow } from "./LabelRow.tsx";
import { findLabelled, type LabelCounts, labelledItems, labelRun } from "./labels.ts";
import { LabelSheet } from "./LabelSheet.tsx";

type Columns = "2" | "3" | "4";

const columnOptions: { value: Columns; label: string }[] = [
  { value: "2", label: "2" },
  { value: "3", label: "3" },
  { value: "4", label: "4" },
];
const priceOptions = [
  { value: "off", label: "من غير" },
  { value: "on", label: "مع السعر" },
] as const;
const shownAtFirst = 80;

/** Labels for goods that came without a barcode on them: how many of each, and the sheet as it will be printed. */
export function BarcodeLabelsScreen({ items }: { items: readonly StockItem[] }) {
  const canOpenItems = useContext(SectionWay)("inv") !== undefined;
  const [search, setSearch] = useState("");
  const [counts, setCounts] = useState<LabelCounts>({});
  const [columns, setColumns] = useState<Columns>("3");
  const [price, setPrice] = useState<"on" | "off">("off");
  const labelled = useMemo(() => labelledItems(items), [items]);
  const [most, setMost] = useState(shownAtFirst);
  // One more than is shown tells that there are others.
  const found = useMemo(() => findLabelled(labelled, search, most + 1), [labelled, search, most]);
  const count = sumBy(labelled, ({ id }) => counts[id] ?? 0);
  const drawnCounts = useDeferredValue(counts);
  const labels = useMemo(() => labelRun(labelled, drawnCounts), [labelled, drawnCounts]);
  const leftOut = items.length - labelled.length;
  const setCount = useCallback(
    (itemId: string, next: (count: number) => number) =>
      setCounts((now) => ({ ...now, [itemId]: next(now[itemId] ?? 0) })),
    [],
  );
  return (
    <div className="tx-cols">
      <Group label="ملصقات الباركود" heading>
        <SearchBox
          label="بحث"
          placeholder="اسم الصنف أو الباركود"
          value={search}
          onChange={setSearch}
        />
        {labelled.length === 0 ? (
          <Empty title="مفيش أصناف عليها باركود لسه. سجّل الباركود من شاشة المخزون.">
            {canOpenItems && (
              <PlainButton variant="secondary" onClick={askForItems}>
                الأصناف
              </PlainButton>
            )}
          </Empty>
        ) : (
          <ul className="tx-rows">
            {found.slice(0, most).map((item) => (
              <LabelRow key={item.id} item={item} count={counts[item.id] ?? 0} onCount={setCount} />
            ))}
          </ul>
        )}
        {found.length > most && (
          <PlainButton variant="secondary" onClick={() => setMost(most * 5)}>
            اعرض أكتر
          </PlainButton>
        )}
        <p>
          اختار الأصناف واكتب عدد الملصقات لكل صنف، وبعدين اطبع على ورق A4 (أو احفظ PDF). الباركود
          بيتعمل من رقم الباركود المسجل للصنف.
        </p>
        {leftOut > 0 && <p>{`${formatCount(leftOut)} صنف مالوش باركود مش ظاهرين هنا.`}</p>}
      </Group>
      <aside className="tx-stack">
        <Group label="شكل الورقة" heading>
          <div className="tx-fields is-pair">
            <div className="tx-field">
              <span>الأعمدة في الصفحة</span>
              <Segments
                label="الأعمدة في الصفحة"
                value={columns}
                onChange={setColumns}
                options={columnOptions}
              />
            </div>
            <div className="tx-field">
              <span>السعر على الملصق</span>
              <Segments
                label="السعر على الملصق"
                value={price}
                onChange={setPrice}
                options={priceOptions}
              />
            </div>
          </div>
          {labels.length > 0 && (
            <LabelSheet labels={labels} columns={Number(columns)} hasPrice={price === "on"} />
          )}
        </Group>
        <div className="tx-paybar">
          <div>
            <small>ورق A4 أو PDF</small>
            <b>{`${formatCount(count)} ملصق`}</b>
          </div>
          <PlainButton disabled={count === 0} onClick={() => printSheet("ملصقات الباركود")}>
            {count > 0 ? `اطبع ${formatCount(count)} ملصق` : "اطبع"}
          </PlainButton>
        </div>
      </aside>
    </div>
  );
}
