import type { UserRecord } from "../records/access.ts";
import { openStore } from "../storage/storedState.ts";
import { hashPassword, randomHex, recoveryCodeHash } from "./secrets.ts";

export const usersKey = "acct.users.v1";
/** "1": the owner works without a login. */
export const lockSkipKey = "acct.lockskip.v1";

const noUsers: UserRecord[] = [];

/** The accounts of the business; without any the program is open to everybody. */
export const usersStore = () => openStore(usersKey, noUsers);

export const loadUsers = () => usersStore().get();
export const saveUsers = (users: UserRecord[]) => usersStore().set(users);

interface NewUser {
  name: string;
  userName: string;
  password: string;
  role: UserRecord["role"];
  perms: string[];
  /** Admins only. */
  recoveryCode?: string;
}

/** A new account; nothing is stored. */
export function makeUser({
  name,
  userName,
  password,
  role,
  perms,
  recoveryCode,
}: NewUser): UserRecord {
  const id = `u-${randomHex(6)}`;
  const u = userName.trim();
  const user = { id, name: name.trim() || u, u, ...hashPassword(password), role, perms };
  return recoveryCode ? { ...user, r: recoveryCodeHash(recoveryCode, id) } : user;
}

export const userNameMatches = ({ u }: UserRecord, typed: string) =>
  u.toLowerCase() === typed.trim().toLowerCase();
