const lineBreak = /[\n\r\u2028\u2029]/;

/** A phrase with slots, cut at every "{}". */
export interface SlotPattern {
  /** What stands before, between and after the slots. */
  pieces: string[];
  english: string;
}

export const slotPattern = (phrase: string, english: string): SlotPattern => ({
  pieces: phrase.split("{}"),
  english,
});

/**
 * What the slots catch when the pattern covers the whole text. Each slot takes the shortest piece.
 * The first place that fits leaves the most room for the rest, so nothing has to be tried twice.
 */
export function matchSlots({ pieces }: SlotPattern, text: string): string[] | undefined {
  const first = pieces[0] ?? "";
  const last = pieces.at(-1) ?? "";
  if (!text.startsWith(first) || !text.endsWith(last)) return undefined;

  const slots: string[] = [];
  let start = first.length;
  for (const piece of pieces.slice(1, -1)) {
    const end = text.indexOf(piece, start + 1);
    if (end < 0) return undefined;
    slots.push(text.slice(start, end));
    start = end + piece.length;
  }
  const end = text.length - last.length;
  if (end <= start) return undefined;
  slots.push(text.slice(start, end));
  return slots.some((slot) => lineBreak.test(slot)) ? undefined : slots;
}

/** The English with the caught pieces put in, in order; `toWords` says how one reads there. */
export function fillSlots(
  english: string,
  slots: readonly string[],
  toWords: (slot: string, isName: boolean) => string,
): string {
  const rest = slots.values();
  return english.replace(/\{(name)?\}/g, (_, name?: string) =>
    toWords(rest.next().value ?? "", name !== undefined),
  );
}
