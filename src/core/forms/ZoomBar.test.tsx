import { createRoot } from "react-dom/client";
import { afterEach, beforeEach, expect, test } from "vitest";
import { page } from "vitest/browser";

import { loadStyles } from "../../kit/testPage.tsx";
import { localStore } from "../storage/localStore.ts";
import { applyStoredZoom } from "./zoom.ts";
import { ZoomBar } from "./ZoomBar.tsx";

let root: ReturnType<typeof createRoot>;
beforeEach(() => {
  root = createRoot(document.body.appendChild(document.createElement("div")));
});
afterEach(() => {
  root.unmount();
  localStore.del("acct.zoom.v1");
  document.body.replaceChildren();
  document.body.removeAttribute("style");
});

test.each([
  { stored: "abc", press: [], shown: "100%", kept: "abc", zoom: "1" },
  { stored: "0.5", press: [], shown: "100%", kept: "0.5", zoom: "1" },
  { stored: "1.6", press: ["تكبير"], shown: "160%", kept: "1.6", zoom: "1.6" },
  { stored: "1.6", press: ["تصغير"], shown: "150%", kept: "1.5", zoom: "1.5" },
  { stored: "1", press: ["تكبير", "تصغير"], shown: "100%", kept: "1", zoom: "1" },
  { stored: "1.3", press: ["الأصلي"], shown: "100%", kept: "1", zoom: "1" },
])("from $stored, $press shows $shown", async ({ stored, press, shown, kept, zoom }) => {
  localStore.set("acct.zoom.v1", stored);
  applyStoredZoom();
  root.render(<ZoomBar />);
  for (const name of press) await page.getByRole("button", { name }).click();
  await expect.element(page.getByText(shown)).toBeInTheDocument();
  expect(page.getByText("الأصلي").elements()).toHaveLength(shown === "100%" ? 0 : 1);
  expect(localStore.get("acct.zoom.v1")).toBe(kept);
  expect(document.body.style.zoom).toBe(zoom);
});

test("who presses on makes the page larger still: the button stays under his finger", async () => {
  await loadStyles();
  root.render(<ZoomBar />);
  const larger = page.getByRole("button", { name: "تكبير" });
  await expect.element(larger).toBeVisible();
  const { x, y, width, height } = larger.element().getBoundingClientRect();
  await larger.click();
  await expect.element(page.getByText("110%")).toBeVisible();
  expect(document.elementFromPoint(x + width / 2, y + height / 2)).toBe(larger.element());
});
