import type { SyncMeta } from "../records/backup.ts";
import { localStore } from "../storage/localStore.ts";

/** Client id and secret of a Google sign-in. */
export type GoogleClient = Pick<SyncMeta, "cid" | "sec">;

/** The client that a build may bring along; with an empty id the owner types his own on the sync screen. */
export const builtInGoogleClient: GoogleClient = {
  cid: String(import.meta.env?.VITE_GOOGLE_CLIENT_ID ?? ""),
  sec: String(import.meta.env?.VITE_GOOGLE_CLIENT_SECRET ?? ""),
};

/** The client that the recovery screens hand to the host; empty texts when there is none. */
export function googleClientConfig(): GoogleClient {
  if (builtInGoogleClient.cid) return builtInGoogleClient;
  try {
    const stored = JSON.parse(localStore.get("acct.meta.v1") ?? "") as Partial<SyncMeta>;
    const { cid = "", sec = "" } = stored;
    return { cid, sec };
  } catch {
    return { cid: "", sec: "" };
  }
}
