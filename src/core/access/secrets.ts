import { sha256Hex } from "./sha256.ts";

/** The only form in which passwords, codes and PINs are stored: salted and slow to guess. */
export function hashSecret(secret: string, salt: string): string {
  const tail = salt + secret;
  let value = `${salt}|${secret}`;
  for (let round = 0; round < 3000; round++) value = sha256Hex(value + tail);
  return value;
}

/** "1234" for "١٢٣٤" and the other way about: nobody sees which of them he types into a password. */
export const inOtherDigits = (secret: string) =>
  secret.replace(/[0-9٠-٩]/g, (digit) => String.fromCharCode(digit.charCodeAt(0) ^ 0x650));

/** Whether a typed secret is the one that is stored, in either writing of its digits. */
export const isSecret = (secret: string, { s, h }: { s: string; h: string }) =>
  hashSecret(secret, s) === h || hashSecret(inOtherDigits(secret), s) === h;

const randomBytes = (count: number) => [...crypto.getRandomValues(new Uint8Array(count))];

export const randomHex = (byteCount: number) =>
  randomBytes(byteCount)
    .map((byte) => byte.toString(16).padStart(2, "0"))
    .join("");

/** A fresh salt with the password's hash under it, as a user record holds them. */
export function hashPassword(password: string): { s: string; h: string } {
  const s = randomHex(12);
  return { s, h: hashSecret(password, s) };
}

// 32 characters that nobody mixes up on paper; a byte modulo 32 meets each one equally often.
const codeLetters = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

/** XXXX-XXXX-XXXX */
export const newRecoveryCode = () =>
  randomBytes(12)
    .map((byte, i) => (i === 4 || i === 8 ? "-" : "") + codeLetters[byte % 32]!)
    .join("");

/** A typed code without the differences that don't matter. */
export const normalizeRecoveryCode = (text: string) => text.toUpperCase().replace(/[^A-Z0-9]/g, "");

export const recoveryCodeHash = (code: string, userId: string) =>
  hashSecret(normalizeRecoveryCode(code), `vau-${userId}`);

export const googleEmailHash = (email: string, userId: string) =>
  hashSecret(email.trim().toLowerCase(), `zq-${userId}`);

/** al***@gmail.com */
export function maskEmail(email: string): string {
  const [name = "", domain = ""] = email.trim().split("@");
  return `${name.slice(0, 2)}***@${domain}`;
}
