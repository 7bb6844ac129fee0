/** The number behind the count of records, or the next one above that no live record has. */
export function nextRecordNumber(prefix: string, records: readonly { no: string }[]): string {
  const textOf = (number: number) => prefix + String(number).padStart(4, "0");
  const first = textOf(records.length + 1);
  // Only numbers from the first candidate on can stand in its way: few, however many records there are.
  const used = new Set<string>();
  for (const { no } of records)
    if (no.length > first.length || (no.length === first.length && no >= first)) used.add(no);
  for (let number = records.length + 1; ; number++) {
    const text = textOf(number);
    if (!used.has(text)) return text;
  }
}
