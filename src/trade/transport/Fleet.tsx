import { type ReactNode, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { FormBeside } from "../../core/forms/FormBeside.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { TypedText } from "../../core/forms/TypedText.tsx";
import type { Driver, Vehicle } from "../../core/records/logistics.ts";
import { newId } from "../../core/values/ids.ts";
import { removeRecord } from "../../core/values/recordIndex.ts";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { TextField } from "../../kit/TextField.tsx";
import type { LogisticsScreenProps } from "./LogisticsScreen.tsx";

const emptyVehicle = { n: "", pl: "", t: "" };
const emptyDriver = { n: "", ph: "" };

export function Vehicles({ data: { veh = [] }, onChange }: LogisticsScreenProps) {
  const [form, setForm] = useState(emptyVehicle);
  const set = (fields: Partial<typeof form>) => setForm({ ...form, ...fields });
  const add = (close: () => void) => {
    const vehicle: Vehicle = {
      id: newId("v"),
      n: form.n.trim(),
      pl: form.pl.trim(),
      t: form.t.trim(),
    };
    if (!onChange((now) => ({ ...now, veh: [...(now.veh ?? []), vehicle] }))) return;
    setForm(emptyVehicle);
    close();
  };
  const remove = (id: string) =>
    void onChange((now) => ({ ...now, veh: removeRecord(now.veh ?? [], id) }));
  return (
    <Kept
      label="العربيات"
      rows={veh.map(({ id, n, pl, t }) => ({ id, n, small: `${pl} ${t}`.trim() }))}
      onDelete={remove}
      noneText="لسه مفيش عربيات."
      newLabel="عربية جديدة"
      form={(close) => (
        <>
          <TextField
            label="اسم العربية"
            placeholder="مثال: نقل 1"
            value={form.n}
            onChange={(n) => set({ n })}
          />
          <div className="tx-fields">
            <TextField label="رقم اللوحة" value={form.pl} onChange={(pl) => set({ pl })} />
            <TextField label="النوع / الحمولة" value={form.t} onChange={(t) => set({ t })} />
          </div>
          <Button wide disabled={!form.n.trim()} onClick={() => add(close)}>
            إضافة عربية
          </Button>
          {!form.n.trim() && <MissingNote text="اكتب الاسم" />}
        </>
      )}
    />
  );
}

export function Drivers({ data: { drv = [] }, onChange }: LogisticsScreenProps) {
  const [form, setForm] = useState(emptyDriver);
  const set = (fields: Partial<typeof form>) => setForm({ ...form, ...fields });
  const add = (close: () => void) => {
    const driver: Driver = { id: newId("d"), n: form.n.trim(), ph: form.ph.trim() };
    if (!onChange((now) => ({ ...now, drv: [...(now.drv ?? []), driver] }))) return;
    setForm(emptyDriver);
    close();
  };
  const remove = (id: string) =>
    void onChange((now) => ({ ...now, drv: removeRecord(now.drv ?? [], id) }));
  return (
    <Kept
      label="السواقين"
      rows={drv.map(({ id, n, ph }) => ({ id, n, small: ph }))}
      onDelete={remove}
      noneText="لسه مفيش سواقين."
      newLabel="سواق جديد"
      form={(close) => (
        <>
          <TextField label="اسم السواق" value={form.n} onChange={(n) => set({ n })} />
          <TextField label="التليفون" type="tel" value={form.ph} onChange={(ph) => set({ ph })} />
          <Button wide disabled={!form.n.trim()} onClick={() => add(close)}>
            إضافة سواق
          </Button>
          {!form.n.trim() && <MissingNote text="اكتب الاسم" />}
        </>
      )}
    />
  );
}

interface KeptProps {
  label: string;
  rows: readonly { id: string; n: string; small: string }[];
  onDelete: (id: string) => void;
  noneText: string;
  newLabel: string;
  form: (close: () => void) => ReactNode;
}

const Kept = ({ label, rows, onDelete, noneText, newLabel, form }: KeptProps) => (
  <FormBeside label={newLabel} form={form}>
    <Group label={label} heading>
      {rows.length === 0 && <Empty title={noneText} />}
      <Rows>
        {rows.map(({ id, n, small }) => (
          <Row
            key={id}
            title={<span data-nolang="1">{n}</span>}
            small={small && <TypedText text={small} />}
            end={
              <Button variant="ghost" compact className="tx-is-out" onClick={() => onDelete(id)}>
                حذف
              </Button>
            }
          />
        ))}
      </Rows>
    </Group>
  </FormBeside>
);
