import { inOtherDigits } from "../../core/access/secrets.ts";
import { base64ToBytes, bytesToBase64 } from "../../core/paper/base64.ts";

/** An encrypted text, each part in Base64: salt of the key, nonce, and the bytes with their seal. */
export interface EncryptedPayload {
  salt: string;
  iv: string;
  ct: string;
}

/** Missing where the page did not come over a safe connection. */
export const canEncrypt = () => typeof globalThis.crypto?.subtle === "object";

export async function encryptBackup(text: string, password: string): Promise<EncryptedPayload> {
  const salt = crypto.getRandomValues(new Uint8Array(16));
  const iv = crypto.getRandomValues(new Uint8Array(12));
  const key = await deriveBackupKey(password, salt);
  const bytes = await crypto.subtle.encrypt(
    { name: "AES-GCM", iv },
    key,
    new TextEncoder().encode(text),
  );
  return {
    salt: bytesToBase64(salt),
    iv: bytesToBase64(iv),
    ct: bytesToBase64(new Uint8Array(bytes)),
  };
}

/** Rejects when the password is wrong, in either writing of its digits, or anything in the payload was changed. */
export const decryptBackup = (payload: EncryptedPayload, password: string) =>
  decryptWith(payload, password).catch(() => decryptWith(payload, inOtherDigits(password)));

async function decryptWith(payload: EncryptedPayload, password: string): Promise<string> {
  const [salt, iv, ct] = [payload.salt, payload.iv, payload.ct].map(base64ToBytes) as Bytes[];
  const key = await deriveBackupKey(password, salt!);
  const bytes = await crypto.subtle.decrypt({ name: "AES-GCM", iv: iv! }, key, ct!);
  return new TextDecoder("utf-8", { ignoreBOM: true }).decode(bytes);
}

type Bytes = Uint8Array<ArrayBuffer>;

export async function deriveBackupKey(password: string, salt: Bytes): Promise<CryptoKey> {
  const typed = await crypto.subtle.importKey(
    "raw",
    new TextEncoder().encode(password),
    "PBKDF2",
    false,
    ["deriveKey"],
  );
  return crypto.subtle.deriveKey(
    { name: "PBKDF2", hash: "SHA-256", salt, iterations: 200_000 },
    typed,
    { name: "AES-GCM", length: 256 },
    false,
    ["encrypt", "decrypt"],
  );
}
