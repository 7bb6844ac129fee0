import { expect, test } from "vitest";

import { setBaseCurrency } from "./currencies.ts";
import { refilledPrice, salePriceIn } from "./salePrices.ts";

test("500 pounds never become 500 dollars", () => {
  setBaseCurrency("EGP");
  expect([salePriceIn({ sp: 500 }, "EGP"), salePriceIn({ sp: 500 }, "USD")]).toEqual([
    500,
    undefined,
  ]);
  expect(refilledPrice("500", 500, "USD")).toBe("");
  expect(["USD", "EGP"].map((cur) => refilledPrice("450", 500, cur))).toEqual(["450", "450"]);
  expect(refilledPrice("", 500, "EGP")).toBe("500");
  expect(refilledPrice("", undefined, "EGP")).toBe("");
});
