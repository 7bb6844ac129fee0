import type { HitTarget } from "../../team/find/findHit.ts";
import { goToSection, openPartyLedger } from "../navigation/navigation.ts";
import { walkToElement } from "../navigation/pageWalker.ts";

/** Goes to what a search found. */
export function openHit(target: HitTarget): void {
  if ("party" in target) return openPartyLedger(target.party);
  const { section, path = "", stock } = target;
  goToSection(section);
  walkToElement(path);
  if (!stock) return;
  // The inventory needs a moment to stand before it can be told what to open.
  const tell = () => window.dispatchEvent(new CustomEvent("tx-open", { detail: stock }));
  setTimeout(tell, 350);
}
