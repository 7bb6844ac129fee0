import { expect, test, vi } from "vitest";

import { stores } from "../books.ts";
import { applyPosting } from "./applyPosting.ts";

test("a posting that breaks is refused, and the user reads what happened", async () => {
  await Promise.all(Object.values(stores).map(({ whenReady }) => whenReady));
  const report = vi.fn<typeof reportError>();
  vi.stubGlobal("reportError", report);
  const fault = new TypeError("no list");
  const answer = applyPosting(() => {
    throw fault;
  });
  expect(!answer.ok && answer.reason).toContain(String(fault));
  expect(report).toHaveBeenCalledWith(fault);
});
