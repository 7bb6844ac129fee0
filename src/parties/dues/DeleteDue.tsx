import { recordAudit } from "../../core/access/auditLog.ts";
import { DeleteReasonPrompt } from "../../core/forms/DeleteReasonPrompt.tsx";
import type { Due } from "../../core/records/due.ts";
import { dueAmountText } from "./dueActions.ts";
import type { ChangeDues } from "./dueChanges.ts";

interface DeleteDueProps {
  due: Due;
  name: string;
  setDues: ChangeDues;
  onClose: () => void;
}

/** Asks why, writes it down, and removes the appointment; the recycle bin keeps it. */
export function DeleteDue({ due, name, setDues, onClose }: DeleteDueProps) {
  const remove = (reason: string) => {
    recordAudit("due", `حذف ميعاد ${name} ${dueAmountText(due)}`, reason);
    if (!setDues((dues) => dues.filter(({ id }) => id !== due.id))) onClose();
  };
  return <DeleteReasonPrompt onOk={remove} onNo={onClose} />;
}
