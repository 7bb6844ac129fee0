import { logActivity } from "../../core/access/activityLog.ts";

/** Logs the user out, with a line in the log that still carries his name. */
export function logOut(): void {
  logActivity("تسجيل خروج");
  setTimeout(() => window.dispatchEvent(new Event("tx-logout")), 60);
}
