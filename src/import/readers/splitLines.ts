/**
 * The fields of separated lines, from a file or pasted. Quotes hold a field together, its line breaks too; a quote that
 * is never closed is a plain character. A line with a tab is parted by tabs. Any other is parted at ";" and ",", but a
 * file whose filled lines all hold the same number of ";", two or more, has only these: its sums are written 1,250.50.
 */
export function splitLines(text: string): string[][] {
  const lines = text.replace(quotedField, hiddenSeparators).split(/\r?\n/);
  const separators = hasOnlySemicolons(lines) ? ";" : /[;,]/;
  return lines.map((line) =>
    line.split(line.includes("\t") ? "\t" : separators).map(shownSeparators),
  );
}

const quotedField = /(?<=^|[\t;,\r\n])"([^"]*(?:""[^"]*)*)"(?=[\t;,\r\n]|$)/g;

const hidden = ["\t", ";", ",", "\r", "\n"];
const firstPlace = 0xe000; // characters that no file uses stand for separators inside quotes
const hiddenSeparators = (_field: string, content: string) =>
  content
    .replaceAll('""', '"')
    .replace(/[\t;,\r\n]/g, (mark) => String.fromCharCode(firstPlace + hidden.indexOf(mark)));
const shownSeparators = (field: string) =>
  field.replace(/[\ue000-\ue004]/g, (mark) => hidden[mark.charCodeAt(0) - firstPlace] ?? "");

function hasOnlySemicolons(lines: readonly string[]): boolean {
  let wanted = 0;
  for (const line of lines) {
    if (!line.trim()) continue;
    const count = line.split(";").length - 1;
    wanted ||= count;
    if (count < 2 || count !== wanted) return false;
  }
  return wanted > 0;
}
