import { useState } from "react";

import type { Tell, Told } from "../core/messages.ts";
import { PlainButton } from "../kit/PlainButton.tsx";

interface ShareButtonsProps {
  /** Answers with a text for the user. */
  share: (kind: "png" | "pdf") => Promise<Told>;
  onMsg: Tell;
}

/** A drawing leaves as a picture or as a page. */
export function ShareButtons({ share, onMsg }: ShareButtonsProps) {
  const [isBusy, setBusy] = useState(false);
  const send = async (kind: "png" | "pdf") => {
    setBusy(true);
    onMsg(await share(kind));
    setBusy(false);
  };
  return (
    <div className="tx-even">
      <PlainButton variant="secondary" disabled={isBusy} onClick={() => void send("png")}>
        حفظ / مشاركة صورة
      </PlainButton>
      <PlainButton disabled={isBusy} onClick={() => void send("pdf")}>
        حفظ / مشاركة PDF
      </PlainButton>
    </div>
  );
}
