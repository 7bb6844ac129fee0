export type Cell = string | number;

/** Marked as UTF-8, else spreadsheets garble the Arabic. */
export const toCsv = (grid: readonly (readonly Cell[])[]) =>
  `\ufeff${grid.map((cells) => cells.map(quoted).join(",")).join("\r\n")}`;

const quoted = (cell: Cell) => `"${cellText(cell).replaceAll('"', '""')}"`;

const cellText = (cell: Cell) =>
  typeof cell === "string" ? withoutFormula(cell) : Number.isFinite(cell) ? String(cell) : "";

/** A spreadsheet would run such a text as a formula, and names come from outside too. Signed amounts stay. */
export const withoutFormula = (text: string) =>
  /^(?:[=@]|[+-][\d\s.,٫٬]*[^\d\s.,٫٬])/.test(text) ? `'${text}` : text;
