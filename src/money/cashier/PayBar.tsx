import { formatMoney } from "../../core/values/numbers.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { boxFieldId } from "./PaymentPanel.tsx";

interface PayBarProps {
  /** Number of lines in the cart. */
  count: number;
  total: number;
  symbol: string;
  canComplete: boolean;
  /** A cash sale whose box is still to be chosen. */
  needsBox: boolean;
  onHold: () => void;
  onPreview: () => void;
  onComplete: () => void;
}

export function PayBar(props: PayBarProps) {
  const { count, total, symbol, canComplete, needsBox, onHold, onPreview, onComplete } = props;
  const toCart = () => document.getElementById("pos-cart")?.scrollIntoView();
  return (
    <div className="tx-paybar">
      {needsBox && (
        <button
          type="button"
          className="tx-link tx-is-wait"
          onClick={() => document.getElementById(boxFieldId)?.focus()}
        >
          اختار الخزينة اللي هتستلم فيها الفلوس، أو اختار عميل للبيع على الحساب.
        </button>
      )}
      {/* With many goods on a phone the cart lies far below them. */}
      <button type="button" className="tx-paybar-sum" onClick={toCart}>
        <small>{`الإجمالي (${count} صنف)`}</small>
        <b>
          <Sum value={formatMoney(total)} unit={symbol} />
        </b>
      </button>
      <PlainButton variant="ghost" onClick={onHold}>
        تعليق
      </PlainButton>
      <PlainButton variant="ghost" disabled={!canComplete} onClick={onPreview}>
        معاينة
      </PlainButton>
      <PlainButton disabled={!canComplete} onClick={onComplete}>
        إتمام البيع
      </PlainButton>
    </div>
  );
}
