interface DatedRecord {
  id: string;
  at: number;
}

export const mostRecords = 3000;

/**
 * The list with a record more, newest first. When it grows too long, the oldest of those that are settled go; whatever
 * still runs stays.
 */
export function withNewest<Item extends DatedRecord>(
  records: readonly Item[],
  record: Item,
  isOpen: (record: Item) => boolean,
): Item[] {
  const all = [record, ...records];
  const surplus = all.length - mostRecords;
  if (surplus <= 0) return all;
  const settled = records.filter((old) => !isOpen(old)).sort((a, b) => a.at - b.at);
  const dropped = new Set(settled.slice(0, surplus));
  return all.filter((old) => !dropped.has(old));
}
