import { bigShop } from "../bigShop.ts";
import type { Figure, Row } from "./figure.ts";
import { keepBooksForTheWalk, readBooks } from "./walkBooks.ts";

const files = import.meta.glob<Record<string, Row>>("./*Rows.ts", { eager: true });

const rows = Object.values(files).flatMap((file) => Object.entries(file));

/** Measures the rows with `part` in their name on the same books; each line is told as soon as it is known. */
async function runBench(tell: (name: string, figure: Figure) => void, part = ""): Promise<void> {
  const shop = bigShop();
  for (const [name, row] of rows) if (name.includes(part)) tell(name, await row(shop));
}

declare global {
  interface Window {
    runBench: typeof runBench;
    keepBooksForTheWalk: typeof keepBooksForTheWalk;
    readBooks: typeof readBooks;
  }
}
Object.assign(window, { runBench, keepBooksForTheWalk, readBooks });
