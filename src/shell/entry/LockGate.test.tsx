import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";

import { type FakeHost, fakeHost } from "../../../test/fakeHosts.ts";
import { currentUser, loggedInUser } from "../../core/access/currentUser.ts";
import { googleEmailHash } from "../../core/access/secrets.ts";
import { loadUsers, lockSkipKey, makeUser, usersStore } from "../../core/access/users.ts";
import type { UserRecord } from "../../core/records/access.ts";
import { localStore } from "../../core/storage/localStore.ts";
import { shutText, storageTrouble } from "../../core/storage/storageTrouble.ts";
import { draw } from "../../kit/testPage.tsx";
import { LockGate } from "./LockGate.tsx";
import { loginAttempts } from "./loginAttempts.ts";

const user = (name: string, role: UserRecord["role"], recoveryCode?: string) =>
  makeUser({
    name,
    userName: name,
    password: "1234",
    role,
    perms: [],
    ...(recoveryCode && { recoveryCode }),
  });
const admin = user("Mahmoud", "admin", "ABCD-EFGH-JKLM");
const staff = user("Mona", "staff");

const field = (name: string) => page.getByLabelText(name, { exact: true });
const press = (name: string) => page.getByRole("button", { name, exact: true }).click();
const books = page.getByText("الدفاتر");
const openPage = (users: UserRecord[]) => {
  usersStore().replace(users);
  // A new element is a new visit: the door is looked at when the page opens.
  draw(<LockGate key={Math.random()}>الدفاتر</LockGate>);
};
const logIn = async (userName: string, password: string) => {
  await field("اليوزر").fill(userName);
  await field("الباسورد").fill(password);
  await press("دخول");
};

let host: FakeHost | undefined;
beforeEach(() => {
  for (const key of [lockSkipKey, "acct.meta.v1"]) localStore.del(key);
  loginAttempts.clear();
  loggedInUser.set(null);
});
afterEach(() => {
  host?.remove();
  host = undefined;
  vi.restoreAllMocks();
});

test("the first admin is stored only when he has put his code away", async () => {
  openPage([]);
  await field("اسمك (يظهر في السجل)").fill("محمود");
  await field("اليوزر").fill("mahmoud");
  const password = "12341234"; // so long that no hash holds it by chance
  await field("الباسورد").fill(password);
  await field("أعد كتابة الباسورد").fill("1234");
  await press("تفعيل القفل");
  await expect.element(page.getByText("الباسورد مش متطابق في المرتين.")).toBeVisible();
  await field("أعد كتابة الباسورد").fill(password);
  await press("تفعيل القفل");
  await expect.element(page.getByText("تم تفعيل القفل")).toBeVisible();
  expect(loadUsers()).toEqual([]);
  await press("حفظت الكود");
  await expect.element(books).toBeVisible();
  expect(loadUsers()).toMatchObject([{ name: "محمود", u: "mahmoud", role: "admin" }]);
  expect(localStore.get("acct.users.v1")).not.toContain(password);
});

test("who needs no lock goes straight in from then on", async () => {
  openPage([]);
  await press("تخطي دلوقتي (تقدر تفعله بعدين من الإعدادات)");
  await expect.element(books).toBeVisible();
  openPage([]);
  await expect.element(books).toBeVisible();
  // A stranger's backup, merged into his books, brought its users stopped.
  openPage([{ ...admin, off: true }]);
  await expect.element(books).toBeVisible();
  localStore.set(lockSkipKey, "true");
  openPage([]);
  await expect.element(books).not.toBeInTheDocument();
  // After a crash his choice is put right a moment later.
  openPage([]);
  localStore.set(lockSkipKey, "1");
  await expect.element(books).toBeVisible();
});

test("books that a full device keeps shut are no first start", async () => {
  const well = storageTrouble.get();
  storageTrouble.set({ ...well, failed: ["acct.slot1.v1"], wasShut: true });
  openPage([]);
  await expect.element(page.getByText(shutText)).toBeVisible();
  await expect.element(field("اليوزر")).not.toBeInTheDocument();
  openPage([admin]);
  await expect.element(field("اليوزر")).toBeVisible();
  storageTrouble.set(well);
});

test("a first start on a full device says why its language stays", async () => {
  const well = storageTrouble.get();
  openPage([]);
  storageTrouble.set({ ...well, unsaved: { texts: "full" } });
  await expect.element(page.getByText(/^مساحة التخزين امتلأت/)).toBeVisible();
  storageTrouble.set(well);
  await expect.element(page.getByRole("alert")).not.toBeInTheDocument();
});

test("five wrong passwords shut the door, also for a page loaded anew", async () => {
  openPage([admin, { ...staff, off: true }]);
  await logIn("mona", "1234");
  await expect.element(page.getByText("اليوزر أو الباسورد غلط، أو الحساب متوقف.")).toBeVisible();
  for (let i = 0; i < 4; i++) await logIn(" mahmoud", "1234 ");
  await expect.element(page.getByText(/محاولات كتير غلط. استنى 30 ثانية. \(\d+\)/)).toBeVisible();
  openPage([admin]);
  await field("اليوزر").fill("mahmoud");
  await field("الباسورد").fill("1234");
  await expect.element(page.getByRole("button", { name: "دخول" })).toBeDisabled();
  loginAttempts.clear();
  await press("دخول");
  await expect.element(books).toBeVisible();
});

test("who asks for a new password is told of the wait, as long as it lasts", async () => {
  const wait = page.getByText("محاولات كتير غلط. استنى 30 ثانية.");
  for (let i = 0; i < 5; i++) loginAttempts.countWrong();
  openPage([admin]);
  await press("نسيت الباسورد؟");
  await expect.element(wait).toBeVisible();
  loginAttempts.clear();
  await expect.element(wait).not.toBeInTheDocument();

  for (let i = 0; i < 4; i++) loginAttempts.countWrong();
  await field("كود الاسترجاع (للمدير) أو اتركه فاضي واستخدم جوجل").fill("wrong");
  await field("الباسورد الجديد").fill("9876");
  await field("أعد كتابة الباسورد الجديد").fill("9876");
  await press("تغيير الباسورد بالكود");
  await expect.element(wait).toBeVisible();
  loginAttempts.clear();
  await expect.element(wait).not.toBeInTheDocument();
});

test.each([
  { what: "stopped", users: [admin, { ...staff, off: true }], stays: false },
  { what: "deleted", users: [admin], stays: false },
  { what: "given a right", users: [admin, { ...staff, perms: ["inv"] }], stays: true },
])("a user who is $what by a sync stays: $stays", async ({ users, stays }) => {
  openPage([admin, staff]);
  await logIn("mona ", "1234");
  await expect.element(books).toBeVisible();
  usersStore().set(users);
  expect(currentUser()).toEqual(stays ? users[1] : null);
  await expect.poll(() => books.elements().length).toBe(stays ? 1 : 0);
});

test("a page hidden for more than five minutes asks for the password, not for the name", async () => {
  openPage([admin]);
  await logIn("mahmoud", "1234");
  const clock = vi.spyOn(Date, "now");
  const hide = (isHidden: boolean, now: number) => {
    vi.spyOn(document, "hidden", "get").mockReturnValue(isHidden);
    clock.mockReturnValue(now);
    document.dispatchEvent(new Event("visibilitychange"));
  };
  hide(true, 1000);
  hide(false, 300_000);
  expect(currentUser()).toEqual(admin);
  hide(true, 1000);
  hide(false, 302_000);
  await expect.element(field("اليوزر")).toHaveValue("mahmoud");
  await expect.element(field("الباسورد")).toHaveValue("");
});

test("new rights hold at once, and who is stopped on another device is out at once", async () => {
  openPage([admin, staff]);
  await logIn("mona", "1234");
  await expect.element(books).toBeVisible();
  usersStore().set([admin, { ...staff, perms: ["inv"] }]);
  expect(currentUser()?.perms).toEqual(["inv"]);
  usersStore().set([admin, { ...staff, off: true }]);
  await expect.element(field("الباسورد")).toBeVisible();
  expect(currentUser()).toBeNull();
});

test("a recovery code opens a new password and a new code", async () => {
  openPage([staff, { ...admin, off: true }]);
  await press("نسيت الباسورد؟");
  await field("كود الاسترجاع (للمدير) أو اتركه فاضي واستخدم جوجل").fill("abcd efgh jklm");
  await field("الباسورد الجديد").fill("9876");
  await field("أعد كتابة الباسورد الجديد").fill("9876");
  await press("تغيير الباسورد بالكود");
  await press("حفظت الكود");
  await expect.element(books).toBeVisible();
  const [first, renewed] = loadUsers();
  expect(first).toEqual(staff);
  expect(renewed).toMatchObject({ id: admin.id, off: false });
  expect([renewed!.r === admin.r, renewed!.h === admin.h]).toEqual([false, false]);
});

test.each([
  { email: "Owner@shop.com", says: "تم تفعيل القفل", calls: ["signin"] },
  { email: "x@y.z", says: "حساب جوجل ده مش المربوط بالمدير.", calls: ["signin", "signout"] },
])("Google recovery as $email says «$says»", async ({ email, says, calls }) => {
  localStore.set("acct.meta.v1", JSON.stringify({ cid: "client", sec: "s" }));
  const signin = { ok: true, signed: true, email };
  host = fakeHost({ kind: "android", answers: { signin, signout: { ok: true } } });
  openPage([{ ...admin, g: googleEmailHash("owner@shop.com", admin.id) }]);
  await press("نسيت الباسورد؟");
  await field("الباسورد الجديد").fill("9876");
  await field("أعد كتابة الباسورد الجديد").fill("9876");
  await press("استرجاع بحساب جوجل (اكتب الباسورد الجديد فوق)");
  await expect.element(page.getByText(says)).toBeVisible();
  expect(host.calls.map(([, operation]) => operation)).toEqual(calls);
});
