// Everything that the tests of a bad day call inside a window of their own.
export * from "./chunkStore.ts";
export * from "./localStore.ts";
export * from "./storageTrouble.ts";
export * from "./storedState.ts";
