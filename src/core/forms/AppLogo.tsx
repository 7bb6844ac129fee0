import { appDisplayName } from "../appInfo.ts";
import { defaultLogo, defaultLogoMark } from "../icons/logos.ts";

/** The small mark, or the full logo with the name; `s` is the width in pixels. */
export function AppLogo({ s, full }: { s: number; full?: boolean | undefined }) {
  return full ? (
    <img src={defaultLogo} alt={appDisplayName} width={s} style={{ blockSize: "auto" }} />
  ) : (
    <img className="tx-logo" src={defaultLogoMark} alt="" style={{ inlineSize: s, blockSize: s }} />
  );
}
