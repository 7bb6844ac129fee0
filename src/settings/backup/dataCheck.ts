import type { Party } from "../../core/records/party.ts";
import type { Outcome } from "./outcome.ts";

/** Looks for accounts that stand in the books twice and for entries without a readable amount. */
export function checkData(parties: readonly Party[]): Outcome {
  const ids = new Set<string>();
  let entries = 0;
  let damaged = 0;
  try {
    for (const { id, e } of parties) {
      ids.add(id);
      entries += e.length;
      for (const { db, cr } of e)
        if (!Number.isFinite(Number(db)) || !Number.isFinite(Number(cr))) damaged++;
    }
  } catch {
    return { ok: false, text: "⚠ تعذر فحص البيانات." };
  }
  const doubled = parties.length - ids.size;
  if (doubled === 0 && damaged === 0)
    return {
      ok: true,
      text: `✓ البيانات سليمة: ${parties.length} حساب و ${entries} حركة، لا يوجد تكرار ولا قيم تالفة.`,
    };
  return {
    ok: false,
    text: `⚠ لقينا ${doubled} حساب مكرر و ${damaged} حركة بقيمة غير سليمة من ${entries} حركة.`,
  };
}

/** What so many entries mean for a phone: 0 is comfortable, 2 too much. */
export const sizeLevel = (entries: number) => (entries < 50_000 ? 0 : entries < 150_000 ? 1 : 2);

/** Length of the backup text, as the size advice tells it. */
export const backupSizeText = (length: number) =>
  length < 2 ** 20
    ? `${Math.max(1, Math.round(length / 1024))} KB`
    : `${(length / 2 ** 20).toFixed(1)} MB`;
