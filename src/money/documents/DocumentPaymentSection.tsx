import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { isEnglishUi } from "../../core/language/language.ts";
import { DueSubForm } from "../../core/pickers/DueSubForm.tsx";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { Switch } from "../../kit/Switch.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { missingBox } from "../missingBox.ts";
import { negativeFault } from "../negativeFault.ts";
import { type DocumentDraft, lacksBox } from "./documentDraft.ts";
import type { DocumentForm } from "./documentForm.ts";
import { documentKindRule, isItemDocument, isReturnDocument } from "./documentKinds.ts";
import { DocumentSumRows } from "./DocumentSumRows.tsx";
import { documentSums, symbolOf } from "./documentSums.ts";
import { voucherLabel } from "./documentWhatsAppText.ts";
import { documentPlaces } from "./missingInDocument.ts";

interface DocumentPaymentSectionProps {
  draft: DocumentDraft;
  form: DocumentForm;
  onChange: (fields: Partial<DocumentForm>) => void;
  vatRate: number;
}

/** What the goods come to, or a voucher's amount, and where the money goes. */
export function DocumentPaymentSection(props: DocumentPaymentSectionProps) {
  const { draft, form, onChange, vatRate } = props;
  const { kind, party, cur, rest } = draft;
  const hasItems = isItemDocument(draft);
  const isInvoice = documentKindRule(draft).family === "invoice";
  const unit = symbolOf(cur);
  return (
    // Alone, this word is also a party's account.
    <Group label={<span data-nolang="1">{isEnglishUi ? "Payment" : "الحساب"}</span>} heading>
      {hasItems ? (
        <div className="tx-fields is-pair">
          <NumberField
            id={documentPlaces.discount}
            label="الخصم"
            value={form.disc}
            onChange={(disc) => onChange({ disc })}
            error={negativeFault(form.disc)}
            unit={unit}
          />
          {kind !== "qt" && (
            <NumberField
              id={documentPlaces.paid}
              label={isReturnDocument(draft) ? "المردود نقدًا" : "المدفوع"}
              value={form.paid}
              onChange={(paid) => onChange({ paid })}
              error={negativeFault(form.paid)}
              unit={unit}
            />
          )}
        </div>
      ) : (
        <NumberField
          id={documentPlaces.amount}
          label={voucherLabel(draft)}
          value={form.amount}
          onChange={(amount) => onChange({ amount })}
          error={negativeFault(form.amount)}
          unit={unit}
        />
      )}
      {hasItems && vatRate > 0 && (
        <Switch
          label="ضريبة القيمة المضافة"
          hint={<bdi>{`${vatRate}%`}</bdi>}
          checked={form.hasVat}
          onChange={(hasVat) => onChange({ hasVat })}
        />
      )}
      {kind !== "qt" && (party || kind === "pay") && (
        <BoxChoice draft={draft} onChange={(boxId) => onChange({ boxId })} />
      )}
      <TextField
        label={hasItems ? "ملاحظات" : "عن"}
        value={form.note}
        onChange={(note) => onChange({ note })}
      />
      {hasItems && draft.total > 0 && (
        <DocumentSumRows sums={documentSums(draft, (text) => text)} unit={unit} withoutTotal />
      )}
      {isInvoice && rest > 0 && (
        <div id={documentPlaces.due}>
          <DueSubForm
            v={form.due}
            onChange={(due) => onChange({ due })}
            defAmt={rest}
            cur={cur}
            phone={party?.ph ?? ""}
            out={kind === "pinv"}
          />
        </div>
      )}
    </Group>
  );
}

/** The box that takes or gives the money. Only an expense without an account must name one. */
function BoxChoice({ draft, onChange }: { draft: DocumentDraft; onChange: (id: string) => void }) {
  const { party, boxes, box } = draft;
  if (boxes.length === 0) return <MissingNote {...missingBox(party?.cur)} />;
  const isIn = documentKindRule(draft).posting?.cash === "inn";
  const label = isIn ? "الدفعة تدخل خزينة" : "الدفعة تطلع من خزينة";
  return (
    <SelectField
      id={documentPlaces.box}
      label={party ? `${label} (اختياري)` : label}
      className={lacksBox(draft) ? "is-wait" : undefined}
      value={box?.id ?? ""}
      onChange={onChange}
      options={[
        { value: "", label: party ? "بدون" : "اختار الخزينة" },
        ...boxes.map(({ id, name }) => ({ value: id, label: name, isName: true })),
      ]}
    />
  );
}
