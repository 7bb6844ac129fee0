import { createRoot } from "react-dom/client";
import { afterEach, expect, test } from "vitest";
import { page } from "vitest/browser";

import { documentRecord } from "../../../test/builders.ts";
import { defaultSettings } from "../../core/records/settings.ts";
import { EInvoiceReadinessScreen } from "./EInvoiceReadinessScreen.tsx";

let root: ReturnType<typeof createRoot>;

afterEach(() => {
  root.unmount();
  document.body.replaceChildren();
});

const show = (count: number) => {
  const docs = Array.from({ length: count }, (_, i) =>
    documentRecord({ id: `doc-${i}`, no: `ف-${i}`, lines: [{ n: "سكر", q: 1, p: 5 }] }),
  );
  root = createRoot(document.body.appendChild(document.createElement("div")));
  root.render(<EInvoiceReadinessScreen docs={docs} co={defaultSettings.co} onMsg={() => {}} />);
};

test("an invoice names its own gaps and counts those of the company", async () => {
  show(1);
  const row = page.getByRole("listitem").filter({ hasText: "ف-0" });
  await expect.element(row).toHaveTextContent("ناقص: نوع المشتري");
  await expect.element(row).toHaveTextContent("و4 في بيانات الشركة");
  await expect.element(row).not.toHaveTextContent("كود الفرع");
  await expect.element(page.getByText("كود الفرع")).toBeVisible();
});

test("a big shop's invoices are told when all are checked", async () => {
  show(2500);
  await expect.element(page.getByText("من 2500")).toBeVisible();
  await expect.element(page.getByText("2500 فاتورة").first()).toBeVisible();
  await expect.element(page.getByText("الأصناف (1)")).toBeVisible();
});
