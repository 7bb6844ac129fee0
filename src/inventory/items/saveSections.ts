import { copyDefaultSections } from "../../core/itemSections/liveSections.ts";
import { mergeSections } from "../../core/itemSections/mergeSections.ts";
import {
  addUserSections,
  readUserSections,
  saveUserSections,
} from "../../core/itemSections/userSections.ts";
import { good, type Tell } from "../../core/messages.ts";
import type { ItemSection } from "../../core/records/catalogue.ts";
import { newId } from "../../core/values/ids.ts";
import { itemNameRules } from "../itemIdentity.ts";
import { templateSectionsByName } from "./sectionNames.ts";

const fullText = "مفيش مساحة كفاية";

/** Adds a section to the user's catalogue; one of that name only gains the items it lacks. True when it is stored. */
export function saveSection(
  { name, unit, items }: Pick<ItemSection, "name" | "unit" | "items">,
  onMsg: Tell,
): boolean {
  const catalogue = readUserSections() ?? copyDefaultSections();
  const key = itemNameRules.searched(name);
  const known = catalogue.find((section) => itemNameRules.searched(section.name) === key);
  const section: ItemSection = {
    id: known?.id ?? newId("sec"),
    name: known?.name ?? name,
    unit: known?.unit || unit || "قطعة",
    items,
  };
  if (!saveUserSections(mergeSections(catalogue, [section]))) {
    onMsg(fullText);
    return false;
  }
  onMsg(good(savedText(known !== undefined, name, items.length)));
  return true;
}

function savedText(isKnown: boolean, name: string, count: number): string {
  if (count === 0) return isKnown ? `اتحدّث القسم: ${name}.` : `اتضاف القسم: ${name}.`;
  return isKnown
    ? `اتحدّث القسم: ${name} وفيه ${count} صنف جاهز للاختيار.`
    : `اتضاف القسم: ${name} وفيه ${count} صنف جاهز للاختيار.`;
}

/** Copies sections of the trades into the user's catalogue. */
export function addTemplateSections(names: readonly string[], onMsg: Tell): void {
  const templates = templateSectionsByName();
  const sections = names.flatMap((name) => templates.get(name) ?? []);
  if (sections.length === 0) return;
  if (!addUserSections(sections)) onMsg(fullText);
  else if (sections.length === 1) onMsg(good(`اتضاف القسم: ${sections[0]!.name}`));
  else onMsg(good(`اتضافت ${sections.length} قسم. أقسامك القديمة فضلت زي ما هي.`));
}
