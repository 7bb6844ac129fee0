import { setCatalogueSource } from "../core/itemSections/liveSections.ts";
import { applyBusinessTypeSections } from "../core/itemSections/userSections.ts";
import { businessTemplates } from "./businessTemplates.ts";
import { generalSections } from "./general/generalSections.ts";

/** Puts the built-in catalogue in, and the user's own sections in force. Needs the device's storage. */
export function loadCatalogue(): void {
  setCatalogueSource({ generalSections, businessTemplates });
  applyBusinessTypeSections();
}
