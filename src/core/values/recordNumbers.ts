/** The number behind the count of records, or the next one above that no live record has. */
export function nextRecordNumber(prefix: string, records: readonly { no: string }[]): string {
  const used = new Set(records.map(({ no }) => no));
  for (let number = records.length + 1; ; number++) {
    const text = prefix + String(number).padStart(4, "0");
    if (!used.has(text)) return text;
  }
}
