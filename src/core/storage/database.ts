/** The database's only object store; its record keys are texts. */
export const recordStore = "r";

let opening: Promise<IDBDatabase> | undefined;

/** Opens the database once a page; a failed opening stands until the page is loaded again. */
export const openStoreDatabase = () => (opening ??= open());

const open = () =>
  new Promise<IDBDatabase>((resolve, reject) => {
    if (typeof indexedDB !== "object" || !indexedDB) throw new Error("noidb");
    const request = indexedDB.open("tabrix", 1);
    request.onupgradeneeded = () => request.result.createObjectStore(recordStore);
    request.onblocked = () => reject(new Error("blocked"));
    request.onerror = () => reject(request.error ?? new Error("noidb"));
    request.onsuccess = () => {
      const database = request.result;
      const forget = () => (opening = undefined);
      // The device may take the connection away (to free space, or to delete the database): the next use opens it anew.
      database.onclose = forget;
      database.onversionchange = () => {
        database.close();
        forget();
      };
      resolve(database);
    };
  });
