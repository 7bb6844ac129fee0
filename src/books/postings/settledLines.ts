import { readSyncMeta } from "../../core/records/backup.ts";
import { currencyName } from "../../core/values/currencies.ts";
import { isRemoved } from "../merge/mergeRecords.ts";
import type { Books } from "../storeList.ts";

/**
 * Id of a line that settles, clears or posts an older thing: made from that thing's id, so that two devices which both
 * did it while apart wrote the same line. After an undoing the next run has a mark of its own: under the old id the line
 * would meet its own removal on another device.
 */
export function settledId({ sync }: Books, kind: string, thingId: string): string {
  const { tomb } = readSyncMeta(sync);
  let id = `${kind}-${thingId}`;
  for (let run = 2; isRemoved(tomb, id); run++) id = `${kind}-${run}-${thingId}`;
  return id;
}

/** The thing that such a line settles; nothing for all others. */
export function settledThingOf(lineId: string): { kind: string; thingId: string } | undefined {
  const [, kind, thingId] = settledLine.exec(lineId) ?? [];
  return kind && thingId ? { kind, thingId } : undefined;
}

/** The appointment that a line of an account collected or paid. */
export function dueOfLine(lineId: string): string | undefined {
  const { kind, thingId } = settledThingOf(lineId) ?? {};
  return kind === "due-e" ? thingId : undefined;
}

const settledLine = /^(chq-[ec]|due-e|wgh-e|mv-wgh|mv-deal-[io]|asg-[pc]|sal)-(?:\d+-)?(.+)$/;

interface Account {
  name: string;
  cur: string;
}

/** The refusal of a thing whose amount would change its currency in the account. */
export const otherCurrencyText = (
  thing: keyof typeof otherCurrency,
  { name, cur: own }: Account,
  cur: string,
) =>
  `${otherCurrency[thing](name, currencyName(own), currencyName(cur))} ` +
  "غيّر عملة أحدهما أو سجّل الحركة يدويا.";

const otherCurrency = {
  deal: (name: string, own: string, other: string) =>
    `عملة حساب ${name} (${own}) غير عملة الصفقة (${other}).`,
  cheque: (name: string, own: string, other: string) =>
    `عملة حساب ${name} (${own}) غير عملة الشيك (${other}).`,
  due: (name: string, own: string, other: string) =>
    `عملة حساب ${name} (${own}) غير عملة الموعد (${other}).`,
  weighing: (name: string, own: string, other: string) =>
    `عملة حساب ${name} (${own}) غير عملة الوزنة (${other}).`,
  work: (name: string, own: string, other: string) =>
    `عملة حساب ${name} (${own}) غير عملة التكليف (${other}).`,
};
