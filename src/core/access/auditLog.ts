import type { AuditRecord } from "../records/access.ts";
import type { Store } from "../storage/store.ts";
import { newId } from "../values/ids.ts";
import { currentUserName } from "./currentUser.ts";

type AuditStore = Pick<Store<AuditRecord[]>, "set">;

let log: AuditStore | undefined;

/** The shell names the store of the records; before that nothing is written down. */
export function keepAuditIn(store: AuditStore): void {
  log = store;
}

/** Reason and time (ms) of the newest record: what vanishes with it goes to the bin with this reason. */
export let lastDeleteReason = "";
export let lastAuditAt = 0;

/** Writes down a deletion, cancellation or restore with its reason. Call it in the turn in which they go. */
export function recordAudit(kind: string, what: string, why: string): void {
  lastAuditAt = Date.now();
  lastDeleteReason = why.trim();
  const record: AuditRecord = {
    id: newId("au").replace("-", ""),
    at: lastAuditAt,
    kind,
    what,
    why: lastDeleteReason,
    by: currentUserName(),
  };
  log?.set((records) => [record, ...records.slice(0, maxRecords - 1)]);
}

const maxRecords = 5000;

export const auditKindLabels: Readonly<Record<string, string>> = {
  restore: "استرجاع",
  ledger: "حركة حساب",
  cash: "خزينة",
  doc: "مستند",
  party: "حساب",
  stock: "مخزون",
  deal: "صفقات ومشاريع",
  due: "مواعيد",
  order: "طلبات",
  csg: "بضاعة أمانة",
  pl: "قوائم أسعار",
};

/** Kinds of the recycle bin. */
export const binKindLabels: Readonly<Record<string, string>> = {
  party: "حساب",
  ledger: "حركة حساب",
  doc: "مستند",
  cash: "خزينة",
  cashe: "حركة خزينة",
  item: "صنف",
  move: "حركة مخزون",
  deal: "صفقة / مشروع",
  ship: "شحنة",
  chq: "شيك",
  due: "ميعاد",
  ord: "طلب",
  csg: "بضاعة أمانة",
  pl: "قائمة أسعار",
};
