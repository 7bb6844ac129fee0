type StorageModules = typeof import("./testWindowModules.ts");

/** The storage modules as one window of the device sees them. */
export type StorageWindow = StorageModules & {
  window: Window & typeof globalThis;
  close: () => void;
};

const frames = new Set<HTMLIFrameElement>();

/** A fresh window over the same device: its modules start anew, as after a reload or in a second tab. */
export async function openWindow(prepare?: (inside: Window) => void): Promise<StorageWindow> {
  const frame = document.createElement("iframe");
  document.body.append(frame);
  frames.add(frame);
  const inside = frame.contentWindow as StorageWindow["window"];
  prepare?.(inside);
  const address = new URL("./testWindowModules.ts", import.meta.url).pathname;
  const modules = (await inside.eval(`import(${JSON.stringify(address)})`)) as StorageModules;
  return { ...modules, window: inside, close: () => frame.remove() };
}

/** A device on which nothing is stored, with no window open. */
export async function emptyDevice(): Promise<void> {
  for (const frame of frames) frame.remove();
  frames.clear();
  localStorage.clear();
  await deleteDatabase();
}

export const deleteDatabase = () => answerOf(indexedDB.deleteDatabase("tabrix"));

/** Changes one stored record behind the page's back and answers what it was; undefined removes it. */
export async function changeRecord(name: string, change: (old: unknown) => unknown) {
  const database = await answerOf(indexedDB.open("tabrix", 1));
  const records = database.transaction("r", "readwrite").objectStore("r");
  const old: unknown = await answerOf(records.get(name));
  const changed = change(old);
  if (changed === undefined) await answerOf(records.delete(name));
  else await answerOf(records.put(changed, name));
  database.close();
  return old;
}

const answerOf = <Result>(request: IDBRequest<Result>) =>
  new Promise<Result>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(new Error("the database refused"));
  });
