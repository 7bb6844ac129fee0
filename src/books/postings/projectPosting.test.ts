import { expect, test } from "vitest";

import {
  after,
  books,
  cashBox,
  cashEntry,
  countingIds,
  entry,
  moment,
  party,
} from "../../../test/builders.ts";
import { defaultSettings, type Project } from "../../core/records/settings.ts";
import {
  linkCandidates,
  linkedLine,
  newProject,
  projectTotals,
  projectWarnings,
} from "../../trade/projects/projects.ts";
import { spendOnProject } from "./projectPosting.ts";

const project = newProject({ name: "عمارة", cur: "EGP", budget: 100_000 }, "5/3", countingIds());
const supplier = party({ id: "c-2", name: "النور", k: "s", e: [entry({ id: "e-5", cr: 4000 })] });
const shop = books({
  slot1: [supplier],
  cash: [cashBox(), cashBox({ id: "k-2", cur: "USD" })],
  settings: { ...defaultSettings, prj: [project] },
});
const linesOf = ({ cash, slot1 }: typeof shop) => ({ cash, parties: slot1 });
const spend = {
  projectId: project.id,
  itemId: project.items[2]!.id,
  boxId: "k-1",
  amount: 2500,
  note: " أول نقلة ",
};

test("an expense leaves the box and counts in its item, until its line is deleted", () => {
  const now = after(shop, spendOnProject(shop, spend, moment()));
  const [spent] = now.settings.prj!;
  expect(now.cash[0]?.e.at(-1)).toMatchObject({ t: "مشروع عمارة - نقل: أول نقلة", out: 2500 });
  expect(projectTotals(spent!, linesOf(now))).toEqual({
    alloc: 0,
    spent: 2500,
    left: 97_500,
    free: 100_000,
  });
  expect(linkCandidates(spent!, [spent!], linesOf(now), "").map(({ amount }) => amount)).toEqual([
    4000,
  ]);
  const emptied = { ...now, cash: [cashBox()] };
  expect(projectTotals(spent!, linesOf(emptied)).spent).toBe(0);
});

test.each([
  { why: "a box in another currency", event: { ...spend, boxId: "k-2" }, says: "بعملة تانية" },
  { why: "a box that is gone", event: { ...spend, boxId: "k-9" }, says: "مش موجودة" },
  { why: "an amount that rounds to 0", event: { ...spend, amount: 0.001 }, says: "واكتب المبلغ" },
])("$why refuses the whole expense", ({ event, says }) => {
  const posting = spendOnProject(shop, event, moment());
  expect(!posting.ok && posting.reason).toContain(says);
});

test("of many lines the last forty of the books are offered, suppliers first, the newest on top", () => {
  const e = Array.from({ length: 60 }, (_, i) => cashEntry({ id: `x-${i}`, out: i + 1 }));
  const lines = { cash: [cashBox({ e })], parties: [supplier] };
  const amounts = linkCandidates(project, [project], lines, "").map(({ amount }) => amount);
  expect([amounts.length, amounts[0], amounts[1], amounts.at(-1)]).toEqual([40, 4000, 60, 22]);
  expect(linkCandidates(project, [project], lines, "النُور")).toHaveLength(1);
});

test("a line of last year tells its year, offered and linked", () => {
  const id = `e-${Date.UTC(2026, 3, 19).toString(36)}aaaa`;
  const lines = { cash: [cashBox({ e: [cashEntry({ id, d: "19/4", out: 5 })] })], parties: [] };
  const january = new Date(2027, 0, 5);
  expect(linkCandidates(project, [project], lines, "", january)[0]?.place).toMatch(/ 19\/4\/2026$/);
  const link = { id: "l-1", k: "c", ref: "k-1", eid: id } as const;
  expect(linkedLine(link, lines, january)?.date).toBe("19/4/2026");
});

test("a passed delivery, a late task and an idle one are told", () => {
  const now = new Date(2026, 2, 10);
  const task = { id: "pt-1", t: "سباكة", own: "جمال", due: "2026-03-09", pr: 50, dn: false, u: 1 };
  const late: Project = {
    ...project,
    dl: "2026-03-09",
    ts: [task, { ...task, due: "" }, { ...task, dn: true }],
  };
  expect(projectWarnings(late, now)).toEqual([
    "عدّى ميعاد المشروع (9/3/2026) وتقدّمه 67%",
    "متأخرة: سباكة (جمال)",
    "واقفة من أكتر من أسبوع: سباكة",
  ]);
  expect(projectWarnings({ ...late, ts: [{ ...task, dn: true }] }, now)).toEqual([]);
});
