import { expect, test } from "vitest";

import type { Party } from "../../core/records/party.ts";
import {
  changedDetails,
  cleanSwiftCode,
  isSwiftCode,
  readDetails,
  withBlock,
} from "./partyDetails.ts";

const party: Party = { id: "c-1", name: "أحمد", cur: "EGP", e: [] };

test("what another screen stored meanwhile stays, also a block", () => {
  const opened = readDetails(party);
  const meanwhile: Party = { ...party, ph: "0100", blk: true, trust: "r" };
  const saved = changedDetails(meanwhile, opened, { ...opened, name: " أحمد سمير ", biz: "بقالة" });
  expect(saved).toMatchObject({
    name: "أحمد سمير",
    biz: "بقالة",
    ph: "0100",
    blk: true,
    trust: "r",
  });
  const emptied = changedDetails(meanwhile, readDetails(meanwhile), {
    ...readDetails(meanwhile),
    ph: "",
  });
  expect(emptied.ph).toBe("");
});

test("a block puts the account on the red list, and lifting it leaves it there", () => {
  const blocked = withBlock({ ...party, ph: "0100" }, true, "5/03");
  expect(blocked).toMatchObject({ blk: true, trust: "r", wdt: "5/03", ph: "0100" });
  expect(withBlock({ ...party, blk: true, trust: "r", wdt: "1/01" }, false, "5/03")).toMatchObject({
    blk: false,
    trust: "r",
    wdt: "1/01",
  });
});

test.each([
  ["nbeg eg cx", "NBEGEGCX", true],
  ["NBEGEGCX001", "NBEGEGCX001", true],
  ["NBEGEGCX0", "NBEGEGCX0", false],
  ["N1EGEGCX", "N1EGEGCX", false],
])("SWIFT code %s", (typed, kept, isFine) => {
  expect(cleanSwiftCode(typed)).toBe(kept);
  expect(isSwiftCode(kept)).toBe(isFine);
});
