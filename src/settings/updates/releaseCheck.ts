import { appBuild } from "../../core/appInfo.ts";
import { base64ToBytes } from "../../core/paper/base64.ts";
import { isRecord } from "../../core/records/complete.ts";
import { localStore } from "../../core/storage/localStore.ts";
import { withinTime } from "../../core/withinTime.ts";

/** What the maker announces. Only his signature makes it one. */
export interface Announcement {
  ver: string;
  /** Build number: a release is newer by this alone. */
  vc: number;
  /** A short note and the download address; "" for none. */
  n: string;
  u: string;
  /** When it was announced, ms. */
  ts: number;
}

/** The newest announcement as it lies on the device since `at`. */
export interface ReleaseInfo extends Announcement {
  at: number;
}

/** Where announcements are read, and the public key that proves them. Both are settings of the build. */
export interface ReleaseSource {
  feed: string;
  key: string;
}

const buildSource: ReleaseSource = {
  feed: String(import.meta.env?.VITE_RELEASE_FEED ?? ""),
  key: String(import.meta.env?.VITE_RELEASE_KEY ?? ""),
};

/** A page over plain http has no means to check a signature: there nothing is asked, and nothing forgotten. */
export const canCheckReleases = ({ feed, key } = buildSource) =>
  feed !== "" && key !== "" && globalThis.crypto?.subtle !== undefined;

const releaseKey = "acct.rel.v1";
const answerTimeMs = 9000;
const ecdsa = { name: "ECDSA", namedCurve: "P-256", hash: "SHA-256" };

/**
 * Reads the feed and keeps the latest valid announcement, which may replace a newer version: so a release is withdrawn.
 * "off" when there was no feed to read; undefined when it holds no valid announcement.
 */
export async function checkForRelease(
  source = buildSource,
): Promise<ReleaseInfo | "off" | undefined> {
  const operations = canCheckReleases(source) ? await fetchUpdateFeed(source.feed) : undefined;
  if (!operations) return "off";
  let latest: Announcement | undefined;
  for (const operation of operations) {
    const valid = await verifyReleaseOp(operation, source.key);
    if (valid && (!latest || valid.ts > latest.ts)) latest = valid;
  }
  if (!latest) {
    localStore.del(releaseKey);
    return undefined;
  }
  const release = { ...latest, at: Date.now() };
  localStore.set(releaseKey, JSON.stringify(release));
  return release;
}

/** The feed's list; undefined when it can't be read whole in time. */
export async function fetchUpdateFeed(address: string): Promise<unknown[] | undefined> {
  try {
    const feed: unknown = await withinTime(answerTimeMs, async (signal) => {
      const response = await fetch(address, { cache: "no-store", signal });
      return response.ok ? ((await response.json()) as unknown) : undefined;
    });
    return isRecord(feed) && Array.isArray(feed.ops) ? (feed.ops as unknown[]) : undefined;
  } catch {
    return undefined; // no network, too slow, or no JSON
  }
}

/** The announcement of a signed operation; undefined for any other, and for one that the key did not sign. */
export async function verifyReleaseOp(
  operation: unknown,
  key = buildSource.key,
): Promise<Announcement | undefined> {
  if (!isRecord(operation)) return undefined;
  const { o: text, s: signature } = operation;
  if (typeof text !== "string" || typeof signature !== "string") return undefined;
  try {
    const jwk = JSON.parse(key) as JsonWebKey;
    const publicKey = await crypto.subtle.importKey("jwk", jwk, ecdsa, false, ["verify"]);
    const bytes = base64ToBytes(signature.replaceAll("-", "+").replaceAll("_", "/"));
    const signed = new TextEncoder().encode(text);
    // Nothing in the text is read before it is proven.
    const isProven =
      bytes.length === 64 && (await crypto.subtle.verify(ecdsa, publicKey, bytes, signed));
    return isProven ? readAnnouncement(JSON.parse(text)) : undefined;
  } catch {
    return undefined; // a broken key, signature or text proves nothing
  }
}

function readAnnouncement(payload: unknown): Announcement | undefined {
  if (!isRecord(payload) || payload.v !== 1 || payload.id !== "rel" || payload.a !== "v")
    return undefined;
  return readFields(payload);
}

function readFields({ ver, vc, ts, n, u }: Record<string, unknown>): Announcement | undefined {
  if (typeof ver !== "string" || typeof vc !== "number" || typeof ts !== "number") return undefined;
  return { ver, vc, ts, n: textOf(n), u: textOf(u) };
}

const textOf = (value: unknown) => (typeof value === "string" ? value : "");

/** The last announcement that was read. */
export function readCachedRelease(): ReleaseInfo | undefined {
  try {
    const stored: unknown = JSON.parse(localStore.get(releaseKey) ?? "null");
    const fields = isRecord(stored) && readFields(stored);
    return fields ? { ...fields, at: Number(stored.at) || 0 } : undefined;
  } catch {
    return undefined; // the next check reads it anew
  }
}

/** An announcement that is sent again, or lies here since before an update, must lead nobody back. */
export const isNewer = ({ vc }: Pick<Announcement, "vc">) => vc > appBuild;

/** The announced release, while it is newer than what runs here. */
export function newerRelease(): ReleaseInfo | undefined {
  const release = readCachedRelease();
  return release && isNewer(release) ? release : undefined;
}

/** The address of an installer; "" for one that could be exchanged on its way, or that runs something. */
export function downloadAddress({ u }: Pick<Announcement, "u">): string {
  try {
    const { protocol, href } = new URL(u);
    return protocol === "https:" ? href : "";
  } catch {
    return "";
  }
}
