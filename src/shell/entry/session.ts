import { useEffect, useRef } from "react";

import { currentUser, loggedInUser } from "../../core/access/currentUser.ts";
import { usersStore } from "../../core/access/users.ts";
import { stillLoggedIn } from "./entryRules.ts";

const maxHiddenMs = 300_000;

/** "hidden": the page was out of sight for too long, and the same user will probably return. */
export type LogoutCause = "asked" | "removed" | "hidden";

/** Logs the user out when he asks for it, when his account is stopped or gone, and when the page lay hidden too long. */
export function useSessionEnd(onLogout: (cause: LogoutCause) => void): void {
  const newest = useRef(onLogout);
  useEffect(() => {
    newest.current = onLogout;
  });
  useEffect(() => {
    const logOut = (cause: LogoutCause) => {
      loggedInUser.set(null);
      newest.current(cause);
    };

    const onAsked = () => logOut("asked");
    const onUsersChanged = () => {
      const user = currentUser();
      if (!user) return;
      const record = stillLoggedIn(usersStore().get(), user);
      // His rights may have changed: they hold from this moment.
      if (record) loggedInUser.set(record);
      else logOut("removed");
    };
    let hiddenAt = 0;
    const onVisibility = () => {
      if (document.hidden) hiddenAt = Date.now();
      else if (hiddenAt && Date.now() - hiddenAt > maxHiddenMs && currentUser()) logOut("hidden");
    };

    const stopFollowing = usersStore().subscribe(onUsersChanged);
    window.addEventListener("tx-logout", onAsked);
    document.addEventListener("visibilitychange", onVisibility);
    return () => {
      stopFollowing();
      window.removeEventListener("tx-logout", onAsked);
      document.removeEventListener("visibilitychange", onVisibility);
    };
  }, []);
}
