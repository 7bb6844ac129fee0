import { suppliersOf } from "../books/partySlots.ts";
import { applyPosting } from "../books/postings/applyPosting.ts";
import type { Posting } from "../books/postings/posting.ts";
import type { Books } from "../books/storeList.ts";
import { recordAudit } from "../core/access/auditLog.ts";
import { showMessage } from "../core/messages.ts";
import { selectedPartyId } from "./navigation/navigation.ts";

export function removeCustomers({ slot1, slot2, slot3 }: Books): Posting {
  const slots = { slot1: suppliersOf(slot1), slot2: suppliersOf(slot2), slot3: suppliersOf(slot3) };
  const left = slots.slot1.length + slots.slot2.length + slots.slot3.length;
  const count = slot1.length + slot2.length + slot3.length - left;
  if (count === 0) return { ok: true, changes: {} };
  return {
    ok: true,
    changes: slots,
    log: `حذف كل العملاء: ${count} حساب`,
    reply: String(count),
  };
}

/** Every customer goes with his ledger; suppliers and all other books stay. "" or why nothing was deleted. */
export function deleteAllCustomers(): string {
  const posting = applyPosting(removeCustomers);
  if (!posting.ok) {
    showMessage(posting.reason);
    return posting.reason;
  }
  // In the same turn: the recycle bin takes the reason from here.
  if (posting.reply)
    recordAudit("party", `حذف كل العملاء (${posting.reply} حساب)`, "حذف كل العملاء بالرقم السري");
  selectedPartyId.set("");
  return "";
}
