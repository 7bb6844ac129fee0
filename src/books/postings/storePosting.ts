import type { Audit } from "../../core/access/auditLog.ts";
import type { Books, StoreName } from "../storeList.ts";
import { type AcceptedPosting, type Posting, refuse } from "./posting.ts";

export interface StoreChange<Name extends StoreName> extends Pick<
  AcceptedPosting,
  "log" | "urgent"
> {
  store: Name;
  /** Gives the same value when it finds nothing to change. */
  change: (value: Books[Name]) => Books[Name];
  /** The refusal when nothing was changed: what the user meant is gone. Without it there was just nothing to do. */
  gone?: string | undefined;
  audit?: Audit | undefined;
}

/** What a screen does to one store alone. Whatever touches two is a posting of its own. */
export function changeStore<Name extends StoreName>(
  books: Books,
  { store, change, gone, log, urgent, audit }: StoreChange<Name>,
): Posting {
  const next = change(books[store]);
  if (next === books[store]) return gone ? refuse(gone) : { ok: true, changes: {} };
  return {
    ok: true,
    changes: { [store]: next },
    ...(log && { log }),
    ...(urgent && { urgent }),
    ...(audit && { audit }),
  };
}
