import { liveOfUser } from "../live.ts";
import { keepText, localStore } from "../storage/localStore.ts";
import { attemptLimit } from "./attemptLimit.ts";
import { hashSecret, isSecret, randomHex } from "./secrets.ts";

/** The PIN that guards deletions on this device: salt and hash. */
export interface DeletePinRecord {
  s: string;
  h: string;
}

const pinKey = "acct.dpin.v1";
export const pinAttempts = attemptLimit("acct.dpin.tries.v1");

const graceMs = 45_000;

const secretOf = (pin: string) => `kx|${pin}`;

export function loadDeletePin(): DeletePinRecord | null {
  try {
    const { s, h } = JSON.parse(localStore.get(pinKey) ?? "") as Partial<DeletePinRecord>;
    return s && h ? { s, h } : null;
  } catch {
    return null; // none was set
  }
}

/** Sets or changes the PIN; whoever was let through before is asked again. */
export function saveDeletePin(pin: string): void {
  const s = randomHex(12);
  const record: DeletePinRecord = { s, h: hashSecret(secretOf(pin), s) };
  keepText(pinKey, JSON.stringify(record));
  graceUntil.set(0);
}

export const removeDeletePin = () => localStore.del(pinKey);

export function checkDeletePin(pin: string): boolean {
  const record = loadDeletePin();
  return record !== null && isSecret(secretOf(pin), record);
}

type Answer = (isAllowed: boolean) => void;

/** Who typed the PIN lately is not asked again; the next user is. */
const graceUntil = liveOfUser(0);
let dialog: { open: () => void } | null = null;
let pending: Answer | null = null;

/** Asks for the delete PIN when one is set; false when the user gives up. */
export function confirmDeletePin(): Promise<boolean> {
  if (!loadDeletePin() || Date.now() < graceUntil.get()) return Promise.resolve(true);
  if (!dialog) return Promise.resolve(false);
  const { open } = dialog;
  return new Promise((resolve) => {
    // Whoever still waits behind an earlier question must not wait for ever.
    answerPinRequest(false);
    pending = resolve;
    open();
  });
}

/** The dialog's end of the question; a right PIN opens the way for the next deletions too. */
export function answerPinRequest(isAllowed: boolean): void {
  if (isAllowed) graceUntil.set(Date.now() + graceMs);
  const answer = pending;
  pending = null;
  answer?.(isAllowed);
}

/** Names the mounted dialog. Returns the way to take it away, which gives up on an open question. */
export function registerPinDialog(open: () => void): () => void {
  const own = { open };
  dialog = own;
  return () => {
    if (dialog !== own) return;
    dialog = null;
    answerPinRequest(false);
  };
}
