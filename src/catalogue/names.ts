import type { ItemSection } from "../core/records/catalogue.ts";

/** The entries of a written list: list`كمون، كزبرة، شمر`. */
export const list = ([text = ""]: TemplateStringsArray): string[] =>
  text.split("،").map((entry) => entry.trim());

/** Every name with every qualifier, name by name: "لوز بالقشر", "لوز مقشر", "جوز بالقشر" … */
export const crossNames = (names: readonly string[], qualifiers: readonly string[]): string[] =>
  names.flatMap((name) => prefixEach(name, qualifiers));

export const prefixEach = (word: string, names: readonly string[]): string[] =>
  names.map((name) => `${word} ${name}`);

/** Every text where it stands first. */
export const uniqueNames = (names: readonly string[]): string[] => [...new Set(names)];

export const makeSection = (
  id: string,
  name: string,
  unit: string,
  items: readonly string[],
): ItemSection => ({ id, name, unit, items });
