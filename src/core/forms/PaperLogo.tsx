import { useLive } from "../live.ts";
import { brandLogo } from "./brand.ts";

/** The business's own logo on top of a paper; nothing without one. */
export function PaperLogo() {
  const logo = useLive(brandLogo);
  return logo ? <img className="tx-paper-logo" src={logo} alt="" /> : null;
}
