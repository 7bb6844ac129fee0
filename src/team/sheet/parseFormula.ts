import {
  boxOf,
  type CellBox,
  type CellPlace,
  type CellValue,
  normalizeSheetDigits,
  parseCellRef,
} from "./cells.ts";

/** A text, number, name or operator, with its text. */
export interface FormulaToken {
  t: "s" | "n" | "i" | "o";
  v: string;
}

/**
 * A formula as it is read. What can't be understood is an error at its place: whatever stands before it is worked out
 * first, and may fail first.
 */
export type Formula =
  | { kind: "value"; value: CellValue }
  | { kind: "error"; error: string }
  | { kind: "cell"; place: CellPlace }
  | { kind: "range"; box: CellBox }
  | { kind: "call"; name: string; args: Formula[] }
  | { kind: "negate" | "percent"; of: Formula }
  | { kind: "binary"; operator: string; left: Formula; right: Formula };

/** Arabic names of functions. */
export const sheetFunctionAliases: ReadonlyMap<string, string> = new Map([
  ["مجموع", "SUM"],
  ["متوسط", "AVERAGE"],
  ["اكبر", "MAX"],
  ["أكبر", "MAX"],
  ["اصغر", "MIN"],
  ["أصغر", "MIN"],
  ["عدد", "COUNT"],
  ["اذا", "IF"],
  ["إذا", "IF"],
  ["تقريب", "ROUND"],
  ["و", "AND"],
  ["او", "OR"],
  ["أو", "OR"],
]);

// A text, a number, a name or an operator; at the end nothing.
const tokenForm =
  /\s*(?:"([^"]*)"?|([\d.]+)|([a-z$_\u0621-\u064a][a-z\d$_.\u0621-\u064a]*)|(<>|<=|>=|[-+*/^&=<>(),;؛:%])|$)/iy;
const tokenKinds = ["s", "n", "i", "o"] as const;

/** The pieces of a formula without its "=", or "#NAME?" for a character that no formula has. */
export function tokenizeFormula(formula: string): FormulaToken[] | "#NAME?" {
  const text = normalizeSheetDigits(formula);
  const tokens: FormulaToken[] = [];
  tokenForm.lastIndex = 0;
  for (;;) {
    const found = tokenForm.exec(text);
    if (!found) return "#NAME?";
    const kind = tokenKinds.findIndex((_, group) => found[group + 1] !== undefined);
    if (kind < 0) return tokens;
    const v = found[kind + 1]!;
    const t = tokenKinds[kind]!;
    tokens.push({ t, v: t === "o" && /[;؛]/.test(v) ? "," : v });
  }
}

/** From the loosest to the tightest; within a level the left one binds first, "^" too. */
const levels: ReadonlyMap<string, number> = new Map(
  [["=", "<>", "<", ">", "<=", ">="], ["&"], ["+", "-"], ["*", "/"], ["^"]].flatMap(
    (operators, level) => operators.map((operator) => [operator, level]),
  ),
);

const mostRangeCells = 20_000;

const failure = (error: string): Formula => ({ kind: "error", error });

/** Reads what stands behind the "=". */
export function parseFormula(text: string): Formula {
  const tokens = tokenizeFormula(text);
  if (tokens === "#NAME?") return failure(tokens);
  let at = 0;

  const skip = (operator: string) => {
    const token = tokens[at];
    const isThere = token?.t === "o" && token.v === operator;
    if (isThere) at++;
    return isThere;
  };
  /** Nothing is read any more: whatever is open ends here. */
  const stop = () => {
    at = tokens.length;
    return failure("#PARSE!");
  };
  /** Worked out, and then the error is met. */
  const broken = (read: Formula): Formula => ({
    kind: "binary",
    operator: "&",
    left: read,
    right: stop(),
  });

  const expression = (lowest: number): Formula => {
    let left = unary();
    for (;;) {
      const token = tokens[at];
      const level = token?.t === "o" ? levels.get(token.v) : undefined;
      if (!token || level === undefined || level < lowest) return left;
      at++;
      left = { kind: "binary", operator: token.v, left, right: expression(level + 1) };
    }
  };

  const unary = (): Formula => {
    if (skip("-")) return { kind: "negate", of: unary() };
    if (skip("+")) return unary();
    let value = primary();
    while (skip("%")) value = { kind: "percent", of: value };
    return value;
  };

  const primary = (): Formula => {
    const token = tokens[at++];
    if (token?.t === "s") return { kind: "value", value: token.v };
    if (token?.t === "n") {
      const value = Number(token.v);
      return Number.isFinite(value) ? { kind: "value", value } : failure("#NUM!");
    }
    if (token?.t === "i") return skip("(") ? call(token.v) : named(token.v);
    if (token?.v !== "(") return stop();
    const inner = expression(0);
    return skip(")") ? inner : broken(inner);
  };

  const call = (written: string): Formula => {
    const name = sheetFunctionAliases.get(written) ?? written.toUpperCase();
    const args: Formula[] = [];
    const whole: Formula = { kind: "call", name, args };
    if (skip(")")) return whole;
    do args.push(expression(0));
    while (skip(","));
    if (skip(")")) return whole;
    // IF reads only what it chooses, and would pass by an error among the rest.
    if (name === "IF") return broken(whole);
    args.push(stop());
    return whole;
  };

  const named = (name: string): Formula => {
    const from = parseCellRef(name);
    if (from) return skip(":") ? rangeFrom(from) : { kind: "cell", place: from };
    if (/^(?:true|false)$/i.test(name))
      return { kind: "value", value: name.toLowerCase() === "true" };
    return failure("#NAME?");
  };

  const rangeFrom = (from: CellPlace): Formula => {
    const token = tokens[at++];
    if (!token) return stop();
    const to = token.t === "i" && parseCellRef(token.v);
    if (!to) return failure("#REF!");
    const box = boxOf(from, to);
    const cells = (box.c2 - box.c1 + 1) * (box.r2 - box.r1 + 1);
    return cells > mostRangeCells ? failure("#REF!") : { kind: "range", box };
  };

  const whole = expression(0);
  return at < tokens.length ? broken(whole) : whole;
}
