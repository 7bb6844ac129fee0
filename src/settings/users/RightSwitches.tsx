import { rightsList } from "../../core/access/rights.ts";
import { Switch } from "../../kit/Switch.tsx";

interface RightSwitchesProps {
  rights: readonly string[];
  onToggle: (right: string) => void;
}

export const RightSwitches = ({ rights, onToggle }: RightSwitchesProps) => (
  <fieldset>
    <legend className="tx-soft">الصلاحيات:</legend>
    {rightsList.map(({ id, label }) => (
      <Switch key={id} label={label} checked={rights.includes(id)} onChange={() => onToggle(id)} />
    ))}
  </fieldset>
);
