import { allRights } from "../../core/access/rights.ts";
import {
  googleEmailHash,
  hashPassword,
  isSecret,
  newRecoveryCode,
  recoveryCodeHash,
} from "../../core/access/secrets.ts";
import { makeUser, userNameMatches } from "../../core/access/users.ts";
import type { UserRecord } from "../../core/records/access.ts";

/** An admin with a fresh recovery code. Nothing of it is stored before he has put the code away. */
export interface NewAccess {
  admin: UserRecord;
  code: string;
}

export type PasswordFault = "short" | "different" | "";

export function passwordFault(password: string, repeat: string): PasswordFault {
  if (password.length < 4) return "short";
  return password === repeat ? "" : "different";
}

/** The user that protects the books from now on. */
export function firstAdmin(name: string, userName: string, password: string): NewAccess {
  const code = newRecoveryCode();
  const admin = makeUser({
    name: name || "المدير",
    userName,
    password,
    role: "admin",
    perms: allRights,
    recoveryCode: code,
  });
  return { admin, code };
}

export const findLogin = (users: readonly UserRecord[], userName: string, password: string) =>
  users.find((user) => !user.off && userNameMatches(user, userName) && isSecret(password, user));

export const findByRecoveryCode = (users: readonly UserRecord[], code: string) =>
  users.find(({ role, r, id }) => role === "admin" && r && recoveryCodeHash(code, id) === r);

export const findByGoogle = (users: readonly UserRecord[], email: string) =>
  users.find(({ role, g, id }) => role === "admin" && g && googleEmailHash(email, id) === g);

/** A forgotten password replaced; the old recovery code is worth nothing afterwards. */
export function renewAccess(admin: UserRecord, password: string): NewAccess {
  const code = newRecoveryCode();
  const r = recoveryCodeHash(code, admin.id);
  return { admin: { ...admin, ...hashPassword(password), r, off: false }, code };
}

/** The list with the admin in his place, or behind the others when he is new. */
export const withAdmin = (users: readonly UserRecord[], admin: UserRecord) =>
  users.some(({ id }) => id === admin.id)
    ? users.map((user) => (user.id === admin.id ? admin : user))
    : [...users, admin];

/** The newest record of who is logged in; null when he was stopped or deleted, here or on another device. */
export const stillLoggedIn = (users: readonly UserRecord[], current: UserRecord) =>
  users.find(({ id, off }) => id === current.id && !off) ?? null;
