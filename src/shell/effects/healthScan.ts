import { currentBooks, stores } from "../../books/books.ts";
import { partiesOf, slotNames } from "../../books/partySlots.ts";
import { liveOfUser } from "../../core/live.ts";
import type { HealthFinding } from "../../core/records/health.ts";
import { normalizeSettings } from "../../core/records/settings.ts";
import { hasFailedStore } from "../../core/storage/storageTrouble.ts";
import { estimateStoredSize } from "../../core/storage/storedSize.ts";
import { dayMs } from "../../core/values/dates.ts";
import { prepareFigures } from "../../core/values/prepareFigures.ts";
import { warehouseList } from "../../core/values/stock.ts";
import { type HealthData, lookForFindings } from "../../settings/health/healthRules.ts";
import { normalizeDeal } from "../../trade/deals/normalizeDeal.ts";

/** What the last scan since the start found. */
export const healthFindings = liveOfUser<HealthFinding[]>([]);

/** Looks through the books little by little, and keeps the time and the number of its findings. */
export const runHealthScan = () =>
  new Promise<void>((resolve) => {
    const books = booksToScan();
    const findings: HealthFinding[] = [];
    const note = (finding: HealthFinding | undefined) => finding && findings.push(finding);
    latest = books;
    prepareFigures(lookForFindings(books), note, () => {
      // A repair in the meantime has started another one.
      if (books === latest) {
        healthFindings.set(findings);
        stores.health.set({ last: Date.now(), n: findings.length });
      }
      resolve();
    });
  });

let latest: HealthData | undefined;

function booksToScan(): HealthData {
  const books = currentBooks();
  const { file, snap, auto } = books.backupTimes;
  return {
    parties: partiesOf(books.slot1, books.slot2, books.slot3).all,
    inv: books.items,
    cash: books.cash,
    dues: books.dues,
    chqs: books.cheques,
    docs: books.documents,
    deals: books.deals.map(normalizeDeal),
    whs: warehouseList(normalizeSettings(books.settings)),
    bkLast: Math.max(file || 0, snap || 0, auto || 0, ...books.restorePoints.map(({ ts }) => ts)),
    slotBytes: slotNames.map((name) => estimateStoredSize(books[name])),
    backupOn: true,
  };
}

/** Looks at the books shortly after the start, when the last look is a day old. */
export function checkHealthDaily(): () => void {
  const { last } = stores.health.get();
  // Half-read books would be blamed for what the device did not give.
  const isDue = Date.now() - (last || 0) >= dayMs && !hasFailedStore();
  const timer = isDue ? setTimeout(() => void runHealthScan(), 5000) : undefined;
  return () => clearTimeout(timer);
}
