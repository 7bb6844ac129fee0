import { type ReactNode, useState } from "react";

import { useBackClose } from "../navigation/useBackClose.ts";
import { Button } from "./Button.tsx";
import { DeleteReasonPrompt } from "./DeleteReasonPrompt.tsx";

interface LinePanelProps {
  /** Stands here once "edit" was touched. */
  editor?: ReactNode;
  /** What a deletion changes besides this line. */
  warning?: string | undefined;
  onDelete: (reason: string) => void;
  onClose: () => void;
}

/** What can be done with the touched line of a ledger. Give it the line's key. */
export function LinePanel({ editor, warning, onDelete, onClose }: LinePanelProps) {
  const [step, setStep] = useState<"edit" | "delete">();
  useBackClose(step === "edit", onClose);
  if (step === "edit") return editor;
  if (step === "delete")
    return (
      <div className="tx-stack">
        {warning && <p>{warning}</p>}
        <DeleteReasonPrompt onOk={onDelete} onNo={onClose} />
      </div>
    );
  return (
    <div className="tx-line-ways">
      {editor && (
        <Button variant="ghost" compact onClick={() => setStep("edit")}>
          تعديل
        </Button>
      )}
      <Button variant="ghost" compact className="tx-is-out" onClick={() => setStep("delete")}>
        حذف
      </Button>
    </div>
  );
}
