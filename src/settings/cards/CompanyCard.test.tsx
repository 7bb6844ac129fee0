/*
 * Checks that the company card saves typing by itself without overwriting what arrives from
 * elsewhere. A live record plays the store: the card draws from it and saves into it through
 * `arrive`, which the tests also call directly as the other device.
 */
import { flushSync } from "react-dom";
import { createRoot, type Root } from "react-dom/client";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { userEvent } from "vitest/browser";

import { live, useLive } from "../../core/live.ts";
import type { CompanyInfo } from "../../core/records/settings.ts";
import { CompanyCard } from "./CompanyCard.tsx";

const start: CompanyInfo = { name: "قديم", phone: "", addr: "", tax: "", note: "" };
const company = live(start);
/**
 * Merges only the given fields, so a save that sent too many would show; true reports success.
 */
const arrive = (fields: Partial<CompanyInfo>) => {
  company.set({ ...company.get(), ...fields });
  return true;
};
let root: Root;

const Card = () => <CompanyCard company={useLive(company)} onSave={arrive} />;

const field = (label: string) =>
  [...document.querySelectorAll("label")]
    .find(({ textContent }) => textContent.startsWith(label))!
    .querySelector("input")!;

beforeEach(() => {
  root = createRoot(document.body.appendChild(document.createElement("div")));
  flushSync(() => root.render(<Card />));
});
afterEach(() => {
  root.unmount();
  document.body.replaceChildren();
});

test("typing saves itself, and leaves a name that another device changed meanwhile", async () => {
  await userEvent.type(field("التليفون"), "010");
  // The save comes later, so the new name below arrives while the phone number is still waiting.
  expect(company.get().phone).toBe("");
  arrive({ name: "جديد" });
  await vi.waitFor(() => expect(company.get()).toEqual({ ...start, name: "جديد", phone: "010" }));
  expect(field("اسم الشركة").value).toBe("جديد");

  // What was saved is no longer this visit's typing: a later change from elsewhere stands too.
  arrive({ phone: "011" });
  await userEvent.type(field("العنوان"), "ش");
  await vi.waitFor(() => expect(company.get().addr).toBe("ش"));
  // Had the address been saved together with the old phone, this would be "010" again.
  expect(company.get().phone).toBe("011");
});

test("what was typed just before leaving is kept", async () => {
  const onSave = vi.fn<(typed: Partial<CompanyInfo>) => boolean>(() => true);
  flushSync(() => root.render(<CompanyCard company={start} onSave={onSave} />));
  await userEvent.type(field("العنوان"), "ش");
  // Takes the card off the page with its save still pending; exactly one call must follow, with
  // the typed field alone.
  flushSync(() => root.render(null));
  expect(onSave.mock.calls).toEqual([[{ addr: "ش" }, { isTyping: true }]]);
});
