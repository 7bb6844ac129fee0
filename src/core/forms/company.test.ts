import { expect, test } from "vitest";

import { companyLine, setSettingsCompany } from "./company.ts";

const nothing = { name: "", phone: "", addr: "", tax: "", note: "" };

test.each([
  { company: {}, line: "" },
  { company: { tax: "123" }, line: "رقم ضريبي/سجل: 123" },
  { company: { name: "النور", addr: "طنطا", note: "شكرا" }, line: "النور — طنطا" },
])("the line of a business on printouts: $line", ({ company, line }) => {
  setSettingsCompany({ ...nothing, ...company });
  expect(companyLine()).toBe(line);
});
