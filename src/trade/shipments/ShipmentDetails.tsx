import { type CSSProperties, useMemo, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { DateField } from "../../core/forms/DateField.tsx";
import { DeleteReasonPrompt } from "../../core/forms/DeleteReasonPrompt.tsx";
import { SectionButton } from "../../core/forms/SectionButton.tsx";
import type { ExportInvoice } from "../../core/records/exportInvoice.ts";
import type { Deal, Shipment } from "../../core/records/trade.ts";
import { currencyName, currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney, formatSigned } from "../../core/values/numbers.ts";
import { replaceRecords } from "../../core/values/recordIndex.ts";
import { shipmentStates } from "../../core/values/vocabulary.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Group } from "../../kit/Group.tsx";
import { Hero } from "../../kit/Hero.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { Track } from "../../kit/Track.tsx";
import { CostListEditor } from "../CostListEditor.tsx";
import { moneyTotal } from "../exportInvoice/exportInvoicePaper.ts";
import { Signed } from "../Signed.tsx";
import { type LandedCost, landedCost } from "./landedCost.ts";
import { shipmentAlerts } from "./shipmentAlerts.ts";
import type { ShipmentsScreenProps } from "./ShipmentsScreen.tsx";

interface ShipmentDetailsProps extends Pick<
  ShipmentsScreenProps,
  "rate" | "onChange" | "invoices"
> {
  shipment: Shipment;
  linked: readonly Deal[];
  onClose: () => void;
}

export function ShipmentDetails(props: ShipmentDetailsProps) {
  const { shipment, linked, rate, onChange, invoices, onClose } = props;
  const cost = useMemo(() => landedCost(shipment, linked, rate), [shipment, linked, rate]);
  const change = (edit: (newest: Shipment) => Partial<Shipment>) =>
    onChange((ships) => {
      const newest = ships.find(({ id }) => id === shipment.id);
      return newest ? replaceRecords(ships, [{ ...newest, ...edit(newest) }]) : ships;
    });
  return (
    <div className="tx-cols">
      <div className="tx-stack">
        <ShipmentState shipment={shipment} onChange={(fields) => void change(() => fields)} />
        <Group label="تكاليف الشحنة (شحن، جمارك، تخليص…)" heading>
          <CostListEditor
            costs={shipment.costs}
            defCur={cost.cur}
            onAdd={(added) => change(({ costs }) => ({ costs: [...costs, added] }))}
            onDel={(costId) =>
              void change(({ costs }) => ({ costs: costs.filter(({ id }) => id !== costId) }))
            }
          />
        </Group>
        <CostShares cost={cost} />
        {invoices && (
          <LinkedInvoices invoices={invoices.filter(({ shp }) => shp === shipment.id)} />
        )}
        <DeleteShipment shipment={shipment} onChange={onChange} onClose={onClose} />
      </div>
      <aside className="tx-stack tx-first">
        <CostHero cost={cost} />
        {linked.length > 0 && <Margin cost={cost} />}
        {linked.length === 0 && cost.miss && <MissingRate />}
      </aside>
    </div>
  );
}

function ShipmentState({
  shipment,
  onChange,
}: {
  shipment: Shipment;
  onChange: (fields: Partial<Shipment>) => void;
}) {
  const { no, st, d, eta, due = "", paid, note } = shipment;
  return (
    <Group
      label={
        <>
          <span>شحنة</span> <bdi data-nolang="1">{no}</bdi>
        </>
      }
      heading
    >
      <Track
        label="الحالة"
        value={st}
        onChange={(state) => onChange({ st: state })}
        options={shipmentStates}
      />
      {shipmentAlerts(shipment).map((alert) => (
        <Callout key={alert} title={alert} tone="bad" />
      ))}
      {note && (
        <p className="tx-lines-kept" data-nolang="1">
          {note}
        </p>
      )}
      <div className="tx-fields">
        <DateField label="تاريخ الشحن" value={d} onChange={(date) => onChange({ d: date })} />
        <DateField
          label="الوصول المتوقع"
          value={eta}
          onChange={(date) => onChange({ eta: date })}
        />
        <DateField
          label="ميعاد سداد المورد (بإيدك)"
          value={due}
          onChange={(date) => onChange({ due: date })}
        />
      </div>
      <div className="tx-field">
        <span>سداد المورد</span>
        <Segments
          label="سداد المورد"
          value={paid ? "y" : "n"}
          onChange={(answer) => onChange({ paid: answer === "y" })}
          options={[
            { value: "n", label: "لسه" },
            { value: "y", label: "اتسدد" },
          ]}
        />
      </div>
    </Group>
  );
}

function CostHero({ cost }: { cost: LandedCost }) {
  const { cur, shipment, goods, costs, landed, quantity, deals } = cost;
  const unit = currencySymbol(cur);
  if (deals.length === 0)
    return (
      <Hero
        label={`إجمالي تكاليف الشحنة (${currencyName(cur)})`}
        value={formatSigned(shipment)}
        unit={unit}
      />
    );
  return (
    <Hero
      label="التكلفة الواصلة"
      value={formatSigned(landed)}
      unit={unit}
      parts={[
        {
          label: "سعر البضاعة (المستحق للمورد)",
          value: formatMoney(goods),
          unit,
          share: costs > 0 ? goods : undefined,
        },
        {
          label: "شحن وجمارك وتخليص (الشحنة والصفقات)",
          value: formatSigned(costs),
          unit,
          share: costs > 0 ? costs : undefined,
        },
      ]}
    >
      {quantity > 0 && (
        <p>
          <span>تكلفة الوحدة (من الكمية المسجلة في الصفقات)</span>
          {": "}
          <Sum value={formatSigned(landed / quantity)} unit={unit} />
        </p>
      )}
    </Hero>
  );
}

const MissingRate = () => (
  <Callout title="فيه عملة ما ليها سعر صرف مسجل فاتحسبت صفر. سجّل السعر من أسعار الصرف." />
);

function Margin({ cost }: { cost: LandedCost }) {
  const { cur, shipment, landed, sales, margin, miss } = cost;
  const unit = currencySymbol(cur);
  const percent = sales > 0 ? `(${Math.round((margin / sales) * 100)}%)` : "";
  const rows = [
    { label: `إجمالي تكاليف الشحنة (${currencyName(cur)})`, value: formatSigned(shipment) },
    { label: "إجمالي البيع المسجل", value: formatMoney(sales) },
    { label: "التكلفة الواصلة", value: formatSigned(landed) },
  ];
  return (
    <Group label="التكلفة الحقيقية والهامش" heading>
      <dl className="tx-sums">
        {rows.map(({ label, value }) => (
          <div key={label}>
            <dt>{label}</dt>
            <dd>
              <Sum value={value} unit={unit} />
            </dd>
          </div>
        ))}
        <div className="is-total">
          <dt>
            <span>هامش الشحنة</span> <bdi>{percent}</bdi>
          </dt>
          <dd>
            <Sum value={<Signed amount={margin} />} unit={unit} />
          </dd>
        </div>
      </dl>
      {miss && <MissingRate />}
      <p>
        من الأرقام اللي سجلتها بس. تحويل العملات بآخر سعر صرف مسجل. الكمية بوحدة الصفقة (كيلو لو
        سجلتها بالكيلو).
      </p>
    </Group>
  );
}

function CostShares({ cost: { cur, shipment, deals } }: { cost: LandedCost }) {
  const unit = currencySymbol(cur);
  return (
    <Group label="الصفقات في الشحنة وتوزيع التكلفة" heading>
      {deals.length === 0 && (
        <>
          <p>لا توجد صفقات مرتبطة. اختر الشحنة من صفحة أي صفقة.</p>
          <SectionButton to="deals" />
        </>
      )}
      <Rows>
        {deals.map(({ deal: { id, no, t }, goods, share }) => {
          const percent = shipment > 0 ? Math.round((share / shipment) * 100) : 0;
          return (
            <li key={id} className="tx-spent">
              <b data-nolang="1">{[no, t].filter(Boolean).join(" - ")}</b>
              <b>
                <Sum value={formatSigned(share)} unit={unit} />
              </b>
              <i style={{ "--w": `${percent}%` } as CSSProperties} />
              <small>
                <span>بضاعة</span> <Sum value={formatMoney(goods)} unit={unit} />
              </small>
              <small>{`${percent}% من التكاليف`}</small>
            </li>
          );
        })}
      </Rows>
      {deals.length > 0 && <p>التكلفة بتتوزع على الصفقات بنسبة قيمة مشترياتها.</p>}
    </Group>
  );
}

function LinkedInvoices({ invoices }: { invoices: readonly ExportInvoice[] }) {
  return (
    <Group label="فواتير التصدير المرتبطة" heading>
      {invoices.length === 0 && (
        <p>مفيش فاتورة تصدير مرتبطة. اختار الشحنة من داخل فاتورة التصدير.</p>
      )}
      <Rows>
        {invoices.map((invoice) => (
          <Row
            key={invoice.id}
            title={
              <bdi data-nolang="1">
                {[invoice.ref || "No ref", invoice.d, invoice.cons.n].filter(Boolean).join(" · ")}
              </bdi>
            }
            end={<bdi className="tx-n">{moneyTotal(invoice)}</bdi>}
          />
        ))}
      </Rows>
      <div className="tx-actions">
        <SectionButton to="xin">فتح فواتير التصدير</SectionButton>
      </div>
    </Group>
  );
}

function DeleteShipment({
  shipment,
  onChange,
  onClose,
}: Pick<ShipmentDetailsProps, "shipment" | "onChange" | "onClose">) {
  const [isAsking, setIsAsking] = useState(false);
  if (!isAsking)
    return (
      <div className="tx-actions">
        <Button variant="danger" onClick={() => setIsAsking(true)}>
          حذف هذه الشحنة
        </Button>
      </div>
    );
  const remove = (reason: string) => {
    const deletion = { what: `حذف شحنة ${shipment.no}`.trim(), why: reason };
    const isGone = onChange((ships) => ships.filter(({ id }) => id !== shipment.id), deletion);
    if (isGone) onClose();
  };
  return (
    <Group label="حذف هذه الشحنة" heading>
      <DeleteReasonPrompt onOk={remove} onNo={() => setIsAsking(false)} />
    </Group>
  );
}
