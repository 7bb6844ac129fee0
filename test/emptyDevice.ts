// One browser runs many test files: what a file leaves behind would be the next one's books, a delete PIN too.
localStorage.clear();
sessionStorage.clear();
for (const { name = "" } of await indexedDB.databases())
  await new Promise((resolve, reject) => {
    const deletion = indexedDB.deleteDatabase(name);
    Object.assign(deletion, { onsuccess: resolve, onerror: reject });
  });

export {};
