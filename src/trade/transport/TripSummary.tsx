import { type ReactNode, useMemo, useState } from "react";

import { DateField } from "../../core/forms/DateField.tsx";
import type { Trip } from "../../core/records/logistics.ts";
import { formatCount, formatMoney } from "../../core/values/numbers.ts";
import { Figures } from "../../kit/Figures.tsx";
import { Group } from "../../kit/Group.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { Signed } from "../Signed.tsx";
import type { LogisticsScreenProps } from "./LogisticsScreen.tsx";
import { countedTrips, sumTrips, tripTotalsBy } from "./trips.ts";
import { DriverName, VehicleName } from "./Trips.tsx";

const noTrips: Trip[] = [];

export function TripSummary({ data, unit }: LogisticsScreenProps) {
  const { trips = noTrips } = data;
  const [month, setMonth] = useState("");
  const { sums, byVehicle, byDriver } = useMemo(() => {
    const counted = countedTrips(trips, month);
    return {
      sums: sumTrips(counted),
      byVehicle: tripTotalsBy(counted, ({ veh }) => veh),
      byDriver: tripTotalsBy(counted, ({ drv }) => drv),
    };
  }, [trips, month]);
  return (
    <>
      <DateField label="الشهر (اختياري)" fmt="month" value={month} onChange={setMonth} />
      <Figures
        columns={4}
        items={[
          { label: "عدد الرحلات", value: formatCount(sums.n) },
          { label: "إجمالي الأجرة", value: formatMoney(sums.rev), unit },
          { label: "إجمالي التكلفة", value: formatMoney(sums.c), unit },
          { label: "الصافي", value: <Signed amount={sums.net} />, unit, bad: sums.net < 0 },
        ]}
      />
      <Totals
        label="حسب العربية"
        unit={unit}
        rows={byVehicle.map((row) => ({ ...row, name: <VehicleName data={data} id={row.k} /> }))}
      />
      <Totals
        label="حسب السواق"
        unit={unit}
        rows={byDriver.map((row) => ({ ...row, name: <DriverName data={data} id={row.k} /> }))}
      />
      <p>الرحلات الملغية مش داخلة في الحساب. الملخص للعرض بس ومش بيغير حساب أي عميل.</p>
    </>
  );
}

interface TotalsProps {
  label: string;
  unit: string;
  rows: readonly (ReturnType<typeof tripTotalsBy>[number] & { name: ReactNode })[];
}

const Totals = ({ label, unit, rows }: TotalsProps) => (
  <Group label={label} heading>
    <Rows>
      {rows.map(({ k, name, n, rev, c, net }) => (
        <Row
          key={k}
          title={name}
          small={
            <>
              <span>{`${n} رحلة`}</span> · <span>الأجرة</span> <bdi>{formatMoney(rev)}</bdi> ·{" "}
              <span>التكلفة</span> <bdi>{formatMoney(c)}</bdi>
            </>
          }
          end={<Sum value={<Signed amount={net} />} unit={unit} />}
          endSmall="الصافي"
        />
      ))}
    </Rows>
  </Group>
);
