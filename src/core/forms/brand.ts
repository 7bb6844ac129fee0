import { isOwnBrand } from "../appInfo.ts";
import { defaultLogo } from "../icons/logos.ts";
import { live } from "../live.ts";
import { localStore } from "../storage/localStore.ts";

export const brandKey = "acct.brand.v1";

/** The business's own brand record, which backups carry unchanged; {} when missing or unreadable. */
export function readBrandOverrides(): Record<string, unknown> {
  try {
    const brand: unknown = JSON.parse(localStore.get(brandKey) ?? "{}");
    return brand && typeof brand === "object" && !Array.isArray(brand) ? { ...brand } : {};
  } catch {
    return {}; // a damaged brand must not stop a backup
  }
}

const longestLogo = 400_000;
// Papers are built as text: a quotation mark in a stranger's backup would end the attribute.
const picture = /^data:image\/(png|jpeg|gif|webp);base64,[A-Za-z0-9+/]+={0,2}$/;

/** The logo of a brand record, "" when it holds none that may be drawn. */
export function storedBrandLogo({ logo }: Record<string, unknown> = readBrandOverrides()): string {
  return typeof logo === "string" && logo.length < longestLogo && picture.test(logo) ? logo : "";
}

/** The business's own logo, "" without one. Only an edition made for one business draws it. */
export const brandLogo = live(isOwnBrand ? storedBrandLogo() : "");

/** Keeps a logo, or the program's own again with "". False when the device refused it. */
export function saveBrandLogo(logo: string): boolean {
  const { logo: _before, ...others } = readBrandOverrides();
  const isKept = localStore.set(brandKey, JSON.stringify(logo ? { ...others, logo } : others));
  if (isKept) brandLogo.set(logo);
  return isKept;
}

/** Without a logo of their own printouts draw none. */
export const hasCustomLogo = () => brandLogo.get() !== "";

/** The logo for printouts that draw one. */
export const logoUrl = () => brandLogo.get() || defaultLogo;
