import { isOwnSection } from "../itemSections/isOwnSection.ts";

/** The name of a section: ours speaks the language of the screen, the user's own stays. */
export const SectionName = ({ name }: { name: string }) => (
  <span data-nolang={isOwnSection(name) ? "1" : undefined}>{name}</span>
);
