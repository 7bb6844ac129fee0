import { Glyph } from "../../core/icons/Glyph.tsx";
import { good, nothingToTell, refused, type Tell, type Told } from "../../core/messages.ts";
import { printSheet } from "../../core/paper/printSheet.ts";
import { copyText } from "../../kit/copyText.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import type { PosReceipt } from "./sale.ts";
import { saleText } from "./saleText.ts";

interface SaleOutputButtonsProps {
  d: PosReceipt;
  title: string;
  onMsg: Tell;
}

export function SaleOutputButtons({ d, title, onMsg }: SaleOutputButtonsProps) {
  const send = async () => onMsg({ ...(await shareText(title, saleText(d, title))), forMs: 3000 });
  return (
    <div className="tx-actions">
      <PlainButton
        variant="secondary"
        onClick={() => printSheet(d.no === undefined ? title : `${title} ${d.no}`)}
      >
        طباعة / حفظ PDF
      </PlainButton>
      <PlainButton variant="secondary" onClick={() => void send()}>
        <Glyph n="share" />
        إرسال الفاتورة
      </PlainButton>
    </div>
  );
}

/** Has nothing to tell where the device's own share sheet said it all. */
async function shareText(title: string, text: string): Promise<Told> {
  const failure = refused("المشاركة مش متاحة هنا. استخدم الطباعة أو PDF.");
  if (typeof navigator.share !== "function")
    return (await copyText(text))
      ? good("اتنسخت الفاتورة كنص. الصقها في واتساب أو رسالة.")
      : failure;
  try {
    await navigator.share({ title, text });
    return nothingToTell;
  } catch {
    return failure;
  }
}
