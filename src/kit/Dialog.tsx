import { type ReactNode, useId, useLayoutEffect, useRef } from "react";

interface DialogProps {
  title: ReactNode;
  onClose: () => void;
  /** Makes it an alert: screen readers say this name and what stands in it at once. */
  alertLabel?: string | undefined;
  actions?: ReactNode;
  children?: ReactNode;
}

/** Modal as long as it is drawn. Its first field or button takes the focus; afterwards the element before gets it back. */
export function Dialog({ title, onClose, alertLabel, actions, children }: DialogProps) {
  const dialog = useRef<HTMLDialogElement>(null);
  const id = useId();
  useLayoutEffect(() => {
    const element = dialog.current;
    element?.showModal();
    return () => element?.close();
  }, []);
  return (
    <dialog
      ref={dialog}
      className="tx-dialog"
      role={alertLabel && "alertdialog"}
      aria-label={alertLabel}
      aria-labelledby={alertLabel ? undefined : id}
      onCancel={(event) => {
        // A file input's cancel bubbles up to here.
        if (event.target !== event.currentTarget) return;
        event.preventDefault();
        onClose();
      }}
      onClose={(event) => {
        // The browser itself shuts it at a second Escape.
        if (event.target === event.currentTarget && !event.currentTarget.open) onClose();
      }}
    >
      <h2 id={id}>{title}</h2>
      {children}
      {actions && <div className="tx-actions">{actions}</div>}
    </dialog>
  );
}
