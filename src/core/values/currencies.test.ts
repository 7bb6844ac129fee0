import { afterEach, beforeEach, describe, expect, test } from "vitest";

import {
  applyCustomCurrencies,
  baseCurrency,
  convertCurrency,
  convertOrSame,
  currencyNames,
  currencyOptions,
  currencySymbols,
  latestRateRow,
  setBaseCurrency,
  toBaseCurrency,
} from "./currencies.ts";

afterEach(() => {
  applyCustomCurrencies({});
  setBaseCurrency("USD");
});

const builtin = ["دولار $", "جنيه", "دينار كويتي"];
const labels = () => currencyOptions.map(({ label }) => label);

test("the user's currencies come behind the built-in ones and go again", () => {
  applyCustomCurrencies({ SAR: { n: "ريال", s: "ر.س" }, AED: {} });
  expect(labels()).toEqual([...builtin, "ريال ر.س", "AED"]);
  expect([currencyNames.SAR, currencySymbols.SAR]).toEqual(["ريال", "ر.س"]);
  setBaseCurrency("SAR");
  expect(baseCurrency).toBe("SAR");

  applyCustomCurrencies(undefined);
  setBaseCurrency("SAR");
  expect(labels()).toEqual(builtin);
  expect([currencyNames.SAR, currencySymbols.SAR, baseCurrency]).toEqual([
    undefined,
    undefined,
    "EGP",
  ]);
});

test("a built-in currency is renamed in its place", () => {
  applyCustomCurrencies({ USD: { n: "دولار أمريكي" } });
  expect(labels()).toEqual(["دولار أمريكي", ...builtin.slice(1)]);
  expect(currencySymbols.USD).toBe("USD");
  applyCustomCurrencies({});
  expect([labels()[0], currencyNames.USD, currencySymbols.USD]).toEqual(["دولار $", "دولار", "$"]);
});

const rate = { d: "1/1/2026", EGP: 50, KWD: 0.31, x: { AED: 3.5 } };

describe("rates", () => {
  const empty = { d: "2/1/2026", EGP: 0, KWD: 0, x: {} };
  test.each([
    { name: "the last that holds one", rates: [rate, empty], found: rate },
    {
      name: "one of another currency",
      rates: [empty, { ...empty, x: { AED: 3 } }],
      found: { ...empty, x: { AED: 3 } },
    },
    { name: "none", rates: [empty], found: null },
  ])("$name", ({ rates, found }) => {
    expect(latestRateRow(rates)).toEqual(found);
  });
});

test.each([
  [100, "USD", "EGP", 5000],
  [5000, "EGP", "USD", 100],
  [7, "AED", "EGP", 100],
  [100, "USD", "USD", 100],
  [100, "SAR", "USD", null],
])("%d %s in %s are %s", (amount, from, to, converted) => {
  expect(convertCurrency(amount, from, to, rate)).toBe(converted);
});

test("an amount in its own currency needs no rate", () => {
  expect(convertOrSame(7, "SAR", "SAR", null)).toBe(7);
  expect(convertOrSame(7, "SAR", "EGP", null)).toBeNull();
});

describe("in the base currency", () => {
  beforeEach(() => setBaseCurrency("EGP"));
  test.each([
    [100, "USD", 5000],
    [31, "KWD", 5000],
    [100, "SAR", null],
  ])("%d %s are %s", (amount, code, converted) => {
    expect(toBaseCurrency(amount, code, rate)).toBe(converted);
  });
  test("dollars need no rate", () => {
    setBaseCurrency("USD");
    expect([toBaseCurrency(100, "USD", null), toBaseCurrency(100, "EGP", null)]).toEqual([
      100,
      null,
    ]);
  });
});
