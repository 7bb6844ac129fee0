import type { Party } from "../../core/records/party.ts";
import type { Assignment } from "../../core/records/trade.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";

export const assignmentPaid = ({ pays }: Pick<Assignment, "pays">) =>
  round2(sumBy(pays, ({ amt }) => amt));

/** Below 0 when more was paid than agreed. */
export const assignmentRest = (assignment: Pick<Assignment, "val" | "pays">) =>
  round2(assignment.val - assignmentPaid(assignment));

export const assignmentProgress = (assignment: Pick<Assignment, "val" | "pays">) =>
  assignment.val > 0 ? Math.min(100, (assignmentPaid(assignment) / assignment.val) * 100) : 0;

/** A customer pays us; a supplier, and work without an account, is paid by us. */
export const isIncoming = (party: Party | undefined) => party !== undefined && party.k !== "s";

/** What is agreed and what was paid, by currency; cancelled work counts in none. */
export const assignmentTotals = (assignments: readonly Assignment[]) =>
  [
    ...groupBy(
      assignments.filter(({ st }) => st !== "cancel"),
      ({ cur }) => cur,
    ),
  ].map(([cur, own]) => {
    const value = round2(sumBy(own, ({ val }) => val));
    const paid = round2(sumBy(own, assignmentPaid));
    return { cur, value, paid, rest: round2(value - paid) };
  });
