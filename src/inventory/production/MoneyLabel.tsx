interface MoneyLabelProps {
  /** "المبلغ" */
  text: string;
  symbol: string;
}

/** A field's label with its currency, in pieces that each have their English. */
export const MoneyLabel = ({ text, symbol }: MoneyLabelProps) => (
  <>
    {text}
    {" ("}
    <span>{symbol}</span>)
  </>
);
