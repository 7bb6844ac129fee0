import { type KeyboardEvent, memo, useEffect, useRef, useState } from "react";

import type { StockItem } from "../../core/records/stock.ts";
import { formatMoney, formatQuantity } from "../../core/values/numbers.ts";
import { itemStock } from "../../core/values/stock.ts";
import { classes } from "../../kit/classes.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { InStock } from "../InStock.tsx";
import { posPrice } from "./cart.ts";
import type { SectionCount } from "./itemSearch.ts";

export interface TileProps {
  /** Item id → its quantity in the cart. */
  quantities: ReadonlyMap<string, number>;
  listPrices: Record<string, number> | undefined;
  /** Symbol of the sale's currency. */
  symbol: string;
  onAdd: (item: StockItem) => void;
}

interface PosItemTilesProps extends TileProps {
  items: readonly StockItem[];
  /** While nothing is searched: all items, section by section. */
  sections?: readonly SectionCount[] | undefined;
}

/** Tiles drawn at first, and each time the end of the list comes near. */
const step = 60;

export const PosItemTiles = memo(function PosItemTiles(props: PosItemTilesProps) {
  const { items, sections, ...tile } = props;
  const [limit, setLimit] = useState(step);
  const shown = sections ? bySection(items, sections).slice(0, limit) : items.slice(0, step);
  return (
    // The arrows are a second way to what each tile's own button does.
    // oxlint-disable-next-line jsx-a11y/no-static-element-interactions
    <div className="tx-stack" onKeyDown={moveFocus}>
      <div className="tx-tiles">
        {shown.map((item) => (
          <Tile
            key={item.id}
            item={item}
            price={posPrice(item, tile.listPrices)}
            quantity={tile.quantities.get(item.id)}
            symbol={tile.symbol}
            onAdd={tile.onAdd}
          />
        ))}
      </div>
      {sections && limit < items.length && (
        <>
          {/* On a phone the cart stands below the goods: a list that grows by itself would never let anybody reach it. */}
          <div className="tx-only-till">
            <EndMark key={limit} onNear={() => setLimit(limit + step)} />
          </div>
          <PlainButton
            variant="secondary"
            wide
            className="tx-only-phone"
            onClick={() => setLimit(limit + step)}
          >
            عرض المزيد
          </PlainButton>
        </>
      )}
    </div>
  );
});

function bySection(items: readonly StockItem[], sections: readonly SectionCount[]): StockItem[] {
  const groups = new Map<string, StockItem[]>(
    [...sections.map(({ name }) => name), ""].map((name) => [name, []]),
  );
  for (const item of items) groups.get(item.sec ?? "")?.push(item);
  return [...groups.values()].flat();
}

function EndMark({ onNear }: { onNear: () => void }) {
  const mark = useRef<HTMLDivElement>(null);
  const newest = useRef(onNear);
  useEffect(() => {
    const watcher = new IntersectionObserver(
      (seen) => seen.some(({ isIntersecting }) => isIntersecting) && newest.current(),
      { rootMargin: "800px" },
    );
    if (mark.current) watcher.observe(mark.current);
    return () => watcher.disconnect();
  }, []);
  return <div ref={mark} />;
}

interface OneTileProps {
  item: StockItem;
  price: number;
  quantity: number | undefined;
  symbol: string;
  onAdd: (item: StockItem) => void;
}

const Tile = memo(function Tile({ item, price, quantity, symbol, onAdd }: OneTileProps) {
  const stock = itemStock(item);
  return (
    <button
      type="button"
      className={classes("tx-tile", stock <= 0 && "is-none")}
      data-n={quantity === undefined ? undefined : formatQuantity(quantity)}
      onClick={() => onAdd(item)}
    >
      <span data-nolang="1">{item.name}</span>
      <span>
        <b>{price ? <Sum value={formatMoney(price)} unit={symbol} /> : "بدون سعر"}</b>
        <br />
        <small>
          <InStock stock={stock} unit={item.unit} />
        </small>
      </span>
    </button>
  );
});

/** Arrow keys walk over the tiles as they lie on the screen. */
function moveFocus(event: KeyboardEvent<HTMLElement>): void {
  const tiles = [...event.currentTarget.querySelectorAll<HTMLElement>(".tx-tile")];
  const place = tiles.indexOf(event.target as HTMLElement);
  if (place < 0 || event.altKey || !event.key.startsWith("Arrow")) return;
  event.preventDefault();
  const here = tiles[place]!.getBoundingClientRect();
  const isVertical = event.key === "ArrowUp" || event.key === "ArrowDown";
  if (!isVertical) {
    const isOnward =
      (event.key === "ArrowLeft") === (getComputedStyle(tiles[place]!).direction === "rtl");
    tiles[place + (isOnward ? 1 : -1)]?.focus();
    return;
  }
  const rest = event.key === "ArrowDown" ? tiles.slice(place + 1) : tiles.slice(0, place).reverse();
  const next = rest.find((tile) => {
    const { left, top } = tile.getBoundingClientRect();
    return Math.abs(left - here.left) < 2 && top !== here.top;
  });
  next?.focus();
}
