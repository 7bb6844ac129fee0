import { DeleteReasonPrompt } from "../../core/forms/DeleteReasonPrompt.tsx";
import type { Due } from "../../core/records/due.ts";
import type { Party } from "../../core/records/party.ts";
import { dueAmountText, leftText } from "./dueActions.ts";
import type { ChangeDues } from "./dueChanges.ts";

interface DeleteDueProps {
  due: Due;
  party: Party | undefined;
  name: string;
  setDues: ChangeDues;
  onClose: () => void;
}

/** Asks why, writes it down, and removes the due; the recycle bin keeps it. */
export function DeleteDue({ due, party, name, setDues, onClose }: DeleteDueProps) {
  const remove = (reason: string) => {
    const what = `حذف ميعاد ${name} ${dueAmountText(due)}`;
    const deletion = { what, why: reason, done: leftText(due, party), forMs: 6000 };
    if (setDues((dues) => dues.filter(({ id }) => id !== due.id), deletion)) onClose();
  };
  return <DeleteReasonPrompt onOk={remove} onNo={onClose} />;
}
