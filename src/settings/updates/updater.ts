import { appBuild } from "../../core/appInfo.ts";
import { hostWindow } from "../../core/host/host.ts";
import { askHost } from "../../core/host/nativeCallbacks.ts";

/** The desktop program, the phone's app, or a plain browser without an updater. */
export type UpdaterKind = "win" | "and" | "";

export function updaterKind(): UpdaterKind {
  if (typeof hostWindow.tabrixUpd === "function") return "win";
  return typeof hostWindow.tabrixAndroid?.upd === "function" ? "and" : "";
}

/** Gives the host's answer as it came; "err" when it fails or stays silent. */
export function sendUpdaterCommand(command: string): Promise<string> {
  const id = `u${Math.random().toString(36).slice(2)}`;
  const send = () => {
    // Looked up at the call: a phone's functions only work on their object.
    if (updaterKind() === "win") hostWindow.tabrixUpd?.(command, id);
    else hostWindow.tabrixAndroid?.upd?.(command, id);
  };
  return askHost(id, send, { onFailure: "err", waitMs: 120_000 });
}

/** What a check found. A field that is missing stays as it was. */
export interface UpdaterAnswer {
  /** The version that waits to be installed, "" for none. */
  ver?: string;
  note?: string;
}

const unreachable = "مفيش اتصال أو مفيش إصدار موقّع متاح دلوقتي.";
const upToDate = "إنت على آخر إصدار.";

/** Only who asked himself is told that there is nothing. */
export const checkForUpdate = (kind: UpdaterKind, isManual: boolean): Promise<UpdaterAnswer> =>
  kind === "win" ? checkDesktop(isManual) : checkPhone(isManual);

async function checkDesktop(isManual: boolean): Promise<UpdaterAnswer> {
  const isUnreachable = isManual && (await sendUpdaterCommand("check")) === "err";
  const status = await sendUpdaterCommand("status");
  const [build, ver] = splitReply(status);
  if (Number(build) > appBuild) return { ver, note: "" };
  // Nobody is on the latest version as far as a host knows that has reached nothing.
  const note = isUnreachable || status === "err" ? unreachable : upToDate;
  return { ver: "", ...(isManual && { note }) };
}

async function checkPhone(isManual: boolean): Promise<UpdaterAnswer> {
  const reply = await sendUpdaterCommand("check");
  if (reply === "err") return isManual ? { note: unreachable } : {};
  if (reply) return { ver: splitReply(reply)[1], note: "" };
  return { ver: "", ...(isManual && { note: upToDate }) };
}

/** Before and after the first "|". */
function splitReply(reply: string): [string, string] {
  const place = reply.indexOf("|");
  return place < 0 ? [reply, ""] : [reply.slice(0, place), reply.slice(place + 1)];
}

const installNotes: Record<string, string> = {
  perm: "اسمح لطبريكسو بتثبيت التحديثات من الشاشة اللي اتفتحت، وارجع واضغط تحديث تاني.",
  started: "اضغط تثبيت في الشاشة اللي ظهرت. بياناتك مش بتتمسح.",
  none: upToDate,
};

/** Opens the phone's installer; says what to do next. */
export async function installOnPhone(): Promise<string> {
  const reply = await sendUpdaterCommand("install");
  return Object.hasOwn(installNotes, reply)
    ? installNotes[reply]!
    : "التحديث ما كملش. جرّب تاني بعد شوية.";
}

/** Tells the desktop host that this version works: without it the host may go back to the one before. */
export const confirmBuild = () => void sendUpdaterCommand(`ok:${appBuild}`);
