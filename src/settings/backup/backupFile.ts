import { appVersion, backupFilePrefix } from "../../core/appInfo.ts";
import type { BackupCounts } from "../../core/records/backup.ts";
import { type BackupContents, backupContents } from "./backupCounts.ts";
import {
  canEncrypt,
  decryptBackup,
  encryptBackup,
  type EncryptedPayload,
} from "./encryptBackup.ts";
import { payloadDigest } from "./payloadDigest.ts";

/** The file around the text of the books. Readers look only at the seal and the payload. */
interface BackupFile {
  tabrixo: "backup";
  fmt: 2;
  ts: number;
  app: string;
  counts: BackupCounts;
  algo: string;
  sum: string;
  /** Length of the payload in characters. */
  size: number;
  data?: string;
  enc?: EncryptedPayload;
}

/** What a file or a restore point holds, checked and not yet applied. */
export interface RestorePreview extends BackupContents {
  /** The text of the books. */
  raw: string;
  /** Where it came from, for the user. */
  src: string;
  sum: string;
  /** "none": an old text without a seal. */
  sumState: "ok" | "none";
  ts: number;
  enc: boolean;
}

export const minPasswordLength = 6;

/** Without a password the books stand in the file as they are. Fails with "pw" or "nocrypto". */
export async function wrapBackup(
  text: string,
  counts: BackupCounts,
  password?: string,
): Promise<string> {
  const sum = await payloadDigest(text);
  const file: BackupFile = {
    tabrixo: "backup",
    fmt: 2,
    ts: Date.now(),
    app: appVersion,
    counts,
    algo: sum.split(":")[0] ?? "",
    sum,
    size: text.length,
  };
  if (password === undefined) return JSON.stringify({ ...file, data: text });
  if (password.length < minPasswordLength) throw new Error("pw");
  if (!canEncrypt()) throw new Error("nocrypto");
  return JSON.stringify({ ...file, enc: await encryptBackup(text, password) });
}

/** Tabrixo-backup-2026-03-05-enc.json */
export const backupFileName = (isEncrypted: boolean, now = new Date()) =>
  `${backupFilePrefix}${now.toISOString().slice(0, 10)}${isEncrypted ? "-enc" : ""}.json`;

export const readProblems = {
  json: "الملف مش مقروء. ما اتغيّرتش أي بيانات.",
  password: "كلمة السر غلط أو الملف تالف.",
  payload: "الملف تالف أو ناقص، ما اتغيّرتش أي بيانات.",
  sum: "فحص السلامة فشل: الملف اتعدّل أو اتلف. ما اتغيّرتش أي بيانات.",
  foreign: "ده مش ملف نسخة احتياطية صحيح. ما اتغيّرتش أي بيانات.",
};

/** "locked": the file wants its password. */
export type BackupReading =
  | { ok: true; preview: RestorePreview }
  | { ok: false; reason: keyof typeof readProblems | "locked" };

/** Checks a text that may be a backup. Changes nothing. */
export async function readBackupText(
  text: string,
  src: string,
  password = "",
): Promise<BackupReading> {
  try {
    const value = JSON.parse(text) as Partial<BackupFile> | null;
    if (value?.tabrixo === "backup") return await readFile(value, src, password);
    const contents = backupContents(text);
    if (!contents) return refuse("foreign");
    const sum = await payloadDigest(text);
    return {
      ok: true,
      preview: { raw: text, src, sum, sumState: "none", ...contents, ts: 0, enc: false },
    };
  } catch {
    return refuse("json");
  }
}

const refuse = (reason: (BackupReading & { ok: false })["reason"]): BackupReading => ({
  ok: false,
  reason,
});

async function readFile(
  { enc, data, sum: written, ts }: Partial<BackupFile>,
  src: string,
  password: string,
): Promise<BackupReading> {
  let raw: unknown = data;
  if (enc) {
    if (!password) return refuse("locked");
    try {
      raw = await decryptBackup(enc, password);
    } catch {
      return refuse("password");
    }
  }
  const contents = typeof raw === "string" ? backupContents(raw) : null;
  if (typeof raw !== "string" || !contents) return refuse("payload");
  const sum = await payloadDigest(raw);
  // Two kinds of seal can't be compared: the device that wrote the file had no digest, or this one has none.
  const isSameKind = typeof written === "string" && written.split(":")[0] === sum.split(":")[0];
  if (isSameKind && written !== sum) return refuse("sum");
  const preview = { raw, src, sum, ...contents, ts: Number(ts) || 0, enc: Boolean(enc) };
  return { ok: true, preview: { ...preview, sumState: "ok" } };
}
