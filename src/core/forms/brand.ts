import { defaultLogo } from "../icons/logos.ts";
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

/** No logo of its own can be installed, so printouts draw none. */
export const hasCustomLogo = () => false;

/** The logo for printouts that draw one. */
export const logoUrl = () => defaultLogo;
