/** What a test may call in a window of its own: the storage modules as that window sees them. */
export type StorageModules = typeof import("./testWindowModules.ts");

const open: HTMLIFrameElement[] = [];

/** A fresh window over the same device: its modules start anew, as after a reload or in a second tab. */
export async function openWindow(): Promise<
  StorageModules & { window: Window; close: () => void }
> {
  const frame = document.createElement("iframe");
  document.body.append(frame);
  open.push(frame);
  const inside = frame.contentWindow as Window & { eval: (code: string) => unknown };
  const address = new URL("./testWindowModules.ts", import.meta.url).pathname;
  const modules = (await inside.eval(`import(${JSON.stringify(address)})`)) as StorageModules;
  return { ...modules, window: inside, close: () => frame.remove() };
}

/** A device on which nothing is stored. */
export async function emptyDevice(): Promise<void> {
  for (const frame of open.splice(0)) frame.remove();
  localStorage.clear();
  await deleteDatabase();
}

export const deleteDatabase = () =>
  new Promise<void>((resolve, reject) => {
    const request = indexedDB.deleteDatabase("tabrix");
    request.onsuccess = () => resolve();
    request.onerror = () => reject(new Error("the database could not be deleted"));
  });
