import { useState } from "react";

import type { Tell } from "../../core/messages.ts";
import type { Change } from "../../core/records/change.ts";
import type { LogisticsData } from "../../core/records/logistics.ts";
import { Tabs } from "../../kit/Tabs.tsx";
import { Drivers, Vehicles } from "./Fleet.tsx";
import { Trips } from "./Trips.tsx";
import { TripSummary } from "./TripSummary.tsx";

export interface LogisticsScreenProps {
  data: LogisticsData;
  /** Mark of the currency that the amounts stand in. */
  unit: string;
  onChange: Change<LogisticsData>;
  onMsg: Tell;
}

type Tab = "trips" | "sums" | "vehicles" | "drivers";

/** Vehicles, drivers and trips: a record for the user alone, which posts nothing. */
export function LogisticsScreen(props: LogisticsScreenProps) {
  const [tab, setTab] = useState<Tab>("trips");
  return (
    <>
      <Tabs<Tab>
        label="النقل واللوجستيات"
        value={tab}
        onChange={setTab}
        tabs={[
          { value: "trips", label: "الرحلات" },
          { value: "sums", label: "الملخص" },
          { value: "vehicles", label: "العربيات" },
          { value: "drivers", label: "السواقين" },
        ]}
      />
      {/* A trip half typed waits while its vehicle is added. */}
      <div className="tx-stack" hidden={tab !== "trips"}>
        <Trips {...props} />
      </div>
      {tab === "sums" && <TripSummary {...props} />}
      {tab === "vehicles" && <Vehicles {...props} />}
      {tab === "drivers" && <Drivers {...props} />}
      <p className="tx-soft">
        إدارة النقل: العربيات والسواقين والرحلات وتكلفتها وصافي كل عربية. البيانات بتتحفظ مع النسخ
        الاحتياطي. الأرقام كلها من اللي بتكتبه، ومفيش رقم مخترع. الشحنات والحاويات (تكاليف الاستيراد)
        وميزان البسكول موجودين في أماكنهم زي ما هما.
      </p>
    </>
  );
}
