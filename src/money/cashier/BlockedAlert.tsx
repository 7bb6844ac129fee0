import { hasRight } from "../../core/access/rights.ts";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { Callout } from "../../kit/Callout.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import type { SaleBlock } from "./saleRules.ts";

interface BlockedAlertProps {
  block: SaleBlock;
  onOverride: () => void;
}

export function BlockedAlert({ block: { text, customer }, onOverride }: BlockedAlertProps) {
  const mayOverride = hasRight("del");
  return (
    <Callout
      tone="bad"
      alert
      title={
        <>
          <Glyph n="ban" />{" "}
          {customer === undefined ? (
            text
          ) : (
            <>
              الحساب <span data-nolang="1">{customer}</span> محظور
            </>
          )}
        </>
      }
      actions={
        mayOverride && (
          <PlainButton variant="danger" compact onClick={onOverride}>
            تجاوز الحظر للبيعة دي
          </PlainButton>
        )
      }
    >
      البيع الجديد ممنوع. صاحب النشاط يقدر يتجاوز الحظر للبيعة دي بس.
      {!mayOverride && " محتاج صلاحية صاحب النشاط."}
    </Callout>
  );
}
