import { isRecord } from "../../core/records/complete.ts";
import type { Settings } from "../../core/records/settings.ts";
import type { StoredRecord } from "../../core/records/stored.ts";
import { dropRemoved, type IsOursNewer, mergeRecords } from "./mergeRecords.ts";
import { compareRecords, type RecordChanges } from "./recordChanges.ts";
import { saysTheSame } from "./reuseKnown.ts";
import type { Times } from "./syncSnapshot.ts";

// The settings are one record, but warehouses, branches, projects, vehicles, own currencies and collection terms lie in
// it. Two devices may add to them, so these parts are followed and merged like records. Their ids have a name in front:
// old projects have ids like "1", which must not meet other records.

const listFields = ["wh", "br", "prj"];
const mapPaths = ["cur", "ct.per", "ct.ov"];

type Part = { path: string; records: StoredRecord[] };

/** The parts that hold anything, as lists of records with ids of their own. */
function settingsParts(settings: Settings): Part[] {
  const lists = listFields.map((path) => ({ path, value: valueAt(settings, path) }));
  const logistics = Object.entries<unknown>({ ...settings.lg }).map(([name, value]) => ({
    path: `lg.${name}`,
    value,
  }));
  const maps = mapPaths.map((path) => ({ path, value: valueAt(settings, path) }));
  return [
    ...[...lists, ...logistics].flatMap(({ path, value }) =>
      Array.isArray(value) && value.every(isRecord)
        ? [{ path, records: value.map((x) => ({ id: partId(path, String(x.id)), x })) }]
        : [],
    ),
    ...maps.flatMap(({ path, value }) =>
      isRecord(value)
        ? [
            {
              path,
              records: Object.entries(value).map(([key, x]) => ({ id: partId(path, key), x })),
            },
          ]
        : [],
    ),
  ];
}

const partId = (path: string, id: string) => `set:${path}:${id}`;

/** The whole record counts as edited when anything outside its parts was. */
export function compareSettings(before: Settings, now: Settings, changes: RecordChanges): void {
  if (before === now) return;
  const [old, parts] = [settingsParts(before), settingsParts(now)];
  for (const path of new Set([...old, ...parts].map((part) => part.path)))
    compareRecords(recordsAt(old, path), recordsAt(parts, path), changes);
  const emptied = [...old, ...parts].map(({ path }) => ({ path, records: [] }));
  if (!saysTheSame(withParts(before, emptied), withParts(now, emptied))) changes.edited.add("set");
}

/** The settings that were changed later, with the parts of both sides. */
export function mergeSettings(
  ours: Settings,
  theirs: Settings,
  isOursNewer: IsOursNewer,
  tomb: Times,
): Settings {
  if (ours === theirs && Object.keys(tomb).length === 0) return ours;
  const [own, other] = [settingsParts(ours), settingsParts(theirs)];
  const isOwnNewer = isOursNewer("set");
  const paths = [...new Set([...own, ...other].map(({ path }) => path))];
  const merged = paths.map((path) => {
    const records = mergeRecords(
      recordsAt(own, path),
      recordsAt(other, path),
      isOursNewer,
      "whole",
    );
    return { path, records: [...dropRemoved(records, tomb)] };
  });
  return withParts(isOwnNewer ? { ...theirs, ...ours } : { ...ours, ...theirs }, merged);
}

const recordsAt = (parts: readonly Part[], path: string) =>
  parts.find((part) => part.path === path)?.records ?? [];

function withParts(settings: Settings, parts: readonly Part[]): Settings {
  const result: Record<string, unknown> = { ...settings };
  for (const { path, records } of parts) {
    const [field = "", inner] = path.split(".");
    const value = mapPaths.includes(path)
      ? Object.fromEntries(records.map(({ id = "", x }) => [id.slice(partId(path, "").length), x]))
      : records.map(({ x }) => x);
    result[field] = inner ? { ...(result[field] as object | undefined), [inner]: value } : value;
  }
  return result as unknown as Settings;
}

function valueAt(settings: Settings, path: string): unknown {
  const [field = "", inner] = path.split(".");
  const value = (settings as unknown as Record<string, unknown>)[field];
  return inner ? (isRecord(value) ? value[inner] : undefined) : value;
}
