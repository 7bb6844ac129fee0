import { afterEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";

import { entry, party } from "../../../test/builders.ts";
import { draw } from "../../kit/testPage.tsx";
import { LedgerTable } from "./LedgerTable.tsx";

afterEach(() => void vi.useRealTimers());

test("an account left open over New Year tells the year of older lines", async () => {
  vi.useFakeTimers({ toFake: ["Date"], now: new Date(2026, 11, 31, 20) });
  const account = party({ e: [entry({ d: "19/4", ts: new Date(2026, 3, 19).getTime() })] });
  draw(<LedgerTable party={account} last={undefined} openId="" panel={null} onOpen={undefined} />);
  await expect.element(page.getByRole("cell", { name: "19/4", exact: true })).toBeVisible();
  vi.setSystemTime(new Date(2027, 0, 1, 9));
  document.dispatchEvent(new Event("visibilitychange"));
  await expect.element(page.getByRole("cell", { name: "19/4/2026" })).toBeVisible();
});
