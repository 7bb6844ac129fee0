/*
 * Runs one exchange between the books and the file on the Drive at a time, and turns its result
 * into what the user sees. `runDriveSync` guards the start and reaches the Drive through the host
 * bridge; `tell` then sets the status, the damage mark and the stored sync settings. `last` lives
 * as long as the program and passes from one exchange to the next.
 */
import { googleClientConfig } from "../../core/access/googleClient.ts";
import { callDriveBridge, driveErrorText } from "../../core/host/driveBridge.ts";
import { formatClockTime } from "../../core/values/dates.ts";
import { stores } from "../books.ts";
import { exchange, type ExchangeResult, type LastExchange } from "../merge/exchange.ts";
import { mergeRules } from "./bookSnapshot.ts";
import { areBooksWhole } from "./changeTracking.ts";
import { stopped, syncDevice } from "./syncDevice.ts";
import { idleStatus, isDriveFileDamaged, lastSyncAt, syncStatus } from "./syncStatus.ts";

let isRunning = false;
let isWantedAgain = false;
const last: LastExchange = {};

/**
 * One synchronisation, when it is on and the books are whole. A call during a run leads to one more run after it.
 * `isRewriting` replaces a file on the Drive that can't be read.
 */
export async function runDriveSync({ isRewriting = false } = {}): Promise<void> {
  const client = googleClientConfig();
  if (!areBooksWhole() || !stores.sync.get().on || !client.cid) return;
  if (isRunning) {
    isWantedAgain = true;
    return;
  }
  // Set before the first `await`, so a second call can't slip in between the check and the flag.
  isRunning = true;
  const startedAt = Date.now();
  syncStatus.set({ ...syncStatus.get(), st: "busy", msg: "" });
  const drive = {
    get: () => callDriveBridge("get", client),
    put: (text: string) => callDriveBridge("put", { ...client, text }),
  };
  try {
    tell(await exchange(syncDevice, drive, mergeRules, last, isRewriting), startedAt);
  } catch (error) {
    // A thrown error is reported like a failed result, and the lines below still free the way for
    // the next run.
    tell({ ok: false, reason: error instanceof Error ? error.message : String(error) }, startedAt);
  }
  isRunning = false;
  if (!isWantedAgain) return;
  isWantedAgain = false;
  setTimeout(() => void runDriveSync(), 800);
}

function tell(result: ExchangeResult, startedAt: number): void {
  const now = Date.now();
  isDriveFileDamaged.set(!result.ok && result.reason === "damaged");
  if (result.ok) {
    if (stores.sync.get().first) stores.sync.set((meta) => ({ ...meta, first: false }));
    // The start and not the end, as changes made during the run may not have gone along.
    lastSyncAt.set(startedAt);
    syncStatus.set({ st: "ok", msg: "", at: formatClockTime(now) });
    return;
  }
  const { reason, text } = result;
  // Whoever stopped it has told the user.
  if (text === stopped) return syncStatus.set(idleStatus);
  if (reason === "signed_out") stores.sync.set((meta) => ({ ...meta, on: false }));
  syncStatus.set({
    st: "err",
    msg: text ?? driveErrorText(sentences[reason] ?? reason),
    at: text ? syncStatus.get().at : "",
  });
}

const sentences: Readonly<Record<string, string>> = {
  damaged: "ملف المزامنة على Drive تالف",
  full: "الحجم أكبر من المساحة المتاحة",
};
