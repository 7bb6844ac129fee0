import { ChoiceRow } from "../../kit/ChoiceRow.tsx";

interface EarlyReminderChoiceProps {
  label: string;
  /** Minutes before the due, 0 for none. */
  value: number;
  onChange: (minutes: number) => void;
}

const options = [
  { value: "0", label: "بدون" },
  { value: "60", label: "قبلها بساعة" },
  { value: "1440", label: "قبلها بيوم" },
];

/** How long before a due the alarm rings a first time. */
export const EarlyReminderChoice = ({ label, value, onChange }: EarlyReminderChoiceProps) => (
  <ChoiceRow
    label={label}
    value={String(value)}
    onChange={(minutes) => onChange(Number(minutes))}
    options={options}
  />
);
