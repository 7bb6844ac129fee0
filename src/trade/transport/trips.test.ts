import { expect, test } from "vitest";

import { countingIds } from "../../../test/builders.ts";
import { emptyTrip, type Trip } from "../../core/records/logistics.ts";
import {
  countedTrips,
  hasTripPlace,
  hasUnclearAmount,
  repeatedTrip,
  tripCost,
  tripNet,
  tripTotalsBy,
  withTrip,
} from "./trips.ts";

const trip = (fields: Partial<Trip>): Trip => ({ id: "t-1", ...emptyTrip, ...fields });

test("a trip's costs are read as people type them", () => {
  expect(tripCost(trip({ fuel: "100", dp: "50.5", ot: "٢٠" }))).toBe(170.5);
  expect(tripCost(trip({ fuel: "1,5" }))).toBe(1.5);
  expect(tripNet(trip({ rev: "1,500", fuel: "1,700", tl: "لسه" }))).toBe(-200);
  expect(hasUnclearAmount(trip({ rev: "1O0" }))).toBe(true);
  expect(hasUnclearAmount(trip({ rev: "100" }))).toBe(false);
});

test("a vehicle's sums leave out cancelled trips and other months", () => {
  const trips = [
    trip({ veh: "v-1", rev: "100", d: "2026-11-03" }),
    trip({ veh: "gone", rev: "300", fuel: "50", d: "2026-11-04" }),
    trip({ veh: "v-1", rev: "900", st: "ملغية", d: "2026-11-04" }),
    trip({ rev: "20", d: "2026-12-01" }),
    trip({ rev: "5" }),
  ];
  expect(countedTrips(trips, "")).toHaveLength(4);
  const november = countedTrips(trips, "2026-11");
  expect(tripTotalsBy(november, ({ veh }) => veh)).toEqual([
    { k: "gone", n: 1, rev: 300, c: 50, net: 250 },
    { k: "v-1", n: 1, rev: 100, c: 0, net: 100 },
  ]);
});

test("an edited trip keeps its place, a new or lost one goes first", () => {
  const { id: _, ...form } = trip({ fr: "القاهرة" });
  const old = { trips: [trip({}), trip({ id: "t-2" })], veh: [] };
  const ids = (editedId: string) =>
    withTrip(old, form, editedId, countingIds()).trips?.map(({ id, fr }) => `${id} ${fr}`);
  expect(ids("t-2")).toEqual(["t-1 ", "t-2 القاهرة"]);
  expect(ids("t-9")?.slice(1)).toEqual(["t-1 ", "t-2 "]);
  expect(ids("t-9")?.[0]).toContain("القاهرة");
  expect(hasTripPlace(trip({ to: " " }))).toBe(false);
  expect(repeatedTrip(trip({ fr: "طنطا", rev: "5", d: "2026-11-04", st: "تمت" }))).toEqual({
    ...emptyTrip,
    fr: "طنطا",
  });
});
