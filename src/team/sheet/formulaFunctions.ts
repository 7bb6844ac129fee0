import { type CellValue, parseSheetNumber } from "./cells.ts";
import { addNumbers, isSameNumber, numberText, roundDigits } from "./sheetNumbers.ts";

/** The values of a box of cells, row by row. */
export interface CellRange {
  width: number;
  cells: CellValue[];
}

export type Operand = CellValue | CellRange;

/** Ends a formula: its cell shows the code. */
export class FormulaError extends Error {}

export function fail(error: string): never {
  throw new FormulaError(error);
}

const isError = (value: CellValue): value is string =>
  typeof value === "string" && value.startsWith("#");

const isRange = (operand: Operand | undefined): operand is CellRange => typeof operand === "object";

/** Where one value is needed, a range stands for its first cell. */
export const single = (operand: Operand): CellValue =>
  isRange(operand) ? (operand.cells[0] ?? "") : operand;

export function toNumber(operand: Operand | undefined): number {
  if (operand === undefined) fail("#VALUE!");
  const value = single(operand);
  if (typeof value === "number") return value;
  if (typeof value === "boolean") return value ? 1 : 0;
  if (value === "") return 0;
  if (isError(value)) fail(value);
  return parseSheetNumber(value) ?? fail("#VALUE!");
}

export const toText = (operand: Operand): string => {
  const value = single(operand);
  return typeof value === "number" ? numberText(value) : String(value);
};

const isTrue = (value: CellValue) => Boolean(value);

/** The truth of IF's condition. */
export function isMet(condition: Operand): boolean {
  const value = single(condition);
  return isError(value) ? fail(value) : isTrue(value);
}

/** Numbers by their size; all else by its text, letter by letter. */
export function compareValues(left: Operand, operator: string, right: Operand): boolean {
  const [a, b] = [single(left), single(right)];
  const isNumeric = typeof a === "number" || typeof b === "number";
  const [x, y] = isNumeric ? [a === "" ? 0 : a, b === "" ? 0 : b] : [a, b];
  if (typeof x === "number" && typeof y === "number") return compareNumbers(x, operator, y);
  return holds(operator, compareTexts(toText(x), toText(y)));
}

/** What is no number, as the root of -8, has no order: it differs from every number and is neither more nor less. */
const compareNumbers = (a: number, operator: string, b: number) =>
  holds(operator, isSameNumber(a, b) ? 0 : a - b);

const compareTexts = (a: string, b: string) => (a === b ? 0 : a < b ? -1 : 1);

function holds(operator: string, order: number): boolean {
  switch (operator) {
    case "=":
      return order === 0;
    case "<>":
      return order !== 0;
    case "<":
      return order < 0;
    case ">":
      return order > 0;
    case "<=":
      return order <= 0;
    default:
      return order >= 0;
  }
}

/** Of ranges only what is a number; whatever else is given has to be one. */
const numbersOf = (args: Operand[]): number[] =>
  args.flatMap((arg) => {
    if (!isRange(arg)) return toNumber(arg);
    const error = arg.cells.find(isError);
    if (error !== undefined) fail(error);
    return arg.cells.filter((value) => typeof value === "number");
  });

const valuesOf = (args: Operand[]): CellValue[] =>
  args.flatMap((arg) => (isRange(arg) ? arg.cells : arg));

const sumOf = (numbers: number[]) => numbers.reduce(addNumbers, 0);

const rangeOf = (operand: Operand | undefined): CellRange =>
  isRange(operand) ? operand : fail("#ERR");

/** Tells which values meet a criterion: "5", ">=7", "<>أرز". */
function criterion(operand: Operand | undefined): (value: CellValue) => boolean {
  if (operand === undefined) fail("#VALUE!");
  const [, operator = "=", wanted = ""] = /^(<>|<=|>=|=|<|>)?(.*)$/s.exec(toText(operand)) ?? [];
  const number = parseSheetNumber(wanted);
  const text = wanted.trim();
  return (value) => {
    if (number !== null && typeof value === "number")
      return compareNumbers(value, operator, number);
    // Texts are alike or not: none is greater.
    return (toText(value).trim() === text) !== (operator === "<>");
  };
}

function lookUp([wanted, table, column, mode]: Operand[]): CellValue {
  const { width, cells } = rangeOf(table);
  const place = toNumber(column);
  const takesNearest = mode !== undefined && toNumber(mode) === 0;
  const value = single(wanted!);
  const text = toText(value).trim();
  const heads = cells.filter((_, index) => index % width === 0);
  let row = heads.findIndex(
    (head) =>
      toText(head).trim() === text ||
      (typeof head === "number" && typeof value === "number" && isSameNumber(head, value)),
  );
  if (row < 0 && takesNearest && typeof value === "number") {
    let nearest = -Infinity;
    heads.forEach((head, index) => {
      if (typeof head !== "number" || head > value || head <= nearest) return;
      nearest = head;
      row = index;
    });
  }
  if (row < 0) fail("#N/A");
  if (!Number.isInteger(place) || place < 1 || place > width) fail("#REF!");
  return cells[row * width + place - 1]!;
}

function sumIf([range, condition, sumRange]: Operand[]): number {
  const { width, cells } = rangeOf(range);
  const isWanted = criterion(condition);
  const sums = isRange(sumRange) ? sumRange : { width, cells };
  const found = cells.map((value, index) => {
    const column = index % width;
    if (column >= sums.width || !isWanted(value)) return 0;
    const sum = sums.cells[Math.floor(index / width) * sums.width + column];
    return typeof sum === "number" ? sum : 0;
  });
  return sumOf(found);
}

/** All but IF, which works out only what it chooses. A map: `constructor` is no function. */
export const formulaFunctions: ReadonlyMap<string, (args: Operand[]) => CellValue> = new Map<
  string,
  (args: Operand[]) => CellValue
>([
  ["SUM", (args) => sumOf(numbersOf(args))],
  [
    "AVERAGE",
    (args) => {
      const numbers = numbersOf(args);
      return numbers.length > 0 ? sumOf(numbers) / numbers.length : fail("#DIV/0!");
    },
  ],
  ["MIN", (args) => extreme(numbersOf(args), Math.min)],
  ["MAX", (args) => extreme(numbersOf(args), Math.max)],
  ["COUNT", (args) => valuesOf(args).filter((value) => typeof value === "number").length],
  ["COUNTA", (args) => valuesOf(args).filter((value) => value !== "").length],
  ["ABS", ([number]) => Math.abs(toNumber(number))],
  ["ROUND", ([number, digits = 0]) => roundDigits(toNumber(number), toNumber(digits))],
  ["AND", (args) => valuesOf(args).every(isTrue)],
  ["OR", (args) => valuesOf(args).some(isTrue)],
  ["NOT", ([value = false]) => !isTrue(single(value))],
  ["CONCAT", (args) => valuesOf(args).map(toText).join("")],
  ["SUMIF", sumIf],
  ["COUNTIF", ([range, condition]) => valuesOf([range!]).filter(criterion(condition)).length],
  ["VLOOKUP", lookUp],
]);

const extreme = (numbers: number[], choose: (a: number, b: number) => number) =>
  numbers.length > 0 ? numbers.reduce((found, number) => choose(found, number)) : 0;
