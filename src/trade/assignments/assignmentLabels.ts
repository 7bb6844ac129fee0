import type { Assignment } from "../../core/records/trade.ts";

export const assignmentKinds = {
  factory: "مصنع",
  company: "شركة",
  project: "مشروع",
} satisfies Record<Assignment["kind"], string>;

export const assignmentStatuses = {
  new: "جديد",
  run: "جاري",
  done: "منتهي",
  cancel: "ملغي",
} satisfies Record<Assignment["st"], string>;
