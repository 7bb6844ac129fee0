import { live } from "../live.ts";
import type { UserRecord } from "../records/access.ts";

/** Who is logged in; null without a login. Only the login gate sets it. */
export const loggedInUser = live<UserRecord | null>(null);

export const currentUser = loggedInUser.get;

/** The name that documents, logs and deletions carry; "" without a login. */
export const currentUserName = () => currentUser()?.name ?? "";
