// Everything that the tests of a bad day call inside a window of their own.
export * from "./blobStore.ts";
export * from "./chunkStore.ts";
export * from "./flushAll.ts";
export * from "./installStorage.ts";
export * from "./localStore.ts";
export * from "./oneWrite.ts";
export * from "./pageLock.ts";
export * from "./secretStore.ts";
export * from "./storageTrouble.ts";
export * from "./storeCheck.ts";
export * from "./storedState.ts";
