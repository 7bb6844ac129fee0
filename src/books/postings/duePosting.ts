import type { Due } from "../../core/records/due.ts";
import type { Books } from "../storeList.ts";
import { type Posting, refuse } from "./posting.ts";

const dueGoneText = "الموعد ده مبقاش موجود.";

/** What the appointments become; the same list when the one that was meant is gone. */
export function changeDues({ dues }: Books, change: (dues: Due[]) => Due[]): Posting {
  const next = change(dues);
  return next === dues
    ? refuse(dueGoneText)
    : { ok: true, changes: { dues: next }, log: "تعديل في مواعيد التحصيل" };
}
