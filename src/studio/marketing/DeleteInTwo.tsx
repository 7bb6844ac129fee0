/*
 * Draws a delete button in two steps without state of its own: the parent must set isPending after
 * onAsk and clear it to bring the first button back.
 */
import { Button } from "../../core/forms/Button.tsx";

interface DeleteInTwoProps {
  /** Pressed once. */
  isPending: boolean;
  confirmLabel: string;
  onAsk: () => void;
  onDelete: () => void;
}

/** The first press asks, the second deletes. */
export const DeleteInTwo = ({ isPending, confirmLabel, onAsk, onDelete }: DeleteInTwoProps) =>
  isPending ? (
    <Button variant="danger" compact needs="edit" onClick={onDelete}>
      {confirmLabel}
    </Button>
  ) : (
    <Button variant="ghost" compact onClick={onAsk}>
      حذف
    </Button>
  );
