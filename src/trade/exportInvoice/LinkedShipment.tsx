import { Fragment } from "react";

import { Button } from "../../core/forms/Button.tsx";
import type { Deal, Shipment } from "../../core/records/trade.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatSigned } from "../../core/values/numbers.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { shipmentStateLabel } from "../../core/values/vocabulary.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { dealsByShipment } from "../deals/dealProfit.ts";
import { shipmentAlerts } from "../shipments/shipmentAlerts.ts";

interface LinkedShipmentProps {
  id: string | undefined;
  ships: readonly Shipment[];
  deals: readonly Deal[];
  onOpen: (() => void) | undefined;
}

/** Where the goods of the invoice are. */
export function LinkedShipment({ id, ships, deals, onOpen }: LinkedShipmentProps) {
  if (!id) return null;
  const shipment = findRecord(ships, id);
  if (!shipment) return <Callout title="الشحنة المرتبطة اتحذفت من شاشة الشحنات." />;
  const { no, st, d, eta, costs, due, paid } = shipment;
  const rows = [
    { label: "رقم الحاوية / الشحنة", value: no },
    { label: "الحالة", value: shipmentStateLabel(st) },
    { label: "تاريخ الشحن", value: d || "-" },
    { label: "الوصول المتوقع", value: eta || "-" },
    { label: "التكاليف المسجلة", value: costs.length > 0 ? <Costs costs={costs} /> : "-" },
    { label: "صفقات في الشحنة", value: String(dealsByShipment(deals).get(id)?.length ?? 0) },
    ...(due ? [{ label: "سداد المورد", value: paid ? `${due} (اتسدد)` : due }] : []),
  ];
  return (
    <>
      <dl className="tx-sums">
        {rows.map(({ label, value }) => (
          <div key={label}>
            <dt>{label}</dt>
            <dd>{typeof value === "string" ? <bdi>{value}</bdi> : value}</dd>
          </div>
        ))}
      </dl>
      {shipmentAlerts(shipment).map((alert) => (
        <Callout key={alert} tone="bad" title={alert} />
      ))}
      {onOpen && (
        <div className="tx-actions">
          <Button variant="secondary" onClick={onOpen}>
            فتح شاشة الشحنات
          </Button>
        </div>
      )}
    </>
  );
}

const Costs = ({ costs }: Pick<Shipment, "costs">) =>
  costs.map(({ id, amt, cur }, index) => (
    <Fragment key={id}>
      {index > 0 && " + "}
      <span className="tx-boxsum">
        <Sum value={formatSigned(amt)} unit={currencySymbol(cur)} />
      </span>
    </Fragment>
  ));
