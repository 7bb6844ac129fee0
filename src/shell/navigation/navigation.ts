import { liveOfUser } from "../../core/live.ts";
import { backStack } from "../../core/navigation/backStack.ts";
import type { SectionId } from "../../core/navigation/sectionTable.ts";

/** The section last asked for. It stays while a right or switch hides it, and shows again when that comes back. */
export const requestedSection = liveOfUser<SectionId>("dash");

/** The party whose ledger and statement are shown. */
export const selectedPartyId = liveOfUser("");

/** Which kind the documents screen opens with. */
export const documentsMode = liveOfUser("inv");

/** Typed in the More view, and whether he asked for all results of it; kept while the user is elsewhere. */
export const menuSearch = liveOfUser({ text: "", showsAll: false });

/** Opens a section; the back button returns to the one before. */
export function goToSection(id: SectionId): void {
  const previous = requestedSection.get();
  if (id === previous) return;
  backStack.push(() => requestedSection.set(previous));
  requestedSection.set(id);
  // A new section begins at its top; on the way back the browser finds the old place by itself.
  globalThis.scrollTo?.(0, 0);
}

export function openPartyLedger(partyId: string): void {
  selectedPartyId.set(partyId);
  goToSection("ledger");
}
