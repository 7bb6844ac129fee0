const longList = 10_000;
const runLength = 1000;

/**
 * The JSON text of a record. A cash box may hold years of entries, and each sale adds one: its long list is put
 * together from the remembered texts of its runs, so only the run that changed is serialised.
 */
export function recordText(value: unknown): string {
  if (typeof value !== "object" || value === null || !Object.values(value).some(isLong))
    return JSON.stringify(value) ?? "null";
  const fields = Object.entries(value as Record<string, unknown>)
    .filter(([, content]) => content !== undefined)
    .map(([name, content]) => `${JSON.stringify(name)}:${fieldText(content)}`);
  return `{${fields.join(",")}}`;
}

const isLong = (value: unknown): value is unknown[] =>
  Array.isArray(value) && value.length >= longList;

const fieldText = (content: unknown) =>
  isLong(content) ? `[${runTexts(content).join(",")}]` : JSON.stringify(content);

/** By the first record of a run: what the run held, and its text without brackets. */
const known = new WeakMap<object, { run: readonly unknown[]; text: string }>();

function runTexts(list: readonly unknown[]): string[] {
  const texts: string[] = [];
  for (let start = 0; start < list.length; start += runLength) {
    const first = list[start];
    const old = typeof first === "object" && first !== null ? known.get(first) : undefined;
    if (old?.run.every((record, i) => record === list[start + i])) {
      texts.push(old.text);
      continue;
    }
    const run = list.slice(start, start + runLength);
    const text = JSON.stringify(run).slice(1, -1);
    if (run.length === runLength && typeof first === "object" && first !== null)
      known.set(first, { run, text });
    texts.push(text);
  }
  return texts;
}
