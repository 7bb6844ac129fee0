// Builds the list of medicines from a table that you have the right to use:
//   node scripts/drugs.mjs TABLE.tsv 2026-06 "publisher and licence"
// One product a line, with tabs between trade name, second name, active ingredient and category.
import { readFileSync, writeFileSync } from "node:fs";

const [table, month = "", source = ""] = process.argv.slice(2);
if (!table || !/^\d{4}-\d\d$/.test(month) || !source) {
  console.error('Usage: node scripts/drugs.mjs TABLE.tsv 2026-06 "publisher and licence"');
  process.exit(1);
}

const bytes = readFileSync(table);
// Spreadsheets save "Unicode text" in 16 bits.
const text = new TextDecoder(bytes[0] === 0xff ? "utf-16le" : "utf-8").decode(bytes);
/** @type {Map<string, number>} */
const categories = new Map();
const rows = text
  .split(/\r?\n/)
  .map((line) => line.split("\t").map(readCell))
  .filter(([name]) => name)
  .map(([name, second = "", ingredient = "", category = ""]) => {
    if (!categories.has(category)) categories.set(category, categories.size);
    return [name, second, ingredient, categories.get(category)];
  });
if (rows.length === 0) {
  console.error(`${table} holds no product.`);
  process.exit(1);
}

const head = JSON.stringify({ v: month, src: source, c: [...categories.keys()] }).slice(0, -1);
const lines = rows.map((row) => JSON.stringify(row)).join(",\n");
writeFileSync("web/public/drugs.js", `window.__TX_DRUGS=${head},"r":[\n${lines}\n]};\n`);
console.log(`web/public/drugs.js: ${rows.length} products in ${categories.size} categories.`);

/** A cell that holds a comma or a quotation mark comes in quotation marks. */
function readCell(/** @type {string} */ cell) {
  return cell
    .trim()
    .replace(/^"(.*)"$/, "$1")
    .replaceAll('""', '"')
    .trim();
}
