import { useState } from "react";

import type { StockItem } from "../core/records/stock.ts";
import { PlainButton } from "../kit/PlainButton.tsx";
import { TextField } from "../kit/TextField.tsx";

interface ItemSearchProps {
  label: string;
  placeholder?: string;
  inv: readonly StockItem[];
  /** How many hits are offered. */
  most: number;
  /** Tells the items that a typed text means. */
  matcher: (typed: string) => (item: StockItem) => boolean;
  onItem: (item: StockItem) => void;
}

/** Takes what the stock knows of an item. */
export function ItemSearch(props: ItemSearchProps) {
  const { label, placeholder, inv, most, matcher, onItem } = props;
  const [search, setSearch] = useState("");
  const found: StockItem[] = [];
  if (search.trim()) {
    const isMeant = matcher(search.trim());
    for (const item of inv) {
      if (found.length === most) break;
      if (isMeant(item)) found.push(item);
    }
  }
  return (
    <>
      <TextField label={label} placeholder={placeholder} value={search} onChange={setSearch} />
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
    </>
  );
}
