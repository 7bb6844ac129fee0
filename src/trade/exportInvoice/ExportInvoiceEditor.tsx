import { memo, useDeferredValue } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { DateField } from "../../core/forms/DateField.tsx";
import { DeleteInTwo } from "../../core/forms/DeleteInTwo.tsx";
import { useDraft } from "../../core/forms/useDraft.ts";
import { readLogoImage } from "../../core/icons/pictures.ts";
import { PartyPicker } from "../../core/pickers/PartyPicker.tsx";
import type { ExportInvoice, ExportInvoiceLine } from "../../core/records/exportInvoice.ts";
import { emptyExportLine } from "../../core/records/exportInvoice.ts";
import { findRecord, replaceRecords } from "../../core/values/recordIndex.ts";
import { Callout } from "../../kit/Callout.tsx";
import { FileButton } from "../../kit/FileButton.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { AddressFields } from "./AddressFields.tsx";
import { BankFields } from "./BankFields.tsx";
import { ExportInvoiceActions } from "./ExportInvoiceActions.tsx";
import { invoiceLogo } from "./exportInvoicePaper.ts";
import { ExportInvoicePreview } from "./ExportInvoicePreview.tsx";
import {
  bagsText,
  exportCurrencyPrefix,
  exportLineTotals,
  exportMoney,
  isUnclearExportNumber,
  readExportDate,
} from "./exportInvoices.ts";
import type { ExportInvoiceScreenProps } from "./ExportInvoiceScreen.tsx";
import { LinkedShipment } from "./LinkedShipment.tsx";

interface ExportInvoiceEditorProps extends ExportInvoiceScreenProps {
  invoice: ExportInvoice;
  onAdd: (invoice: ExportInvoice) => boolean;
  onClose: () => void;
}

/** Wide enough for the head of a printed page, px. */
const logoSide = 500;

const Preview = memo(ExportInvoicePreview);

export function ExportInvoiceEditor(props: ExportInvoiceEditorProps) {
  const { store, onChange, parties, ships, deals, onMsg, onAdd, onClose } = props;
  const [invoice, set] = useDraft(props.invoice, (fields) =>
    onChange(
      (now) => {
        const newest = findRecord(now.recs, props.invoice.id);
        if (!newest) return now;
        return { ...now, recs: replaceRecords(now.recs, [withFields(newest, fields)]) };
      },
      { isTyping: true },
    ),
  );
  const shown = useDeferredValue(invoice);
  const party = findRecord(parties, invoice.pid);
  const places = { store, onChange, onMsg };
  return (
    <div className="tx-cols">
      <div className="tx-stack ac-noprint">
        <Group label="بيانات الفاتورة" heading>
          <TextField
            label="Invoice ref (e.g. KSA)"
            dir="ltr"
            value={invoice.ref}
            onChange={(ref) => set({ ref })}
          />
          <DateField
            label="Date"
            value={invoice.d}
            read={readExportDate}
            onChange={(d) => set({ d })}
          />
          <SelectField
            label="العملة"
            value={invoice.cur}
            onChange={(cur) => set({ cur })}
            options={[...exportCurrencyPrefix.keys()].map((code) => ({ value: code, label: code }))}
          />
          <PartyPicker
            label="العميل (اختياري، للربط بحسابه)"
            parties={parties.filter(({ k }) => k !== "s")}
            value={invoice.pid}
            onChange={(pid) => set({ pid })}
            noneLabel="بدون ربط"
          />
          <SelectField
            label="الشحنة اللوجستية المرتبطة (اختياري)"
            value={findRecord(ships, invoice.shp) ? (invoice.shp ?? "") : ""}
            onChange={(shp) => set({ shp })}
            options={[
              { value: "", label: "بدون ربط" },
              ...ships.map(({ id, no, eta }) => ({
                value: id,
                label: eta ? `${no} - ${eta}` : no,
                isName: true,
              })),
            ]}
          />
          <LinkedShipment id={invoice.shp} ships={ships} deals={deals} />
        </Group>
        <Lines invoice={invoice} onLines={(lines) => set({ lines })} />
        <AddressFields
          label="Consignee (المستلم)"
          value={invoice.cons}
          onValue={(cons) => set({ cons })}
          {...places}
        />
        <AddressFields
          label="Notify (جهة الإخطار)"
          value={invoice.notify}
          onValue={(notify) => set({ notify })}
          consignee={invoice.cons}
          {...places}
        />
        <Seller invoice={invoice} onSet={set} {...places} />
        <BankFields bank={invoice.bank} onBank={(bank) => set({ bank })} {...places} />
        <Group label="الشروط والموانئ" heading>
          <div className="tx-stack" dir="ltr" data-nolang="1">
            <TextField
              label="Incoterms / payment (e.g. 50% advance, 50% balance)"
              value={invoice.inco}
              onChange={(inco) => set({ inco })}
            />
            <TextField
              label="Port of Loading"
              value={invoice.pol}
              onChange={(pol) => set({ pol })}
            />
            <TextField
              label="Port of delivery"
              value={invoice.pod}
              onChange={(pod) => set({ pod })}
            />
            <TextField
              label="Country of destination"
              value={invoice.dest}
              onChange={(dest) => set({ dest })}
            />
          </div>
        </Group>
        <Group label="ملاحظة (اختياري)" heading>
          <TextField
            label="Note"
            dir="ltr"
            rows={3}
            value={invoice.note}
            onChange={(note) => set({ note })}
          />
        </Group>
        <Logo invoice={invoice} onSet={set} onMsg={onMsg} />
      </div>
      <aside className="tx-stack">
        <Preview invoice={shown} />
        {party && (
          <p className="ac-noprint">
            {"مربوطة بحساب: "}
            <span data-nolang="1">{party.name}</span>
            {". "}
            <span>الشحنة مجرد سجل ومرتبطة بالعميل، ومفيش أي قيد اتسجل في حسابه.</span>
          </p>
        )}
        <ExportInvoiceActions
          invoice={invoice}
          onMsg={onMsg}
          onAdd={onAdd}
          onDelete={() => {
            const isGone = onChange((now) => ({
              ...now,
              recs: now.recs.filter(({ id }) => id !== invoice.id),
            }));
            if (isGone) onClose();
          }}
        />
        <Button variant="ghost" className="ac-noprint" onClick={onClose}>
          رجوع للشحنات
        </Button>
      </aside>
    </div>
  );
}

/** Without a shipment the field goes; without a logo field the application's own logo is meant. */
function withFields(newest: ExportInvoice, fields: Partial<ExportInvoice>): ExportInvoice {
  const { shp, logo, ...rest } = { ...newest, ...fields };
  return { ...rest, ...(shp && { shp }), ...(logo !== undefined && { logo }) };
}

type SetFields = (fields: Partial<ExportInvoice>) => void;

function Lines({
  invoice: { lines, cur },
  onLines,
}: {
  invoice: ExportInvoice;
  onLines: (lines: ExportInvoiceLine[]) => void;
}) {
  const change = (index: number, fields: Partial<ExportInvoiceLine>) =>
    onLines(lines.map((line, i) => (i === index ? { ...line, ...fields } : line)));
  const add = () =>
    onLines([...lines, { ...emptyExportLine, basis: lines.at(-1)?.basis ?? "ton" }]);
  return (
    <Group label="الأصناف" heading>
      {lines.map((line, index) => (
        // Lines have no ids: they are known by their place.
        <div key={index} className="tx-stack tx-export-line">
          <TextField
            label="Item Description"
            dir="ltr"
            value={line.d}
            onChange={(d) => change(index, { d })}
          />
          <div className="tx-fields">
            <NumberField
              label="Bags (عدد الشكاير)"
              isUnclear={isUnclearExportNumber}
              value={line.b}
              onChange={(b) => change(index, { b })}
            />
            <NumberField
              label="Kg per bag (كجم للشيكارة)"
              isUnclear={isUnclearExportNumber}
              value={line.kpb}
              onChange={(kpb) => change(index, { kpb })}
            />
            <NumberField
              label={`Price (${cur})`}
              isUnclear={isUnclearExportNumber}
              value={line.p}
              onChange={(p) => change(index, { p })}
            />
          </div>
          <div className="tx-field">
            <span>السعر لكل</span>
            <Segments
              label="السعر لكل"
              value={line.basis}
              onChange={(basis) => change(index, { basis })}
              options={[
                { value: "ton", label: "Ton (طن)" },
                { value: "kg", label: "Kg (كجم)" },
                { value: "bag", label: "Bag (شيكارة)" },
              ]}
            />
          </div>
          <b dir="ltr" data-nolang="1">
            {`${bagsText(line)} = ${exportMoney(exportLineTotals(line).tot, cur)}`}
          </b>
          {!exportLineTotals(line).ok && (
            <Callout title="اكتب وزن الشيكارة بالكجم عشان الحساب بالطن أو الكيلو." />
          )}
          {lines.length > 1 && (
            <div className="tx-actions">
              <DeleteInTwo
                label="حذف البند"
                onDelete={() => onLines(lines.filter((_, i) => i !== index))}
              />
            </div>
          )}
        </div>
      ))}
      <Button variant="secondary" onClick={add}>
        + بند جديد
      </Button>
    </Group>
  );
}

function Seller({
  invoice: { sell, email },
  onSet,
  onChange,
}: Pick<ExportInvoiceScreenProps, "onChange"> & {
  invoice: ExportInvoice;
  onSet: SetFields;
}) {
  const keep = () => {
    onChange((now) => ({ ...now, sell: { ...sell, email } }), {
      done: "اتحفظ كبيانات افتراضية للبائع.",
      forMs: 3000,
    });
  };
  return (
    <Group label="Seller | Shipper (البائع)" heading>
      <div className="tx-stack" dir="ltr" data-nolang="1">
        <TextField label="Name" value={sell.n} onChange={(n) => onSet({ sell: { ...sell, n } })} />
        <TextField
          label="Address"
          rows={3}
          value={sell.a}
          onChange={(a) => onSet({ sell: { ...sell, a } })}
        />
        <TextField
          label="Email"
          type="email"
          value={email}
          onChange={(text) => onSet({ email: text })}
        />
      </div>
      <div className="tx-actions">
        <Button variant="secondary" onClick={keep}>
          حفظ كافتراضي للشحنات الجديدة
        </Button>
      </div>
    </Group>
  );
}

function Logo({
  invoice,
  onSet,
  onMsg,
}: Pick<ExportInvoiceScreenProps, "onMsg"> & { invoice: ExportInvoice; onSet: SetFields }) {
  const logo = invoiceLogo(invoice);
  const read = async ([file]: File[]) => {
    if (!file) return;
    try {
      onSet({ logo: await readLogoImage(file, logoSide) });
    } catch {
      onMsg("الصورة دي مش مقروءة.");
    }
  };
  return (
    <Group label="Logo (اللوجو)" heading>
      {logo ? <img className="tx-export-logo" src={logo} alt="" /> : <p>من غير لوجو.</p>}
      <div className="tx-actions">
        <FileButton accept="image/*" onFiles={(files) => void read(files)}>
          رفع لوجو لهذه الفاتورة
        </FileButton>
        <Button variant="ghost" onClick={() => onSet({ logo: "" })}>
          بدون لوجو
        </Button>
        <Button variant="ghost" onClick={() => onSet({ logo: undefined })}>
          لوجو التطبيق الافتراضي
        </Button>
      </div>
    </Group>
  );
}
