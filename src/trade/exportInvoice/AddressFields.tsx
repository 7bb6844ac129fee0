import { Button } from "../../core/forms/Button.tsx";
import type { AddressBlock } from "../../core/records/exportInvoice.ts";
import { newId } from "../../core/values/ids.ts";
import { Chips } from "../../kit/Chips.tsx";
import { Group } from "../../kit/Group.tsx";
import { TextField } from "../../kit/TextField.tsx";
import type { ExportInvoiceScreenProps } from "./ExportInvoiceScreen.tsx";

interface AddressFieldsProps extends Pick<
  ExportInvoiceScreenProps,
  "store" | "onChange" | "onMsg"
> {
  label: string;
  value: AddressBlock;
  onValue: (value: AddressBlock) => void;
  /** Offered to be copied here. */
  consignee?: AddressBlock | undefined;
}

/** A name and its address, typed or taken from the saved ones. */
export function AddressFields(props: AddressFieldsProps) {
  const { label, value, onValue, consignee, store, onChange, onMsg } = props;
  const isSame = ({ n, a }: AddressBlock) => n === value.n && a === value.a;
  const keep = () => {
    if (!value.n.trim()) return onMsg("اكتب الاسم الأول.");
    if (store.cons.some(isSame)) return onMsg("محفوظ قبل كده.");
    const template = { id: newId("xc"), ...value };
    return onChange((now) => ({ ...now, cons: [...now.cons, template] }), {
      done: "اتحفظ كقالب. هتلاقيه فوق في الاختيار.",
      forMs: 3000,
    });
  };
  return (
    <Group label={label} heading>
      {store.cons.length > 0 && (
        <Chips
          label={label}
          value={store.cons.find(isSame)?.id ?? ""}
          onChange={(id) => {
            const template = store.cons.find((other) => other.id === id);
            if (template) onValue({ n: template.n, a: template.a });
          }}
          options={store.cons.map(({ id, n }) => ({
            value: id,
            label: <span data-nolang="1">{n}</span>,
          }))}
        />
      )}
      <div className="tx-stack" dir="ltr" data-nolang="1">
        <TextField label="Name" value={value.n} onChange={(n) => onValue({ ...value, n })} />
        <TextField
          label="Address lines (one per line)"
          rows={3}
          value={value.a}
          onChange={(a) => onValue({ ...value, a })}
        />
      </div>
      <div className="tx-actions">
        {consignee && (
          <Button variant="secondary" onClick={() => onValue({ ...consignee })}>
            نفس المستلم
          </Button>
        )}
        <Button variant="ghost" onClick={keep}>
          حفظ كقالب
        </Button>
      </div>
    </Group>
  );
}
