import { expect, test } from "vitest";

import { makeUser, wholeUsers } from "./users.ts";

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
