import { reportShut } from "./storageTrouble.ts";

const storeName = "r";

let opening: Promise<IDBDatabase> | undefined;
let opened: IDBDatabase | undefined;

/** Opens the database once a page; where it would not open, as on a full device, the next use tries again. */
export const openStoreDatabase = () => (opening ??= open());

async function open(): Promise<IDBDatabase> {
  if (typeof indexedDB !== "object" || !indexedDB) throw new Error(noDatabase);
  try {
    return await connect();
  } catch (error) {
    opening = undefined;
    renewFrame();
    reportShut();
    throw error;
  }
}

let frame: HTMLIFrameElement | undefined;

/**
 * The device's databases. A page that asks for them while the disk is full may be refused by Chromium until it is closed,
 * also when there is room again, and so may a frame in it. A new frame is not.
 */
export const databases = () => frame?.contentWindow?.indexedDB ?? indexedDB;

function renewFrame(): void {
  frame?.remove();
  frame = document.createElement("iframe");
  frame.hidden = true;
  document.body.append(frame);
}

const connect = () =>
  new Promise<IDBDatabase>((resolve, reject) => {
    const request = databases().open("tabrix", 1);
    request.onupgradeneeded = () => request.result.createObjectStore(storeName);
    request.onblocked = () => reject(new Error("blocked"));
    request.onerror = () => reject(request.error ?? new Error(noDatabase));
    request.onsuccess = () => {
      const database = request.result;
      const forget = () => {
        opening = opened = undefined;
        for (const tell of followers) tell();
      };
      // The device may take the connection away, to free space or to delete the database: the next use opens it anew.
      database.onclose = forget;
      database.onversionchange = () => {
        database.close();
        forget();
      };
      opened = database;
      resolve(database);
    };
  });

const followers: (() => void)[] = [];

/** Calls back when the device has taken the database away, perhaps with all that was stored in it. */
export const followLoss = (listener: () => void) => void followers.push(listener);

/** The failure of a web view that has no database at all. */
export const noDatabase = "noidb";

/** Runs the work in one transaction over the records and settles when it is stored, or not at all. */
export async function withRecords(
  mode: IDBTransactionMode,
  work: (records: IDBObjectStore) => void,
): Promise<void> {
  // A page that is being closed has no time to wait: once open, the work is handed over at once.
  const database = opened ?? (await openStoreDatabase());
  await new Promise<void>((resolve, reject) => {
    // Strict: a phone whose battery dies keeps what was said to be stored.
    const transaction = database.transaction(storeName, mode, { durability: "strict" });
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error ?? new Error("abort"));
    try {
      work(transaction.objectStore(storeName));
    } catch (error) {
      // Left alone, it would store what was handed over before the failure.
      transaction.abort();
      throw error;
    }
  });
}

/** One record; nothing when there is none. Rejects when the device can't read it. */
export async function readRecord(name: string): Promise<unknown> {
  let request: IDBRequest<unknown> | undefined;
  await withRecords("readonly", (records) => (request = records.get(name)));
  return request?.result;
}
