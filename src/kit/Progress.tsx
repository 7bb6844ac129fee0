import { type ReactNode, useId } from "react";

interface ProgressProps {
  label: ReactNode;
  /** Without it the end is not known. */
  value?: number | undefined;
  max?: number | undefined;
  onStop?: (() => void) | undefined;
}

export function Progress({ label, value, max = 100, onStop }: ProgressProps) {
  const id = useId();
  return (
    <div className="tx-progress">
      <span id={id}>{label}</span>
      {onStop && (
        <button type="button" className="tx-link" onClick={onStop}>
          إيقاف
        </button>
      )}
      <progress aria-labelledby={id} value={value} max={max} />
    </div>
  );
}
