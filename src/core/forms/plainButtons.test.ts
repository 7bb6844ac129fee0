import { readdirSync, readFileSync } from "node:fs";

import { parseSync } from "vite";
import { expect, test } from "vitest";

import { asksDeletePin, needsDeleteRight } from "./deleteLabels.ts";

type Node = { type: string } & Record<string, unknown>;

/** The words of every plain button in a source. */
function plainLabels(file: string, source: string): string[] {
  const labels: string[] = [];
  const visit = (value: unknown): void => {
    if (Array.isArray(value)) return value.forEach(visit);
    if (typeof value !== "object" || value === null) return;
    const node = value as Node;
    const tag = node.type === "JSXElement" && (node.openingElement as { name: Node }).name.name;
    if (tag === "PlainButton" || tag === "button") labels.push(...textsIn(node.children));
    Object.values(node).forEach(visit);
  };
  visit(parseSync(file, source).program);
  return labels;
}

function textsIn(value: unknown): string[] {
  if (Array.isArray(value)) return value.flatMap(textsIn);
  if (typeof value !== "object" || value === null) return [];
  const node = value as Node;
  if (node.type === "JSXText" || node.type === "Literal") return [String(node.value).trim()];
  if (node.type === "TemplateElement") return [(node.value as { cooked: string }).cooked];
  return Object.entries(node).flatMap(([part, child]) =>
    part === "openingElement" || part === "test" ? [] : textsIn(child),
  );
}

// A field, a list of filters, what isn't booked yet, and copies or repairs that only the owner reaches.
const free = [
  "core/forms/DateField.tsx: مسح",
  "inventory/DeleteFollowUp.tsx: حذف", // checks the right itself, and its next step asks for the PIN
  "inventory/items/ItemFilters.tsx: مسح الترشيحات",
  "money/cashier/CartPanel.tsx: حذف",
  "money/cashier/HeldCarts.tsx: حذف",
  "money/documents/UnsavedOffer.tsx: امسح",
  "money/treasury/QuickBatch.tsx: مسح الدفعة",
  "parties/list/DeleteAllCustomersCard.tsx: لأ، الغي الحذف",
  "settings/backup/RestorePointsCard.tsx: حذف",
  "settings/health/FindingCard.tsx: احذف الحركات الفاضية",
  "settings/updates/ImprovementList.tsx: حذف", // the user's own notes on the program
  "team/chat/TeamChat.tsx: حذف", // one's own words
  "team/sheet/SheetTools.tsx: مسح الخلية", // typing over a cell empties it too, and one touch takes it back
  "team/staff/Requests.tsx: مسح", // a request posts nothing and is asked for again at once
];

test("a plain button edits or deletes nothing, but for those that are free on purpose", () => {
  const root = new URL("../../", import.meta.url);
  const found = readdirSync(root, { recursive: true, encoding: "utf8" })
    .filter((file) => file.endsWith(".tsx") && !file.endsWith(".test.tsx"))
    .flatMap((file) =>
      plainLabels(file, readFileSync(new URL(file, root), "utf8"))
        .filter((label) => needsDeleteRight(label) || asksDeletePin(label))
        .map((label) => `${file}: ${label}`),
    );
  expect(found.filter((label) => !free.includes(label))).toEqual([]);
});
