import { expect, test } from "vitest";

import { hasOffice, openInOffice } from "../../../test/officeProgram.ts";
import type { Worksheet } from "../../core/records/worksheet.ts";
import { cellKey, formatCellValue } from "./cells.ts";
import { sheetEvaluator } from "./sheetEvaluator.ts";

const sheetOf = (cells: Record<string, string>): Worksheet => ({
  id: "sh-1",
  name: "",
  rows: 30,
  cols: 8,
  cells: Object.fromEntries(Object.entries(cells).map(([key, v]) => [key, { v }])),
});

const goods = [
  ["5", "أرز", "10.5"],
  ["7", "سكر", "20.25"],
  ["", "زيت", "30"],
  ["10", "أرز", "0.1"],
  ["15", "شاي", "0.2"],
];
const goodsCells = Object.fromEntries(
  goods.flatMap((row, r) => row.map((text, c) => [cellKey({ c, r }), text])),
);

/** The value of a formula beside the table of goods. */
const valueOf = (formula: string) =>
  sheetEvaluator(sheetOf({ ...goodsCells, Z1: `=${formula}` }))("Z1");

/** These have the same value in other spreadsheet programs. */
const common: [formula: string, value: string | number | boolean][] = [
  ["1+2*3", 7],
  ["(1+2)*3", 9],
  ["2^3^2", 64],
  ["-2^2", 4],
  ["-5%", -0.05],
  ["2+3%", 2.03],
  ["50%%", 0.005],
  ["SUM(A1:A5,100)", 137],
  ["SUM(A1:A5,TRUE)", 38],
  ["sum($A$1:a5)", 37],
  ["AVERAGE(A1:A5)", 9.25],
  ["AVERAGE(B1:B5)", "#DIV/0!"],
  ["MIN(B1:B5)", 0],
  ["MAX(C5:A1)", 30],
  ["COUNT(A1:B5)", 4],
  ["COUNTA(A1:B5)", 9],
  ["ROUND(1.005,2)", 1.01],
  ["ROUND(5.015,2)", 5.02],
  ["ROUND(1250,-2)", 1300],
  ["608.57+350.58=959.15", true],
  ["0.1+0.2=0.3", true],
  ["608.57+350.58-959.15=0", true],
  ["SUM(608.57,350.58,-959.15)=0", true],
  ['(608.57+350.58)&" ج"', "959.15 ج"],
  ["1/3=0.33333333333333", false],
  ['SUMIF(B1:B5,"أرز",C1:C5)', 10.6],
  ['SUMIF(A1:A5,">=7",C1:C5)', 20.55],
  ['SUMIF(B1:B5,"<>أرز",C1:C5)', 50.45],
  ['COUNTIF(A1:A5,"<>5")', 4],
  ['COUNTIF(A1:A5,"")', 1],
  ["COUNTIF(C1:C5,C4+C5-C4)", 1],
  ['VLOOKUP("أرز",B1:C5,2,FALSE)', 10.5],
  ["VLOOKUP(7,A1:B5,2,FALSE)", "سكر"],
  ['VLOOKUP("بن",B1:C5,2,FALSE)', "#N/A"],
  ['IF(1>0,"x",1/0)', "x"],
  ["IF(1>2,1)", false],
  ["IF(1/0,1,2)", "#DIV/0!"],
  ["A3+1", 1],
  ['"5"+1', 6],
  ['"abc"+1', "#VALUE!"],
  ["1/0", "#DIV/0!"],
  ["1&2", "12"],
  ["AND(A1>1,B1<>B2)", true],
  ["OR(A1>5,NOT(TRUE))", false],
  ["ABS(A1-A2)", 2],
];

test.each(common)("%s is %j", (formula, value) => expect(valueOf(formula)).toBe(value));

test.each<[formula: string, value: string | number | boolean]>([
  ["ROUND(-2.5,0)", -2],
  ["VLOOKUP(8,A1:B5,2,FALSE)", "سكر"],
  ["VLOOKUP(8,A1:B5,2)", "#N/A"],
  ["VLOOKUP(8,A1:B5,2,TRUE)", "#N/A"],
  ['VLOOKUP(8,A1:B5,2,"x")', "#VALUE!"],
  ['VLOOKUP("أرز",B1:C5,3)', "#REF!"],
  ["VLOOKUP(1,5,1)", "#ERR"],
  ["(".repeat(20_000), "#ERR"],
  ["AVERAGE(A1,A3)", 2.5],
  ["SUM(A1,B1)", "#VALUE!"],
  ["A3", ""],
  ["A3=0", true],
  ['"5"=5', true],
  ['IF("abc",1,2)', 1],
  ['IF("",1,2)', 2],
  ["TRUE&1", "true1"],
  ['"أ"<"ب"', true],
  ['+"abc"', "abc"],
  ['COUNTIF(B1:B5,">أرز")', 2],
  ["CONCAT(A1:B2)", "5أرز7سكر"],
  // Arabic names, digits and signs
  ["مجموع(A١:A٥)", 37],
  ["SUM(A1;A2؛A4)", 22],
  ["إذا(A1>١٫٥;٢*٣;0)", 6],
  ["SUM(١٬٠٠٠)", 1],
  // The first error that is met
  ["", "#PARSE!"],
  ["1 2", "#PARSE!"],
  ["1/0 2", "#DIV/0!"],
  ["SUM(1", "#PARSE!"],
  ["AVERAGE(B1:B2", "#PARSE!"],
  ["(1/0", "#DIV/0!"],
  ["A1:", "#PARSE!"],
  ["IF(A1,)", "#PARSE!"],
  ["IF(1,2,1+)", "#PARSE!"],
  ["IF(1,2,FOO(1/0))", 2],
  ["IF(1,1/0,1+)", "#DIV/0!"],
  ["A1:5", "#REF!"],
  ["A:A", "#NAME?"],
  ["FOO(1)", "#NAME?"],
  ["FOO(1/0)", "#DIV/0!"],
  ["constructor(1)", "#NAME?"],
  ["1،2", "#NAME?"],
  ["1.2.3", "#NUM!"],
  ["10^400", "#NUM!"],
  ["(-8)^(1/3)", "#NUM!"],
  ["(-8)^(1/3)=1", false],
  ["(-8)^(1/3)<=1", false],
  ["(-8)^(1/3)<>1", true],
  ['"abc"/0', "#DIV/0!"],
  ["SUM(A1:T1000)", 98.05],
  ["SUM(A1:U1000)", "#REF!"],
])("%s is %j here", (formula, value) => expect(valueOf(formula)).toBe(value));

test("formulas that need each other tell so, whichever is asked first", () => {
  const circle = sheetEvaluator(sheetOf({ A1: "=B1", B1: "=A1", C1: "=SUM(A1:B1)" }));
  expect(["A1", "B1", "C1"].map(circle)).toEqual(["#CYCLE!", "#CYCLE!", "#CYCLE!"]);
  const counted = sheetEvaluator(sheetOf({ A1: "=COUNT(B1)", B1: "=A1" }));
  expect(["A1", "B1"].map(counted)).toEqual([0, "#CYCLE!"]);
});

test("a column in which every cell adds 1 to the one below is worked out from its top", () => {
  const cells = Object.fromEntries(
    Array.from({ length: 499 }, (_, row) => [`A${row + 1}`, `=A${row + 2}+1`]),
  );
  expect(sheetEvaluator(sheetOf({ ...cells, A500: "1" }))("A1")).toBe(500);
});

test.each<[typed: string, value: string | number]>([
  ["1,234", 1234],
  ["1,23", "1,23"],
  ["١٬٢٣٤٫٥", 1234.5],
  ["1 000", 1000],
  ["-5", -5],
  ["+5", "+5"],
  ["12%", "12%"],
  ["1e3", "1e3"],
  ["  =1+1", 2],
  [" أحمد ", " أحمد "],
  ["01012345678", "01012345678"],
  ["٠١٠ ١٢٣٤ ٥٦٧٨", "٠١٠ ١٢٣٤ ٥٦٧٨"],
  ["007", 7],
  ["29005731906247", 29005731906247],
  ["6221234567890123", "6221234567890123"],
])("what is typed as %j has the value %j", (typed, value) => {
  const lookUp = sheetEvaluator(sheetOf({ A1: typed, B1: "=A1+1" }));
  expect(lookUp("A1")).toBe(value);
});

test.each<[value: number | boolean, format: "m" | "n" | "p" | undefined, shown: string]>([
  [1234.5, "m", "1,234.50"],
  [-3, "m", "-3.00"],
  [-0.001, "m", "0.00"],
  [5.015, "m", "5.02"],
  [1234.567, "n", "1,234.57"],
  [-0.001, "n", "0"],
  [0.125, "p", "12.5%"],
  [0.00285, "p", "0.29%"],
  [0.1 + 0.2, undefined, "0.3"],
  [2 / 3, undefined, "0.66666667"],
  [29005731906247, undefined, "29005731906247"],
  [true, "m", "TRUE"],
])("%j as %j shows %s", (value, format, shown) =>
  expect(formatCellValue(value, format)).toBe(shown),
);

/** The same numbers at every run. */
function countedRandom(seed: number): (below: number) => number {
  let state = seed;
  return (below) => {
    state = (state * 48_271) % 2_147_483_647;
    return state % below;
  };
}

/** What a shopkeeper may write about prices and quantities. */
function randomFormula(random: (below: number) => number): string {
  const price = () => String((random(200_000) + 1) / 100);
  const cell = () => ["A1", "A2", "C1", "C2", "C4", "C5"][random(6)]!;
  const amount = (depth: number): string => {
    const inner = () => amount(depth - 1);
    if (depth === 0) return random(3) > 0 ? price() : cell();
    const forms = [
      () => `${inner()}+${inner()}`,
      () => `${inner()}-${inner()}`,
      () => `(${inner()}-${inner()})*${random(30) + 1}`,
      () => `(${inner()}+${inner()})*${random(30) + 1}%`,
      () => `${inner()}/${random(9) + 1}`,
      () => `SUM(${inner()},A1:C5,-${price()})`,
      () => `ROUND(ABS(${inner()}),${random(3)})`,
      () => `MAX(${inner()},${inner()})`,
      () => `IF(${inner()}>=${inner()},${inner()},${inner()})`,
    ];
    return forms[random(forms.length)]!();
  };
  const [a, b, c] = [price(), price(), price()];
  const sum = ((Number(a) * 100 + Number(b) * 100) / 100).toFixed(2);
  const whole = [
    () => amount(2),
    () => amount(3),
    () => `${a}+${b}=${sum}`,
    () => `${a}+${b}-${sum}`,
    () => `IF(${a}+${b}-${c}>${sum}-${c},1,2)`,
    () => `ROUND(${a}*${random(100)}%,2)`,
    () => `COUNTIF(C1:C5,"<="&${a}+${b})`,
  ];
  return whole[random(whole.length)]!();
}

test.skipIf(!hasOffice)(
  "a spreadsheet program finds the same values",
  () => {
    const random = countedRandom(20_260_311);
    const formulas = [
      ...common.map(([formula]) => formula),
      ...Array.from({ length: 400 }, () => randomFormula(random)),
    ];
    const found = inOffice(formulas);
    const differing = formulas.flatMap((formula, index) => {
      const ours = valueOf(formula);
      const theirs = found[index]!;
      const isSame =
        typeof ours === "string"
          ? ours === theirs
          : Math.abs(Number(ours) - Number(theirs)) <= 1e-13 * Math.abs(Number(ours));
      return isSame ? [] : [{ formula, ours, theirs }];
    });
    expect(differing).toEqual([]);
  },
  300_000,
);

/** Their values, below the table of goods. */
function inOffice(formulas: string[]): string[] {
  const table = goods.map((row) => row.join(","));
  const lines = formulas.map((formula) => `"=${formula.replaceAll('"', '""')}"`);
  const [found] = openInOffice(
    { "formulas.csv": [...table, ...lines].join("\n") },
    { runsFormulas: true },
  );
  return found!.slice(goods.length).map((line) => line.replace(/,*$/, "").replaceAll('"', ""));
}
