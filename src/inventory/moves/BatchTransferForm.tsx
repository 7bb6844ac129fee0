import { useMemo, useState } from "react";

import { confirmQuestion } from "../../core/forms/confirmQuestion.ts";
import { SearchBox } from "../../core/forms/SearchBox.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { fromTitle, toTitle } from "../../core/language/language.ts";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { newId } from "../../core/values/ids.ts";
import { formatQuantity, typedAmount } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { warehouseStock } from "../../core/values/stock.ts";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Table } from "../../kit/Table.tsx";
import { isUnclearNumber, unclearNumberText } from "../../kit/unclearNumber.ts";
import { Quantity } from "../Quantity.tsx";
import type { ChangeItems } from "../stockItems.ts";
import { WarehouseChoice } from "../WarehouseChoice.tsx";
import { warehouseName } from "../warehouses/warehouseSummary.ts";
import { batchCandidates } from "./batchCandidates.ts";
import { MoveWord } from "./MoveWord.tsx";
import { transferStock, transferTexts } from "./stockMoves.ts";

interface BatchTransferFormProps {
  items: readonly StockItem[];
  whs: readonly Warehouse[];
  onChange: ChangeItems;
  onClose: () => void;
}

interface Line {
  id: string;
  q: string;
}

/** Several items from one warehouse to another, all at once. */
export function BatchTransferForm({ items, whs, onChange, onClose }: BatchTransferFormProps) {
  const [from, setFrom] = useState(whs[0]?.id ?? "");
  const [to, setTo] = useState(whs[1]?.id ?? "");
  const [search, setSearch] = useState("");
  const [lines, setLines] = useState<Line[]>([]);

  const others = whs.filter(({ id }) => id !== from);
  const shown = lines.flatMap(({ id, q }) => {
    const item = findRecord(items, id);
    return item ? [{ item, q, quantity: typedAmount(q), stock: warehouseStock(item, from) }] : [];
  });
  const wanted = shown.filter(({ quantity }) => quantity > 0);
  const isUnclear = shown.some(({ q }) => isUnclearNumber(q));
  const setQuantity = (id: string, q: string) =>
    setLines(lines.map((line) => (line.id === id ? { id, q } : line)));
  const changeSource = (id: string) => {
    setFrom(id);
    setLines([]);
    if (to === id) setTo(whs.find((other) => other.id !== id)?.id ?? "");
  };
  const move = () => {
    if (!to || to === from || wanted.length === 0) return;
    const isShort = wanted.some(({ stock, quantity }) => quantity > stock);
    if (isShort && !confirmQuestion("في صنف كميته أكبر من رصيد المخزن المصدر. تكمل؟")) return;
    const [source, target] = [warehouseName(whs, from), warehouseName(whs, to)];
    const transfer = {
      from,
      to,
      text: transferTexts.between(source, target),
      lines: wanted.map(({ item, quantity }) => ({ itemId: item.id, quantity })),
      isBatch: true,
    };
    const done = `تم نقل ${wanted.length} صنف من ${source} إلى ${target}.`;
    if (onChange((list) => transferStock(list, transfer, new Date(), newId), { done })) onClose();
  };
  return (
    <Group label="نقل بضاعة بين المخازن" heading>
      <WarehouseChoice label={fromTitle} warehouses={whs} value={from} onChange={changeSource} />
      <WarehouseChoice label={toTitle} warehouses={others} value={to} onChange={setTo} />
      <SearchBox
        label="بحث عن صنف للنقل"
        placeholder={`ابحث عن صنف في ${warehouseName(whs, from)} عشان تضيفه`}
        value={search}
        onChange={setSearch}
      />
      <Candidates
        items={items}
        from={from}
        search={search}
        taken={lines}
        onAdd={(id) => {
          setLines([...lines, { id, q: "" }]);
          setSearch("");
        }}
      />
      {shown.length > 0 && (
        <Table
          label="نقل بضاعة بين المخازن"
          columns={[{ title: "الصنف" }, { title: "المتاح", num: true }, { title: "الكمية" }]}
          rows={shown.map(({ item, q, stock }) => ({
            key: item.id,
            cells: [
              <span key="name" data-nolang="1">
                {item.name}
              </span>,
              <Quantity key="stock" value={stock} unit={item.unit} />,
              <span key="quantity" className="tx-between">
                <span className="tx-affix">
                  <input
                    className="tx-input is-num"
                    inputMode="decimal"
                    placeholder="0"
                    aria-invalid={isUnclearNumber(q) || undefined}
                    aria-label={`كمية ${item.name}`}
                    value={q}
                    onChange={(event) => setQuantity(item.id, event.target.value)}
                  />
                  <button
                    type="button"
                    className="tx-link"
                    onClick={() => setQuantity(item.id, `${stock}`)}
                  >
                    الكل
                  </button>
                </span>
                <button
                  type="button"
                  className="tx-iconbtn"
                  aria-label="شيل الصنف"
                  title="شيل الصنف"
                  onClick={() => setLines(lines.filter(({ id }) => id !== item.id))}
                >
                  <Glyph n="x" />
                </button>
              </span>,
            ],
          }))}
        />
      )}
      {isUnclear && <small className="tx-is-out">{unclearNumberText}</small>}
      <div className="tx-actions">
        <PlainButton
          disabled={wanted.length === 0 || isUnclear || !to || to === from}
          onClick={move}
        >
          {wanted.length > 0 ? `نقل ${wanted.length} صنف` : <MoveWord />}
        </PlainButton>
        <PlainButton variant="ghost" onClick={onClose}>
          إلغاء
        </PlainButton>
      </div>
      <p>
        الرصيد بيخرج من المخزن المصدر ويدخل المخزن التاني في نفس اللحظة، وكل صنف بيتسجل له حركتين في
        سجله. مفيش حاجة بتتدمج أو بتتمسح.
      </p>
    </Group>
  );
}

interface CandidatesProps {
  items: readonly StockItem[];
  from: string;
  search: string;
  taken: readonly Line[];
  onAdd: (itemId: string) => void;
}

function Candidates({ items, from, search, taken, onAdd }: CandidatesProps) {
  const found = useMemo(
    () => batchCandidates(items, from, search, new Set(taken.map(({ id }) => id))),
    [items, from, search, taken],
  );
  if (found.length === 0)
    return (
      <p>
        {search.trim()
          ? "مفيش صنف بالاسم ده برصيد في المخزن المصدر."
          : "مفيش أصناف برصيد في المخزن المصدر."}
      </p>
    );
  return (
    <div className="tx-tags">
      {found.map((item) => (
        <button key={item.id} type="button" className="tx-chip" onClick={() => onAdd(item.id)}>
          {"+ "}
          <span data-nolang="1">{item.name}</span>
          <small>{formatQuantity(warehouseStock(item, from))}</small>
        </button>
      ))}
    </div>
  );
}
