import type { Party } from "../../core/records/party.ts";
import { round2, sumBy } from "../../core/values/numbers.ts";
import { matchPartyByName } from "../../core/values/textKeys.ts";
import { plainCell } from "../readers/cellAmount.ts";

/** What a text that was read on the device seems to say. Zeros and empty texts where nothing was found. */
export interface OcrGuess {
  total: number;
  /** The sum beside a word such as "total", whatever the lines come to. */
  stated: number;
  qty: number;
  price: number;
  date: string;
  no: string;
  /** Party id. */
  party: string;
  /** The first distinct numbers of the paper, to choose from. */
  nums: number[];
}

const totalWords = /الاجمالي|الإجمالي|اجمالي|إجمالي|المجموع|المبلغ|total|amount/i;
const quantityWords = /الكمية|عدد|كمية|qty|quantity/i;
const paperNumber = /(?:رقم|no\.?|#)\s*[:：]?\s*(\d{1,10})/i;
const paperDate = /\d{1,2}\s*[/.-]\s*\d{1,2}(?:\s*[/.-]\s*\d{2,4})?/;
const largest = 100_000_000;
const shownNumbers = 24;

const numbersIn = (text: string) =>
  Array.from(text.matchAll(/\d[\d,]*(?:\.\d*)?/g), ([digits]) =>
    Number(digits.replaceAll(",", "")),
  ).filter(Number.isFinite);

export function guessInvoiceFields(text: string, parties: readonly Party[]): OcrGuess {
  const lines = text
    .split(/[\r\n]+/)
    .map(plainCell)
    .filter(Boolean);
  const plain = lines.join("\n");
  const all = lines.flatMap(numbersIn).filter((number) => number < largest);
  const distinct = [...new Set(all)].filter((number) => number > 0);
  const rows = productsOfRows(lines);
  const product = rows[0] ?? largestProduct(distinct);
  const beside = Math.max(0, ...lines.filter((line) => totalWords.test(line)).flatMap(numbersIn));
  // Unreadable beside its word, the total may stand elsewhere: as the sum of the goods.
  const sum = round2(sumBy(rows, (row) => row.total));
  const isUnread = beside < (rows[0]?.total ?? 0) && distinct.includes(sum);
  const stated = isUnread ? sum : beside;
  const [counted] = lines.filter((line) => quantityWords.test(line)).flatMap(numbersIn);
  return {
    total: product?.total ?? (stated || Math.max(0, ...all)),
    stated,
    qty: counted ?? product?.quantity ?? 0,
    price: product?.price ?? 0,
    date: paperDate.exec(plain)?.[0].replace(/\s/g, "") ?? "",
    no: paperNumber.exec(plain)?.[1] ?? "",
    party: matchPartyByName(plain, parties),
    nums: distinct.slice(0, shownNumbers),
  };
}

interface Product {
  quantity: number;
  price: number;
  total: number;
}

/** The lines of goods that were read whole, the largest first. */
function productsOfRows(lines: readonly string[]): Product[] {
  const found = new Map<string, Product>();
  for (const line of lines) {
    const product = largestProduct([...new Set(numbersIn(line))]);
    if (product) found.set(`${product.quantity} ${product.price}`, product);
  }
  return [...found.values()].sort((a, b) => b.total - a.total);
}

/** Quantity, price and total of a line betray themselves: one number is the product of two others. */
function largestProduct(numbers: readonly number[]): Product | undefined {
  const sorted = [...numbers].sort((a, b) => a - b);
  let best: Product | undefined;
  for (const quantity of numbers) {
    if (quantity <= 1) continue;
    for (const price of numbers) {
      const total = quantity * price;
      if (price === quantity || total <= (best?.total ?? 0)) continue;
      if (standsThere(sorted, total, quantity, price)) best = { quantity, price, total };
    }
  }
  return best;
}

/** Whether a number within a hundredth of the product stands on the paper, besides its two factors. */
function standsThere(sorted: readonly number[], wanted: number, ...factors: number[]): boolean {
  let [from, to] = [0, sorted.length];
  while (from < to) {
    const middle = (from + to) >> 1;
    if (sorted[middle]! < wanted - 0.01) from = middle + 1;
    else to = middle;
  }
  for (; from < sorted.length && sorted[from]! <= wanted + 0.01; from++)
    if (!factors.includes(sorted[from]!)) return true;
  return false;
}
