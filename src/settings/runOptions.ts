import type { BinEntry } from "../core/records/access.ts";
import { keepText, localStore } from "../core/storage/localStore.ts";
import { dayMs } from "../core/values/dates.ts";

export interface RunOptions {
  /** Days that a deleted record stays in the recycle bin. */
  binDays: number;
  /** Seconds between two synchronisations. */
  syncSec: number;
  /** Minutes between two looks at the market prices. */
  rateMin: number;
  /** Seconds without input after which working time stops counting. */
  idleSec: number;
}

export const runOptionsKey = "acct.opt.v1";
export const runOptionDefaults: RunOptions = { binDays: 90, syncSec: 15, rateMin: 10, idleSec: 60 };
export const runOptionMinimums: RunOptions = { binDays: 90, syncSec: 5, rateMin: 5, idleSec: 20 };

/** Read afresh at every call: whoever starts a timer reads it once, at the start. */
export function loadRunOptions(): RunOptions {
  const stored = storedOptions();
  const option = (name: keyof RunOptions) =>
    Math.max(runOptionMinimums[name], Number(stored[name]) || runOptionDefaults[name]);
  return {
    binDays: option("binDays"),
    syncSec: option("syncSec"),
    rateMin: option("rateMin"),
    idleSec: option("idleSec"),
  };
}

function storedOptions(): Partial<Record<keyof RunOptions, unknown>> {
  try {
    const stored: unknown = JSON.parse(localStore.get(runOptionsKey) ?? "{}");
    return typeof stored === "object" && stored !== null ? stored : {};
  } catch {
    // Unreadable options are worth no message: the defaults serve as well.
    return {};
  }
}

/** As the card shows them: a value that is stored too small is none of its choices. */
export const storedRunOptions = () => ({ ...runOptionDefaults, ...storedOptions() });

/** Gives back all options as they are stored now. */
export function saveRunOption(name: keyof RunOptions, value: number) {
  const options = { ...storedRunOptions(), [name]: value };
  keepText(runOptionsKey, JSON.stringify(options));
  return options;
}

export const binRetentionDays = () => loadRunOptions().binDays;

/** Whole days until an entry of the recycle bin may be removed for good. */
export const binDaysLeft = ({ at }: Pick<BinEntry, "at">, now = Date.now()) =>
  Math.max(0, Math.ceil((at - now) / dayMs + binRetentionDays()));
