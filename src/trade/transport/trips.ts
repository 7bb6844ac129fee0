import { emptyTrip, type LogisticsData, type Trip } from "../../core/records/logistics.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import type { NewId } from "../../core/values/ids.ts";
import { readTypedNumber, round2, sumBy } from "../../core/values/numbers.ts";
import { changeRecord, findRecord } from "../../core/values/recordIndex.ts";

export const tripStatuses = ["مخططة", "في الطريق", "تمت", "ملغية"] as const;
const cancelled: string = "ملغية";

export type TripForm = Omit<Trip, "id">;

/** 0 for what is no number. */
export const parseTripAmount = (text: string) => readTypedNumber(text) || 0;

export const tripCost = ({ fuel, dp, tl, ot }: TripForm) =>
  round2(sumBy([fuel, dp, tl, ot], parseTripAmount));

export const tripNet = (trip: TripForm) => round2(parseTripAmount(trip.rev) - tripCost(trip));

/** Here "12,5" is clear: it is read as 12.5. */
export const isUnclearTripAmount = (text: string) =>
  text.trim() !== "" && Number.isNaN(readTypedNumber(text, { isWholeText: true }));

export const hasUnclearAmount = ({ rev, fuel, dp, tl, ot }: TripForm) =>
  [rev, fuel, dp, tl, ot].some(isUnclearTripAmount);

/** Those that the summary counts: not cancelled, and of the month "yyyy-mm" when one is chosen. */
export const countedTrips = (trips: readonly Trip[], month: string) =>
  trips.filter(({ st, d }) => st !== cancelled && d.includes(month));

export interface TripSums {
  n: number;
  rev: number;
  c: number;
  net: number;
}

export function sumTrips(trips: readonly Trip[]): TripSums {
  const rev = round2(sumBy(trips, (trip) => parseTripAmount(trip.rev)));
  const c = round2(sumBy(trips, tripCost));
  return { n: trips.length, rev, c, net: round2(rev - c) };
}

/** One row a key, such as a vehicle's id: what earned most comes first. */
export const tripTotalsBy = (trips: readonly Trip[], keyOf: (trip: Trip) => string) =>
  [...groupBy(trips, keyOf)]
    .map(([k, own]) => ({ k, ...sumTrips(own) }))
    .sort((a, b) => b.net - a.net);

export const hasTripPlace = ({ fr, to }: TripForm) => fr.trim() !== "" || to.trim() !== "";

/** An edited trip keeps its place. One that another device deleted meanwhile is stored as a new one. */
export function withTrip(
  data: LogisticsData,
  form: TripForm,
  editedId: string,
  newId: NewId,
): LogisticsData {
  const { trips = [] } = data;
  const isKnown = findRecord(trips, editedId) !== undefined;
  return {
    ...data,
    trips: isKnown
      ? changeRecord(trips, editedId, () => ({ ...form, id: editedId }))
      : [{ ...form, id: newId("t") }, ...trips],
  };
}

/** The last trip again: its money and its date are new ones. */
export function repeatedTrip(trip: Trip): TripForm {
  const { d, rev, fuel, dp, tl, ot, st } = emptyTrip;
  const { veh, drv, fr, to, cg, cu, note } = trip;
  return { veh, drv, fr, to, cg, cu, note, d, rev, fuel, dp, tl, ot, st };
}
