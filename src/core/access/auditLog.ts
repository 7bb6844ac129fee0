import type { AuditRecord } from "../records/access.ts";
import type { Deletion } from "../records/change.ts";
import { newId } from "../values/ids.ts";
import { currentUserName } from "./currentUser.ts";

/** A line of the deletion log: a deletion, cancellation, count or restore. */
export interface Audit extends Deletion {
  kind: AuditKind;
}

/** The log with one more record, newest first. */
export const recordAudit = (
  records: readonly AuditRecord[],
  { kind, what, why }: Audit,
  at: number,
): AuditRecord[] => [
  {
    id: newId("au").replace("-", ""),
    at,
    kind,
    what,
    why: why.trim(),
    by: currentUserName(),
  },
  ...records.slice(0, maxRecords - 1),
];

const maxRecords = 5000;

export const auditKindLabels = {
  restore: "استرجاع",
  ledger: "حركة حساب",
  cash: "خزينة",
  doc: "مستند",
  party: "حساب",
  stock: "مخزون",
  deal: "صفقات ومشاريع",
  chq: "شيكات",
  due: "مواعيد",
  order: "طلبات",
  csg: "بضاعة أمانة",
  pl: "قوائم أسعار",
} as const satisfies Record<string, string>;

export type AuditKind = keyof typeof auditKindLabels;
