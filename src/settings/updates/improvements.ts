import { isEnglishUi } from "../../core/language/language.ts";
import { completeList, type Sample, shapeOf } from "../../core/records/complete.ts";

/** An idea for the program that the user keeps for himself. */
export interface Improvement {
  id: string;
  t: string;
  /** State: "plan", "doing" or "done". */
  s: string;
  /** When it was added, ms. */
  d: number;
  /** Where it came from. */
  src: string;
}

export const improvementsKey = "acct.imp.v1";

export const improvementStates = [
  { value: "plan", label: "مخطط" },
  { value: "doing", label: "شغال عليه" },
  { value: "done", label: isEnglishUi ? "Done" : "اتعمل" },
];

const shape = shapeOf({ id: "", t: "", s: "plan", d: 0, src: "" } satisfies Sample<Improvement>);

/** The list comes from backups too, which may hold anything. */
export const readImprovements = (stored: unknown) =>
  (Array.isArray(stored) ? completeList(stored, shape, "im") : []) as unknown as Improvement[];
