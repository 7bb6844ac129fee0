import { createRoot } from "react-dom/client";
import { beforeEach, expect, test } from "vitest";

import { openStore, useStore, useStoredState } from "./storedState.ts";
import { emptyDevice } from "./testWindow.ts";

beforeEach(emptyDevice);

test("setting many stores in one posting draws their reader once, with the newest values", async () => {
  const dues = openStore<number[]>("acct.due.v1", []);
  const parties = openStore<number[]>("acct.slot3.v1", []);
  const drawings: string[] = [];
  const setters = new Set<unknown>();

  function Reader() {
    const [due] = useStore(dues);
    const [party, setParties, { ready }] = useStoredState<number[]>(parties.key, []);
    drawings.push(`${due.join()} ${party.join()} ${ready}`);
    setters.add(setParties);
    return null;
  }
  const root = createRoot(document.createElement("div"));
  root.render(<Reader />);
  await expect.poll(() => drawings.at(-1)).toBe("  true");

  drawings.length = 0;
  for (const store of [dues, parties])
    for (const added of [1, 2]) store.set((list) => [...list, added]);
  await expect.poll(() => drawings).toEqual(["1,2 1,2 true"]);
  expect(setters.size).toBe(1);
  root.unmount();
});
