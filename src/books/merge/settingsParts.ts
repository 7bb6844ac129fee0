import { isRecord } from "../../core/records/complete.ts";
import type { LogisticsData } from "../../core/records/logistics.ts";
import {
  type CollectionSettings,
  defaultCollectionSettings,
  defaultSettings,
  type Settings,
} from "../../core/records/settings.ts";
import type { StoredRecord } from "../../core/records/stored.ts";
import type { DevSuggestions } from "../../core/records/suggestions.ts";
import { remember } from "../../core/values/remember.ts";
import { mostLogged } from "../../parties/collection/collectionActions.ts";
import { dropRemoved, type IsOursNewer, mergeRecords } from "./mergeRecords.ts";
import {
  collectIds,
  compareRecords,
  isInnerList,
  noChanges,
  type RecordChanges,
} from "./recordChanges.ts";
import { saysTheSame } from "./reuseKnown.ts";
import type { Times } from "./syncSnapshot.ts";

/**
 * What two devices do with a field of the settings. "one": it belongs to the one record whose later version counts.
 * "records" and "table" (values by name) keep what both sides added, "log" the newest lines of both.
 */
type FieldRule = "one" | "records" | "table" | "log";

const rules = {
  co: "one",
  cur: "table",
  od: "one",
  dc: "one",
  bc: "one",
  vat: "one",
  m26: "one",
  dp: "one",
  wh: "records",
  br: "records",
  prj: "records",
  tx: "one",
  ct: {
    def: "one",
    per: "table",
    ov: "table",
    on: "one",
    dok: "one",
    no: "table",
    sn: "table",
    ok: "table",
    lg: "log",
    tpl: "table",
  } satisfies Record<keyof CollectionSettings, FieldRule>,
  sg: { items: "records", note: "one" } satisfies Record<keyof DevSuggestions, FieldRule>,
  lg: { veh: "records", drv: "records", trips: "records" } satisfies Record<
    keyof LogisticsData,
    FieldRule
  >,
} satisfies Record<keyof Settings, FieldRule | Readonly<Record<string, FieldRule>>>;

interface Part {
  /** "prj", or "ct.per" inside another field. */
  path: string;
  rule: Exclude<FieldRule, "one">;
  /** Begins the ids of its records among those of all others: old projects and their tasks have ids like "1". */
  place: string;
  marked: (record: StoredRecord) => StoredRecord;
}

const parts: readonly Part[] = Object.entries(rules)
  .flatMap(([field, rule]: [string, FieldRule | Record<string, FieldRule>]) =>
    typeof rule === "string"
      ? [{ path: field, rule }]
      : Object.entries(rule).map(([inner, own]) => ({ path: `${field}.${inner}`, rule: own })),
  )
  .flatMap(({ path, rule }) => {
    const place = `set:${path}`;
    const marked = remember((record: StoredRecord) => withMarks(record, place));
    return rule === "one" ? [] : [{ path, rule, place, marked }];
  });

const withMarks = (record: StoredRecord, place: string): StoredRecord => {
  const mark = `${place}:${String(record.id)}`;
  return { ...mapLists(record, mark, withMarks), id: mark };
};

const withoutMarks = (record: StoredRecord, place: string): StoredRecord => {
  const { id = "" } = record;
  return { ...mapLists(record, id, withoutMarks), id: id.slice(place.length + 1) };
};

function mapLists(record: StoredRecord, mark: string, change: typeof withMarks): StoredRecord {
  const lists = Object.entries(record).flatMap(([field, value]) =>
    isInnerList(field, value)
      ? [[field, value.map((inner) => change(inner, `${mark}:${field}`))]]
      : [],
  );
  return { ...record, ...(Object.fromEntries(lists) as StoredRecord) };
}

/** The records of a part, with ids that meet no others; nothing when the settings have no such part. */
function recordsOf(settings: Settings, { path, rule, place, marked }: Part) {
  const value = valueAt(settings, path);
  if (rule === "table" && isRecord(value))
    return Object.entries(value).map(([key, x]): StoredRecord => ({ id: `${place}:${key}`, x }));
  return rule === "records" && Array.isArray(value) && value.every(isRecord)
    ? value.map(marked)
    : undefined;
}

/** Adds the marks of all that lies in the settings. */
export function collectSettingsIds(settings: Settings, ids: Set<string>): void {
  for (const part of parts) collectIds(recordsOf(settings, part) ?? [], ids);
}

/** The whole record counts as edited when anything outside its parts was. */
export function compareSettings(before: Settings, now: Settings, changes: RecordChanges): void {
  if (before === now) return;
  const inside = noChanges();
  for (const part of parts)
    compareRecords(recordsOf(before, part) ?? [], recordsOf(now, part) ?? [], inside);
  const { gone, come, edited } = inside;
  for (const id of gone) changes.gone.add(id);
  for (const id of come) changes.come.add(id);
  for (const id of edited) for (const mark of settingsMarks(id)) changes.edited.add(mark);
  for (const id of [...gone, ...come]) {
    const project = projectOf(id);
    if (project && project !== id) changes.edited.add(project);
  }
  if (!saysTheSame(bare(before), bare(now))) changes.edited.add("set");
}

/**
 * The marks that tell which version of a record in the settings is the newer one, the finest first. Older programs know
 * one mark for a whole project: whatever changes in it sets that one too, and it counts where the finer ones are equal.
 */
export function settingsMarks(id: string): readonly string[] {
  const project = projectOf(id);
  if (!project) return [id];
  return [project === id ? `${id}:` : id, project];
}

const projectOf = (id: string) => /^set:prj:[^:]*/.exec(id)?.[0];

/** The settings that were changed later, with the parts of both sides. */
export function mergeSettings(
  ours: Settings,
  theirs: Settings,
  isOursNewer: IsOursNewer,
  tomb: Times,
): Settings {
  if (ours === theirs && Object.keys(tomb).length === 0) return ours;
  const isOwnNewer = isOursNewer("set", bare(ours), bare(theirs));
  const merged = isOwnNewer ? { ...theirs, ...ours } : { ...ours, ...theirs };
  return parts.reduce((settings, part) => {
    const { path, rule, place } = part;
    if (rule === "log") {
      const lines = [ours, theirs].flatMap((side) => valueAt(side, path) ?? []);
      return lines.length > 0
        ? withValue(settings, path, newestLines(lines as LogLine[]))
        : settings;
    }
    const [own, other] = [recordsOf(ours, part), recordsOf(theirs, part)];
    if (!own && !other) return settings;
    const both = mergeRecords(own ?? [], other ?? [], isOursNewer, "lists");
    const records = dropRemoved(both, tomb);
    const value =
      rule === "table"
        ? Object.fromEntries(records.map(({ id = "", x }) => [id.slice(place.length + 1), x]))
        : records.map((record) => withoutMarks(record, place));
    return withValue(settings, path, value);
  }, merged);
}

type LogLine = NonNullable<CollectionSettings["lg"]>[number];

/** Lines have no ids: what says the same is the same line. Every device comes to the same order. */
function newestLines(lines: readonly LogLine[]): LogLine[] {
  const byText = new Map(
    lines.map((line) => [[line.t, line.c, line.k, line.tn, line.n].join(), line]),
  );
  return [...byText]
    .sort(([text, { t }], [other, { t: otherT }]) => otherT - t || (text < other ? -1 : 1))
    .map(([, line]) => line)
    .slice(0, mostLogged);
}

/** What is left for the one record. The first mute or vehicle changes nothing in it. */
function bare(settings: Settings): Settings {
  const whole = { ...settings, ct: { ...defaultCollectionSettings, ...settings.ct } };
  return parts.reduce((rest, { path }) => withValue(rest, path, undefined), whole as Settings);
}

/** Apart from the records in them, which are joined. */
export const areSettingsAlike = (one: Settings, other: Settings) =>
  saysTheSame(bare(one), bare(other));

/** Whether they are those of a first start. */
export const areUntouched = (settings: Settings) => areSettingsAlike(settings, defaultSettings);

function valueAt(settings: Settings, path: string): unknown {
  const [field = "", inner] = path.split(".");
  const value = (settings as unknown as Record<string, unknown>)[field];
  return inner ? (isRecord(value) ? value[inner] : undefined) : value;
}

function withValue(settings: Settings, path: string, value: unknown): Settings {
  const [field = "", inner] = path.split(".");
  const { [field]: old } = settings as unknown as Record<string, object | undefined>;
  return { ...settings, [field]: inner ? { ...old, [inner]: value } : value };
}
