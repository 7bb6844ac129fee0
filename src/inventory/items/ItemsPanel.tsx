import { memo, type ReactNode, useState } from "react";

import { NewRecord } from "../../core/forms/NewRecord.tsx";
import { useInSight } from "../../core/forms/useInSight.ts";
import { noSectionLabel } from "../../core/itemSections/isOwnSection.ts";
import { liveSections } from "../../core/itemSections/liveSections.ts";
import type { Tell } from "../../core/messages.ts";
import { NewSectionForm } from "../../core/pickers/NewSectionForm.tsx";
import { SectionItemSearch } from "../../core/pickers/SectionItemSearch.tsx";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { itemStock } from "../../core/values/stock.ts";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { type ChangeItems, quantityText } from "../stockItems.ts";
import { allWarehouses, askFor, useStockTarget } from "../stockTarget.ts";
import { AddItemForm } from "./AddItemForm.tsx";
import { ItemList } from "./ItemList.tsx";
import { saveSection } from "./saveSections.ts";
import { namedSection, type SectionChoice } from "./sectionChoice.ts";
import { sectionNames } from "./sectionNames.ts";
import { SectionPicker } from "./SectionPicker.tsx";

interface ItemsPanelProps {
  items: readonly StockItem[];
  whs: readonly Warehouse[];
  onChange: ChangeItems;
  onMsg: Tell;
  onOpen: (itemId: string) => void;
  /** Closes the item that stands open. */
  onClose: () => void;
  isScanning: boolean;
  onScan: (isOpen: boolean) => void;
}

const List = memo(ItemList);
const Sections = memo(SectionPicker);

/** Every item by its section, and the form for a new one. */
export function ItemsPanel(props: ItemsPanelProps) {
  const { items, whs, onChange, onMsg, onOpen, onClose, isScanning, onScan } = props;
  const [choice, setChoice] = useState<SectionChoice>("all");
  const [isAdding, setIsAdding] = useState(false);
  const [showsOptions, setShowsOptions] = useState(false);
  const [newItemSection, setNewItemSection] = useState("");
  const names = sectionNames(items);

  useStockTarget(["new"], () => {
    onClose();
    setIsAdding(true);
  });
  useStockTarget(["items"], onClose);
  useStockTarget(["sec"], (target) => {
    if (target.t !== "sec") return;
    onClose();
    const section = liveSections().find(({ name }) => name === target.n);
    if (items.some(({ sec }) => sec === target.n)) setChoice(namedSection(target.n));
    else if (section) setNewItemSection(section.id);
  });
  return (
    <>
      {items.length === 0 && <p>أضف أول صنف من الأسفل، مثال: فول سوداني 11/13.</p>}
      <NewRecord
        label="صنف جديد"
        button="+ صنف جديد"
        heading="الأصناف"
        more={
          <PlainButton
            variant="ghost"
            aria-expanded={showsOptions}
            onClick={() => setShowsOptions(!showsOptions)}
          >
            {showsOptions ? "إخفاء الخيارات" : "خيارات أخرى"}
          </PlainButton>
        }
        isOpen={isAdding || items.length === 0}
        onOpen={setIsAdding}
        keeps
      >
        <AddItemForm
          items={items}
          onChange={onChange}
          onMsg={onMsg}
          onOpen={onOpen}
          sectionId={newItemSection}
          onSection={setNewItemSection}
          isScanning={isScanning}
          onScan={onScan}
        />
      </NewRecord>
      {showsOptions && (
        <Options onClose={() => setShowsOptions(false)}>
          <SectionItemSearch
            items={items}
            hasVoice
            label="بحث سريع: القسم ثم الصنف"
            info={stockInfo}
            onItem={({ id, sec = "" }) => {
              setChoice(namedSection(sec));
              onOpen(id);
            }}
            onSec={(name) => setChoice(name === noSectionLabel ? "none" : namedSection(name))}
          />
          <NewSectionForm
            onSave={(name, unit, list) => saveSection({ name, unit, items: list }, onMsg)}
          />
          <WarehouseLinks count={whs.length} />
        </Options>
      )}
      {items.length > 0 && (
        <div className={names.all.length > 0 ? "tx-panes" : undefined}>
          {names.all.length > 0 && (
            <Sections items={items} names={names.all} value={choice} onChange={setChoice} />
          )}
          <List items={items} whs={whs} section={choice} onOpen={onOpen} />
        </div>
      )}
    </>
  );
}

/** Opened from the foot of a phone, it comes into sight. */
function Options({ onClose, children }: { onClose: () => void; children: ReactNode }) {
  const box = useInSight<HTMLDivElement>();
  return (
    <div ref={box}>
      <Group
        label="خيارات أخرى"
        heading
        actions={
          <PlainButton variant="ghost" compact onClick={onClose}>
            إغلاق
          </PlainButton>
        }
      >
        {children}
      </Group>
    </div>
  );
}

const stockInfo = (item: StockItem) => `الرصيد ${quantityText(itemStock(item), item.unit)}`;

/** Whoever may open the items may open the warehouses. */
const WarehouseLinks = ({ count }: { count: number }) => (
  <div className="tx-actions">
    <PlainButton variant="secondary" onClick={() => askFor({ t: "wh", id: allWarehouses })}>
      كل المخازن في مكان واحد: أصناف وأرصدة الكل في قائمة واحدة
    </PlainButton>
    {count > 1 && (
      <PlainButton
        variant="secondary"
        onClick={() => askFor({ t: "wh", id: "" })}
      >{`إدارة المخازن (${count}): افتح كل مخزن وانقل بينهم`}</PlainButton>
    )}
  </div>
);
