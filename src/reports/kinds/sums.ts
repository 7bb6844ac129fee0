/** Adds up under a name, in the order in which the names come up. They come from outside: a plain object would trip over some. */
export function sumByName<Item>(
  items: readonly Item[],
  read: (item: Item) => readonly [name: string, amount: number],
): Map<string, number> {
  const sums = new Map<string, number>();
  for (const item of items) {
    const [name, amount] = read(item);
    sums.set(name, (sums.get(name) ?? 0) + amount);
  }
  return sums;
}

export const total = (amounts: Iterable<number>) => {
  let sum = 0;
  for (const amount of amounts) sum += amount;
  return sum;
};
