import type { UserRecord } from "../records/access.ts";

/** Who is logged in; null without a login. */
export function currentUser(): UserRecord | null {
  return null;
}
