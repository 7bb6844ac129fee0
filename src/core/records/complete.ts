import { readTypedNumber } from "../values/numbers.ts";
import type { StoredRecord } from "./stored.ts";

// What comes from outside (a backup, the shared file, an older or newer version) may hold anything in any field, and a
// screen that meets a number where a text belongs shows nothing at all.

/**
 * The fields of a record, each with its empty value; a name that ends in "?" may be absent. A list shows one of its
 * records or texts, `{}` stands for any record, and `"*"` for every name in a table.
 */
export type Sample<Item> = {
  readonly [Field in keyof Item as object extends Pick<Item, Field> ? never : Field]: Shown<
    Item[Field]
  >;
} & {
  readonly [
    Field in keyof Item as object extends Pick<Item, Field> ? `${Field & string}?` : never
  ]-?: Shown<NonNullable<Item[Field]>>;
};
type Shown<Value> = Value extends readonly (infer Element)[]
  ? readonly [Element extends object ? Sample<Element> : Element]
  : Value extends object
    ? object
    : Value;

export interface Field {
  name: string;
  empty: unknown;
  type: string;
  isOptional: boolean;
  /** Of the records inside it. */
  inner: Shape | undefined;
}
export type Shape = readonly Field[];

export const shapeOf = (sample: object): Shape =>
  Object.entries(sample).map(([key, empty]: [string, unknown]) => {
    const shown: unknown = Array.isArray(empty) ? empty[0] : empty;
    return {
      name: key.replace(/\?$/, ""),
      empty,
      type: typeof empty,
      isOptional: key.endsWith("?") || key === "*",
      inner: isRecord(shown) && Object.keys(shown).length > 0 ? shapeOf(shown) : undefined,
    };
  });

/** The records with every field of its type. What is whole stays the same object; what is no record goes. */
export function completeList(
  records: readonly unknown[],
  shape: Shape,
  owner: string,
): StoredRecord[] {
  let list = records as StoredRecord[];
  let hasOthers = false;
  for (let place = 0; place < records.length; place++) {
    const record = records[place];
    if (!isRecord(record)) {
      hasOthers = true;
      continue;
    }
    const whole = completeRecord(record, shape, owner, place);
    if (whole === record) continue;
    if (list === records) list = [...list];
    list[place] = whole;
  }
  return hasOthers ? list.filter(isRecord) : list;
}

/** `owner` and `place` make the id of a record without one: every device has to give it the same. */
export function completeRecord<Item extends object>(
  record: Item,
  shape: Shape,
  owner = "",
  place = 0,
): Item {
  const fields = record as Record<string, unknown>;
  if (areFieldsWhole(fields, shape)) return record;
  let whole = fields;
  const put = (name: string, value: unknown) => {
    if (whole === fields) whole = { ...fields };
    if (value === undefined) delete whole[name];
    else whole[name] = value;
  };
  const ownId = () => (typeof fields.id === "string" ? fields.id : `${owner}-${place}`);
  for (const field of shape) {
    const names = field.name === "*" ? Object.keys(fields) : [field.name];
    for (const name of names) {
      const is = fields[name];
      if (isWhole(is, field)) continue;
      const next = held(is, field, ownId);
      if (next !== is) put(name, next);
    }
  }
  // Nobody writes null, and a screen asks only whether a field is there.
  for (const name in fields)
    if (fields[name] === null && whole[name] === null) put(name, undefined);
  return whole as Item;
}

/** Nearly all records are: hundreds of thousands are looked through without making anything. */
function areFieldsWhole(fields: Record<string, unknown>, shape: Shape): boolean {
  for (const field of shape)
    if (field.name === "*" || !isWhole(fields[field.name], field)) return false;
  for (const name in fields) if (fields[name] === null) return false;
  return true;
}

function isWhole(is: unknown, { type, isOptional, empty, inner }: Field): boolean {
  if (is === undefined) return isOptional;
  if (typeof is !== type) return false;
  if (type === "number") return Math.abs(is as number) <= largest;
  if (type !== "object") return true;
  if (Array.isArray(is) !== Array.isArray(empty)) return false;
  if (!Array.isArray(is)) return isRecord(is) && (!inner || areFieldsWhole(is, inner));
  const isElement = elementCheck(empty as readonly unknown[]);
  for (const element of is)
    if (
      !isElement(element) ||
      (inner && !areFieldsWhole(element as Record<string, unknown>, inner))
    )
      return false;
  return true;
}

/** The last moment of a `Date`, ms, and more than any sum. */
const largest = 8.64e15;
const timeFields = ["at", "t", "ts", "wa"];

function held(is: unknown, { name, empty, isOptional, inner }: Field, ownId: () => string) {
  if (Array.isArray(empty)) {
    if (!Array.isArray(is)) return isOptional ? undefined : [];
    if (inner) return completeList(is, inner, ownId());
    return (is as unknown[]).filter(elementCheck(empty));
  }
  if (isRecord(empty)) {
    if (!isRecord(is) && isOptional) return undefined;
    const record = isRecord(is) ? is : {};
    return inner ? completeRecord(record, inner, ownId()) : record;
  }
  const absent = isOptional ? undefined : name === "id" ? ownId() : empty;
  if (typeof empty === "boolean") return is === undefined || is === null ? absent : Boolean(is);
  if ((typeof is !== "string" && typeof is !== "number") || Number(is) > largest) return absent;
  if (typeof empty === "string") return String(is);
  // A sum written as a text is that sum. One that nobody can read stays as it came: it must be seen.
  const amount = readTypedNumber(String(is), { isWholeText: true });
  if (!Number.isNaN(amount)) return amount;
  return timeFields.includes(name) ? absent : is;
}

/** Whether something may stand in a list that shows this one element. */
const elementCheck = ([shown]: readonly unknown[]) =>
  isRecord(shown) ? isRecord : (element: unknown) => typeof element === typeof shown;

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null && !Array.isArray(value);
