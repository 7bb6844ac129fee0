import { Glyph } from "../../core/icons/Glyph.tsx";

interface PickChipProps {
  type: "date" | "time";
  label: string;
  /** As the platform's input takes it. */
  value: string;
  onChange: (value: string) => void;
  /** What the chip says. */
  shown: string;
}

/** A day or an hour in a chip: a touch opens the platform's own calendar or clock. */
export const PickChip = ({ type, label, value, onChange, shown }: PickChipProps) => (
  <label className="tx-chip tx-pick-chip">
    <Glyph n={type === "date" ? "calendar" : "clock"} />
    <span>{shown}</span>
    <input
      type={type}
      aria-label={label}
      value={value}
      onChange={({ target }) => onChange(target.value)}
      onClick={({ currentTarget }) => openPicker(currentTarget)}
    />
  </label>
);

/** With a mouse only its small sign would. */
function openPicker(input: HTMLInputElement): void {
  try {
    input.showPicker();
  } catch {
    // Not allowed in this frame: one types.
  }
}
