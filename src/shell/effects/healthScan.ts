import { currentBooks, stores } from "../../books/books.ts";
import { partiesOf, slotNames } from "../../books/partySlots.ts";
import { liveOfUser } from "../../core/live.ts";
import type { HealthFinding } from "../../core/records/health.ts";
import { normalizeSettings } from "../../core/records/settings.ts";
import { hasFailedStore } from "../../core/storage/storageTrouble.ts";
import { estimateStoredSize } from "../../core/storage/storedSize.ts";
import { dayMs } from "../../core/values/dates.ts";
import { warehouseList } from "../../core/values/stock.ts";
import { healthFindings as findingsOf } from "../../settings/health/healthRules.ts";
import { normalizeDeal } from "../../trade/deals/normalizeDeal.ts";

/** What the last scan since the start found. */
export const healthFindings = liveOfUser<HealthFinding[]>([]);

/** Runs to its end without a pause, and keeps its time and the number of its findings. */
export function runHealthScan(): HealthFinding[] {
  const books = currentBooks();
  const { file, snap, auto } = books.backupTimes;
  const findings = findingsOf({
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
  });
  healthFindings.set(findings);
  stores.health.set({ last: Date.now(), n: findings.length });
  return findings;
}

/** After a repair and after its undoing; the screen is drawn first. */
export const rescanSoon = () => setTimeout(runHealthScan, 500);

/** Looks at the books shortly after the start, when the last look is a day old. */
export function checkHealthDaily(): () => void {
  const { last } = stores.health.get();
  // Half-read books would be blamed for what the device did not give.
  const isDue = Date.now() - (last || 0) >= dayMs && !hasFailedStore();
  const timer = isDue ? setTimeout(runHealthScan, 5000) : undefined;
  return () => clearTimeout(timer);
}
