import { createRoot } from "react-dom/client";
import { afterEach, beforeEach, expect, test } from "vitest";
import { page, userEvent } from "vitest/browser";

import { party } from "../../test/builders.ts";
import { live, useLive } from "../core/live.ts";
import { type CollectionSettings, defaultCollectionSettings } from "../core/records/settings.ts";
import { CollectionTerms } from "./CollectionTerms.tsx";

let root: ReturnType<typeof createRoot>;

const parties = [
  ...Array.from({ length: 7 }, (_, i) => party({ id: `c-${i}`, name: `أحمد ${i}` })),
  party({ id: "s-1", name: "أحمد المورد", k: "s" }),
];

const terms = live<CollectionSettings>(defaultCollectionSettings);

function Card() {
  const change = (edit: (newest: CollectionSettings) => CollectionSettings) => {
    terms.set(edit(terms.get()));
    return true;
  };
  return <CollectionTerms parties={parties} ct={useLive(terms)} onCt={change} />;
}

beforeEach(async () => {
  terms.set(defaultCollectionSettings);
  root = createRoot(document.body.appendChild(document.createElement("div")));
  root.render(<Card />);
  await page.getByText("موعد التحصيل التلقائي").click();
});
afterEach(() => {
  root.unmount();
  document.body.replaceChildren();
});

test("a term can be typed anew, and stays within a year", async () => {
  const field = page.getByLabelText("مدة التحصيل لكل العملاء (أيام)");
  await field.clear();
  await expect.poll(() => terms.get()).toMatchObject({ def: 30, dok: true });
  await userEvent.type(field, "45");
  await userEvent.tab();
  expect(terms.get().def).toBe(45);
  await field.fill("4O");
  await userEvent.tab();
  expect(terms.get().def).toBe(45);
  await expect.element(field).toHaveValue("4O");
  await field.fill("400");
  await userEvent.tab();
  await expect.element(field).toHaveValue("365");
});

test("a customer gets a term of his own, and gives it up with a 0", async () => {
  await page.getByLabelText("دوّر على عميل عشان تغيّر مدته أو موعده").fill("احمد");
  const own = page.getByLabelText("مدة (أيام)");
  expect(own.elements()).toHaveLength(6);
  await own.first().fill("45");
  await userEvent.tab();
  expect(terms.get().per).toEqual({ "c-0": 45 });
  await own.first().fill("0");
  await userEvent.tab();
  expect(terms.get().per).toEqual({});
});
