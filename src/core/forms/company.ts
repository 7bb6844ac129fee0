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
  return [companyHeader.name, ...companyDetails(language)].filter(Boolean).join(" — ");
}

/** What it has told of phone, address and tax number. */
export function companyDetails(language: LangPrefs["doc"] = "ar"): string[] {
  const { phone, addr, tax } = companyHeader;
  return [phone, addr, tax && translateFor(language, `رقم ضريبي/سجل: ${tax}`)].filter(Boolean);
}
