import type { UserRecord } from "../../core/records/access.ts";
import type { BackupCounts } from "../../core/records/backup.ts";
import type { Party } from "../../core/records/party.ts";
import { sumBy } from "../../core/values/numbers.ts";

export const noCounts: BackupCounts = { acc: 0, mov: 0, inv: 0, doc: 0, cash: 0, chq: 0 };

export interface Countable {
  parties: readonly Pick<Party, "e">[];
  items: readonly unknown[];
  documents: readonly unknown[];
  cash: readonly unknown[];
  cheques: readonly unknown[];
}

export const countBooks = (books: Countable): BackupCounts => ({
  acc: books.parties.length,
  mov: sumBy(books.parties, ({ e }) => e.length),
  inv: books.items.length,
  doc: books.documents.length,
  cash: books.cash.length,
  chq: books.cheques.length,
});

export interface BackupContents {
  counts: BackupCounts;
  /** Who could log in with it. */
  users: UserRecord[];
  /** Whose books they are. */
  shop: string;
  accounts: readonly Pick<Party, "id">[];
}

export const backupCounts = (text: string) => backupContents(text)?.counts ?? null;

/** What a backup text holds; null when it is none. */
export function backupContents(text: string): BackupContents | null {
  let value: unknown;
  try {
    value = JSON.parse(text);
  } catch {
    return null;
  }
  const fields = (typeof value === "object" && value !== null ? value : {}) as Fields;
  const { customers, customersA } = fields;
  const parties = [value, customers, customersA].find((list) => Array.isArray(list));
  if (!parties?.every(isParty)) return null;
  const [items, documents, cash, cheques] = [fields.inv, fields.docs, fields.cash, fields.chq].map(
    (list) => (Array.isArray(list) ? (list as unknown[]) : []),
  ) as [unknown[], unknown[], unknown[], unknown[]];
  const users = Array.isArray(fields.urs) ? fields.urs.filter(mayLogIn) : [];
  const { co } = (fields.set ?? {}) as { co?: { name?: unknown } };
  return {
    counts: countBooks({ parties, items, documents, cash, cheques }),
    users,
    shop: typeof co?.name === "string" ? co.name : "",
    accounts: parties.map(({ id }) => ({ id })),
  };
}

function mayLogIn(value: unknown): value is UserRecord {
  const { id, name, off } = (value ?? {}) as Fields;
  return typeof id === "string" && typeof name === "string" && !off;
}

type Fields = Partial<Record<string, unknown>>;

const isParty = (value: unknown): value is Party => {
  const { id, e } = (value ?? {}) as Fields;
  return typeof id === "string" && Array.isArray(e);
};
