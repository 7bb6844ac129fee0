import { followLoss } from "./database.ts";
import { openLocalKey } from "./localKeyStore.ts";
import { canKeepSecrets, secretStore } from "./secretStore.ts";
import { applyNext, sharedValue } from "./sharedValue.ts";
import { reportUnsaved } from "./storageTrouble.ts";
import type { Next, Store } from "./store.ts";

/** The field of a small store that is a credential: the Gemini key, the secret of the Google client. */
export const protectedFields: Readonly<Record<string, string>> = {
  "acct.gem.v1": "k",
  "acct.meta.v1": "sec",
};

const retryDelayMs = 20_000;

type Fields = Record<string, string | undefined>;

/**
 * A small store whose credential lies in the secret store: on the device the record holds an empty text in its place.
 * It is ready when the credential has been read.
 */
export function openProtectedKey<Value>(key: string, fallback: Value, field: string): Store<Value> {
  const open = openLocalKey<Value>(key, fallback);
  const shared = sharedValue<Value>(open.get(), "loading");
  const secretOf = (value: Value) => (value as Fields)[field] ?? "";
  const withSecret = (value: Value, secret: string) => ({ ...value, [field]: secret });
  let kept: string | undefined = "";
  let nextTry: ReturnType<typeof setTimeout> | undefined;

  const keep = async (secret: string) => {
    if (secret === kept) return true;
    kept = secret;
    const isKept = await secretStore.put(key, secret);
    // Where none can be kept, its own screen says so: nothing is waiting to be stored.
    const isWaiting = !isKept && canKeepSecrets();
    reportUnsaved(`${key}.${field}`, isWaiting ? "refused" : undefined);
    if (isWaiting) keepLater();
    return isKept;
  };
  const keepLater = () => {
    kept = undefined;
    clearTimeout(nextTry);
    nextTry = setTimeout(() => void keep(secretOf(shared.get())), retryDelayMs);
  };
  // It went with the database. One that could not be read at the start may still be there.
  followLoss(() => kept && keepLater());

  const load = async () => {
    const atFirst = open.get();
    await open.whenReady;
    if (open.get() !== atFirst) shared.put(withSecret(open.get(), secretOf(shared.get())));
    const plain = secretOf(open.get());
    // A plain text from earlier goes only when the protected one is stored.
    if (plain && (await keep(plain))) open.set((value) => withSecret(value, ""));
    if (!plain) {
      const secret = await secretStore.get(key);
      if (!secretOf(shared.get())) {
        kept = secret;
        if (secret) shared.put(withSecret(shared.get(), secret));
      }
    }
    shared.put(shared.get(), open.state());
  };

  const put = (value: Value, write: (value: Value) => void) => {
    shared.put(value);
    write(withSecret(value, ""));
    void keep(secretOf(value));
  };
  return {
    ...shared,
    key,
    whenReady: load(),
    set: (next: Next<Value>) => put(applyNext(next, shared.get()), open.set),
    replace: (value) => {
      put(value, open.replace);
      shared.put(value, "loaded");
    },
  };
}
