import type { UserRecord } from "../records/access.ts";
import { localStore } from "../storage/localStore.ts";
import { openStore } from "../storage/storedState.ts";
import { hashPassword, randomHex, recoveryCodeHash } from "./secrets.ts";

export const usersKey = "acct.users.v1";
/** "1": the owner works without a login. */
export const lockSkipKey = "acct.lockskip.v1";

const noUsers: UserRecord[] = [];

/** The users of the business; without any who may log in the program is open to everybody. */
export const usersStore = () => openStore(usersKey, noUsers);

export const loadUsers = () => usersStore().get();
export const saveUsers = (users: UserRecord[]) => usersStore().set(users);

/**
 * The users at the door. When their text is damaged, those that are still whole take its place, so that nobody has to
 * wipe his books over it; without an admin among them the list stays unreadable, and the door shut.
 */
export function openUsers(): { users: UserRecord[]; isReadable: boolean } {
  const store = usersStore();
  if (store.state() === "failed" && store.get().length === 0) {
    const whole = wholeUsers(localStore.get(usersKey) ?? localStore.get(`${usersKey}.damaged`));
    if (!whole.some(isActiveAdmin)) return { users: noUsers, isReadable: false };
    store.replace(whole);
  }
  return { users: store.get(), isReadable: true };
}

/** Stopped users alone lock no door: they came with a file that somebody merged. */
export const hasLock = (users: readonly UserRecord[]) => users.some(({ off }) => !off);

export const isActiveAdmin = ({ role, off }: UserRecord) => role === "admin" && !off;

/**
 * The users whom a file adds to our own. Where no administrator could log in they come stopped: an employee alone would
 * lock the owner out.
 */
export function addedUsers(
  own: readonly UserRecord[],
  inFile: readonly UserRecord[],
): readonly UserRecord[] {
  const known = new Set(own.map(({ id }) => id));
  const added = inFile.filter(({ id }) => !known.has(id));
  return [...own, ...added].some(isActiveAdmin)
    ? added
    : added.map((user) => ({ ...user, off: true }));
}

/** Users hold no records inside, so each one ends at its first closing brace. */
export function wholeUsers(text: string | null): UserRecord[] {
  return [...(text ?? "").matchAll(/\{[^{}]*\}/g)].flatMap(([part]) => {
    try {
      const user = JSON.parse(part) as Partial<UserRecord>;
      return user.id && user.u && user.s && user.h && Array.isArray(user.perms)
        ? [user as UserRecord]
        : [];
    } catch {
      return []; // cut off in the middle: the whole ones still let their users in
    }
  });
}

interface NewUser {
  name: string;
  userName: string;
  password: string;
  role: UserRecord["role"];
  perms: string[];
  /** Admins only. */
  recoveryCode?: string;
}

/** A new user; nothing is stored. */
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
