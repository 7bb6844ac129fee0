import type {
  ActivityEntry,
  AuditRecord,
  BinEntry,
  UserRecord,
} from "../../core/records/access.ts";
import {
  type ArchiveBlock,
  type BackupMeta,
  defaultSyncMeta,
  type RestorePoint,
  type SyncMeta,
} from "../../core/records/backup.ts";
import type { CashBox } from "../../core/records/cash.ts";
import type { Document } from "../../core/records/document.ts";
import type { Due } from "../../core/records/due.ts";
import type { Cheque, RateRecord, WeighTicket } from "../../core/records/money.ts";
import { type Party, seedParties } from "../../core/records/party.ts";
import { defaultSettings, type Settings } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import type { StoredRecord } from "../../core/records/stored.ts";
import type { Assignment, Deal, LegacyDeal, Shipment } from "../../core/records/trade.ts";

export interface StoreRow<Value = unknown> {
  key: string;
  /** Shown until something is stored; never written by itself. */
  fallback: Value;
  /** Where the store stands in the backup text, and whether it is synchronised (under the same name). */
  backup?: string;
  synced?: true;
}

const row = <Value>(
  key: string,
  fallback: Value,
  travels: Omit<StoreRow, "key" | "fallback"> = {},
): StoreRow<Value> => ({
  key: `acct.${key}.v1`,
  fallback,
  ...travels,
});
const list = <Value = StoredRecord>(key: string, travels?: Omit<StoreRow, "key" | "fallback">) =>
  row<Value[]>(key, [], travels);

/**
 * Every shared store, once. Opening, readiness, backup, restore, synchronisation and health checks walk this table:
 * a new store is a new row. The order is the one in which the stores are opened.
 */
export const storeList = {
  slot1: row<Party[]>("slot1", seedParties, { backup: "customers", synced: true }),
  slot2: list<Party>("slot2", { backup: "customers", synced: true }),
  slot3: list<Party>("slot3", { backup: "customers", synced: true }),
  items: list<StockItem>("inv", { backup: "inv", synced: true }),
  cash: list<CashBox>("cash", { backup: "cash", synced: true }),
  deals: list<Deal | LegacyDeal>("deals", { backup: "deals", synced: true }),
  shipments: list<Shipment>("ship", { backup: "ship", synced: true }),
  // The key itself lies in the protected store; this row only names its place.
  geminiKey: row("gem", { k: "", m: "" }),
  cheques: list<Cheque>("chq", { backup: "chq", synced: true }),
  dues: list<Due>("due", { backup: "due", synced: true }),
  aiConsent: row("aiok", false),
  directory: list("dir", { backup: "dir", synced: true }),
  capitalPlans: list("plan", { backup: "plans", synced: true }),
  chat: list<StoredRecord & { t: number; by: string }>("chat", { backup: "chat", synced: true }),
  chatSeen: row("chat.seen", 0),
  posLog: list("pos.log", { backup: "pos" }),
  directPosts: list("dp.log"),
  marketing: row(
    "mkc",
    { reps: [], sales: [], pays: [] } as Record<"reps" | "sales" | "pays", StoredRecord[]>,
    { backup: "mkc" },
  ),
  notes: list("notes", { backup: "notes" }),
  workbooks: list("sht", { backup: "sht" }),
  health: row("hc", { last: 0, n: 0 }),
  errors: list<ErrorRecord>("errs"),
  healthFixes: list("fix", { backup: "fixl" }),
  importedFiles: list("impf", { backup: "impf" }),
  archive: list<ArchiveBlock>("arch", { backup: "arch" }),
  bin: list<BinEntry>("bin", { backup: "bin" }),
  audit: list<AuditRecord>("aud", { backup: "aud" }),
  backupTimes: row<BackupMeta>("bk.meta", { file: 0, snap: 0, auto: 0 }),
  restorePoints: list<RestorePoint>("bk.hist"),
  lostSales: list("lost", { backup: "lost" }),
  production: list("prod", { backup: "prod" }),
  productCards: list("prt", { backup: "prt" }),
  printDesigns: list("pd", { backup: "pd" }),
  logos: list("lgo", { backup: "lgo" }),
  payroll: list("pay", { backup: "pay" }),
  orders: list("ord", { backup: "ord" }),
  consignment: list("csg", { backup: "csg" }),
  staff: row(
    "hr",
    { emps: [], att: {} } as { emps: StoredRecord[]; att: Record<string, unknown> },
    { backup: "hr" },
  ),
  importBatches: list("impb"),
  priceLists: row("pl", { lists: [], px: {} } as PriceLists, { backup: "pl" }),
  documents: list<Document>("docs", { backup: "docs", synced: true }),
  rates: list<RateRecord>("rates", { backup: "rates", synced: true }),
  sync: row<SyncMeta>("meta", defaultSyncMeta),
  settings: row<Settings>("set", defaultSettings, { backup: "set", synced: true }),
  users: list<UserRecord>("users", { backup: "urs", synced: true }),
  activity: list<ActivityEntry>("act", { backup: "act", synced: true }),
  weighings: list<WeighTicket>("wgh", { backup: "wgh", synced: true }),
  assignments: list<Assignment>("asg", { backup: "asg", synced: true }),
  /** Sections starred in the More view, and its folded groups. */
  favourites: row("fav", { f: [] as string[], c: [] as string[] }, { backup: "fav" }),
  reminderHours: row("dueint", 6),
  alarmHour: row("duehour", 9),
  /** Who writes in the team chat from this device while nobody is logged in. */
  chatIdentity: row("chat.me", { id: `dv-${Math.random().toString(36).slice(2, 10)}`, n: "" }),
} satisfies Record<string, StoreRow>;

/** An error that nobody caught: when, and its text. */
export interface ErrorRecord {
  t: number;
  m: string;
}

export interface PriceLists {
  lists: StoredRecord[];
  px: Record<string, Record<string, number>>;
}

export type StoreName = keyof typeof storeList;
export type StoreValue<Name extends StoreName> =
  (typeof storeList)[Name] extends StoreRow<infer Value> ? Value : never;

/** The values of all stores at one moment. */
export type Books = { readonly [Name in StoreName]: StoreValue<Name> };
