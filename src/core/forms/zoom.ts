import { localStore } from "../storage/localStore.ts";

const storageKey = "acct.zoom.v1";
const smallest = 0.8;
const largest = 1.6;

/** The page's size that the user chose on this device; 1 is its own. */
export function readZoom(): number {
  const factor = Number.parseFloat(localStore.get(storageKey) ?? "1");
  return factor >= smallest && factor <= largest ? factor : 1;
}

export function applyZoom(factor: number): void {
  document.body.style.zoom = String(factor);
}

export const applyStoredZoom = () => applyZoom(readZoom());

/** Brings a wish to the nearest step in reach, keeps and applies it. */
export function chooseZoom(wish: number): number {
  const factor = Math.min(largest, Math.max(smallest, Math.round(wish * 10) / 10));
  localStore.set(storageKey, String(factor));
  applyZoom(factor);
  return factor;
}
