import { memo, useRef, useState } from "react";

import type { StockItem } from "../../core/records/stock.ts";
import { baseCurrency, moneyText } from "../../core/values/currencies.ts";
import { formatMoney, typedAmount } from "../../core/values/numbers.ts";
import { isUnclearNumber, unclearNumberText } from "../../kit/unclearNumber.ts";

interface PriceRowProps {
  item: StockItem;
  /** Absent while the item sells at its own price. */
  price: number | undefined;
  onPrice: (itemId: string, price: number | undefined) => void;
}

/**
 * Stores every key. The text stays as typed ("12.") while it means the stored price; while it is unclear
 * the price of before holds, and it stays until it is mended.
 */
export const PriceRow = memo(
  function PriceRow({ item, price, onPrice }: PriceRowProps) {
    const [typed, setTyped] = useState<string>();
    const before = useRef(price);
    const isUnreadable = typed !== undefined && isUnclearNumber(typed);
    const isTyping = typed !== undefined && (isUnreadable || priceOf(typed) === price);
    const type = (text: string) => {
      setTyped(text);
      onPrice(item.id, isUnclearNumber(text) ? before.current : priceOf(text));
    };
    const salePrice = price ?? item.sp;
    return (
      <li>
        <div className="tx-row">
          <span className="tx-body" id={`name-${item.id}`}>
            <b data-nolang="1">{item.name}</b>
            <small data-noexp>
              {" سعر الكاشير: "}
              {item.sp ? <bdi className="tx-n">{formatMoney(item.sp)}</bdi> : "غير محدد"}
            </small>
            {isUnreadable && <small className="tx-is-out">{unclearNumberText}</small>}
          </span>
          {/* For whoever gets the list as a paper or file: there a field tells nothing. */}
          {salePrice ? (
            <span className="tx-only-print">
              {"السعر "}
              <bdi>{moneyText(salePrice, baseCurrency)}</bdi>
            </span>
          ) : null}
          <input
            aria-labelledby={`name-${item.id}`}
            className="tx-input is-num tx-price"
            inputMode="decimal"
            autoComplete="off"
            aria-invalid={isUnreadable || undefined}
            data-noexp
            onFocus={() => (before.current = price)}
            placeholder="-"
            value={isTyping ? typed : `${price ?? ""}`}
            onChange={(event) => type(event.target.value)}
            onBlur={() => !isUnreadable && setTyped(undefined)}
          />
        </div>
      </li>
    );
  },
  // `onPrice` always changes the newest lists: an older one does the same.
  (before, after) => before.item === after.item && before.price === after.price,
);

const priceOf = (text: string) => (text.trim() ? typedAmount(text) : undefined);
