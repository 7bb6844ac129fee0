import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { openWhatsApp } from "../../core/host/contactLinks.ts";
import { hasDesktopSave } from "../../core/host/host.ts";
import { good, type Tell, underWay } from "../../core/messages.ts";
import { pdfFileName, todayDashed } from "../../core/paper/fileNames.ts";
import { printPage, sharePdf } from "../../core/paper/outlets.ts";
import type { Along } from "../../core/records/change.ts";
import type { ExportInvoice } from "../../core/records/exportInvoice.ts";
import { newId } from "../../core/values/ids.ts";
import { Callout } from "../../kit/Callout.tsx";
import { CopyButton } from "../../kit/CopyButton.tsx";
import { exportInvoicePdf, exportInvoiceText } from "./exportInvoicePaper.ts";
import { copyExportInvoice, hasUnclearNumber } from "./exportInvoices.ts";

interface ExportInvoiceActionsProps {
  invoice: ExportInvoice;
  onMsg: Tell;
  onAdd: (invoice: ExportInvoice, along?: Along) => boolean;
  onDelete: () => void;
}

export function ExportInvoiceActions(props: ExportInvoiceActionsProps) {
  const { invoice, onMsg, onAdd, onDelete } = props;
  const [isBusy, setIsBusy] = useState(false);
  const [isAsking, setIsAsking] = useState(false);
  const title = `Invoice ${invoice.ref}`;
  // The buyer would read other figures than were meant; the field says what is wrong.
  const isUnclear = hasUnclearNumber(invoice);

  const share = async () => {
    setIsBusy(true);
    onMsg(underWay("جاري تجهيز الـ PDF…"));
    try {
      const pdf = await exportInvoicePdf(invoice);
      const name = pdfFileName("Invoice", invoice.ref, invoice.cons.n, todayDashed());
      const answer = await sharePdf(name, pdf, title);
      onMsg(answer.tone === "done" && !answer.text ? good("تم.") : answer);
    } catch (error) {
      const reason = error instanceof Error ? error.message : "";
      onMsg(`معرفتش أطلّع الـ PDF: ${reason || "خطأ"}`);
    }
    setIsBusy(false);
  };
  const copy = () => {
    onAdd(copyExportInvoice(invoice, newId), {
      done: "اتعملت نسخة جديدة. اكتب رقمها.",
      forMs: 3000,
    });
  };
  return (
    <div className="tx-stack ac-noprint">
      <div className="tx-actions">
        <Button busy={isBusy} disabled={isUnclear} onClick={() => void share()}>
          مشاركة PDF
        </Button>
        <CopyButton disabled={isUnclear} text={() => exportInvoiceText(invoice)}>
          نسخ للإرسال على واتساب
        </CopyButton>
        <Button
          variant="secondary"
          disabled={isUnclear}
          onClick={() => openWhatsApp("", exportInvoiceText(invoice))}
        >
          فتح واتساب بالرسالة جاهزة
        </Button>
        {hasDesktopSave() && (
          <Button variant="secondary" onClick={() => printPage(title)}>
            طباعة / حفظ PDF
          </Button>
        )}
        <Button variant="secondary" onClick={copy}>
          نسخ كشحنة جديدة
        </Button>
        {!isAsking && (
          <Button variant="ghost" className="tx-is-out" onClick={() => setIsAsking(true)}>
            حذف الشحنة
          </Button>
        )}
      </div>
      {isAsking && (
        <Callout
          title="هتتحذف الشحنة دي (مفيش قيود حسابية بتتأثر)."
          actions={
            <>
              <Button variant="danger" onClick={onDelete}>
                تأكيد الحذف
              </Button>
              <Button variant="ghost" onClick={() => setIsAsking(false)}>
                إلغاء
              </Button>
            </>
          }
        />
      )}
    </div>
  );
}
