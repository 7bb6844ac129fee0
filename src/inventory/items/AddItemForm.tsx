import { useMemo, useState } from "react";

import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { buildSectionPool } from "../../core/itemSections/sectionPool.ts";
import { suggestCatalogItems } from "../../core/itemSections/suggestCatalogItems.ts";
import type { Tell } from "../../core/messages.ts";
import { DrugSuggestions } from "../../core/pickers/DrugSuggestions.tsx";
import { NameWithOffers } from "../../core/pickers/NameWithOffers.tsx";
import { SectionItemList } from "../../core/pickers/SectionItemList.tsx";
import { SectionSelect } from "../../core/pickers/SectionSelect.tsx";
import { Suggestion } from "../../core/pickers/Suggestion.tsx";
import type { ItemSection } from "../../core/records/catalogue.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { newId } from "../../core/values/ids.ts";
import { itemStock } from "../../core/values/stock.ts";
import { findStockItem } from "../../core/values/stockPosting.ts";
import { Callout } from "../../kit/Callout.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { BarcodeField, barcodeTakenText } from "../BarcodeField.tsx";
import { type ChangeItems, quantityText } from "../stockItems.ts";
import { hasOtherBarcode } from "./itemEdit.ts";
import {
  blankItem,
  buildNewItem,
  missingSectionItems,
  type NewItemForm,
  similarItems,
} from "./newItem.ts";

interface AddItemFormProps {
  items: readonly StockItem[];
  onChange: ChangeItems;
  onMsg: Tell;
  onOpen: (itemId: string) => void;
  /** Stays after each item: the next one mostly goes into the same section. */
  sectionId: string;
  onSection: (id: string) => void;
  isScanning: boolean;
  onScan: (isOpen: boolean) => void;
}

const nameFieldId = "new-item-name";

/** One new item, or all those of a catalogue section. */
export function AddItemForm(props: AddItemFormProps) {
  const { items, onChange, onMsg, onOpen, sectionId, onSection, isScanning, onScan } = props;
  const [form, setForm] = useState(blankItem);
  /** The name last chosen from a list: it needs no suggestions any more. */
  const [picked, setPicked] = useState("");
  const pool = buildSectionPool();
  const section = pool.find(({ id }) => id === sectionId);
  const set = (fields: Partial<NewItemForm>) => setForm({ ...form, ...fields });

  const name = form.name.trim();
  const twin = name ? findStockItem(items as StockItem[], undefined, name) : undefined;
  const isCodeTaken = hasOtherBarcode(items, "", form.barcode);
  const pick = (chosen: string, unit = "") => {
    set({ name: chosen, unit: form.unit.trim() ? form.unit : unit });
    setPicked(chosen);
  };

  const add = () => {
    if (!name) return;
    if (twin) {
      onMsg(`الصنف ده موجود بالفعل: ${twin.name}. فتحتهولك عشان تضيف عليه حركة بدل ما يتكرر.`);
      onOpen(twin.id);
      return;
    }
    if (isCodeTaken) {
      onMsg(barcodeTakenText);
      return;
    }
    const item = buildNewItem(form, section?.name ?? "", new Date(), newId);
    const done = "تمت إضافة الصنف. تقدر تسجل حركته من تحت.";
    if (!onChange((list) => [...list, item], { done })) return;
    setForm(blankItem);
    setPicked("");
    setTimeout(() => {
      // The closed item leads back here, where the next one begins.
      document.getElementById(nameFieldId)?.scrollIntoView({ block: "center" });
      onOpen(item.id);
    }, 200);
  };
  return (
    <div className="tx-stack">
      <div className="tx-field">
        <span>القسم</span>
        <SectionSelect
          value={sectionId}
          onChange={(id) => {
            onSection(id);
            setPicked("");
          }}
          pool={pool}
        />
      </div>
      {section && (
        <div className="tx-field">
          <span>الصنف من القائمة</span>
          <SectionItemList
            sec={section}
            value={form.name}
            onPick={(chosen) => pick(chosen, section.unit)}
          />
        </div>
      )}
      {section && !section.drug && (
        <AddSection section={section} items={items} onChange={onChange} onMsg={onMsg} />
      )}
      <NameWithOffers>
        <TextField
          id={nameFieldId}
          label="اسم الصنف (اكتب أول حرف وهتظهر الاقتراحات)"
          value={form.name}
          onChange={(text) => {
            set({ name: text });
            setPicked("");
          }}
        />
        <SimilarItems items={items} name={form.name} onOpen={onOpen} />
        {twin && (
          <Callout alert title="الصنف ده موجود بالفعل. افتحه من فوق وسجّل عليه حركة بدل ما تكرره." />
        )}
        {name && name !== picked && (
          <CatalogueNames
            name={form.name}
            onPick={(chosen, from) => {
              onSection(pool.find((each) => each.name === from.name)?.id ?? from.id);
              pick(chosen, from.unit);
            }}
          />
        )}
        <DrugSuggestions
          q={form.name}
          value={form.name}
          onPick={(chosen) => {
            set({ name: chosen });
            setPicked("");
          }}
        />
      </NameWithOffers>
      <div className="tx-fields">
        <TextField
          label="وحدة القياس"
          placeholder="طن، شيكارة، كيلو"
          value={form.unit}
          onChange={(unit) => set({ unit })}
        />
        <NumberField
          label="سعر البيع (يظهر في الكاشير)"
          placeholder="اختياري"
          value={form.price}
          onChange={(price) => set({ price })}
        />
        <NumberField
          label="الكمية الموجودة دلوقتي"
          placeholder="اختياري"
          value={form.quantity}
          onChange={(quantity) => set({ quantity })}
        />
      </div>
      <BarcodeField
        label="الباركود (اختياري)"
        placeholder="امسحه بالجهاز أو اكتبه"
        value={form.barcode}
        onChange={(barcode) => set({ barcode })}
        isTaken={isCodeTaken}
        isScanning={isScanning}
        onScan={onScan}
      />
      <div className="tx-actions tx-form-end">
        <PlainButton
          disabled={
            !name || twin !== undefined || [form.price, form.quantity].some(isUnclearNumber)
          }
          onClick={add}
        >
          إضافة الصنف
        </PlainButton>
        {!name && <MissingNote text="اكتب اسم الصنف" field={nameFieldId} />}
      </div>
    </div>
  );
}

type AddSectionProps = Pick<AddItemFormProps, "items" | "onChange" | "onMsg"> & {
  section: ItemSection;
};

function AddSection({ section, items, onChange, onMsg }: AddSectionProps) {
  const add = () => {
    const missing = missingSectionItems(items, section, newId);
    if (missing.length === 0) onMsg("كل أصناف القسم موجودة بالفعل.");
    else
      onChange((list) => [...list, ...missing], {
        done: `تمت إضافة ${missing.length} صنف من قسم ${section.name}.`,
      });
  };
  return (
    <div className="tx-actions">
      <PlainButton
        variant="secondary"
        onClick={add}
      >{`إضافة كل أصناف قسم ${section.name} (${section.items.length}) للمخزون`}</PlainButton>
    </div>
  );
}

type SimilarItemsProps = Pick<AddItemFormProps, "items" | "onOpen"> & { name: string };

function SimilarItems({ items, name, onOpen }: SimilarItemsProps) {
  const similar = useMemo(() => similarItems(items, name), [items, name]);
  if (similar.length === 0) return null;
  return (
    <div className="tx-suggest">
      <ul>
        {similar.map((item) => (
          <Suggestion
            key={item.id}
            name={item.name}
            info={`موجود عندك · الرصيد ${quantityText(itemStock(item), item.unit)} · اضغط لفتحه`}
            onClick={() => onOpen(item.id)}
          />
        ))}
      </ul>
    </div>
  );
}

interface CatalogueNamesProps {
  name: string;
  onPick: (name: string, section: ItemSection) => void;
}

function CatalogueNames({ name, onPick }: CatalogueNamesProps) {
  const found = useMemo(() => suggestCatalogItems(name), [name]);
  if (found.length === 0) return null;
  return (
    <div className="tx-suggest">
      <ul>
        {found.map(({ n, sec }, place) => (
          <Suggestion key={place} name={n} info={sec.name} onClick={() => onPick(n, sec)} />
        ))}
      </ul>
    </div>
  );
}
