import { appDisplayName } from "../appInfo.ts";
import { PaperLogo } from "./PaperLogo.tsx";

/** The program's name on top of printouts. */
export function BrandHeader() {
  return (
    <div className="tx-brandhead">
      <PaperLogo />
      <b data-nolang="1">{appDisplayName}</b>
    </div>
  );
}
