/** Who may log in. */
export interface UserRecord {
  /** Starts "u-". */
  id: string;
  name: string;
  /** User name, compared without regard to case. */
  u: string;
  /** Salt and hash of the password. */
  s: string;
  h: string;
  role: "admin" | "staff";
  /** Right ids; an admin's list is never consulted. */
  perms: string[];
  /** Hash of the recovery code; admins only. */
  r?: string;
  /** Stopped: may not log in. */
  off?: boolean;
  /** Hash and mask of the Google address linked for recovery. */
  g?: string;
  gm?: string;
}

/** A line of the activity log, chained to the one before it by its hash. */
export interface ActivityEntry {
  id: string;
  t: number;
  /** User id and name; empty when nobody is logged in. */
  uid: string;
  a: string;
  un: string;
  /** Hash of the line before, and of this one; absent on lines from before the chain. */
  p?: string;
  h?: string;
}

/** A deletion, cancellation or restore with its reason. */
export interface AuditRecord {
  id: string;
  at: number;
  kind: string;
  what: string;
  why: string;
  by: string;
}

/** A removed record in the recycle bin; `p` holds what is needed to bring it back. */
export interface BinEntry {
  id: string;
  at: number;
  kind: string;
  label: string;
  why: string;
  p: Record<string, unknown>;
}
