import { stores } from "../../books/books.ts";
import { runDriveSync } from "../../books/sync/driveSync.ts";
import { startGoogleSignIn } from "../../books/sync/googleSignIn.ts";
import { syncStatus } from "../../books/sync/syncStatus.ts";
import { hasDriveBridge } from "../../core/host/driveBridge.ts";
import { type Readable, useLive } from "../../core/live.ts";
import { goToSection } from "../navigation/navigation.ts";
import type { Sections } from "../navigation/useSections.ts";
import { connectionState } from "./connectionState.ts";

const online: Readable<boolean> = {
  get: () => navigator.onLine,
  subscribe: (listener) => {
    for (const event of ["online", "offline"]) window.addEventListener(event, listener);
    return () => {
      for (const event of ["online", "offline"]) window.removeEventListener(event, listener);
    };
  },
};

const actions = {
  enable: () => {
    goToSection("sync");
    void startGoogleSignIn();
  },
  open: () => goToSection("sync"),
  run: () => void runDriveSync(),
};

export function ConnectionPill({ sections: { canOpen } }: { sections: Sections }) {
  const isOnline = useLive(online);
  const { tone, text, press } = connectionState({
    isOnline,
    hasDrive: hasDriveBridge(),
    sync: useLive(stores.sync),
    status: useLive(syncStatus),
  });
  const shared = { className: `tx-pill ${tone}`, title: text, "aria-live": "polite" } as const;
  // Without the right to synchronise the pill only tells: a sign-in would send the whole book to another account.
  if (!press || !canOpen("sync"))
    return (
      <span {...shared}>
        <span>{text}</span>
      </span>
    );
  return (
    <button type="button" {...shared} onClick={actions[press]}>
      <span>{text}</span>
    </button>
  );
}
