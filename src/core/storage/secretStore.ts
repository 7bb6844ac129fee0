import { readRecord, withRecords } from "./database.ts";

interface Sealed {
  iv: Uint8Array<ArrayBuffer>;
  data: ArrayBuffer;
}

/** Small texts that open a door elsewhere. They are stored encrypted, under a key that the device never hands out. */
export const secretStore = {
  /** Empty when there is none or it cannot be opened. */
  async get(name: string): Promise<string> {
    try {
      const sealed = (await readRecord(`secret:${name}`)) as Sealed | undefined;
      if (!sealed) return "";
      const { iv, data } = sealed;
      return new TextDecoder().decode(
        await crypto.subtle.decrypt({ name: "AES-GCM", iv }, await deviceKey(), data),
      );
    } catch {
      // The error could speak of the secret: the caller only learns that there is none.
      return "";
    }
  },

  /** False when this device cannot keep a secret: then it lasts as long as the page. */
  async put(name: string, text: string): Promise<boolean> {
    try {
      const iv = crypto.getRandomValues(new Uint8Array(12));
      const bytes = new TextEncoder().encode(text);
      const key = await deviceKey();
      const data = await crypto.subtle.encrypt({ name: "AES-GCM", iv }, key, bytes);
      const sealed: Sealed = { iv, data };
      await withRecords("readwrite", (records) => {
        // Each time: the device may have deleted the database since.
        records.put(key, "secret-key");
        if (text) records.put(sealed, `secret:${name}`);
        else records.delete(`secret:${name}`);
      });
      return true;
    } catch {
      return false;
    }
  },
};

/** Over plain http a browser has no keys of its own: a secret lasts as long as the page. */
export const canKeepSecrets = () => (globalThis.crypto as Partial<Crypto>).subtle !== undefined;

let opening: Promise<CryptoKey> | undefined;
const deviceKey = () =>
  (opening ??= openDeviceKey().catch((error: unknown) => {
    // Like the database itself, it may open at its next use.
    opening = undefined;
    throw error;
  }));

async function openDeviceKey(): Promise<CryptoKey> {
  const stored = (await readRecord("secret-key")) as CryptoKey | undefined;
  const algorithm = { name: "AES-GCM", length: 256 };
  return stored ?? crypto.subtle.generateKey(algorithm, false, ["encrypt", "decrypt"]);
}
