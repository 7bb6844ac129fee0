import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";

import { loggedInUser } from "../../core/access/currentUser.ts";
import { checkDeletePin, loadDeletePin, removeDeletePin } from "../../core/access/deletePin.ts";
import { hashSecret } from "../../core/access/secrets.ts";
import { makeUser, saveUsers } from "../../core/access/users.ts";
import type { UserRecord } from "../../core/records/access.ts";
import { draw } from "../../kit/testPage.tsx";
import { DeletePinCard } from "./DeletePinCard.tsx";
import { UsersScreen } from "./UsersScreen.tsx";

const admin = makeUser({
  name: "محمود",
  userName: "mahmoud",
  password: "1234",
  role: "admin",
  perms: [],
});
const onLog = vi.fn<(action: string) => void>();
const onPin = vi.fn<() => void>();
let users: UserRecord[];

const show = (list: UserRecord[]) => {
  users = list;
  draw(
    <UsersScreen
      users={list}
      setUsers={(change) => show(change(users))}
      onLog={onLog}
      onPin={onPin}
    />,
  );
};

const field = (name: string) => page.getByLabelText(name, { exact: true });
const press = (name: string) => page.getByRole("button", { name, exact: true }).click();
const right = (name: string) => page.getByRole("switch", { name, exact: true });

beforeEach(() => loggedInUser.set(admin));
afterEach(() => {
  loggedInUser.set(null);
  saveUsers([]);
  removeDeletePin();
  onLog.mockReset();
});

test("an employee from the form to his deletion", async () => {
  show([admin]);
  await press("+ إضافة موظف");
  await field("اليوزر").fill("mona");
  await field("الباسورد").fill("1234");
  await page.getByText("أمين مخزن").click();
  await expect.element(right("الكاشير (البيع)")).not.toBeChecked();
  await right("الشيكات").click();
  await expect.element(page.getByRole("radio", { name: "مخصص" })).toBeChecked();
  await press("حفظ الموظف");
  expect(users[1]).toMatchObject({ name: "mona", role: "staff", perms: ["inv", "chq"] });

  await right("المخزون").click();
  await field("باسورد جديد (اتركه فاضي لو مش هتغيره)").fill("98765");
  await press("تغيير الباسورد");
  await press("إيقاف الحساب (من غير مسح)");
  await expect.element(page.getByText("موقوف")).toBeVisible();
  const { perms, s, h, off } = users[1]!;
  expect({ perms, h, off }).toEqual({ perms: ["chq"], h: hashSecret("98765", s), off: true });

  await press("حذف المستخدم");
  await press("أيوه احذف");
  await expect.poll(() => users).toEqual([admin]);
  expect(onLog.mock.calls.flat()).toEqual([
    "إضافة موظف: mona",
    "تعديل صلاحيات: mona",
    "تغيير باسورد: mona",
    "إيقاف: mona",
    "حذف مستخدم: mona",
  ]);
});

test("without an admin nobody can add an employee and lock himself out", async () => {
  show([]);
  await expect
    .element(page.getByRole("button", { name: "تفعيل القفل وإنشاء حساب المدير" }))
    .toBeVisible();
  expect(page.getByRole("button", { name: "+ إضافة موظف" }).elements()).toEqual([]);
  // Nor let one in who came with somebody's file.
  show([{ ...admin, id: "u-2", name: "منى", role: "staff", off: true }]);
  await page.getByRole("button", { name: "منى" }).click();
  await expect.element(page.getByText("حذف المستخدم")).toBeVisible();
  expect(page.getByRole("button", { name: "إعادة تفعيل الحساب" }).elements()).toEqual([]);
});

test("an administrator who came stopped with a file can be let in", async () => {
  show([admin, { ...admin, id: "u-2", name: "منى", off: true }]);
  await page.getByRole("button", { name: "منى" }).click();
  await press("إعادة تفعيل الحساب");
  expect(users[1]).toMatchObject({ id: "u-2", off: false });
  // The last one could stop himself.
  expect(page.getByRole("button", { name: /^إيقاف الحساب/ }).elements()).toEqual([]);
});

test("the PIN is set twice alike and given up with it or with an admin's password", async () => {
  saveUsers([admin]);
  draw(<DeletePinCard />);
  await field("اختار رقم سري (4 إلى 8 أرقام)").fill("2580");
  await field("أكّد الرقم").fill("258");
  await expect.element(page.getByRole("button", { name: "تفعيل الرقم السري" })).toBeDisabled();
  await field("أكّد الرقم").fill(" 2580 ");
  await press("تفعيل الرقم السري");
  expect(checkDeletePin("2580")).toBe(true);

  await field("الرقم الحالي").fill("2581");
  await press("إيقاف الرقم السري");
  await expect.element(page.getByText("الرقم الحالي غلط.")).toBeVisible();
  await press("نسيت الرقم (بكلمة سر المدير)");
  await field("كلمة سر المدير").fill("1234");
  await press("إيقاف الرقم السري");
  await expect.element(page.getByText("اتوقف الرقم السري للحذف.")).toBeVisible();
  expect(loadDeletePin()).toBeNull();
});
