/*
 * Feeds the reader broken and outdated records and checks that a complete record in the current
 * form comes out.
 */
import { expect, test } from "vitest";

import { defaultDailyTools } from "../../core/records/dailyTools.ts";
import { normalizeDailyTools } from "./normalizeDailyTools.ts";

// The last case has known fields of the wrong type: each falls back to its own default instead of
// spoiling the whole record.
test.each([null, "نص", [], { ct: {}, tk: "x", wk: ["x"], cv: 5, pj: null }])(
  "%j becomes an empty record",
  (stored) => expect(normalizeDailyTools(stored)).toEqual(defaultDailyTools),
);

test("a record of an earlier version keeps everything, in today's form", () => {
  const tools = normalizeDailyTools({
    ct: [{ id: "ct-1", t: "فكرة", x: 1 }],
    ar: [
      { id: "a-1", t: "مقال أول", site: "موقعنا", st: "جاهز" },
      { id: "a-2", t: "مقال تاني", site: "موقعنا" },
    ],
    nw: [0, "كتير", 7].map((imp, i) => ({ id: `nw-${i}`, imp })),
    pj: [{ id: 7, pr: 140, ts: [{ id: "t", pr: -3, dn: 1 }, {}] }],
    tk: [null, { t: "من غير رقم" }, { id: 12, t: "الكهربا", d: "2026-03-05", ap: 1, dn: "5" }],
    pw: [{ id: "pw-1", tg: "150", h: [null, { p: "90" }] }],
    fl: [{ id: "fl-1" }],
  });
  expect(tools.ar).toEqual([]);
  // Articles follow the content that was there already. A missing status becomes the default one.
  expect(tools.ct).toMatchObject([
    { id: "ct-1", k: "منشور", st: "فكرة" },
    { id: "a-1", k: "مقال", pf: "موقعنا", st: "مجدول" },
    { id: "a-2", k: "مقال", pf: "موقعنا", st: "فكرة" },
  ]);
  expect(tools.ct[0]).not.toHaveProperty("x");
  // 0 and a word both read as 0, which means the default 2; 7 is cut to 3.
  expect(tools.nw.map(({ imp }) => imp)).toEqual([2, 2, 3]);
  expect(tools.pj).toMatchObject([{ id: "7", cur: "EGP", pr: 100, ts: [{ pr: 0, dn: true }] }]);
  expect(tools.tk).toEqual([{ id: "12", t: "الكهربا", d: "2026-03-05", tm: "", ap: true, dn: 5 }]);
  // Readings carry no id, so only the null goes; the price "90" becomes a number.
  expect(tools.pw).toMatchObject([{ cur: "EGP", tg: 150, h: [{ d: "", p: 90, sh: 0 }] }]);
  expect(tools.fl[0]?.k).toBe("p");
  // What was read once is read the same again.
  expect(normalizeDailyTools(JSON.parse(JSON.stringify(tools)))).toEqual(tools);
});
