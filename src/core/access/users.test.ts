import { expect, test } from "vitest";

import type { UserRecord } from "../records/access.ts";
import { addedUsers, makeUser, wholeUsers } from "./users.ts";

const users = ["a", "b", "c"].map((userName) =>
  makeUser({ name: "", userName, password: "1234", role: "admin", perms: ["pos", "inv"] }),
);
const text = JSON.stringify(users);
const middle = text.indexOf(users[1]!.id);

test.each([
  { damage: "a cut end", damaged: text.slice(0, -9), whole: "ab" },
  { damage: "a hole", damaged: text.slice(0, middle) + text.slice(middle + 30), whole: "ac" },
  { damage: "another kind of list", damaged: '[{"id":"x"},null]', whole: "" },
  { damage: "nothing left", damaged: null, whole: "" },
])("of a list with $damage the users «$whole» are read", ({ damaged, whole }) =>
  expect(
    wholeUsers(damaged)
      .map(({ u }) => u)
      .join(""),
  ).toBe(whole),
);

test("the users of a file work only where an administrator could log in", () => {
  const [admin, other] = users as [UserRecord, UserRecord];
  const staff = { ...other, role: "staff" } as const;
  const working = (own: UserRecord[], inFile: UserRecord[]) =>
    addedUsers(own, inFile).flatMap(({ u, off }) => (off ? [] : u));
  expect(working([], [staff])).toEqual([]);
  expect(working([{ ...admin, off: true }], [admin, staff])).toEqual([]);
  expect(working([admin], [admin, staff])).toEqual(["b"]);
  expect(working([], [admin, staff])).toEqual(["a", "b"]);
});
