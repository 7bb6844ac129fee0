import { builtInGoogleClient, googleClientConfig } from "../../core/access/googleClient.ts";
import { callDriveBridge, type DriveReply, driveErrorText } from "../../core/host/driveBridge.ts";
import { live } from "../../core/live.ts";
import type { SyncMeta } from "../../core/records/backup.ts";
import { stores } from "../books.ts";
import { strangeBooks } from "./syncDevice.ts";
import { idleStatus, syncStatus } from "./syncStatus.ts";

/** What the user typed; an empty field leaves the stored value. */
export interface TypedClient {
  cid: string;
  sec: string;
}

const busy = (msg: string) => syncStatus.set({ st: "busy", msg, at: "" });
const fail = (msg: string) => syncStatus.set({ st: "err", msg, at: "" });

/** Only the named fields change; a client that came with the build is stored nowhere. */
const save = (fields: Partial<SyncMeta>) => stores.sync.set((meta) => ({ ...meta, ...fields }));

function clientOf({ cid, sec }: TypedClient): TypedClient {
  const stored = googleClientConfig();
  return { cid: (cid || stored.cid).trim(), sec: (sec || stored.sec).trim() };
}

const saveClient = (client: TypedClient) => {
  if (!builtInGoogleClient.cid) save(client);
};

/** The way in that was taken last: a late answer of an earlier one says nothing any more. */
let lastRun = 0;
export const isLinkUnderWay = live(false);

/** Opens Google's page; signed in, synchronisation is on. */
export async function startGoogleSignIn(typed: TypedClient = { cid: "", sec: "" }): Promise<void> {
  const client = clientOf(typed);
  if (!client.cid || !client.sec) return fail(driveErrorText("missing_config"));
  saveClient(client);
  busy("اتفتحت صفحة جوجل. سجّل الدخول ووافق، وبعدين ارجع هنا.");
  const run = ++lastRun;
  const reply = await callDriveBridge("signin", client);
  if (run !== lastRun) return;
  if (!switchOn(reply)) fail(driveErrorText(reply.err || "x") + (await diagnosis()));
}

/** For phones on which Google's way back ends on an error page: its address finishes the sign-in. True when it did. */
export async function finishSignInFromLink(url: string, typed: TypedClient): Promise<boolean> {
  const client = clientOf(typed);
  busy("جاري إكمال الدخول من الرابط...");
  lastRun++;
  isLinkUnderWay.set(true);
  const reply = await callDriveBridge("paste", { ...client, url });
  isLinkUnderWay.set(false);
  if (reply.ok && reply.signed && client.cid) saveClient(client);
  if (switchOn(reply)) return true;
  const { err = "x" } = reply;
  fail((linkErrors[err] ?? driveErrorText(err)) + (await diagnosis()));
  return false;
}

const beginFirstText = "ابدأ تسجيل الدخول من الأول (الزر اللي فوق) وبعدين الصق الرابط خلال 10 دقايق.";
const linkErrors: Readonly<Record<string, string>> = {
  bad_link: "الرابط مش مظبوط. انسخ الرابط كله من شريط العنوان بعد ما جوجل يرجّعك، لازم فيه code=.",
  no_pending: beginFirstText,
  pending_old: beginFirstText,
};

function switchOn({ ok, signed, email = "" }: DriveReply): boolean {
  if (!ok || !signed) return false;
  strangeBooks.set("no");
  save({ on: true, off: false, first: true, email });
  syncStatus.set(idleStatus);
  return true;
}

async function diagnosis(): Promise<string> {
  const { diag } = await callDriveBridge("diag");
  return diag ? ` [تشخيص: ${diag}]` : "";
}

/** Off until the user signs in again, also when the host could not sign out. */
export async function stopDriveSync(): Promise<void> {
  save({ on: false, off: true });
  await callDriveBridge("signout");
  save({ email: "" });
  syncStatus.set(idleStatus);
}

/** A device that was signed in before goes on by itself, unless the user stopped it. */
export async function resumeSync(): Promise<void> {
  const mayResume = () => {
    const { on, off } = stores.sync.get();
    return !on && !off && document.visibilityState === "visible";
  };
  if (!mayResume()) return;
  const { ok, signed, email = "" } = await callDriveBridge("status");
  if (ok && signed && mayResume()) save({ on: true, first: true, email });
}
