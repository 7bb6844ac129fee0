import { appDisplayName } from "../appInfo.ts";

/** The program's name on top of printouts. */
export function BrandHeader() {
  return (
    <div className="tx-brandhead">
      <b data-nolang="1">{appDisplayName}</b>
    </div>
  );
}
