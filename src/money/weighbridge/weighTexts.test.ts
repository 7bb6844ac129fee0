import { expect, test } from "vitest";

import { item } from "../../../test/builders.ts";
import type { WeighTicket } from "../../core/records/money.ts";
import { plateParts, stockQuantity, unitOfItem } from "./weighTexts.ts";

const ticket = (fields: Partial<WeighTicket>) => fields as WeighTicket;

test.each([
  ["t", 850, "0.85 طن"],
  ["t", 1234.5, "1.235 طن"],
  ["t", 16_700_000, "16,700 طن"],
  ["kg", 250.25, "250.25 كجم"],
] as const)("in %s a net of %s is %s", (unit, net, text) => {
  expect(Object.values(stockQuantity(ticket({ unit, net }))).join(" ")).toBe(text);
});

test("goods stay in the unit in which the stock holds them", () => {
  const tickets = [
    ticket({ iid: "i-1", unit: "t" }),
    ticket({ iid: "i-1", unit: "kg" }),
    ticket({ iid: "i-2", unit: "t" }),
    ticket({ item: "شعير", unit: "kg" }), // new, and still on its lorry
  ];
  const unitOf = (unit: string) => unitOfItem(item({ unit }), tickets);
  expect(["كيلو", "كيلو جرام", "كجم", "كج", "KG", "Kg."].map(unitOf)).toEqual(Array(6).fill("kg"));
  expect([" طن", "Ton", "tons"].map(unitOf)).toEqual(["t", "t", "t"]);
  const others = ["كيس", "كيلومتر", "كجم/كرتونة", "50 كجم", "طنجرة", "tonic"];
  expect(others.map((unit) => unitOfItem(item({ unit }), []))).toEqual(Array(6).fill(undefined));
  expect(["", "شوال"].map(unitOf)).toEqual(["kg", "kg"]);
  expect(unitOfItem({ id: "", name: "شعير ", unit: "" }, tickets)).toBe("kg");
});

test.each([
  ["ن ك أ 1234", ["ن ك أ", "1234"]],
  ["س ج٩٠٢١", ["س ج", "٩٠٢١"]],
  ["1234", ["1234"]],
  ["نقل 5 قديم", ["نقل 5 قديم"]],
])("the plate %s is drawn in its parts", (vehicle, parts) => {
  expect(plateParts(vehicle)).toEqual(parts);
});
