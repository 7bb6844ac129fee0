import type { ItemSection } from "../records/catalogue.ts";
import { rememberLast } from "../values/remember.ts";
import { liveSections, templateSections } from "./liveSections.ts";

/** Stands for the items that have none. */
export const noSectionLabel = "بدون قسم";

const builtInNames = rememberLast(
  (live: readonly ItemSection[]) =>
    new Set(
      [...live.filter(({ id }) => !id.startsWith("sec-")), ...templateSections()].map(
        ({ name }) => name,
      ),
    ),
);

/** The user's own word for a group: it stays as it is in every language. */
export const isOwnSection = (name: string) =>
  name !== noSectionLabel && !builtInNames(liveSections()).has(name);
