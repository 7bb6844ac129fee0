import {
  type KeyboardEvent,
  memo,
  type RefObject,
  useDeferredValue,
  useEffect,
  useMemo,
  useState,
} from "react";

import { Glyph } from "../../core/icons/Glyph.tsx";
import { NavIcon } from "../../core/icons/NavIcon.tsx";
import { useBackClose } from "../../core/navigation/useBackClose.ts";
import type { PosConfig } from "../../core/records/posSale.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { BarcodeScanner } from "../../core/scanner/BarcodeScanner.tsx";
import { Empty } from "../../kit/Empty.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { sizeFit } from "../documents/lineChoices.ts";
import { useKeyboardScanner } from "../useKeyboardScanner.ts";
import { showAboveKeyboard } from "./cashierFocus.ts";
import {
  findItemsToSell,
  itemSections,
  itemsWithCode,
  prepareSearch,
  searchWords,
} from "./itemSearch.ts";
import { PosItemTiles, type TileProps } from "./PosItemTiles.tsx";
import { ScanStatus } from "./ScanStatus.tsx";
import { SectionChips, SectionSuggestions } from "./SectionChips.tsx";

interface ItemFinderProps extends TileProps {
  items: readonly StockItem[];
  config: PosConfig;
  field: RefObject<HTMLInputElement | null>;
  /** A typed or scanned barcode, with the items that carry it. */
  onCode: (code: string, items: readonly StockItem[]) => void;
  /** The cashier now types how much of it. */
  onWeigh: (item: StockItem) => void;
  /** Absent for a user who may not add items. */
  onNewItem?: (() => void) | undefined;
}

/** From a letter, a section or a barcode to the item. What is typed here draws nothing else of the screen anew. */
export const ItemFinder = memo(function ItemFinder(props: ItemFinderProps) {
  const { items, config, field, onCode, onWeigh, onNewItem, ...tile } = props;
  const [text, setText] = useState("");
  const [section, setSection] = useState("");
  const [available, setAvailable] = useState(false);
  const [camera, setCamera] = useState(false);
  const [scanned, setScanned] = useState("");

  useEffect(() => prepareSearch(items), [items]);
  const sections = itemSections(items);
  // The letter stands in its field before the goods are searched.
  const wanted = useDeferredValue(text);
  const found = useMemo(
    () => findItemsToSell(items, { text: wanted, section, available }),
    [items, wanted, section, available],
  );
  const isContinuous = config.cont !== false;

  const openCamera = () => {
    setScanned("");
    setCamera(true);
  };
  const closeCamera = () => {
    setCamera(false);
    setScanned("");
  };
  useBackClose(camera, closeCamera);
  const takeCode = (typed: string) => {
    const code = typed.trim();
    if (!code) return;
    onCode(code, itemsWithCode(items, code));
    setText("");
    closeCamera();
  };
  /** One scan of many: the camera stays, unless the cashier has to type a weight. */
  const takeScan = (typed: string) => {
    const code = typed.trim();
    if (!code) return;
    const matches = itemsWithCode(items, code);
    onCode(code, matches);
    setText("");
    setScanned(code);
    const [item] = matches;
    if (!config.wt || matches.length !== 1 || !item?.wt) return;
    closeCamera();
    setTimeout(() => onWeigh(item), 150);
  };
  useKeyboardScanner(items, takeScan);

  const onKey = (event: KeyboardEvent) => {
    if (event.key === "ArrowDown") {
      event.preventDefault();
      document.querySelector<HTMLElement>(".tx-tile")?.focus();
    }
    if (event.key !== "Enter") return;
    event.preventDefault();
    if (itemsWithCode(items, text.trim()).length > 0 && text.trim()) {
      takeCode(text);
      return;
    }
    // The goods in sight may still be those of a letter ago.
    const [item, ...others] = findItemsToSell(items, { text, section, available });
    if (!item || others.length > 0 || !isMeant(item, text)) return;
    tile.onAdd(item);
    setText("");
  };

  return (
    <div className="tx-stack">
      <label className="tx-field">
        <span id="pos-find">
          {section ? (
            <>
              الصنف داخل قسم «<span data-nolang="1">{section}</span>» (اكتب أول حرف)
            </>
          ) : (
            "القسم أو الصنف أو الباركود"
          )}
        </span>
        <span className="tx-affix">
          <Glyph n="find" />
          <input
            ref={field}
            className="tx-input"
            aria-labelledby="pos-find"
            aria-keyshortcuts="F2"
            autoComplete="off"
            enterKeyHint="done"
            placeholder={
              section
                ? "مثال: فول سوداني"
                : "اكتب أول حرف من القسم (مثال: مك) أو اسم الصنف أو امسح الباركود"
            }
            value={text}
            onChange={({ target }) => {
              setText(target.value);
              showAboveKeyboard(target);
            }}
            onKeyDown={onKey}
          />
          {text && (
            <>
              <IconButton icon="x" label="مسح البحث" onClick={() => setText("")} />
              <IconButton icon="plus" label="إضافة بالباركود" onClick={() => takeCode(text)} />
            </>
          )}
          <IconButton icon="scan" label="مسح بالكاميرا" onClick={openCamera} />
        </span>
      </label>
      {camera && (
        <BarcodeScanner
          cont={isContinuous}
          onCode={isContinuous ? takeScan : takeCode}
          onClose={closeCamera}
          status={
            scanned && <ScanStatus code={scanned} items={items} asksWeight={config.wt === true} />
          }
        />
      )}
      {items.length > 0 ? (
        <SectionChips
          {...{ sections, section, available, setAvailable }}
          total={items.length}
          onSection={setSection}
        />
      ) : (
        <Empty icon={<NavIcon n="inv" />} title="مفيش أصناف لسه">
          <p>أضف أصناف من صفحة المخزون، أو اكتب صنف يدوي من الأسفل.</p>
          {onNewItem && (
            <PlainButton variant="secondary" onClick={onNewItem}>
              + صنف جديد
            </PlainButton>
          )}
        </Empty>
      )}
      {!section && (
        <SectionSuggestions
          sections={sections}
          words={searchWords(wanted)}
          onSection={(name) => {
            setSection(name);
            setText("");
          }}
        />
      )}
      {(wanted.trim() || section || available) && (
        <output className="tx-soft">
          <FoundCount found={found} text={wanted} />
        </output>
      )}
      <PosItemTiles
        {...tile}
        items={found}
        sections={!wanted.trim() && !section && sections.length > 0 ? sections : undefined}
      />
    </div>
  );
});

/** Of a single hit. What only looks like the typed size or label, as 12 looks like 2, is left to the cashier's finger. */
const isMeant = (item: StockItem, text: string) =>
  itemsWithCode([item], text.trim()).length > 0 || sizeFit(text)(item) !== undefined;

function FoundCount({ found, text }: { found: readonly StockItem[]; text: string }) {
  const [item] = found;
  if (!item) return "مفيش صنف مطابق";
  const count = found.length;
  return (
    <>
      {`${count} نتيجة`}
      {count > 60 && " (أول 60 معروضين، ضيّق البحث)"}
      {count === 1 && isMeant(item, text) && " (اضغط Enter للإضافة)"}
    </>
  );
}

interface IconButtonProps {
  icon: string;
  label: string;
  onClick: () => void;
}

const IconButton = ({ icon, label, onClick }: IconButtonProps) => (
  <button type="button" className="tx-iconbtn" aria-label={label} title={label} onClick={onClick}>
    <Glyph n={icon} s={22} />
  </button>
);
