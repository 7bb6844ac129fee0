import { callDriveBridge, type DriveReply } from "../host/driveBridge.ts";
import { defaultSyncMeta, readSyncMeta, type SyncMeta } from "../records/backup.ts";
import { openStore } from "../storage/storedState.ts";

/** Client id and secret of a Google sign-in. */
export type GoogleClient = Pick<SyncMeta, "cid" | "sec">;

/** The client that a build may bring along; with an empty id the owner types his own on the sync screen. */
export const builtInGoogleClient: GoogleClient = {
  cid: String(import.meta.env?.VITE_GOOGLE_CLIENT_ID ?? ""),
  sec: String(import.meta.env?.VITE_GOOGLE_CLIENT_SECRET ?? ""),
};

const syncStore = () => openStore("acct.meta.v1", defaultSyncMeta);

/** The client for every talk with Google; empty texts when there is none. */
export function googleClientConfig(): GoogleClient {
  if (builtInGoogleClient.cid) return builtInGoogleClient;
  const { cid, sec } = readSyncMeta(syncStore().get());
  return { cid, sec };
}

/**
 * Signs in to Google to prove who the owner is. The host stays signed in, which must not be taken for the wish to
 * synchronise.
 */
export function signInForRecovery(client: GoogleClient): Promise<DriveReply> {
  syncStore().set((meta) => (meta.on ? meta : { ...meta, off: true }));
  return callDriveBridge("signin", client);
}
