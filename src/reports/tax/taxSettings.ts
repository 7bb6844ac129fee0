import type { StoredRecord } from "../../core/records/stored.ts";
import { typedAmount } from "../../core/values/numbers.ts";
import { isUnclearNumber } from "../../kit/unclearNumber.ts";

/** What the user typed about taxes: every rate and amount is kept as its text. */
export interface TaxSettings {
  /** Individual or company. */
  ent: "ind" | "co";
  /** A company's rate on its profit. */
  pr: string;
  /** Brackets of an individual: upper bound and rate, the lowest first. */
  br: readonly TaxBracket[];
  /** Payroll tax. */
  pay: string;
  /** Withholding: category and rate. */
  wh: readonly { n: string; r: string }[];
  /** Real-estate tax, and what is taken off its base first. */
  re: string;
  mt: string;
  /** Social insurance: the employee's part, the employer's, and a figure that is only kept. */
  sie: string;
  sic: string;
  sim: string;
  /** Other expenses of the year. */
  oth: string;
}

export interface TaxBracket {
  u: string;
  r: string;
}

const bracket = (r: string, u = ""): TaxBracket => ({ u, r });

// Only these two bounds are known here: the others are the user's to type.
const defaultTaxBrackets: readonly TaxBracket[] = [
  bracket("0", "40000"),
  bracket("10"),
  bracket("15"),
  bracket("20"),
  bracket("22.5"),
  bracket("25"),
  bracket("27.5", "1200000"),
];

export const defaultTaxSettings: TaxSettings = {
  ent: "ind",
  pr: "22.5",
  br: defaultTaxBrackets,
  pay: "",
  wh: ["خدمات", "توريدات", "أتعاب مهنية"].map((n) => ({ n, r: "" })),
  re: "10",
  mt: "",
  sie: "",
  sic: "",
  sim: "",
  oth: "",
};

/** The stored record over the defaults. It may come from a backup: what isn't of its kind counts as absent. */
export function taxSettings({ tx }: { tx?: StoredRecord | undefined }): TaxSettings {
  const text = (field: keyof TaxSettings) => {
    const value = tx?.[field];
    return typeof value === "string" ? value : (defaultTaxSettings[field] as string);
  };
  const list = <Row extends object>(value: unknown, fields: readonly (keyof Row)[]): Row[] =>
    (Array.isArray(value) ? value : [])
      .filter((row): row is Row => typeof row === "object" && row !== null)
      .map(
        (row) =>
          Object.fromEntries(
            fields.map((field) => [field, typeof row[field] === "string" ? row[field] : ""]),
          ) as Row,
      );
  const br = list<TaxBracket>(tx?.["br"], ["u", "r"]);
  const wh = list<{ n: string; r: string }>(tx?.["wh"], ["n", "r"]);
  return {
    ent: tx?.["ent"] === "co" ? "co" : "ind",
    pr: text("pr"),
    br: br.length > 0 ? br : defaultTaxSettings.br,
    pay: text("pay"),
    wh: wh.length > 0 ? wh : defaultTaxSettings.wh,
    re: text("re"),
    mt: text("mt"),
    sie: text("sie"),
    sic: text("sic"),
    sim: text("sim"),
    oth: text("oth"),
  };
}

const withoutSign = (text: string) => text.replace(/[%٪]/g, "").trim();

/** A typed rate or amount; an unclear one ("1O0") counts as not typed. */
export const typedFigure = (text: string) => typedAmount(withoutSign(text));

export const isRateTyped = (text: string) =>
  withoutSign(text) !== "" && !isUnclearNumber(withoutSign(text));

/** A rate as it is shown: never 0 % for one that nobody typed. */
export const rateText = (text: string) =>
  isRateTyped(text) ? `${withoutSign(text)}%` : "غير مكتوبة";
