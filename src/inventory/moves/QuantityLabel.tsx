/** "الكمية (كيلو)": the unit is the user's word. */
export const QuantityLabel = ({ unit }: { unit: string }) =>
  unit ? (
    <>
      {"الكمية ("}
      <span data-nolang="1">{unit}</span>)
    </>
  ) : (
    "الكمية"
  );
