import type { StockItem } from "../../core/records/stock.ts";

/** Which items a list shows: all, those without a section, or those of a named one. */
export type SectionChoice = "all" | "none" | `sec:${string}`;

export const namedSection = (name: string): SectionChoice => (name ? `sec:${name}` : "none");

/** The name of the chosen section; "" for the two others. */
export const chosenName = (choice: SectionChoice | undefined) =>
  choice?.startsWith("sec:") ? choice.slice(4) : "";

export function inSection(choice: SectionChoice): (item: StockItem) => boolean {
  const name = chosenName(choice);
  return choice === "all" ? () => true : ({ sec = "" }) => sec === name;
}
