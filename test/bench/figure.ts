import type { ShopBooks } from "../bigShop.ts";

/** One line of the table: what was measured, and the least that the same work could take. */
export interface Figure {
  value: number;
  floor: number;
  unit: "ms" | "KB" | "MB";
  /** What the floor is. */
  than: string;
}

/** A row of the bench: an exported function of a `*Rows.ts` file. Its name, spaced out, is the row's title. */
export type Row = (shop: ShopBooks) => Figure | Promise<Figure>;

export async function timed(work: () => unknown): Promise<number> {
  const started = performance.now();
  await work();
  return performance.now() - started;
}

/** The middle of several runs: the first one pays for the engine's warming up. */
export async function typical(work: (run: number) => unknown, runs = 7): Promise<number> {
  const times: number[] = [];
  for (let run = 0; run < runs; run++) times.push(await timed(() => work(run)));
  return times.sort((a, b) => a - b)[runs >> 1] ?? 0;
}
