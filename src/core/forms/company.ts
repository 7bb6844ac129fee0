import type { LangPrefs } from "../language/langPrefs.ts";
import { translateFor } from "../language/translate.ts";
import { type CompanyInfo, defaultSettings } from "../records/settings.ts";

/** The business as every printout reads it. */
export let companyHeader: CompanyInfo = defaultSettings.co;

/** The shell keeps it in step with the settings. */
export function setSettingsCompany(company: CompanyInfo): void {
  companyHeader = company;
}

/** Name, phone, address and tax number in one line; "" when the business has told nothing. */
export function companyLine(language?: LangPrefs["doc"]): string {
  return joined(companyHeader.name, companyDetails(language));
}

/** The same without the name. */
export function companyDetails(language: LangPrefs["doc"] = "ar"): string {
  const { phone, addr, tax } = companyHeader;
  return joined(phone, addr, tax && translateFor(language, `رقم ضريبي/سجل: ${tax}`));
}

const joined = (...parts: string[]) => parts.filter(Boolean).join(" — ");
