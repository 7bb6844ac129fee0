import { memo, useDeferredValue, useId, useMemo } from "react";

interface NamedRecord {
  id: string;
  name: string;
}

interface RecordChoiceProps {
  id?: string;
  label: string;
  /** The first entry, whose value is "". */
  none?: string | undefined;
  /** The first entry only stands for a choice that is still to be made. */
  mustChoose?: boolean | undefined;
  records: readonly NamedRecord[];
  value: string;
  onChange: (id: string) => void;
}

/** A phone stands still for seconds while it makes a list of thousands: beyond this a search takes its place. */
export const mostListed = 500;

const nobody: NamedRecord[] = [];

/** A choice among customers, items or boxes. Thousands of names are put into it after the screen is drawn. */
export const RecordChoice = memo(function RecordChoice(props: RecordChoiceProps) {
  const { id, label, none, mustChoose, records, value, onChange } = props;
  const labelId = useId();
  const offered = useDeferredValue(records, records.length > 100 ? nobody : records);
  const options = useMemo(
    () =>
      offered.map((record) => (
        <option key={record.id} value={record.id} data-nolang="1">
          {record.name}
        </option>
      )),
    [offered],
  );
  return (
    <label className="tx-field">
      <span id={labelId}>{label}</span>
      <select
        // A new element takes thousands of options at once; React puts them one by one into one that stands.
        key={offered === nobody ? "waiting" : "whole"}
        id={id}
        className="tx-input"
        aria-labelledby={labelId}
        value={value}
        onChange={(event) => onChange(event.target.value)}
      >
        {none !== undefined && (
          <option value="" disabled={mustChoose}>
            {none}
          </option>
        )}
        {options}
      </select>
    </label>
  );
});
