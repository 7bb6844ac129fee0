import { useState } from "react";

import { Glyph } from "../../core/icons/Glyph.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { useUpdater } from "./useUpdater.ts";

/** Tells on every screen that a new version waits. It lies over the page's lower edge, so nothing moves under the thumb. */
export function UpdateBanner() {
  const { kind, ver, note, isBusy, apply } = useUpdater(true);
  const [isClosed, setClosed] = useState(false);
  if (!kind || !ver || isClosed) return null;
  return (
    <div className="tx-update" data-noexp>
      <output>
        <span>{`فيه تحديث جديد ${ver}`}</span>
        {kind === "win" && <span> جاهز. بياناتك زي ما هي.</span>}
        {note && <small>{note}</small>}
      </output>
      <PlainButton compact disabled={isBusy} onClick={apply}>
        {kind === "win" ? "حدّث دلوقتي" : "تثبيت"}
      </PlainButton>
      <button
        type="button"
        className="tx-iconbtn"
        aria-label="إخفاء"
        onClick={() => setClosed(true)}
      >
        <Glyph n="x" />
      </button>
    </div>
  );
}
