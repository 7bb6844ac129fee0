import { useEffect, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";

const armedMs = 4000;

/** Deletes at the second press. */
export function DeleteWorkbook({ onDelete }: { onDelete: () => void }) {
  const [isArmed, setIsArmed] = useState(false);
  useEffect(() => {
    if (!isArmed) return undefined;
    const timer = setTimeout(() => setIsArmed(false), armedMs);
    return () => clearTimeout(timer);
  }, [isArmed]);
  return isArmed ? (
    <Button needs="edit" variant="danger" onClick={onDelete}>
      اضغط تاني للتأكيد
    </Button>
  ) : (
    <Button variant="secondary" onClick={() => setIsArmed(true)}>
      حذف الملف
    </Button>
  );
}
