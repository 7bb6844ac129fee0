import { Button } from "../../core/forms/Button.tsx";
import { DateField } from "../../core/forms/DateField.tsx";
import { DeleteInTwo } from "../../core/forms/DeleteInTwo.tsx";
import type { Party, PartyIncident } from "../../core/records/party.ts";
import { currencyName, moneyText } from "../../core/values/currencies.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";
import { type IncidentForm, incidentKinds, type UpdateParty, withoutIncident } from "./trust.ts";

export interface IncidentHistoryProps {
  party: Party;
  /** One form for all parties: what is typed stays when another history is opened. */
  form: IncidentForm;
  onForm: (form: IncidentForm) => void;
  onAdd: () => void;
  update: UpdateParty;
}

/** What happened with a party, and the next line of it. */
export function IncidentHistory({ party, form, onForm, onAdd, update }: IncidentHistoryProps) {
  const { id, name, cur, inc = [] } = party;
  const set = (fields: Partial<IncidentForm>) => onForm({ ...form, ...fields });
  const removeIncident = (incident: PartyIncident) => {
    const text = `${name}: ${kindLabel(incident.k)} ${incident.d} ${incident.n}`.trim();
    const deletion = { what: text, why: "حذف من سجل السوابق" };
    update(id, (newest) => withoutIncident(newest, incident.id), deletion);
  };
  return (
    <>
      {inc.length === 0 && (
        <p>مفيش سوابق مسجلة. سجّل أي تعثر أو نصب أو تعامل ناجح حصل فعلا مع الحساب ده.</p>
      )}
      {inc.length > 0 && (
        <ul className="tx-rows">
          {inc.map((incident) => (
            <li key={incident.id} className="tx-row">
              <span className="tx-body">
                <Tag tone={incident.k === "good" ? "in" : "out"}>{kindLabel(incident.k)}</Tag>
                <small>
                  <bdi className="tx-n">{incident.d}</bdi>
                  {incident.a && ` · ${moneyText(incident.a, cur)}`}
                  {incident.s && " · المصدر: "}
                  {incident.s && <span data-nolang="1">{incident.s}</span>}
                </small>
                {incident.n && (
                  <span className="tx-lines-kept" data-nolang="1">
                    {incident.n}
                  </span>
                )}
              </span>
              <DeleteInTwo onDelete={() => removeIncident(incident)} />
            </li>
          ))}
        </ul>
      )}
      <ChoiceRow
        label="نوع السابقة"
        value={form.kind}
        onChange={(kind) => set({ kind })}
        options={incidentKinds}
      />
      <div className="tx-fields">
        <DateField label="التاريخ (اختياري)" value={form.date} onChange={(date) => set({ date })} />
        <NumberField
          label={`المبلغ (${currencyName(cur)}) اختياري`}
          value={form.amount}
          onChange={(amount) => set({ amount })}
        />
        <TextField
          label="المصدر (رقم قضية، من قالك، تعامل شخصي...)"
          value={form.source}
          onChange={(source) => set({ source })}
        />
        <TextField label="تفاصيل" value={form.details} onChange={(details) => set({ details })} />
      </div>
      <div className="tx-actions">
        <Button disabled={isUnclearNumber(form.amount)} onClick={onAdd}>
          إضافة للسجل
        </Button>
      </div>
    </>
  );
}

const kindLabel = (kind: string) =>
  incidentKinds.find(({ value }) => value === kind)?.label ?? kind;
