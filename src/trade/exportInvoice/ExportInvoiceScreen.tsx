/*
 * Shows the saved export invoices beside the seller defaults, or the editor in their place while
 * an invoice is open. The open invoice is held only as an id and looked up in the store on each
 * render, so the editor gets the record as it stands there. Seller and terms are edited as drafts
 * whose changes are merged into the store, and a new invoice is built from those drafts. One
 * function adds records for both the button here and the editor, and opens what it has added.
 */
import { useState } from "react";

import { NewBar } from "../../core/forms/NewBar.tsx";
import { useDraft } from "../../core/forms/useDraft.ts";
import type { Tell } from "../../core/messages.ts";
import { useOwnPage } from "../../core/navigation/useOwnPage.ts";
import type { Along, Change } from "../../core/records/change.ts";
import type { ExportInvoice, ExportInvoiceStore } from "../../core/records/exportInvoice.ts";
import type { Party } from "../../core/records/party.ts";
import type { Deal, Shipment } from "../../core/records/trade.ts";
import { newId } from "../../core/values/ids.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { Group } from "../../kit/Group.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { ExportInvoiceEditor } from "./ExportInvoiceEditor.tsx";
import { moneyTotal } from "./exportInvoicePaper.ts";
import { exportInvoiceTotals, formatExportNumber, newExportInvoice } from "./exportInvoices.ts";

/**
 * These props are also spread into the editor, so a field added here reaches it too. The change
 * function takes a step from the present store to the next one, and its result tells whether that
 * was accepted.
 */
export interface ExportInvoiceScreenProps {
  store: ExportInvoiceStore;
  onChange: Change<ExportInvoiceStore>;
  parties: readonly Party[];
  ships: readonly Shipment[];
  deals: readonly Deal[];
  onMsg: Tell;
}

/** English invoices for buyers abroad. They post nothing: account and stock know nothing of them. */
export function ExportInvoiceScreen(props: ExportInvoiceScreenProps) {
  const { store, onChange } = props;
  // Blank while the list is shown. An id whose record is no longer in the store finds nothing
  // either, so removing the open invoice leads back to the list.
  const [openId, setOpenId] = useState("");
  const open = findRecord(store.recs, openId);
  const close = () => setOpenId("");
  // Here and not in the form: a new invoice begins with what was typed a moment ago.
  const [sell, setSell] = useDraft(store.sell, (fields) =>
    onChange((now) => ({ ...now, sell: { ...now.sell, ...fields } }), { isTyping: true }),
  );
  // Only the changed fields are laid over the newest store: typing a port of loading leaves the
  // other terms and the default currency as they are.
  const [dflt, setDflt] = useDraft(store.dflt, (fields) =>
    onChange((now) => ({ ...now, dflt: { ...now.dflt, ...fields } }), { isTyping: true }),
  );
  // Has to run before the early return below, since React needs the same hooks in the same order
  // on every render, with or without an open invoice.
  useOwnPage(open?.id, close);
  // Puts the record in front, so the latest addition heads the list. It is opened only after the
  // change was accepted, as the id would otherwise name a record the store does not hold. The
  // result goes back to the caller, who can then tell a refusal from a success.
  const add = (invoice: ExportInvoice, along?: Along) => {
    const isStored = onChange((now) => ({ ...now, recs: [invoice, ...now.recs] }), along);
    if (isStored) setOpenId(invoice.id);
    return isStored;
  };
  // The key makes React mount a new editor when another invoice is opened from within it, so no
  // field state carries over from the one before.
  if (open)
    return (
      <ExportInvoiceEditor key={open.id} invoice={open} {...props} onAdd={add} onClose={close} />
    );
  // The drafts stand after the spread store and so win over its seller and terms, while the banks
  // still come from the store. In the rows, bdi keeps English text and amounts in their own order
  // inside the Arabic page.
  return (
    <>
      <NewBar
        label="+ شحنة جديدة"
        heading="فاتورة تصدير (مرسلة العميل)"
        onNew={() => add(newExportInvoice({ ...store, sell, dflt }, newId))}
      />
      <div className="tx-cols">
        <div className="tx-stack">
          {store.recs.length > 0 && (
            <Group label="الشحنات المحفوظة" heading>
              <Rows>
                {store.recs.map((invoice) => (
                  <Row
                    key={invoice.id}
                    title={<bdi data-nolang="1">{`${invoice.ref || "No ref"} · ${invoice.d}`}</bdi>}
                    small={
                      <bdi data-nolang="1">
                        {`${invoice.cons.n || "Consignee?"} · ${formatExportNumber(exportInvoiceTotals(invoice).bags)} Bags`}
                      </bdi>
                    }
                    end={<bdi className="tx-n">{moneyTotal(invoice)}</bdi>}
                    onClick={() => setOpenId(invoice.id)}
                  />
                ))}
              </Rows>
            </Group>
          )}
          <p className="tx-soft">
            اكتب اتفاق أو فاتورة بروفورما لشحنة تصدير، بالإنجليزي، وطلّعها PDF أو ابعتها واتساب. كل
            حاجة بتتحفظ لوحدها.
          </p>
        </div>
        <aside className="tx-stack">
          <SellerDefaults seller={sell} setSeller={setSell} terms={dflt} setTerms={setDflt} />
        </aside>
      </div>
    </>
  );
}

/**
 * Both setters take partial records, so a field sends just its own value and need not know the
 * others.
 */
interface SellerDefaultsProps {
  seller: ExportInvoiceStore["sell"];
  setSeller: (fields: Partial<ExportInvoiceStore["sell"]>) => void;
  terms: ExportInvoiceStore["dflt"];
  setTerms: (fields: Partial<ExportInvoiceStore["dflt"]>) => void;
}

/**
 * Holds no state: each field shows the draft and hands back an object with one key, such as { pol
 * }. newExportInvoice copies these values into the invoice, so a later change here leaves saved
 * invoices as they were.
 */
function SellerDefaults({ seller, setSeller, terms, setTerms }: SellerDefaultsProps) {
  return (
    <Group label="بيانات البائع الافتراضية" heading>
      <p>بتتحط تلقائي في كل شحنة جديدة. بياناتك بتتخزن على جهازك وفي النسخة الاحتياطية بس.</p>
      <div className="tx-stack" dir="ltr" data-nolang="1">
        <TextField
          label="Seller | Shipper name"
          value={seller.n}
          onChange={(n) => setSeller({ n })}
        />
        <TextField
          label="Seller address"
          rows={3}
          value={seller.a}
          onChange={(a) => setSeller({ a })}
        />
        <TextField
          label="Email"
          type="email"
          value={seller.email}
          onChange={(email) => setSeller({ email })}
        />
        <TextField
          label="Default Incoterms / payment (e.g. 50% advance, 50% balance)"
          value={terms.inco}
          onChange={(inco) => setTerms({ inco })}
        />
        <TextField
          label="Default Port of Loading"
          value={terms.pol}
          onChange={(pol) => setTerms({ pol })}
        />
        <TextField
          label="Default Port of delivery"
          value={terms.pod}
          onChange={(pod) => setTerms({ pod })}
        />
        <TextField
          label="Default Country of destination"
          value={terms.dest}
          onChange={(dest) => setTerms({ dest })}
        />
      </div>
    </Group>
  );
}
