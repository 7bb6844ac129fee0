import { storeList } from "../../src/books/storeList.ts";
import { readChunks } from "../../src/core/storage/chunkRecords.ts";
import { forgetKey, loadKey, stateOf } from "../../src/core/storage/chunkStore.ts";
import { flushKey, scheduleWrite } from "../../src/core/storage/oneWrite.ts";
import type { ShopBooks } from "../bigShop.ts";
import { type Figure, timed, typical } from "./figure.ts";

const names = ["slot1", "slot2", "slot3", "items", "cash", "documents"] as const;
const keys = names.map((name) => storeList[name].key);

export async function firstWriteOfAllBooks(shop: ShopBooks): Promise<Figure> {
  const value = await timed(() =>
    Promise.all(
      names.map((name) => {
        scheduleWrite(storeList[name].key, shop[name]);
        return flushKey(storeList[name].key);
      }),
    ),
  );
  const floor = await timed(() => names.map((name) => JSON.stringify(shop[name]).length));
  return { value, floor, unit: "ms", than: "serialising them" };
}

export async function loadOfAllBooks(): Promise<Figure> {
  const floor = await typical(() => Promise.all(keys.map(readParsed)), 3);
  const value = await typical(() => {
    keys.forEach(forgetKey);
    return Promise.all(keys.map(loadKey));
  }, 3);
  return { value, floor, unit: "ms", than: "reading and parsing the same texts" };
}

export async function oneLedgerEntryUntilStored(shop: ShopBooks): Promise<Figure> {
  const { key } = storeList.slot1;
  let parties = shop.slot1;
  scheduleWrite(key, parties);
  await flushKey(key);
  const changed = (run: number) => {
    const at = 1000 + run * 500;
    parties = parties.map((party, i) =>
      i === at ? { ...party, e: [...party.e, party.e[0]!] } : party,
    );
    return parties[at];
  };
  const value = await typical((run) => {
    changed(run);
    scheduleWrite(key, parties);
    return flushKey(key);
  });
  const floor = await typical((run) => JSON.stringify(changed(run)));
  return { value, floor, unit: "ms", than: "serialising the party" };
}

export async function writtenByOneLedgerEntry(shop: ShopBooks): Promise<Figure> {
  const { key } = storeList.slot1;
  scheduleWrite(key, shop.slot1);
  await flushKey(key);
  const before = new Set(stateOf(key).chunks);
  scheduleWrite(
    key,
    shop.slot1.map((party, i) => (i === 3000 ? { ...party, e: [...party.e, party.e[0]!] } : party)),
  );
  await flushKey(key);
  const written = stateOf(key).chunks.filter((chunk) => !before.has(chunk));
  const value = written.reduce((sum, { length }) => sum + length, 0) / 1024;
  return { value, floor: 256, unit: "KB", than: "one chunk" };
}

export async function oneSaleIntoTheBigCashBox(shop: ShopBooks): Promise<Figure> {
  const { key } = storeList.cash;
  let boxes = shop.cash;
  const sell = () => {
    boxes = boxes.map((box, i) => (i === 0 ? { ...box, e: [...box.e, box.e[0]!] } : box));
    return boxes[0];
  };
  const value = await typical(() => {
    sell();
    scheduleWrite(key, boxes);
    return flushKey(key);
  });
  const floor = await typical(() => JSON.stringify(sell()));
  return { value, floor, unit: "ms", than: "serialising the box" };
}

export async function memoryOfAllBooks(): Promise<Figure> {
  keys.forEach(forgetKey);
  const floor = await heapGrowth(() => Promise.all(keys.map(readParsed)));
  const value = await heapGrowth(() => Promise.all(keys.map(loadKey)));
  return { value, floor, unit: "MB", than: "the parsed records" };
}

const readParsed = async (key: string) =>
  (await readChunks(key)).texts.map((text) => JSON.parse(text as string) as unknown);

/** What stays in memory while the result is held. */
async function heapGrowth(work: () => Promise<unknown>): Promise<number> {
  const before = await heapSize();
  const held = await work();
  const growth = (await heapSize()) - before;
  return held ? growth : 0;
}

async function heapSize(): Promise<number> {
  const { gc, performance: engine } = window as unknown as {
    gc: () => void;
    performance: { memory: { usedJSHeapSize: number } };
  };
  // What earlier work held is free only when its last promises are over.
  await new Promise((resolve) => setTimeout(resolve, 100));
  gc();
  return engine.memory.usedJSHeapSize / 2 ** 20;
}
