import { isOwnBrand } from "../../core/appInfo.ts";
import { brandKey, readBrandOverrides } from "../../core/forms/brand.ts";
import { isRecord } from "../../core/records/complete.ts";
import { namesOfStores } from "../../core/storage/storeNames.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { type Books, storeList, type StoreName, type StoreRow } from "../storeList.ts";
import { readArea } from "./backupText.ts";
import { areaKey, type LocalArea, localAreas } from "./localAreas.ts";
import { valueIn } from "./planRestore.ts";

type Fields = Readonly<Record<string, unknown>>;

interface Place {
  name: string;
  key: string;
  ours: unknown;
  theirs: unknown;
  /** This device has records there. */
  isTaken: boolean;
}

/**
 * The kinds of records that a merge doesn't join one by one: the file's come where this device holds none. `leftOut` names
 * those of which the file has more. What bears one name for the user stays together, such as employees and their salaries.
 */
export function otherKinds(fields: Fields, books: Books) {
  const [inStores, inAreas] = [storePlaces(fields, books), areaPlaces(fields)];
  const kinds = [...groupBy([...inStores, ...inAreas], ({ key }) => namesOfStores([key]).join())];
  const held = kinds.filter(([, places]) => places.some(({ isTaken }) => isTaken));
  const staying = new Set(held.flatMap(([, places]) => places));
  const coming = (places: readonly Place[]) =>
    Object.fromEntries(
      places
        .filter((place) => !staying.has(place) && isFilled(place.theirs))
        .map(({ name, theirs }) => [name, theirs]),
    );
  return {
    stores: coming(inStores) as Partial<Books>,
    areas: coming(inAreas),
    leftOut: held
      .filter(([, places]) =>
        // The goods and money that the cashier's log speaks of have come.
        places.some(({ name, ours, theirs }) => name !== "posLog" && !holdsAll(ours, theirs)),
      )
      .map(([name]) => name),
  };
}

const storePlaces = (fields: Fields, books: Books): Place[] =>
  Object.entries<StoreRow>(storeList)
    .filter(([, { merge }]) => merge === "ifNone")
    .map(([name, { key, backup = "" }]) => {
      const read = (from: Fields) => valueIn(from, name as StoreName, books);
      // Read like the file's: what says the same must look the same.
      const ours = read({ [backup]: books[name as StoreName] });
      return { name, key, ours, theirs: read(fields), isTaken: hasRecords(ours) };
    });

function areaPlaces(fields: Fields): Place[] {
  const place = (name: string, key: string, ours: unknown): Place => ({
    name,
    key,
    ours,
    theirs: fields[name],
    isTaken: isFilled(ours),
  });
  const areas = Object.entries(localAreas)
    .filter(([, { merge }]) => merge === "ifNone")
    .map(([name]) => place(name, areaKey(name as LocalArea), readArea(name as LocalArea)));
  return isOwnBrand ? [...areas, place("brand", brandKey, readBrandOverrides())] : areas;
}

/** What was only set up for them, such as the seller on export invoices, is no record yet. */
const hasRecords = (value: unknown): boolean =>
  Array.isArray(value)
    ? value.length > 0
    : isRecord(value) && Object.values(value).some(hasRecords);

const isFilled = (value: unknown): boolean =>
  typeof value === "object" && value !== null
    ? Object.values(value).some(isFilled)
    : Boolean(value);

function holdsAll(ours: unknown, theirs: unknown): boolean {
  if (Array.isArray(theirs)) {
    const known = new Set(Array.isArray(ours) ? ours.map(textOf) : []);
    return theirs.every((record) => known.has(textOf(record)));
  }
  if (!isRecord(theirs)) return !theirs || theirs === ours;
  const own = isRecord(ours) ? ours : {};
  return Object.entries(theirs).every(([field, value]) => holdsAll(own[field], value));
}

const textOf = (record: unknown) => JSON.stringify(record);
