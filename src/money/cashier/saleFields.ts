/** Ids of the fields to which the till leads. */
export const discountFieldId = "pos-disc";
export const paidFieldId = "pos-paid";
export const vatChoiceId = "pos-vat";

/** Of a cart line, told by its item's id; by its place when it was typed by hand. */
export const lineFieldId = (field: "qty" | "price", line: string | number) =>
  `pos-${field}-${line}`;
