import { companyHeader } from "../../core/forms/company.ts";
import type { DirectoryEntry } from "../../core/records/directory.ts";
import { arabicCollator } from "../../core/values/textKeys.ts";
import { worldDirectorySeed } from "./worldDirectorySeed.ts";

/** The fields that the user fills in. */
export type DirectoryForm = Omit<DirectoryEntry, "id" | "seed">;

export const emptyDirectoryForm: DirectoryForm = {
  name: "",
  country: "",
  cats: "",
  kind: "مورد",
  site: "",
  ph: "",
  em: "",
  nt: "",
};

const readyEntries = worldDirectorySeed.map(
  ([name, country, cats, kind, site]): DirectoryEntry => ({
    ...emptyDirectoryForm,
    id: `seed:${name}`,
    name,
    country,
    cats,
    kind,
    site,
    seed: true,
  }),
);

/** The user's own contacts by name, then the ready-made ones whose name none of his bears. */
export function worldList(own: readonly DirectoryEntry[], search: string): DirectoryEntry[] {
  const names = new Set(own.map(({ name }) => name));
  const text = search.trim();
  const shown = (entries: readonly DirectoryEntry[]) =>
    entries
      .filter(({ name, country, cats, kind, nt }) =>
        [name, country, cats, kind, nt].some((field) => field.includes(text)),
      )
      .sort((a, b) => arabicCollator.compare(a.name, b.name));
  return [...shown(own), ...shown(readyEntries.filter(({ name }) => !names.has(name)))];
}

export type ContactPurpose = "buy" | "sell" | "promo";

const wishes: Record<ContactPurpose, string> = {
  buy: "We are interested in purchasing your products. Please send your catalogue, price list (FOB/CIF), minimum order quantity and payment terms.",
  sell: "We would like to offer you our products. Kindly let us know your requirements so we can send you a quotation.",
  promo:
    "We would like to introduce our company and discuss a possible cooperation. May we send you our product list?",
};

/** How the business introduces itself until the settings name it. */
const unnamedCompany = "Al Korvane Import & Export";

export const senderName = () => companyHeader.name || unnamedCompany;

/** The first message to an outside contact, in the language of the trade. */
export function firstContactMessage(purpose: ContactPurpose, name: string): string {
  const sender = companyHeader.name || `${unnamedCompany} (Egypt / Kuwait)`;
  return `Hello ${name},\nWe are ${sender}. ${wishes[purpose]}\nThank you.`;
}
