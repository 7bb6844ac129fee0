import type { SheetCell, Worksheet } from "../../core/records/worksheet.ts";
import { remember } from "../../core/values/remember.ts";
import {
  type CellBox,
  cellKey,
  type CellPlace,
  type CellValue,
  parseCellRef,
  typedCellValue,
} from "./cells.ts";
import {
  type CellRange,
  compareValues,
  fail,
  FormulaError,
  formulaFunctions,
  isMet,
  type Operand,
  single,
  toNumber,
  toText,
} from "./formulaFunctions.ts";
import { type Formula, parseFormula } from "./parseFormula.ts";
import { addNumbers } from "./sheetNumbers.ts";

/** What was typed into a cell: read once, however often the sheet around it changes. */
const readCell = remember(({ v = "" }: SheetCell): Formula => {
  const text = v.trim();
  if (!text.startsWith("=")) return { kind: "value", value: typedCellValue(v) };
  try {
    return parseFormula(text.slice(1));
  } catch {
    return { kind: "error", error: "#ERR" }; // thousands of brackets go deeper than the device can follow
  }
});

/**
 * Tells the value of every cell of this sheet, by "C14". A value is worked out when it is first asked for; a changed
 * sheet needs a new evaluator.
 */
export function sheetEvaluator({ cells }: Worksheet): (reference: string) => CellValue {
  const known = new Map<number, CellValue>();
  const underWay = new Set<number>();

  // A chain of formulas runs through these two and one of the operators: every further function shortens it.
  function valueAt(place: CellPlace): CellValue {
    const id = place.c * 10_000 + place.r;
    const found = known.get(id);
    if (found !== undefined) return found;
    const cell = cells[cellKey(place)];
    const formula = cell && readCell(cell);
    if (!formula) return keep(id, "");
    if (formula.kind === "value") return keep(id, formula.value);
    if (underWay.has(id)) return "#CYCLE!";
    underWay.add(id);
    let value: CellValue;
    try {
      value = single(work(formula));
      if (typeof value === "number" && !Number.isFinite(value)) value = "#NUM!";
    } catch (error) {
      value = error instanceof FormulaError ? error.message : "#ERR";
    }
    underWay.delete(id);
    return keep(id, value);
  }

  function keep(id: number, value: CellValue): CellValue {
    known.set(id, value);
    return value;
  }

  function work(formula: Formula): Operand {
    switch (formula.kind) {
      case "value":
        return formula.value;
      case "error":
        return fail(formula.error);
      case "cell":
        return valueAt(formula.place);
      case "range":
        return rangeIn(formula.box);
      case "negate":
        return -toNumber(work(formula.of));
      case "percent":
        return toNumber(work(formula.of)) / 100;
      case "call":
        return call(formula.name, formula.args);
      case "binary":
        return operate(formula.operator, work(formula.left), formula.right);
    }
  }

  function operate(operator: string, left: Operand, rightFormula: Formula): CellValue {
    switch (operator) {
      case "+":
        return addNumbers(toNumber(left), toNumber(work(rightFormula)));
      case "-":
        return addNumbers(toNumber(left), -toNumber(work(rightFormula)));
      case "^":
        return toNumber(left) ** toNumber(work(rightFormula));
      case "*": {
        const right = toNumber(work(rightFormula));
        return toNumber(left) * right;
      }
      case "/": {
        const right = toNumber(work(rightFormula));
        return right === 0 ? fail("#DIV/0!") : toNumber(left) / right;
      }
      case "&":
        return toText(left) + toText(work(rightFormula));
      default:
        return compareValues(left, operator, work(rightFormula));
    }
  }

  function call(name: string, args: Formula[]): Operand {
    if (name === "IF") return choose(args);
    const values = args.map(work);
    const run = formulaFunctions.get(name) ?? fail("#NAME?");
    return run(values);
  }

  function choose([condition, then, otherwise]: Formula[]): CellValue {
    const isChosen = condition ? isMet(work(condition)) : fail("#VALUE!");
    const chosen = isChosen ? then : otherwise;
    return chosen ? single(work(chosen)) : isChosen;
  }

  function rangeIn({ c1, r1, c2, r2 }: CellBox): CellRange {
    const values: CellValue[] = [];
    for (let r = r1; r <= r2; r++) for (let c = c1; c <= c2; c++) values.push(valueAt({ c, r }));
    return { width: c2 - c1 + 1, cells: values };
  }

  return (reference) => {
    const place = parseCellRef(reference);
    return place ? valueAt(place) : "";
  };
}
