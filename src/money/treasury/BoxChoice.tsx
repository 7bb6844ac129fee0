import type { CashBox } from "../../core/records/cash.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { ChoiceRow } from "../../kit/ChoiceRow.tsx";
import { SelectField } from "../../kit/SelectField.tsx";

interface BoxChoiceProps {
  label: string;
  boxes: readonly CashBox[];
  /** Box id, "" while none is chosen. */
  value: string;
  onChange: (id: string) => void;
  /** Tells boxes apart by their currency too. */
  withCurrency?: boolean | undefined;
  /** Offers "no box", with the value "". */
  noneLabel?: string | undefined;
}

/** One of the boxes: all in sight while they are few. */
export function BoxChoice(props: BoxChoiceProps) {
  const { label, boxes, value, onChange, withCurrency, noneLabel } = props;
  if (boxes.length > 6) {
    const options = boxes.map(({ id, name, cur }) => ({
      value: id,
      label: withCurrency ? `${name} (${currencySymbol(cur)})` : name,
      isName: true,
    }));
    return (
      <SelectField
        label={label}
        value={value}
        onChange={onChange}
        options={
          value && !noneLabel
            ? options
            : [{ value: "", label: noneLabel ?? "اختار الحساب" }, ...options]
        }
      />
    );
  }
  const named = boxes.map(({ id, name, cur }) => ({
    value: id,
    label: (
      <span>
        <span data-nolang="1">{name}</span>
        {withCurrency && (
          <>
            {" ("}
            <span>{currencySymbol(cur)}</span>)
          </>
        )}
      </span>
    ),
  }));
  return (
    <ChoiceRow
      label={label}
      value={value}
      onChange={onChange}
      options={noneLabel ? [{ value: "", label: noneLabel }, ...named] : named}
    />
  );
}
