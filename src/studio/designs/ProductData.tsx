import { memo } from "react";

import type { StockItem } from "../../core/records/stock.ts";
import type { PrintDesign, ProductCard } from "../../core/records/studio.ts";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { ItemSearch } from "../ItemSearch.tsx";
import { ExtraLinesEditor, ProductFieldsEditor } from "../ProductFieldsEditor.tsx";
import { dataOfCard } from "./designChanges.ts";

interface ProductDataProps extends Pick<PrintDesign, "f" | "x"> {
  cards: readonly ProductCard[];
  inv: readonly StockItem[];
  onChange: (fields: Partial<PrintDesign>) => void;
  onItem: (item: StockItem) => void;
}

const mostCards = 6;
const byText = (typed: string) => (item: StockItem) => item.name.includes(typed);

export const ProductData = memo(({ f, x, cards, inv, onChange, onItem }: ProductDataProps) => {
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
      <ItemSearch
        label="ابحث عن صنف من المخزن وعبّي منه"
        placeholder="اكتب جزء من اسم الصنف"
        inv={inv}
        most={8}
        matcher={byText}
        onItem={onItem}
      />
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
