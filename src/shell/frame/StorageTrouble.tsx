import { useState } from "react";

import { hasRight } from "../../core/access/rights.ts";
import { useLive } from "../../core/live.ts";
import {
  areBooksShut,
  storageTrouble,
  storageTroubleText,
} from "../../core/storage/storageTrouble.ts";
import { keepWhatIsLeft } from "../../core/storage/storedState.ts";
import { Callout } from "../../kit/Callout.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { goToSection } from "../navigation/navigation.ts";

/** What is wrong with the device's storage stays in sight until it is mended. */
export function StorageTrouble({ canOpenBackup }: { canOpenBackup: boolean }) {
  const trouble = useLive(storageTrouble);
  const text = storageTroubleText(trouble);
  if (!text) return null;
  return (
    <Callout
      title="تنبيه"
      tone="bad"
      alert
      actions={
        // No backup mends books that are only shut in, and nobody gives them up.
        !areBooksShut(trouble) && (
          <>
            {canOpenBackup && (
              <PlainButton onClick={() => goToSection("backup")}>
                النسخ الاحتياطي والاسترجاع
              </PlainButton>
            )}
            {trouble.failed.length > 0 && hasRight("@") && <KeepWhatIsLeft />}
          </>
        )
      }
    >
      {text}
    </Callout>
  );
}

/** The way out without a backup: asked twice, since the unread records then no longer come back by themselves. */
function KeepWhatIsLeft() {
  const [isSure, setIsSure] = useState(false);
  if (!isSure)
    return (
      <PlainButton variant="ghost" onClick={() => setIsSure(true)}>
        معنديش نسخة
      </PlainButton>
    );
  return (
    <PlainButton variant="secondary" onClick={() => void keepWhatIsLeft()}>
      كمّل باللي ظاهر قدامي
    </PlainButton>
  );
}
