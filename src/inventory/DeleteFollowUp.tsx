import { useState } from "react";

import { hasRight } from "../core/access/rights.ts";
import { DeleteReasonPrompt } from "../core/forms/DeleteReasonPrompt.tsx";
import { PlainButton } from "../kit/PlainButton.tsx";

/** Asks for the reason, which asks for the PIN. Without the right there is nothing to press. */
export function DeleteFollowUp({ onDelete }: { onDelete: (reason: string) => void }) {
  const [isAsking, setIsAsking] = useState(false);
  if (!hasRight("del")) return null;
  if (isAsking) return <DeleteReasonPrompt onOk={onDelete} onNo={() => setIsAsking(false)} />;
  return (
    <PlainButton variant="ghost" compact onClick={() => setIsAsking(true)}>
      حذف
    </PlainButton>
  );
}
