/** Buttons that only somebody with the right to edit and delete sees. */
export const needsDeleteRight = (label: string) => /حذف|حفظ (?:ال)?تعديل|^\s*تعديل/.test(label);

/** Buttons that ask for the delete PIN first. Scanning a barcode is also called "مسح". */
export const asksDeletePin = (label: string) =>
  !label.includes("سجل الحذف") && /حذف|مسح(?!\s*(?:بالكاميرا|الباركود|باركود))/.test(label);
