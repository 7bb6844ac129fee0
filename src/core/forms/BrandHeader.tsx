import { paperBrand } from "../appInfo.ts";
import { langPrefs } from "../language/language.ts";
import { PaperLogo } from "./PaperLogo.tsx";

/** The program's name on top of printouts. */
export function BrandHeader({ language = langPrefs.app }) {
  return (
    <div className="tx-brandhead">
      <PaperLogo />
      <b data-nolang="1">{paperBrand(language)}</b>
    </div>
  );
}
