import type { ActivityEntry, AuditRecord, BinEntry, UserRecord } from "../core/records/access.ts";
import {
  type ArchiveBlock,
  type BackupMeta,
  type ChangeTime,
  defaultSyncMeta,
  type RestorePoint,
  type SyncMeta,
} from "../core/records/backup.ts";
import type { CapitalPlan } from "../core/records/capitalPlan.ts";
import type { CashBox } from "../core/records/cash.ts";
import type { DirectoryEntry } from "../core/records/directory.ts";
import type { Document } from "../core/records/document.ts";
import type { Due } from "../core/records/due.ts";
import { emptyExportInvoices } from "../core/records/exportInvoice.ts";
import type { ConsignmentItem, CustomerOrder, LostSale } from "../core/records/followUp.ts";
import type { ErrorRecord, HealthFixRecord } from "../core/records/health.ts";
import type { DirectPostRecord, ImportBatch, ImportedFileRecord } from "../core/records/imports.ts";
import { emptyMarketingData } from "../core/records/marketing.ts";
import type { Cheque, RateRecord, WeighTicket } from "../core/records/money.ts";
import type { ChatMessage, Note } from "../core/records/notes.ts";
import { type Party, seedParties } from "../core/records/party.ts";
import type { PosLogEntry } from "../core/records/posSale.ts";
import type { PriceLists } from "../core/records/priceLists.ts";
import type { ProductionOrder } from "../core/records/production.ts";
import { defaultSettings, type Settings } from "../core/records/settings.ts";
import type { HrData, PayrollMonth } from "../core/records/staff.ts";
import type { StockItem } from "../core/records/stock.ts";
import type { StoredRecord } from "../core/records/stored.ts";
import type { Logo, PrintDesign, ProductCard } from "../core/records/studio.ts";
import type { Assignment, Deal, LegacyDeal, Shipment } from "../core/records/trade.ts";
import type { Workbook } from "../core/records/worksheet.ts";
import type { MergeRule, OneWay } from "./merge/mergeRecords.ts";

/**
 * What merging a backup file does with a store. It joins the two record by record, as the synchronisation does all the
 * time; or it takes the file's where this device holds no record ("ifNone"); or this device's stays in any case.
 */
export type Merging = MergeRule | "ifNone" | "never";

export const isSynchronised = (merge: Merging): merge is MergeRule =>
  merge !== "ifNone" && merge !== "never";

export interface StoreRow<Value = unknown> {
  key: string;
  /** Shown until something is stored; never written by itself. */
  fallback: Value;
  /** The store's field in the backup text, and its place among the fields. */
  backup?: string;
  place?: number;
  /**
   * A full restore takes the text's value. Without one it empties the store ("clear") or leaves it alone. "join" adds
   * to what is there.
   */
  restore?: "clear" | "join";
  merge: Merging;
  oneWay?: OneWay;
  /** A small list that many screens read: odd records of older versions are put right when it is opened. */
  completed?: boolean;
  /** Sorted by time after a merge, and only so many kept. */
  newest?: number;
}

const row = <Value>(
  key: string,
  fallback: Value,
  travels: Omit<StoreRow, "key" | "fallback">,
): StoreRow<Value> => ({
  key: `acct.${key}.v1`,
  fallback,
  ...travels,
});
const list = <Value = StoredRecord>(key: string, travels: Omit<StoreRow, "key" | "fallback">) =>
  row<Value[]>(key, [], travels);

/** What no backup carries. */
const onlyHere = { merge: "never" } as const;

/**
 * Every shared store, once. Opening, readiness, backup, restore, synchronisation and health checks walk this table:
 * a new store is a new row. The order is the one in which the stores are opened.
 */
export const storeList = {
  slot1: row<Party[]>("slot1", seedParties, {
    backup: "customers",
    place: 2,
    restore: "clear",
    merge: "fields",
  }),
  slot2: list<Party>("slot2", { backup: "customers", place: 2, restore: "clear", merge: "fields" }),
  slot3: list<Party>("slot3", { backup: "customers", place: 2, restore: "clear", merge: "fields" }),
  items: list<StockItem>("inv", { backup: "inv", place: 3, restore: "clear", merge: "fields" }),
  cash: list<CashBox>("cash", { backup: "cash", place: 4, restore: "clear", merge: "fields" }),
  deals: list<Deal | LegacyDeal>("deals", {
    backup: "deals",
    place: 5,
    restore: "clear",
    merge: "lists",
    oneWay: { once: ["postS", "postB", "invIn", "invOut"] },
  }),
  shipments: list<Shipment>("ship", { backup: "ship", place: 7, restore: "clear", merge: "lists" }),
  // The key itself lies in the protected store; this row only names its place.
  geminiKey: row("gem", { k: "", m: "" }, onlyHere),
  cheques: list<Cheque>("chq", {
    backup: "chq",
    place: 8,
    restore: "clear",
    merge: "whole",
    oneWay: { open: "p" },
  }),
  dues: list<Due>("due", {
    backup: "due",
    place: 9,
    restore: "clear",
    completed: true,
    merge: "whole",
    oneWay: { open: "p" },
  }),
  aiConsent: row("aiok", false, onlyHere),
  directory: list<DirectoryEntry>("dir", { backup: "dir", place: 10, merge: "whole" }),
  capitalPlans: list<CapitalPlan>("plan", { backup: "plans", place: 11, merge: "whole" }),
  chat: list<ChatMessage>("chat", {
    backup: "chat",
    place: 12,
    completed: true,
    merge: "whole",
    newest: 1000,
  }),
  chatSeen: row("chat.seen", 0, onlyHere),
  posLog: list<PosLogEntry>("pos.log", { backup: "pos", place: 13, merge: "ifNone" }),
  directPosts: list<DirectPostRecord>("dp.log", onlyHere),
  marketing: row("mkc", emptyMarketingData, { backup: "mkc", place: 43, merge: "ifNone" }),
  notes: list<Note>("notes", { backup: "notes", place: 14, merge: "ifNone" }),
  workbooks: list<Workbook>("sht", { backup: "sht", place: 15, merge: "ifNone" }),
  health: row("hc", { last: 0, n: 0 }, onlyHere),
  errors: list<ErrorRecord>("errs", onlyHere),
  healthFixes: list<HealthFixRecord>("fix", { backup: "fixl", place: 16, merge: "never" }),
  importedFiles: list<ImportedFileRecord>("impf", { backup: "impf", place: 17, merge: "never" }),
  archive: list<ArchiveBlock>("arch", {
    backup: "arch",
    place: 20,
    restore: "clear",
    merge: "never",
  }),
  bin: list<BinEntry>("bin", { backup: "bin", place: 19, merge: "never" }),
  audit: list<AuditRecord>("aud", { backup: "aud", place: 18, merge: "never" }),
  backupTimes: row<BackupMeta>("bk.meta", { file: 0, snap: 0, auto: 0 }, onlyHere),
  restorePoints: list<RestorePoint>("bk.hist", onlyHere),
  exportInvoices: row("xin", emptyExportInvoices, { backup: "xin", place: 30, merge: "ifNone" }),
  lostSales: list<LostSale>("lost", { backup: "lost", place: 33, merge: "ifNone" }),
  production: list<ProductionOrder>("prod", { backup: "prod", place: 34, merge: "ifNone" }),
  productCards: list<ProductCard>("prt", { backup: "prt", place: 35, merge: "ifNone" }),
  printDesigns: list<PrintDesign>("pd", { backup: "pd", place: 36, merge: "ifNone" }),
  logos: list<Logo>("lgo", { backup: "lgo", place: 37, merge: "ifNone" }),
  payroll: list<PayrollMonth>("pay", { backup: "pay", place: 38, merge: "ifNone" }),
  orders: list<CustomerOrder>("ord", { backup: "ord", place: 39, merge: "ifNone" }),
  consignment: list<ConsignmentItem>("csg", { backup: "csg", place: 40, merge: "ifNone" }),
  staff: row("hr", { emps: [], att: {} } as HrData, { backup: "hr", place: 41, merge: "ifNone" }),
  importBatches: list<ImportBatch>("impb", onlyHere),
  priceLists: row("pl", { lists: [], px: {} } as PriceLists, {
    backup: "pl",
    place: 42,
    merge: "ifNone",
  }),
  documents: list<Document>("docs", {
    backup: "docs",
    place: 46,
    restore: "clear",
    merge: "whole",
  }),
  rates: list<RateRecord>("rates", { backup: "rates", place: 6, restore: "clear", merge: "dates" }),
  sync: row<SyncMeta>("meta", defaultSyncMeta, onlyHere),
  /** When each edited record was last changed. */
  changeTimes: list<ChangeTime>("chg", onlyHere),
  settings: row<Settings>("set", defaultSettings, { backup: "set", place: 54, merge: "settings" }),
  users: list<UserRecord>("users", { backup: "urs", place: 49, restore: "join", merge: "whole" }),
  activity: list<ActivityEntry>("act", {
    backup: "act",
    place: 50,
    restore: "join",
    merge: "whole",
    newest: 2000,
  }),
  weighings: list<WeighTicket>("wgh", {
    backup: "wgh",
    place: 47,
    merge: "whole",
    oneWay: { open: "open" },
  }),
  assignments: list<Assignment>("asg", { backup: "asg", place: 48, merge: "lists" }),
  /** Sections starred in the More view, and its folded groups. */
  favourites: row(
    "fav",
    { f: [] as string[], c: [] as string[] },
    { backup: "fav", place: 28, merge: "never" },
  ),
  reminderHours: row("dueint", 6, onlyHere),
  alarmHour: row("duehour", 9, onlyHere),
  /** Who writes in the team chat from this device while nobody is logged in. */
  chatIdentity: row(
    "chat.me",
    { id: `dv-${Math.random().toString(36).slice(2, 10)}`, n: "" },
    onlyHere,
  ),
} satisfies Record<string, StoreRow>;

export type StoreName = keyof typeof storeList;
export type StoreValue<Name extends StoreName> =
  (typeof storeList)[Name] extends StoreRow<infer Value> ? Value : never;

/** The values of all stores at one moment. */
export type Books = { readonly [Name in StoreName]: StoreValue<Name> };
