import { appDisplayName } from "../appInfo.ts";
import { defaultLogo, defaultLogoMark } from "../icons/logos.ts";
import { useLive } from "../live.ts";
import { brandLogo } from "./brand.ts";

/** The small mark, or the full logo with the name; `s` is the width in pixels. */
export function AppLogo({ s, full }: { s: number; full?: boolean | undefined }) {
  const own = useLive(brandLogo);
  return full ? (
    <img src={own || defaultLogo} alt={appDisplayName} width={s} style={{ blockSize: "auto" }} />
  ) : (
    <img
      className="tx-logo"
      src={own || defaultLogoMark}
      alt=""
      style={{ inlineSize: s, blockSize: s, objectFit: "contain" }}
    />
  );
}
