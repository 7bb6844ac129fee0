/*
 * Draws the card in a browser page as an edition with its own business name. One test uploads a
 * picture and removes it again, the other stores a text that must not count as a logo. Both rely
 * on openCard filling the store and the environment before it loads the card.
 */
import { afterEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";

import { good, type Tell } from "../../core/messages.ts";
import { localStore } from "../../core/storage/localStore.ts";
import { draw } from "../../kit/testPage.tsx";

afterEach(() => {
  vi.unstubAllEnvs();
  localStore.del("acct.brand.v1");
});

async function openCard(stored: object) {
  localStore.set("acct.brand.v1", JSON.stringify(stored));
  vi.stubEnv("VITE_BUSINESS_NAME", "مخبز النور");
  // Forgets loaded modules, so the imports below run again and see the stubbed name; the
  // expectation on appDisplayName proves that they did.
  vi.resetModules();
  const { BusinessLogoCard } = await import("./BusinessLogoCard.tsx");
  const { appDisplayName } = await import("../../core/appInfo.ts");
  expect(appDisplayName).toBe("مخبز النور");
  const told = vi.fn<Tell>();
  draw(<BusinessLogoCard onMsg={told} />);
  return told;
}

/**
 * The card draws this button only while it has a logo, so its absence means none was accepted.
 */
const back = () => page.getByRole("button", { name: "رجوع للوجو الافتراضي" });

test("a new logo is kept beside the other fields, and goes again", async () => {
  const told = await openCard({ colour: "green" });
  expect(back().query()).toBeNull();
  const canvas = Object.assign(document.createElement("canvas"), { width: 840, height: 630 });
  const blob = await new Promise<Blob>((done) => canvas.toBlob((made) => done(made!)));
  // A file input takes only a FileList, which DataTransfer can build; setting it fires no event,
  // hence the change sent by hand.
  const files = new DataTransfer();
  files.items.add(new File([blob], "logo.png", { type: "image/png" }));
  const input = document.querySelector<HTMLInputElement>("input[type=file]")!;
  input.files = files.files;
  input.dispatchEvent(new Event("change", { bubbles: true }));
  await vi.waitFor(() => expect(told).toHaveBeenCalledWith(good("تم تركيب اللوجو وحفظه")));
  const image = document.querySelector<HTMLImageElement>(".tx-own-logo")!;
  await image.decode();
  // 840 by 630 is halved, and the proportions stay.
  expect([image.naturalWidth, image.naturalHeight]).toEqual([420, 315]);
  await back().click();
  expect(told).toHaveBeenLastCalledWith(good("رجع اللوجو الافتراضي"));
  expect(JSON.parse(localStore.get("acct.brand.v1")!)).toEqual({ colour: "green" });
});

test("a stored text that would end an attribute is no logo", async () => {
  await openCard({ logo: 'data:image/png;base64,AA" onerror="alert(1)' });
  expect(back().query()).toBeNull();
});
