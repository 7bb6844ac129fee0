/*
 * Shows the state, dates, recorded costs and number of deals of the shipment an invoice is linked
 * to, followed by its alerts and a button to the shipments screen. It reads the records handed to
 * it and changes none of them.
 */
import { Fragment } from "react";

import { SectionButton } from "../../core/forms/SectionButton.tsx";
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
}

/** Where the goods of the invoice are. */
export function LinkedShipment({ id, ships, deals }: LinkedShipmentProps) {
  // An invoice without a link shows nothing at all. An id that finds no record is a different case
  // and gets a notice that the shipment was deleted, so this test must come first.
  if (!id) return null;
  const shipment = findRecord(ships, id);
  if (!shipment) return <Callout title="الشحنة المرتبطة اتحذفت من شاشة الشحنات." />;
  const { no, st, d, eta, costs, due, paid } = shipment;
  // Values are plain strings except for the costs, which are elements; the typeof test below wraps
  // only the strings in bdi. A shipment without deals has no entry in the map and counts as 0. The
  // supplier payment row appears only with a due date, marked once it is paid.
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
      <div className="tx-actions">
        <SectionButton to="ship">فتح شاشة الشحنات</SectionButton>
      </div>
    </>
  );
}

/**
 * Costs are listed side by side with a plus between them and not added up, because each carries
 * its own currency.
 */
const Costs = ({ costs }: Pick<Shipment, "costs">) =>
  costs.map(({ id, amt, cur }, index) => (
    <Fragment key={id}>
      {index > 0 && " + "}
      <span className="tx-boxsum">
        <Sum value={formatSigned(amt)} unit={currencySymbol(cur)} />
      </span>
    </Fragment>
  ));
