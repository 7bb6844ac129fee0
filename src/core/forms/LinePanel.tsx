import { type ReactNode, useState } from "react";

import { Button } from "./Button.tsx";
import { DeleteReasonPrompt } from "./DeleteReasonPrompt.tsx";

interface LinePanelProps {
  /** Stands here once "edit" was touched. */
  editor?: ReactNode;
  onDelete: (reason: string) => void;
  onClose: () => void;
}

/** What can be done with the touched line of a ledger. Give it the line's key. */
export function LinePanel({ editor, onDelete, onClose }: LinePanelProps) {
  const [step, setStep] = useState<"edit" | "delete">();
  if (step === "edit") return editor;
  if (step === "delete") return <DeleteReasonPrompt onOk={onDelete} onNo={onClose} />;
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
