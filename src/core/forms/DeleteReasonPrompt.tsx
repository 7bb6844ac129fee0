import { useState } from "react";

import { TextField } from "../../kit/TextField.tsx";
import { useBackClose } from "../navigation/useBackClose.ts";
import { Button } from "./Button.tsx";

interface DeleteReasonPromptProps {
  /** Gets the trimmed reason, after the PIN when one is set. */
  onOk: (reason: string) => void;
  onNo: () => void;
  label?: string | undefined;
}

/** Stands before every deletion: no record goes without a reason. */
export function DeleteReasonPrompt(props: DeleteReasonPromptProps) {
  const { onOk, onNo, label = "سبب الحذف (إجباري)" } = props;
  const [reason, setReason] = useState("");
  const trimmed = reason.trim();
  useBackClose(true, onNo);
  return (
    <div className="tx-stack">
      <TextField
        label={label}
        value={reason}
        onChange={setReason}
        maxLength={200}
        placeholder="مثال: اتسجلت غلط / مكررة / رجوع بضاعة"
        autoFocus
      />
      <div className="tx-actions">
        <Button variant="danger" disabled={trimmed.length < 3} onClick={() => onOk(trimmed)}>
          تأكيد الحذف
        </Button>
        <Button variant="secondary" onClick={onNo}>
          إلغاء
        </Button>
      </div>
    </div>
  );
}
