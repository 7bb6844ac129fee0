import { afterEach, beforeEach, describe, expect, test, vi } from "vitest";

import { forgetUserValues } from "../live.ts";
import type { ActivityEntry, AuditRecord, UserRecord } from "../records/access.ts";
import { localStore } from "../storage/localStore.ts";
import { keepActivityIn, logActivity, verifyActivityChain } from "./activityLog.ts";
import { attemptLimit } from "./attemptLimit.ts";
import { recordAudit } from "./auditLog.ts";
import { loggedInUser } from "./currentUser.ts";
import {
  answerPinRequest,
  checkDeletePin,
  confirmDeletePin,
  registerPinDialog,
  saveDeletePin,
} from "./deletePin.ts";
import { hasRight } from "./rights.ts";
import {
  googleEmailHash,
  hashPassword,
  hashSecret,
  isSecret,
  maskEmail,
  newRecoveryCode,
  recoveryCodeHash,
} from "./secrets.ts";
import { makeUser, userNameMatches } from "./users.ts";

const user = (fields: Partial<UserRecord>): UserRecord => ({
  id: "u-1",
  name: "منى",
  u: "Mona",
  s: "",
  h: "",
  role: "staff",
  perms: [],
  ...fields,
});

/** A store's newest list, without a device. */
function listStore<Value>(list: Value[] = []) {
  const store = {
    list,
    set: (next: Value[] | ((current: Value[]) => Value[])) => {
      store.list = typeof next === "function" ? next(store.list) : next;
    },
  };
  return store;
}

beforeEach(() => {
  const texts = new Map<string, string>();
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => texts.get(key) ?? null,
    setItem: (key: string, text: string) => void texts.set(key, text),
    removeItem: (key: string) => void texts.delete(key),
  });
  vi.useFakeTimers({ now: new Date(2026, 2, 5, 12) });
});
afterEach(() => {
  loggedInUser.set(null);
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

describe("rights", () => {
  const cashier = user({ perms: ["pos"] });
  test.each([
    { who: null, right: "@", has: true },
    { who: cashier, right: "pos", has: true },
    { who: cashier, right: "", has: true },
    { who: cashier, right: "inv", has: false },
    { who: cashier, right: "del", has: false },
    { who: user({ perms: ["@"] }), right: "@", has: false },
    { who: user({ role: "admin" }), right: "@", has: true },
    { who: user({ role: "admin" }), right: "del", has: true },
  ])("$who.role $who.perms has $right: $has", ({ who, right, has }) => {
    loggedInUser.set(who);
    expect(hasRight(right)).toBe(has);
  });
});

describe("secrets", () => {
  test("a recovery code is known again however it is typed, and only by its owner", () => {
    const code = newRecoveryCode();
    expect(code).toMatch(/^[A-HJ-NP-Z2-9]{4}(-[A-HJ-NP-Z2-9]{4}){2}$/);
    const hash = recoveryCodeHash(code, "u-1");
    expect(recoveryCodeHash(` ${code.toLowerCase().replaceAll("-", " ")}`, "u-1")).toBe(hash);
    const last = code.endsWith("A") ? "B" : "A";
    expect(recoveryCodeHash(code.slice(0, -1) + last, "u-1")).not.toBe(hash);
    expect(recoveryCodeHash(code, "u-2")).not.toBe(hash);
  });

  test("a password counts with its blanks, a user name without them", () => {
    const made = makeUser({
      name: " ",
      userName: " Ali ",
      password: " 1234",
      role: "staff",
      perms: [],
    });
    expect(made).toMatchObject({ name: "Ali", u: "Ali", h: hashSecret(" 1234", made.s) });
    expect(made.h).not.toBe(hashSecret("1234", made.s));
    expect(userNameMatches(made, "ali ")).toBe(true);
    expect(made).not.toHaveProperty("r");
  });

  test("a password and a PIN are known in either writing of their digits", () => {
    const known = (stored: string, typed: string) => isSecret(typed, hashPassword(stored));
    expect([known("سر١٢٣٠", "سر1230"), known("a1239", "a١٢٣٩"), known("١٢٣٤", "1235")]).toEqual([
      true,
      true,
      false,
    ]);
    saveDeletePin("2580");
    expect([checkDeletePin("٢٥٨٠"), checkDeletePin("٢٥٨١")]).toEqual([true, false]);
  });

  test.each([
    ["mona@shop.com", "mo***@shop.com"],
    [" m@shop.com ", "m***@shop.com"],
    ["mona", "mo***@"],
  ])("the mask of %j", (email, mask) => expect(maskEmail(email)).toBe(mask));

  test("a linked address is found in any case", () =>
    expect(googleEmailHash(" Mona@Shop.com", "u-1")).toBe(googleEmailHash("mona@shop.com", "u-1")));
});

describe("attempts", () => {
  test("the fifth wrong one closes the door for 30 seconds, also after a reload", () => {
    const wrong = () => attemptLimit("acct.test").countWrong();
    expect([wrong(), wrong(), wrong(), wrong(), wrong()]).toEqual([
      false,
      false,
      false,
      false,
      true,
    ]);
    expect(attemptLimit("acct.test").secondsLeft()).toBe(30);
    vi.advanceTimersByTime(29_001);
    expect(attemptLimit("acct.test").secondsLeft()).toBe(1);
    vi.advanceTimersByTime(1000);
    expect(attemptLimit("acct.test").secondsLeft()).toBe(0);
    expect(wrong()).toBe(false);
  });

  test("counts on a device that stores nothing", () => {
    vi.stubGlobal("localStorage", undefined);
    const limit = attemptLimit("acct.test");
    for (let i = 0; i < 5; i++) limit.countWrong();
    expect(limit.secondsLeft()).toBe(30);
  });
});

describe("delete PIN", () => {
  test("without one deletions run at once; with one and no dialog they don't", async () => {
    expect(await confirmDeletePin()).toBe(true);
    saveDeletePin("25802580"); // so long that no hash holds it by chance
    expect(localStore.get("acct.dpin.v1")).not.toContain("25802580");
    expect([checkDeletePin("25802580"), checkDeletePin("25802581")]).toEqual([true, false]);
    expect(await confirmDeletePin()).toBe(false);
  });

  test("a right PIN opens the way for 45 seconds; a new PIN and the next user close it", async () => {
    saveDeletePin("2580");
    const open = vi.fn<() => void>(() => answerPinRequest(true));
    const unregister = registerPinDialog(open);
    await confirmDeletePin();
    vi.advanceTimersByTime(44_000);
    expect(await confirmDeletePin()).toBe(true);
    expect(open).toHaveBeenCalledTimes(1);
    vi.advanceTimersByTime(2000);
    await confirmDeletePin();
    expect(open).toHaveBeenCalledTimes(2);
    saveDeletePin("1111");
    await confirmDeletePin();
    expect(open).toHaveBeenCalledTimes(3);
    forgetUserValues();
    await confirmDeletePin();
    expect(open).toHaveBeenCalledTimes(4);
    unregister();
  });

  test("nobody waits for ever: a later question or a vanished dialog answers no", async () => {
    saveDeletePin("2580");
    const unregister = registerPinDialog(() => {});
    const first = confirmDeletePin();
    const second = confirmDeletePin();
    expect(await first).toBe(false);
    unregister();
    expect(await second).toBe(false);
  });
});

describe("logs", () => {
  const log = listStore<ActivityEntry>();
  const lines = (...actions: string[]) => {
    log.list = [];
    keepActivityIn(log);
    actions.forEach((action) => logActivity(action));
    return log.list;
  };

  test("lines of one moment chain onto each other and name the user", () => {
    loggedInUser.set(user({}));
    const [first, second] = lines("فاتورة", "دفعة");
    expect(first).toMatchObject({ uid: "u-1", un: "منى", a: "فاتورة", p: "" });
    expect(second!.p).toBe(first!.h);
    expect(first!.h).toMatch(/^[0-9a-f]{16}$/);
  });

  test("keeps the newest 2,000 lines, and their chain is whole", () => {
    const old: ActivityEntry = { id: "a-0", t: 1, uid: "", a: "قديم", un: "" };
    log.list = [old];
    keepActivityIn(log);
    for (let i = 0; i < 2005; i++) logActivity(`حركة ${i}`);
    expect(log.list).toHaveLength(2000);
    expect(log.list.at(-1)!.a).toBe("حركة 2004");
    expect(verifyActivityChain(log.list)).toEqual({ chained: 2000, old: 0, bad: 0, gaps: 0 });
  });

  test.each([
    { change: "nothing", edit: (l: ActivityEntry[]) => l, bad: 0, gaps: 0 },
    {
      change: "a text",
      edit: ([a, b, c]: ActivityEntry[]) => [a, { ...b!, a: "x" }, c],
      bad: 1,
      gaps: 0,
    },
    { change: "a missing line", edit: ([a, , c]: ActivityEntry[]) => [a, c], bad: 0, gaps: 1 },
    { change: "the oldest dropped", edit: ([, b, c]: ActivityEntry[]) => [b, c], bad: 0, gaps: 0 },
  ])("the chain shows $change", ({ edit, bad, gaps }) => {
    const changed = edit(lines("١", "٢", "٣")) as ActivityEntry[];
    expect(verifyActivityChain(changed)).toMatchObject({ bad, gaps, chained: changed.length });
  });

  test("a deletion is written down first in the list, with its trimmed reason", () => {
    const old = { id: "", at: 0, kind: "", what: "", why: "", by: "" };
    const deletion = { kind: "doc", what: "فاتورة رقم 7", why: " مكررة " } as const;
    const records = recordAudit(Array<AuditRecord>(5000).fill(old), deletion, 7);
    expect(records).toHaveLength(5000);
    expect(records[0]).toMatchObject({ kind: "doc", why: "مكررة", by: "", at: 7 });
    expect(records[0]!.id).toMatch(/^au[0-9a-z]+$/);
  });
});
