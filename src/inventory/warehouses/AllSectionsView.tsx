import { useMemo, useState } from "react";

import { SearchBox } from "../../core/forms/SearchBox.tsx";
import type { Tell } from "../../core/messages.ts";
import { SectionName } from "../../core/pickers/SectionName.tsx";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { Figures } from "../../kit/Figures.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { addTemplateSections } from "../items/saveSections.ts";
import { missingTemplateNames, sectionCounts, sectionNames } from "../items/sectionNames.ts";
import { Quantity } from "../Quantity.tsx";
import { searchSectionRows, type SectionRow, sectionRows } from "./sectionRows.ts";
import { totalStock } from "./warehouseRows.ts";

interface AllSectionsViewProps {
  items: readonly StockItem[];
  whs: readonly Warehouse[];
  onMsg: Tell;
  onClose: () => void;
}

const mostSuggested = 40;
const allOpenBelow = 6;

/** Every section that the program knows, the user's own and those of all trades. */
export function AllSectionsView({ items, whs, onMsg, onClose }: AllSectionsViewProps) {
  const [search, setSearch] = useState("");
  const [openName, setOpenName] = useState("");
  // The catalogue is no state of this screen: after a change in it the screen has to look again.
  const [, setCatalogueVersion] = useState(0);
  const { own, all } = sectionNames(items);
  const rows = sectionRows(items);
  const found = useMemo(() => searchSectionRows(rows, search), [rows, search]);
  const isEachOpen = search.trim() !== "" && found.length < allOpenBelow;

  const grocer = missingTemplateNames("rst", own);
  const missing = all.filter((name) => !own.has(name));
  const add = (names: readonly string[]) => {
    addTemplateSections(names, onMsg);
    setCatalogueVersion((version) => version + 1);
  };
  const usedSections = [...sectionCounts(items).keys()].filter(Boolean).length;
  return (
    <Group
      label="كل الأقسام"
      heading="كل الأقسام في مكان واحد"
      actions={
        <PlainButton variant="secondary" compact onClick={onClose}>
          رجوع للمخازن
        </PlainButton>
      }
    >
      <p>
        قائمة بكل أقسام الأصناف: اللي ليها أصناف في المخزن واللي لسه فاضية. اضغط على أي قسم تشوف
        أصنافه. عرض بس، ومفيش بيانات بتتغير.
      </p>
      {missing.length > 0 && (
        <div className="tx-actions">
          {grocer.length > 0 && (
            <PlainButton
              variant="secondary"
              onClick={() => add(grocer)}
            >{`إضافة أقسام المحمصات والعطارة والبقالة (${grocer.length}) لأقسامي`}</PlainButton>
          )}
          <PlainButton
            variant="secondary"
            onClick={() => add(missing)}
          >{`إضافة كل الأنشطة الجاهزة بما فيها الصيدلية (${missing.length} قسم) لأقسامي`}</PlainButton>
        </div>
      )}
      <Figures
        items={[
          { label: "الأقسام", value: all.length },
          { label: "أقسام فيها أصناف", value: usedSections },
          { label: "أصناف المخزن", value: items.length },
        ]}
      />
      <SearchBox
        label="بحث في الأقسام والأصناف"
        placeholder="ابحث عن قسم أو صنف"
        value={search}
        onChange={setSearch}
        hasVoice
        autoFocus
      />
      {found.length === 0 && <p>مفيش قسم بالاسم ده.</p>}
      <ul className="tx-rows">
        {found.map((row, index) => {
          const isOpen = isEachOpen || row.name === openName;
          return (
            <li key={row.name}>
              <button
                type="button"
                className="tx-row"
                aria-expanded={isOpen}
                onClick={() => setOpenName(row.name === openName ? "" : row.name)}
              >
                <span className="tx-no">{index + 1}</span>
                <span className="tx-body">
                  <b>
                    <SectionName name={row.name} />
                  </b>
                </span>
                <small className="tx-soft">
                  {row.items.length > 0 ? `${row.items.length} صنف` : row.isOwn ? "فاضي" : "مقترح"}
                </small>
              </button>
              {isOpen && <SectionContent row={row} whs={whs} onAdd={() => add([row.name])} />}
            </li>
          );
        })}
      </ul>
    </Group>
  );
}

interface SectionContentProps {
  row: SectionRow;
  whs: readonly Warehouse[];
  onAdd: () => void;
}

const SectionContent = ({ row, whs, onAdd }: SectionContentProps) => (
  <div className="tx-stack tx-inset">
    {!row.isOwn && (
      <div className="tx-actions">
        <PlainButton variant="secondary" compact onClick={onAdd}>
          إضافة القسم ده لأقسامي
        </PlainButton>
      </div>
    )}
    {row.items.length === 0 && <p className="tx-soft">مفيش أصناف مسجلة في القسم ده لسه.</p>}
    {row.items.length > 0 && (
      <ul className="tx-sums">
        {row.items.map((item) => (
          <li key={item.id} className="tx-between">
            <span data-nolang="1">{item.name}</span>
            <Quantity value={totalStock(item, whs)} unit={item.unit} />
          </li>
        ))}
      </ul>
    )}
    {row.suggested.length > 0 && (
      <p className="tx-soft">
        {"أصناف مقترحة (مش مسجلة): "}
        <span data-nolang="1">{row.suggested.slice(0, mostSuggested).join("، ")}</span>
      </p>
    )}
  </div>
);
