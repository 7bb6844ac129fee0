import { useEffect, useRef } from "react";

import type { Tell } from "../../core/messages.ts";
import { Group, type GroupProps } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Segments } from "../../kit/Segments.tsx";
import type { PosReceipt } from "./sale.ts";
import { SaleOutputButtons } from "./SaleOutputButtons.tsx";
import { SaleSheet, type SheetLayout } from "./SaleSheet.tsx";

interface SheetProps {
  receipt: PosReceipt;
  layout: SheetLayout;
  onLayout: (layout: SheetLayout) => void;
  vatRate: number;
}

const layouts = [
  { value: "a", label: "فاتورة A4" },
  { value: "r", label: "إيصال صغير" },
] as const;

const LayoutChoice = ({ layout, onLayout }: Pick<SheetProps, "layout" | "onLayout">) => (
  <Segments label="شكل الفاتورة" value={layout} onChange={onLayout} options={layouts} />
);

/** Comes into sight when it opens: on a phone it stands far from the button. */
function ShownGroup(props: GroupProps) {
  const group = useRef<HTMLElement>(null);
  useEffect(() => {
    const panel = group.current;
    // On a wide screen the column beside the goods scrolls by itself.
    if (matchMedia("(min-width: 1000px)").matches) panel?.parentElement?.scrollTo(0, 0);
    else panel?.scrollIntoView();
  }, []);
  return <Group ref={group} heading {...props} />;
}

interface PreviewPanelProps extends SheetProps {
  /** The sale goes on this account; "" for a cash sale. */
  customer: string;
  paysIntoBox: boolean;
  canComplete: boolean;
  onConfirm: () => void;
  onBack: () => void;
}

export function PreviewPanel(props: PreviewPanelProps) {
  const { receipt, layout, vatRate, customer, paysIntoBox, canComplete, onConfirm, onBack } = props;
  return (
    <ShownGroup label="معاينة الفاتورة قبل الترحيل">
      <LayoutChoice {...props} />
      <SaleSheet d={receipt} lay={layout} vatRate={vatRate} title="معاينة فاتورة" />
      <p>
        لما تأكد هيتسجل: خروج الأصناف من المخزن
        {customer && (
          <>
            ، والمبلغ على حساب <span data-nolang="1">{customer}</span>
          </>
        )}
        {paysIntoBox && "، والمدفوع في الخزينة"}
        {". نفس قواعد الترحيل المعتادة."}
      </p>
      <div className="tx-actions">
        <PlainButton disabled={!canComplete} onClick={onConfirm}>
          تأكيد وإتمام البيع
        </PlainButton>
        <PlainButton variant="secondary" onClick={onBack}>
          رجوع للتعديل
        </PlainButton>
      </div>
    </ShownGroup>
  );
}

interface ReceiptPanelProps extends SheetProps {
  onMsg: Tell;
  onClose: () => void;
}

export function ReceiptPanel(props: ReceiptPanelProps) {
  const { receipt, layout, vatRate, onMsg, onClose } = props;
  const title = "فاتورة بيع";
  return (
    <Group
      heading
      label="فاتورة البيع"
      actions={
        <PlainButton variant="ghost" compact onClick={onClose}>
          إغلاق
        </PlainButton>
      }
    >
      <LayoutChoice {...props} />
      <SaleSheet d={receipt} lay={layout} vatRate={vatRate} title={title} />
      <SaleOutputButtons d={receipt} title={title} onMsg={onMsg} />
    </Group>
  );
}
