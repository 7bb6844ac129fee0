import { useState } from "react";

import { hasRight } from "../../core/access/rights.ts";
import { Button } from "../../core/forms/Button.tsx";
import { DeleteReasonPrompt } from "../../core/forms/DeleteReasonPrompt.tsx";
import { useLastLines } from "../../core/forms/useLastLines.tsx";
import type { Tell } from "../../core/messages.ts";
import { SectionItemSearch } from "../../core/pickers/SectionItemSearch.tsx";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { formatMoney, formatQuantity } from "../../core/values/numbers.ts";
import { itemStock, warehouseStock } from "../../core/values/stock.ts";
import { Group } from "../../kit/Group.tsx";
import { Hero } from "../../kit/Hero.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { ManualMoveForm } from "../moves/ManualMoveForm.tsx";
import { MoveHistory } from "../moves/MoveHistory.tsx";
import { moveWords } from "../moves/moveWords.ts";
import { StockTransferForm } from "../moves/StockTransferForm.tsx";
import { Quantity, QuantityUnit } from "../Quantity.tsx";
import type { ChangeList } from "../stockAccess.ts";
import { type ChangeItems, itemsByName } from "../stockItems.ts";
import { WarehouseName } from "../WarehouseName.tsx";
import { ItemBlock } from "./ItemBlock.tsx";
import { ItemEditor } from "./ItemEditor.tsx";
import { LowLevelForm } from "./LowLevelForm.tsx";
import { PriceAndBarcode, priceId } from "./PriceAndBarcode.tsx";

export interface ItemViewProps {
  item: StockItem;
  items: readonly StockItem[];
  whs: readonly Warehouse[];
  onChange: ChangeItems;
  onBlock: (itemId: string, isBlocked: boolean) => void;
  onMsg: Tell;
  onWhs: ChangeList<Warehouse>;
  /** Another item, or "" for none. */
  onSelect: (itemId: string) => void;
  isScanning: boolean;
  onScan: (isOpen: boolean) => void;
}

/** One item: what is there of it, how it came to that, and all that can be set. */
export function ItemView(props: ItemViewProps) {
  const { item, items, whs, onChange, onBlock, onMsg, onWhs, onSelect, isScanning, onScan } = props;
  const { id, name, unit, sp, min } = item;
  const stock = itemStock(item);
  const { last, olderButton } = useLastLines(item.m.length);
  const block = <ItemBlock isBlocked={item.blk === true} onChange={(blk) => onBlock(id, blk)} />;
  return (
    <>
      <Hero
        low
        top={<h2 data-nolang="1">{name}</h2>}
        label="الرصيد الحالي"
        value={
          <span className={stock < 0 ? "tx-is-out" : undefined}>
            {formatQuantity(Math.abs(stock))}
          </span>
        }
        unit={<QuantityUnit value={stock} unit={unit} />}
        parts={[
          { label: "سعر البيع", value: sp ? formatMoney(sp) : "-" },
          { label: "الحد الأدنى", value: min ? formatQuantity(min) : "-" },
        ]}
      >
        <div className="tx-actions">
          {(!sp || hasRight("del")) && <Jump to={priceId}>السعر والباركود</Jump>}
          <Jump to={newMoveId}>{moveWords.add}</Jump>
          <PlainButton variant="secondary" compact onClick={() => onSelect("")}>
            إغلاق
          </PlainButton>
        </div>
      </Hero>
      {item.blk && block}
      <div className="tx-cols">
        <div className="tx-stack">
          <Group label="حركات الصنف" heading actions={olderButton}>
            <MoveHistory key={id} item={item} whs={whs} onChange={onChange} last={last} />
            {whs.length > 1 && (
              <p className="tx-tags">
                {whs.map((warehouse) => (
                  <span key={warehouse.id}>
                    <WarehouseName warehouse={warehouse} />
                    {": "}
                    <Quantity value={warehouseStock(item, warehouse.id)} unit={unit} />
                  </span>
                ))}
              </p>
            )}
            <ItemChoice items={items} value={id} onChange={onSelect} />
          </Group>
        </div>
        <aside className="tx-stack">
          <div id={newMoveId}>
            <ManualMoveForm item={item} whs={whs} onChange={onChange} />
          </div>
          {whs.length > 1 && (
            <StockTransferForm key={id} item={item} whs={whs} onChange={onChange} onWhs={onWhs} />
          )}
          <PriceAndBarcode
            key={`price ${id}`}
            item={item}
            items={items}
            onChange={onChange}
            onMsg={onMsg}
            isScanning={isScanning}
            onScan={onScan}
          />
          {hasRight("del") && (
            <>
              <ItemEditor key={`edit ${id}`} item={item} items={items} onChange={onChange} />
              <LowLevelForm key={`level ${id}`} item={item} onChange={onChange} />
            </>
          )}
          {!item.blk && block}
          <DeleteItem
            key={`delete ${id}`}
            item={item}
            onChange={onChange}
            onGone={() => onSelect("")}
          />
        </aside>
      </div>
    </>
  );
}

const newMoveId = "new-move";

const Jump = ({ to, children }: { to: string; children: string }) => (
  <PlainButton
    variant="secondary"
    compact
    onClick={() =>
      document.getElementById(to)?.scrollIntoView({ behavior: "smooth", block: "center" })
    }
  >
    {children}
  </PlainButton>
);

interface ItemChoiceProps {
  items: readonly StockItem[];
  value: string;
  onChange: (itemId: string) => void;
}

/** A list to unroll while it is short; then a search, since thousands of options take a second to draw. */
function ItemChoice({ items, value, onChange }: ItemChoiceProps) {
  if (items.length > 300)
    return <SectionItemSearch items={items} label="الصنف" onItem={({ id }) => onChange(id)} />;
  const options = itemsByName(items).map(({ id, name }) => ({ value: id, label: name }));
  return (
    <SelectField
      label="الصنف"
      data-nolang="1"
      value={value}
      onChange={onChange}
      options={options}
    />
  );
}

type DeleteItemProps = Pick<ItemViewProps, "item" | "onChange"> & { onGone: () => void };

function DeleteItem({ item, onChange, onGone }: DeleteItemProps) {
  const [isAsking, setIsAsking] = useState(false);
  if (!isAsking)
    return (
      <div className="tx-actions">
        <Button variant="danger" onClick={() => setIsAsking(true)}>
          حذف هذا الصنف
        </Button>
      </div>
    );
  const remove = (reason: string) => {
    const withoutIt = (list: StockItem[]) => list.filter(({ id }) => id !== item.id);
    if (onChange(withoutIt, { what: `حذف صنف ${item.name}`, why: reason })) onGone();
  };
  return (
    <Group label="حذف هذا الصنف" heading>
      <DeleteReasonPrompt
        label="سبب حذف الصنف وكل حركاته (إجباري)"
        onOk={remove}
        onNo={() => setIsAsking(false)}
      />
    </Group>
  );
}
