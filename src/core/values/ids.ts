/** Makes record ids; postings take one as an argument so that tests can count. */
export type NewId = (prefix: string) => string;

let last = { time: 0, used: new Set<string>() };

/**
 * The prefix, "-", the time in base 36 and four random characters.
 * Two devices may meet by chance, one page never gives the same id twice: merging keeps one record an id.
 */
export const newId: NewId = (prefix) => {
  const time = Date.now();
  if (time !== last.time) last = { time, used: new Set() };
  let random: string;
  do
    random = Math.floor(Math.random() * 36 ** 4)
      .toString(36)
      .padStart(4, "0");
  while (last.used.has(random));
  last.used.add(random);
  return `${prefix}-${time.toString(36)}${random}`;
};

/** When a record was made, ms, read from the time inside its id; undefined for ids without one. */
export function timeInId(id: string | undefined): number | undefined {
  const text = id && /-([0-9a-z]{8})[0-9a-z]{0,4}(?:-|$)/.exec(id)?.[1];
  const time = text ? Number.parseInt(text, 36) : 0;
  return time > firstPlausible && time < lastPlausible ? time : undefined;
}

const firstPlausible = Date.UTC(2015, 0);
const lastPlausible = Date.UTC(2055, 0);

/** Money that a project itself took out of a box: its other lines were linked by hand. */
export const isProjectSpending = (entryId: string) => entryId.startsWith("prjc-");
