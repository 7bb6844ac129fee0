const longList = 3000;
const runLength = 1000;

/**
 * The JSON text of a record. A cash box may hold years of entries, and each sale adds one: its long list is put
 * together from the remembered texts of its runs, so only the run that changed is serialised. Put together with "+", not
 * with `join`, which copies all of it each time.
 */
export function recordText(value: unknown): string {
  if (typeof value !== "object" || value === null || !Object.values(value).some(isLong))
    return JSON.stringify(value) ?? "null";
  let text = "";
  for (const [name, content] of Object.entries(value as Record<string, unknown>)) {
    if (content === undefined) continue;
    text += `${text && ","}${JSON.stringify(name)}:`;
    text += isLong(content) ? listText(content) : JSON.stringify(content);
  }
  return `{${text}}`;
}

const isLong = (value: unknown): value is unknown[] =>
  Array.isArray(value) && value.length >= longList;

/** By the first record of a run: what the run held, and its text without brackets. */
const known = new WeakMap<object, { run: readonly unknown[]; text: string }>();
const knownRun = (first: unknown) =>
  typeof first === "object" && first !== null ? known.get(first) : undefined;

function listText(list: readonly unknown[]): string {
  let text = "";
  for (const run of runTexts(list)) text += `${text && ","}${run}`;
  return `[${text}]`;
}

function* runTexts(list: readonly unknown[]) {
  let start = 0;
  while (start < list.length) {
    let found = knownRun(list[start]);
    if (!found?.run.every((record, i) => record === list[start + i])) found = newRun(list, start);
    yield found.text;
    start += found.run.length;
  }
}

/** The texts of a record's long lists, one run after the other: the first sale of a day would make them all at once. */
export function* longTexts(record: object) {
  for (const content of Object.values(record)) if (isLong(content)) yield* runTexts(content);
}

/** Ends where a known run begins: a record that was taken out or put in changes its own run only. */
function newRun(list: readonly unknown[], start: number) {
  let end = start + 1;
  while (end < list.length && end < start + runLength && !knownRun(list[end])) end++;
  const run = list.slice(start, end);
  const made = { run, text: JSON.stringify(run).slice(1, -1) };
  // The last one is still growing.
  const [first] = run;
  if (end < list.length && typeof first === "object" && first !== null) known.set(first, made);
  return made;
}
