import { newId } from "../values/ids.ts";
import { type DriveFunction, hostWindow } from "./host.ts";
import { askHost } from "./nativeCallbacks.ts";

/** What the host answers to a drive operation; which fields come depends on the operation. */
export interface DriveReply {
  ok?: boolean;
  /** Code of the failure: see `driveErrorText`. */
  err?: string;
  /** "get": a shared file exists, and its content; "gem": the answer's body. */
  found?: boolean;
  text?: string;
  /** A Google account is signed in, and its address. */
  signed?: boolean;
  email?: string;
  /** "diag": details of the last sign-in. */
  diag?: string;
}

export type DriveOperation =
  | "get"
  | "put"
  | "signin"
  | "paste"
  | "status"
  | "signout"
  | "diag"
  | "gem";

/** The host's drive function; the desktop's goes first. */
export function driveBridge(): DriveFunction | undefined {
  const { tabrixDrive, tabrixAndroid: phone } = hostWindow;
  if (typeof tabrixDrive === "function") return tabrixDrive;
  // The phone's functions only work when they are called on their object.
  return typeof phone?.drive === "function" ? phone.drive.bind(phone) : undefined;
}

export const hasDriveBridge = () => driveBridge() !== undefined;

/** Never rejects: a missing, failing or silent host is an answer with its `err`. */
export async function callDriveBridge(
  operation: DriveOperation,
  args: object = {},
): Promise<DriveReply> {
  const drive = driveBridge();
  if (!drive) return { ok: false, err: "unsupported" };
  const id = newId("cb");
  const reply = await askHost(id, () => drive(operation, JSON.stringify(args), id), {
    onFailure: failed("bridge"),
    onTimeout: failed("timeout"),
    waitMs: operation === "signin" ? signInWaitMs : waitMs,
  });
  return readReply(reply);
}

const waitMs = 120_000;
// A person stands in between, with a password to find and a code to wait for.
const signInWaitMs = 600_000;

const failed = (err: string) => JSON.stringify({ ok: false, err } satisfies DriveReply);

function readReply(text: string): DriveReply {
  try {
    const reply = JSON.parse(text) as unknown;
    if (typeof reply === "object" && reply !== null) return reply;
  } catch {
    // Told below.
  }
  return { ok: false, err: "bad_reply" };
}

const errorTexts: Record<string, string> = {
  missing_config: "ادخل Client ID وClient secret الأول.",
  signed_out: "لازم تسجل الدخول بجوجل تاني.",
  denied: "ما تمش تسجيل الدخول.",
  timeout: "انتهى الوقت. جرب تاني.",
  access_denied: "جوجل رفض الدخول. اتأكد إن إيميلك مضاف كمستخدم تجريبي.",
};

export function driveErrorText(code: string): string {
  if (code.startsWith("drive_403"))
    return "جوجل رفض الوصول للمساحة. اتأكد إن Google Drive API متفعل في المشروع.";
  return Object.hasOwn(errorTexts, code) ? errorTexts[code]! : `تعذرت المزامنة (${code}).`;
}
