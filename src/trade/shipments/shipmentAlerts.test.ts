import { expect, test } from "vitest";

import type { Shipment } from "../../core/records/trade.ts";
import { shipmentAlerts } from "./shipmentAlerts.ts";

const now = new Date(2026, 3, 23, 22);
const booked: Shipment = { id: "s-1", no: "1", d: "", eta: "", st: "booked", costs: [], note: "" };

test.each<[Partial<Shipment>, string[]]>([
  [{ eta: "26/4/2026", st: "transit" }, ["الوصول المتوقع بعد 3 يوم"]],
  [{ eta: "26/4/2026", st: "arrived" }, []],
  [{ eta: "20/4/2026" }, ['الوصول المتوقع عدّى بـ 3 يوم والشحنة لسه مش "وصلت"']],
  [{ eta: "30/4/2026", due: "23/4/2026" }, ["الوصول المتوقع بعد 7 يوم", "سداد المورد النهاردة"]],
  [{ due: "22/4/2026", paid: true }, []],
  [{ due: "22/4/2026", paid: false }, ["سداد المورد متأخر 1 يوم"]],
  [{ eta: "1/5/2026", due: "قريب" }, []],
])("%o", (fields, alerts) => {
  expect(shipmentAlerts({ ...booked, ...fields }, now)).toEqual(alerts);
});
