/*
 * Runs the update card in a real browser page against a fake host that answers the updater's
 * commands. One test follows the phone from check to install, the other makes storing fail and
 * expects the desktop update to be held back. The host of each test is kept in `host`, so that the
 * cleanup can remove it.
 */
import { afterEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";

import { type FakeHost, fakeHost } from "../../../test/fakeHosts.ts";
import { appBuild } from "../../core/appInfo.ts";
import { keepText } from "../../core/storage/localStore.ts";
import { unsavedText } from "../../core/storage/storageTrouble.ts";
import { draw } from "../../kit/testPage.tsx";
import { AutoUpdateCard } from "./AutoUpdateCard.tsx";

let host: FakeHost;
afterEach(() => {
  // Without this the next test would still find the host, and a `put` that throws.
  host.remove();
  vi.restoreAllMocks();
});
const press = (name: string) => page.getByRole("button", { name }).click();

test("the phone's app says what to do next", async () => {
  host = fakeHost({ kind: "android", answers: { check: "x|2.18.0", install: "perm" } });
  draw(<AutoUpdateCard />);
  await press("افحص التحديث التلقائي");
  await expect.element(page.getByText("تحديث جاهز 2.18.0")).toBeVisible();
  await press("تثبيت التحديث");
  await expect.element(page.getByText("اسمح لطبريكسو بتثبيت التحديثات")).toBeVisible();
  expect(host.calls.map(([, command]) => command)).toEqual(["check", "install"]);
});

test("the desktop program doesn't start its new version while something is unsaved", async () => {
  // One build above the running one, so it counts as new whatever build the tests run on.
  const status = `${appBuild + 1}|2.18.0`;
  host = fakeHost({ kind: "desktop", answers: { check: "", status } });
  draw(<AutoUpdateCard />);
  await press("افحص التحديث التلقائي");
  vi.spyOn(IDBObjectStore.prototype, "put").mockImplementation(() => {
    throw new DOMException("full", "QuotaExceededError");
  });
  // Has to come after the spy: this is the write that fails and leaves a text unsaved.
  keepText("acct.test.v1", "typed");
  // A reload would end this test.
  await press("حدّث دلوقتي");
  await expect.element(page.getByText(unsavedText)).toBeVisible();
});
