import { useId } from "react";

import { live, useLive } from "../live.ts";
import { Button } from "./Button.tsx";

interface DeleteInTwoProps {
  label?: string;
  confirmLabel?: string;
  onDelete: () => void;
}

/** Pressed once: one of them on the whole page. */
const asked = live("");

/** For what no reason is asked: the first press asks, the second deletes. */
export function DeleteInTwo(props: DeleteInTwoProps) {
  const { label = "حذف", confirmLabel = "تأكيد الحذف", onDelete } = props;
  const id = useId();
  if (useLive(asked) !== id)
    return (
      <Button variant="ghost" compact className="tx-is-out" onClick={() => asked.set(id)}>
        {label}
      </Button>
    );
  const remove = () => {
    asked.set("");
    onDelete();
  };
  return (
    <Button variant="danger" compact needs="edit" onClick={remove}>
      {confirmLabel}
    </Button>
  );
}
