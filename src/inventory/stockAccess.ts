import type { CashBox } from "../core/records/cash.ts";
import type { Change } from "../core/records/change.ts";
import type { Branch } from "../core/records/settings.ts";

// What the screens of the stock are handed and hand on.

/** Runs a change on the newest list of the user's own: the main warehouse and branch are never stored. */
export type ChangeList<Item> = Change<Item[]>;

export interface BranchesAccess {
  brs: readonly Branch[];
  onBrs: ChangeList<Branch>;
  cashBoxes: readonly CashBox[];
  /** "" stands for the main branch. */
  onCashBr: (boxId: string, branchId: string) => void;
}

/** Which field the camera reads for. */
export type ScanTarget = "" | "new" | "price";
