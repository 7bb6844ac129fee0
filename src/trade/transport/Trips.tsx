import { useCallback, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { confirmQuestion } from "../../core/forms/confirmQuestion.ts";
import { NewRecord } from "../../core/forms/NewRecord.tsx";
import { useBackClose } from "../../core/navigation/useBackClose.ts";
import { emptyTrip, type LogisticsData, type Trip } from "../../core/records/logistics.ts";
import { newId } from "../../core/values/ids.ts";
import { isoToDmy } from "../../core/values/isoDates.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { findRecord, removeRecord } from "../../core/values/recordIndex.ts";
import { Empty } from "../../kit/Empty.tsx";
import { Group } from "../../kit/Group.tsx";
import { LongList } from "../../kit/LongList.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { Signed } from "../Signed.tsx";
import type { LogisticsScreenProps } from "./LogisticsScreen.tsx";
import { TripFields } from "./TripFields.tsx";
import {
  hasTripPlace,
  hasUnclearAmount,
  parseTripAmount,
  repeatedTrip,
  tripCost,
  type TripForm,
  tripNet,
  withTrip,
} from "./trips.ts";

const noTrips: Trip[] = [];

export function Trips({ data, unit, onChange, onMsg }: LogisticsScreenProps) {
  const { trips = noTrips } = data;
  const [isOpen, setIsOpen] = useState(false);
  const [newTrip, setNewTrip] = useState<TripForm>(emptyTrip);
  const [edited, setEdited] = useState<Trip>();
  const form = edited ?? newTrip;
  const editedId = edited?.id ?? "";
  const setForm = (next: TripForm) =>
    edited ? setEdited({ ...next, id: edited.id }) : setNewTrip(next);
  const leave = () => {
    setEdited(undefined);
    setIsOpen(false);
  };
  useBackClose(editedId !== "", leave);
  const save = () => {
    if (!hasTripPlace(form)) return onMsg("اكتب مكان التحميل أو التسليم");
    const done = "اتحفظت الرحلة";
    if (!onChange((now) => withTrip(now, form, editedId, newId), { done })) return undefined;
    if (!edited) setNewTrip(emptyTrip);
    return leave();
  };
  const edit = useCallback((trip: Trip) => {
    setEdited({ ...emptyTrip, ...trip });
    setIsOpen(true);
  }, []);
  const remove = useCallback(
    (id: string) => {
      if (confirmQuestion("الرحلة دي هتتمسح نهائي ومش هترجع من السلة. تمسحها؟"))
        onChange((now) => ({ ...now, trips: removeRecord(now.trips ?? noTrips, id) }));
    },
    [onChange],
  );
  const { veh, drv } = data;
  const render = useCallback(
    (trip: Trip) => (
      <TripCard
        key={trip.id}
        trip={trip}
        data={{ ...(veh && { veh }), ...(drv && { drv }) }}
        unit={unit}
        onEdit={edit}
        onDelete={remove}
      />
    ),
    [veh, drv, unit, edit, remove],
  );
  return (
    <>
      <NewRecord
        key={editedId}
        label={editedId ? "تعديل رحلة" : "رحلة جديدة"}
        isOpen={isOpen}
        onOpen={(open) => (editedId && !open ? leave() : setIsOpen(open))}
        keeps
      >
        <TripFields form={form} data={data} unit={unit} onChange={setForm} />
        <div className="tx-actions">
          <Button disabled={hasUnclearAmount(form)} onClick={save}>
            {editedId ? "حفظ التعديل" : "إضافة الرحلة"}
          </Button>
          {editedId && (
            <Button variant="ghost" onClick={leave}>
              إلغاء التعديل
            </Button>
          )}
          {!editedId && trips[0] && (
            <Button variant="secondary" onClick={() => setForm(repeatedTrip(trips[0]!))}>
              نسخ بيانات آخر رحلة
            </Button>
          )}
        </div>
      </NewRecord>
      <Group label="الرحلات" heading>
        {trips.length === 0 ? (
          <Empty title="لا توجد رحلات بعد." />
        ) : (
          <LongList items={trips} render={render} waits />
        )}
      </Group>
    </>
  );
}

interface TripCardProps {
  trip: Trip;
  data: LogisticsData;
  unit: string;
  onEdit: (trip: Trip) => void;
  onDelete: (id: string) => void;
}

const statusTones: Record<string, "info" | "in" | "wait"> = {
  مخططة: "info",
  "في الطريق": "wait",
  تمت: "in",
};

function TripCard({ trip, data, unit, onEdit, onDelete }: TripCardProps) {
  const { id, fr, to, d, st, veh, drv, cg, cu, rev } = trip;
  return (
    <li className="tx-trip">
      <b data-nolang="1">
        {/* The arrow points this way whatever the page's direction. */}
        <bdi dir="rtl">{`${fr.trim() || "-"} ← ${to.trim() || "-"}`}</bdi>
      </b>
      <b>
        <Sum value={<Signed amount={tripNet(trip)} />} unit={unit} />
      </b>
      <small>
        {d && <bdi>{isoToDmy(d) || d}</bdi>} <Tag tone={statusTones[st]}>{st}</Tag>
      </small>
      <small>الصافي</small>
      <small>
        <VehicleName data={data} id={veh} /> / <DriverName data={data} id={drv} />
        {cg && (
          <>
            {" · "}
            <span>الحمولة</span> <span data-nolang="1">{cg}</span>
          </>
        )}
        {cu && (
          <>
            {" · "}
            <span>العميل</span> <span data-nolang="1">{cu}</span>
          </>
        )}
      </small>
      <small>
        <span>الأجرة</span> <bdi>{formatMoney(parseTripAmount(rev))}</bdi> · <span>التكلفة</span>{" "}
        <bdi>{formatMoney(tripCost(trip))}</bdi> <span>{unit}</span>
      </small>
      <span className="tx-trip-ways">
        <Button variant="ghost" compact onClick={() => onEdit(trip)}>
          تعديل
        </Button>
        <Button variant="ghost" compact className="tx-is-out" onClick={() => onDelete(id)}>
          حذف
        </Button>
      </span>
    </li>
  );
}

interface NameProps {
  data: LogisticsData;
  id: string;
}

/** A deleted one counts as none. */
export function VehicleName({ data, id }: NameProps) {
  const vehicle = findRecord(data.veh ?? [], id);
  return vehicle ? <span data-nolang="1">{vehicle.n}</span> : <span>غير محددة</span>;
}

export function DriverName({ data, id }: NameProps) {
  const driver = findRecord(data.drv ?? [], id);
  return driver ? <span data-nolang="1">{driver.n}</span> : <span>غير محدد</span>;
}
