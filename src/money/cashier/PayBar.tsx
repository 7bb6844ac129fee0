import { type Missing, MissingNote } from "../../core/forms/MissingNote.tsx";
import { NoBoxNote } from "../../core/forms/NoBoxNote.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { NavIcon } from "../../core/icons/NavIcon.tsx";
import type { Tell } from "../../core/messages.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { classes } from "../../kit/classes.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { cashCustomer, type PosReceipt } from "./sale.ts";
import { paidFieldId, vatChoiceId } from "./saleFields.ts";
import { SaleOutputButtons } from "./SaleOutputButtons.tsx";
import { TillChoices, type TillChoicesProps } from "./TillChoices.tsx";

interface PayBarProps extends TillChoicesProps {
  /** Number of lines in the cart. */
  count: number;
  total: number;
  /** What a customer pays of it now. */
  paid: number;
  /** What is to be done with money that he gives beyond it, or gave before. */
  paidNote: string | undefined;
  symbol: string;
  /** Per cent that the total holds; undefined in a shop without VAT. */
  vat: number | undefined;
  /** What the sale still lacks. */
  missing: Missing | undefined;
  canComplete: boolean;
  /** On a phone the last receipt stands here instead. */
  isBehindReceipt: boolean;
  onHold: () => void;
  onPreview: () => void;
  onComplete: () => void;
}

const show = (id: string) => document.getElementById(id)?.scrollIntoView({ block: "center" });

/** What ends a sale, always in sight: who buys, where the money goes, what it comes to. */
export function PayBar(props: PayBarProps) {
  const { count, total, paid, paidNote, symbol, vat, missing, canComplete, ...choices } = props;
  const { isBehindReceipt, onHold, onPreview, onComplete } = props;
  return (
    <div className={classes("tx-paybar is-till", isBehindReceipt && "tx-only-till")}>
      {/* It comes and goes above the boxes, which stay under the finger. */}
      {count > 0 &&
        (missing ? (
          <MissingNote {...missing} />
        ) : paidNote ? (
          <small className="tx-is-wait">{paidNote}</small>
        ) : (
          choices.isBoxMissing && choices.customer && <NoBoxNote />
        ))}
      <TillChoices {...choices} />
      {count > 0 && (
        <>
          <div className="tx-till-sum">
            {/* With many goods on a phone the cart lies far below them. */}
            <button
              type="button"
              onClick={() => document.getElementById("pos-cart")?.scrollIntoView()}
            >
              <small>{`الإجمالي (${count} صنف)`}</small>
              <b>
                <Sum value={formatMoney(total)} unit={symbol} />
              </b>
            </button>
            {vat !== undefined && (
              <button type="button" className="tx-link" onClick={() => show(vatChoiceId)}>
                {vat > 0 ? `شامل ضريبة ${vat}%` : "بدون ضريبة"}
              </button>
            )}
            {/* A box beside the name looks as if it took the whole sum. */}
            {choices.customer && (
              <button
                type="button"
                className={classes("tx-link", choices.box && paid === 0 && "tx-is-wait")}
                onClick={() => show(paidFieldId)}
              >
                المدفوع <Sum value={formatMoney(paid)} unit={symbol} />
              </button>
            )}
          </div>
          <PlainButton variant="ghost" onClick={onHold}>
            تعليق
          </PlainButton>
          <PlainButton variant="ghost" disabled={!canComplete} onClick={onPreview}>
            معاينة
          </PlainButton>
          <PlainButton disabled={!canComplete} onClick={onComplete}>
            إتمام البيع
          </PlainButton>
        </>
      )}
    </div>
  );
}

interface SoldBarProps {
  receipt: PosReceipt;
  onMsg: Tell;
  onClose: () => void;
}

/** The sale just made, until the next item is added; a wide screen shows its paper in the place of the cart. */
export const SoldBar = ({ receipt, onMsg, onClose }: SoldBarProps) => (
  <div className="tx-paybar is-sold tx-only-phone">
    <div className="tx-sold">
      <NavIcon n="ok" />
      <span className="tx-body">
        <b>
          فاتورة بيع <bdi className="tx-n">{`#${receipt.no}`}</bdi>
        </b>
        <small data-nolang={receipt.who === cashCustomer ? undefined : "1"}>{receipt.who}</small>
      </span>
      <b>
        <Sum value={formatMoney(receipt.total)} unit={currencySymbol(receipt.cur)} />
      </b>
      <button type="button" className="tx-iconbtn" aria-label="إغلاق" onClick={onClose}>
        <Glyph n="x" />
      </button>
    </div>
    <SaleOutputButtons d={receipt} title="فاتورة بيع" onMsg={onMsg} />
  </div>
);
