import { hasDriveBridge } from "../../core/host/driveBridge.ts";
import { loadRunOptions } from "../../settings/runOptions.ts";
import { stores } from "../books.ts";
import { areBooksWhole } from "./changeTracking.ts";
import { runDriveSync } from "./driveSync.ts";
import { resumeSync } from "./googleSignIn.ts";

const afterChangeMs = 4000;
const chatMs = 15_000;

let waiting = 0;

/** Synchronises a moment after the last of several changes. */
export function syncSoon(): void {
  if (!stores.sync.get().on) return;
  clearTimeout(waiting);
  waiting = window.setTimeout(() => void runDriveSync(), afterChangeMs);
}

/** While synchronisation is on: at once, every few seconds, and whenever the page or the network comes back. */
export function keepSynchronised(isChatOpen: () => boolean): () => void {
  let stop = () => {};
  let current = "";
  const follow = () => {
    const { on, cid } = stores.sync.get();
    const wanted = on && areBooksWhole() ? `on ${cid}` : "";
    if (wanted === current) return;
    current = wanted;
    stop();
    stop = wanted ? startRuns(isChatOpen) : () => {};
  };
  const stops = Object.values(stores).map(({ subscribe }) => subscribe(follow));
  follow();
  return () => {
    for (const end of [...stops, stop]) end();
    clearTimeout(waiting);
  };
}

function startRuns(isChatOpen: () => boolean): () => void {
  const run = () => void runDriveSync();
  const runIfSeen = () => {
    if (!document.hidden) run();
  };
  run();
  const timer = setInterval(runIfSeen, loadRunOptions().syncSec * 1000);
  const chatTimer = setInterval(() => {
    if (isChatOpen()) run();
  }, chatMs);
  window.addEventListener("focus", run);
  window.addEventListener("online", run);
  document.addEventListener("visibilitychange", run);
  return () => {
    clearInterval(timer);
    clearInterval(chatTimer);
    window.removeEventListener("focus", run);
    window.removeEventListener("online", run);
    document.removeEventListener("visibilitychange", run);
  };
}

/** Asks an installed app whether it is still signed in, now and whenever the page is seen again. */
export function resumeWhenSignedIn(): () => void {
  if (!hasDriveBridge()) return () => {};
  const resume = () => void resumeSync();
  resume();
  document.addEventListener("visibilitychange", resume);
  return () => document.removeEventListener("visibilitychange", resume);
}
