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

/** Asks why, writes it down, and removes the due; the recycle bin keeps it. */
export function DeleteDue({ due, name, setDues, onClose }: DeleteDueProps) {
  const remove = (reason: string) => {
    const deletion = { what: `حذف ميعاد ${name} ${dueAmountText(due)}`, why: reason };
    if (setDues((dues) => dues.filter(({ id }) => id !== due.id), deletion)) onClose();
  };
  return <DeleteReasonPrompt onOk={remove} onNo={onClose} />;
}
