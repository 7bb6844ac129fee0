import { expect, test } from "vitest";

import { dashboardBanners } from "./bannerRules.ts";

type Circumstances = Parameters<typeof dashboardBanners>[0];

const calm: Circumstances = {
  section: "dash",
  canOpen: () => true,
  isAdmin: true,
  daysSinceBackup: 0,
  salesWithoutMoves: 0,
  collectionAlerts: 0,
  health: { last: 0, n: 0 },
  hasAiKey: true,
};
const everything: Partial<Circumstances> = {
  daysSinceBackup: 4,
  salesWithoutMoves: 2,
  collectionAlerts: 3,
  health: { last: 1, n: 5 },
  hasAiKey: false,
};

test.each<{ why: string; now: Partial<Circumstances>; shown: string[] }>([
  { why: "a calm day", now: {}, shown: ["adm", "dst", "wh"] },
  { why: "a backup of three days", now: { daysSinceBackup: 3 }, shown: ["adm", "dst", "wh"] },
  {
    why: "everything at once",
    now: everything,
    shown: ["backup", "adm", "slk", "coll", "dst", "hc", "ai", "wh"],
  },
  { why: "the customers", now: { ...everything, section: "home" }, shown: ["coll"] },
  {
    why: "an employee of the stock",
    now: { ...everything, isAdmin: false, canOpen: (id) => id === "wh" },
    shown: ["wh"],
  },
])("$why shows $shown", ({ now, shown }) => {
  expect(dashboardBanners({ ...calm, ...now }).map(({ id }) => id)).toEqual(shown);
});

test.each([
  { daysSinceBackup: 4, title: "عدّى 4 يوم من آخر نسخة احتياطية" },
  { daysSinceBackup: 999, title: "لسه ما عملتش نسخة احتياطية" },
])("after $daysSinceBackup days it reads $title", ({ daysSinceBackup, title }) => {
  expect(dashboardBanners({ ...calm, daysSinceBackup })[0]?.title).toBe(title);
});
