import { expect, test } from "vitest";

import { after, books, entry, moment, party } from "../../../test/builders.ts";
import { removeEmptyLines, undoHealthFix } from "./healthPosting.ts";

const full = entry({ id: "e-1", db: 100 });
const empty = entry({ id: "e-2", t: "فاضية" });
const untouched = party({ id: "c-2", e: [full] });
const start = books({
  slot1: [party({ e: [empty, full] }), untouched],
  slot3: [party({ id: "c-3", e: [empty] })],
});

test("empty entries go out of every slot and come back at the end of their accounts", () => {
  const cleaned = after(start, removeEmptyLines(start, undefined, moment()));
  expect(cleaned.slot1[0]?.e).toEqual([full]);
  expect(cleaned.slot1[1]).toBe(untouched);
  expect(cleaned.slot2).toBe(start.slot2);
  expect(cleaned.healthFixes).toMatchObject([{ rows: [{ pid: "c-1" }, { pid: "c-3" }] }]);

  // The second account was deleted meanwhile.
  const [fix] = cleaned.healthFixes;
  const back = after(cleaned, undoHealthFix({ ...cleaned, slot3: [] }, fix!));
  expect(back.slot1[0]?.e).toEqual([full, empty]);
  expect(back.healthFixes).toEqual([]);
  expect(undoHealthFix(back, fix!)).toEqual({ ok: true, changes: {} });
});

test("an entry that the recycle bin brought back is not doubled", () => {
  const cleaned = after(start, removeEmptyLines(start, undefined, moment()));
  const restored = { ...cleaned, slot1: start.slot1 };
  expect(after(restored, undoHealthFix(restored, cleaned.healthFixes[0]!)).slot1).toBe(start.slot1);
});

test("nothing to mend is said, and nothing is written", () => {
  const sound = books({ slot1: [untouched] });
  expect(removeEmptyLines(sound, undefined, moment())).toEqual({
    ok: false,
    reason: "مفيش حاجة تتصلح.",
  });
});

test("ten repairs are kept", () => {
  let now = start;
  for (let i = 0; i < 11; i++)
    now = after(
      { ...now, slot1: start.slot1 },
      removeEmptyLines(
        { ...now, slot1: start.slot1 },
        undefined,
        moment({ newId: () => `fx-${i}` }),
      ),
    );
  expect(now.healthFixes.map(({ id }) => id)).toEqual(
    [10, 9, 8, 7, 6, 5, 4, 3, 2, 1].map((i) => `fx-${i}`),
  );
});
