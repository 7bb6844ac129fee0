import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { DateField } from "../../core/forms/DateField.tsx";
import { FormBeside } from "../../core/forms/FormBeside.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import type { Change } from "../../core/records/change.ts";
import type { ExportInvoice } from "../../core/records/exportInvoice.ts";
import type { RateRecord } from "../../core/records/money.ts";
import type { Deal, Shipment } from "../../core/records/trade.ts";
import { newId } from "../../core/values/ids.ts";
import { shipmentStateLabel } from "../../core/values/vocabulary.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Group } from "../../kit/Group.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { dealsByShipment } from "../deals/dealProfit.ts";
import { shipmentAlerts } from "./shipmentAlerts.ts";
import { ShipmentDetails } from "./ShipmentDetails.tsx";

export interface ShipmentsScreenProps {
  ships: readonly Shipment[];
  deals: readonly Deal[];
  /** The rate in force. */
  rate: RateRecord | null;
  onChange: Change<Shipment[]>;
  /** Absent, with the way to them, for a user who may not open them. */
  invoices?: readonly ExportInvoice[] | undefined;
}

const noDeals: readonly Deal[] = [];

/** Containers with what is due of them; an open one takes the screen. */
export function ShipmentsScreen(props: ShipmentsScreenProps) {
  const { ships, deals, rate, onChange, invoices } = props;
  const [openId, setOpenId] = useState("");
  const open = ships.find(({ id }) => id === openId);
  const close = () => setOpenId("");
  const linked = dealsByShipment(deals);
  return (
    <FormBeside
      label="شحنة جديدة"
      form={<NewShipment onChange={onChange} onCreated={setOpenId} />}
      onCloseRecord={close}
      record={
        open && (
          <ShipmentDetails
            key={open.id}
            shipment={open}
            linked={linked.get(open.id) ?? noDeals}
            rate={rate}
            onChange={onChange}
            invoices={invoices}
            onClose={close}
          />
        )
      }
    >
      <Group label="الشحنات والحاويات" heading>
        {ships.length === 0 && (
          <Callout
            tone="note"
            title="سجّل أول حاوية من الأسفل، وبعدها اربط الصفقات بيها من صفحة الصفقة."
          />
        )}
        <Rows>
          {ships.map((shipment, index) => (
            <Row
              key={shipment.id}
              icon={<span className="tx-no">{index + 1}</span>}
              title={<bdi data-nolang="1">{shipment.no}</bdi>}
              small={<Facts shipment={shipment} count={linked.get(shipment.id)?.length ?? 0} />}
              end={<small>{`${shipment.costs.length} تكلفة`}</small>}
              onClick={() => setOpenId(shipment.id)}
            />
          ))}
        </Rows>
      </Group>
    </FormBeside>
  );
}

function Facts({ shipment, count }: { shipment: Shipment; count: number }) {
  const { st, eta } = shipment;
  const alerts = shipmentAlerts(shipment);
  return (
    <>
      <span>{shipmentStateLabel(st)}</span>
      {eta && (
        <>
          {" - "}
          <span>وصول متوقع</span> <bdi>{eta}</bdi>
        </>
      )}
      {" - "}
      <span>{`${count} صفقة`}</span>
      {alerts.map((alert) => (
        <span key={alert} className="tx-alert-line tx-is-wait">
          ⚠ <span>{alert}</span>
        </span>
      ))}
    </>
  );
}

const emptyForm = { no: "", d: "", eta: "", note: "" };

function NewShipment({
  onChange,
  onCreated,
}: Pick<ShipmentsScreenProps, "onChange"> & { onCreated: (id: string) => void }) {
  const [form, setForm] = useState(emptyForm);
  const set = (fields: Partial<typeof form>) => setForm({ ...form, ...fields });
  const create = () => {
    const shipment: Shipment = {
      id: newId("s"),
      no: form.no.trim(),
      d: form.d.trim(),
      eta: form.eta.trim(),
      st: "booked",
      costs: [],
      note: form.note.trim(),
    };
    if (!onChange((ships) => [...ships, shipment])) return;
    setForm(emptyForm);
    onCreated(shipment.id);
  };
  return (
    <>
      <TextField label="رقم الحاوية / الشحنة" value={form.no} onChange={(no) => set({ no })} />
      <div className="tx-fields">
        <DateField label="تاريخ الشحن" value={form.d} onChange={(d) => set({ d })} />
        <DateField label="الوصول المتوقع" value={form.eta} onChange={(eta) => set({ eta })} />
      </div>
      <TextField label="ملاحظة (اختياري)" value={form.note} onChange={(note) => set({ note })} />
      <div className="tx-actions">
        <Button disabled={!form.no.trim()} onClick={create}>
          إنشاء الشحنة
        </Button>
        {!form.no.trim() && <MissingNote text="اكتب رقم الحاوية أو الشحنة" />}
      </div>
    </>
  );
}
