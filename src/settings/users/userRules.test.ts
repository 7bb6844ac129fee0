import { expect, test } from "vitest";

import type { UserRecord } from "../../core/records/access.ts";
import { canDeleteUser, newUserFault } from "./userRules.ts";

const user = (id: string, fields: Partial<UserRecord> = {}): UserRecord => ({
  id,
  name: id,
  u: id,
  s: "",
  h: "",
  role: "admin",
  perms: [],
  ...fields,
});

test.each([
  { others: [user("b", { off: true })], target: "a", own: "a", can: false },
  { others: [user("b", { off: true })], target: "b", own: "a", can: false },
  { others: [user("b")], target: "b", own: "a", can: true },
  { others: [user("b")], target: "a", own: "a", can: false },
  { others: [user("b", { role: "staff" as const })], target: "b", own: "a", can: true },
])("$own beside $others may delete $target: $can", ({ others, target, own, can }) => {
  const users = [user("a"), ...others];
  const found = users.find(({ id }) => id === target)!;
  expect(canDeleteUser(users, found, own)).toBe(can);
});

test.each([
  ["al", "1234", "اليوزر 3 حروف على الأقل."],
  [" Ali ", "1234", "اليوزر ده موجود قبل كده."],
  ["omar", "123", "الباسورد 4 على الأقل."],
  ["omar", "1234", ""],
])("a new user %j with the password %j: %j", (userName, password, fault) =>
  expect(newUserFault([user("ali", { off: true })], userName, password)).toBe(fault),
);
