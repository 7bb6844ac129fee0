import { memo, useState } from "react";

import type { StockItem } from "../../core/records/stock.ts";
import type { PrintDesign, ProductCard } from "../../core/records/studio.ts";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { ExtraLinesEditor, ProductFieldsEditor } from "../ProductFieldsEditor.tsx";
import { dataOfCard } from "./designChanges.ts";

interface ProductDataProps extends Pick<PrintDesign, "f" | "x"> {
  cards: readonly ProductCard[];
  inv: readonly StockItem[];
  onChange: (fields: Partial<PrintDesign>) => void;
  onItem: (item: StockItem) => void;
}

const mostCards = 6;
const mostItems = 8;

export const ProductData = memo(({ f, x, cards, inv, onChange, onItem }: ProductDataProps) => {
  const [search, setSearch] = useState("");
  const text = search.trim();
  const found: StockItem[] = [];
  if (text)
    for (const item of inv) {
      if (found.length === mostItems) break;
      if (item.name.includes(text)) found.push(item);
    }
  return (
    <Group label="بيانات المنتج (للعناصر اللي بتعرضها)" heading id="studio-data">
      {cards.length > 0 && (
        <div className="tx-actions">
          {cards.slice(0, mostCards).map((card) => (
            <PlainButton
              key={card.id}
              variant="secondary"
              compact
              onClick={() => onChange(dataOfCard(card))}
            >
              {"املا من كارتة: "}
              {card.f.item ? <bdi data-nolang="1">{card.f.item}</bdi> : "بدون اسم"}
            </PlainButton>
          ))}
        </div>
      )}
      <TextField
        label="ابحث عن صنف من المخزن وعبّي منه"
        placeholder="اكتب جزء من اسم الصنف"
        value={search}
        onChange={setSearch}
      />
      {found.length > 0 && (
        <div className="tx-actions">
          {found.map((item) => (
            <PlainButton
              key={item.id}
              variant="secondary"
              compact
              data-nolang="1"
              onClick={() => {
                onItem(item);
                setSearch("");
              }}
            >
              {item.name}
            </PlainButton>
          ))}
        </div>
      )}
      <ProductFieldsEditor
        f={f}
        onField={(key, value) => onChange({ f: { ...f, [key]: value } })}
      />
      <TextField
        label="اسم الصنف بالإنجليزي (للقالب ثنائي اللغة)"
        value={f.itemEn ?? ""}
        onChange={(itemEn) => onChange({ f: { ...f, itemEn } })}
      />
      <TextField
        label="ملاحظة التخزين"
        placeholder="مثال: يحفظ في مكان بارد وجاف / Keep cool & dry"
        value={f.stor ?? ""}
        onChange={(stor) => onChange({ f: { ...f, stor } })}
      />
      <ExtraLinesEditor x={x} onChange={(lines) => onChange({ x: lines })} />
    </Group>
  );
});
