import { isActiveAdmin, userNameMatches } from "../../core/access/users.ts";
import type { UserRecord } from "../../core/records/access.ts";

/** What keeps a new account from being added, in words; "" when nothing does. */
export function newUserFault(
  users: readonly UserRecord[],
  userName: string,
  password: string,
): string {
  if (userName.trim().length < 3) return "اليوزر 3 حروف على الأقل.";
  if (users.some((user) => userNameMatches(user, userName))) return "اليوزر ده موجود قبل كده.";
  return password.length < 4 ? "الباسورد 4 على الأقل." : "";
}

/** Nobody deletes himself, and the last admin who can log in keeps the key. */
export const canDeleteUser = (users: readonly UserRecord[], user: UserRecord, ownId?: string) =>
  user.id !== ownId && (user.role === "staff" || users.filter(isActiveAdmin).length > 1);
