import type {
  ActivityEntry,
  AuditRecord,
  BinEntry,
  UserRecord,
} from "../../core/records/access.ts";
import { type CapitalPlan, capitalPlanSample } from "../../core/records/capitalPlan.ts";
import type { CashBox } from "../../core/records/cash.ts";
import {
  completeList,
  completeRecord,
  isRecord,
  type Sample,
  shapeOf,
} from "../../core/records/complete.ts";
import type { DirectoryEntry } from "../../core/records/directory.ts";
import type { Document } from "../../core/records/document.ts";
import type { Due } from "../../core/records/due.ts";
import type { ConsignmentItem, CustomerOrder, LostSale } from "../../core/records/followUp.ts";
import type { HealthFixRecord } from "../../core/records/health.ts";
import type { ImportedFileRecord } from "../../core/records/imports.ts";
import type { MarketingData } from "../../core/records/marketing.ts";
import type { Cheque, RateRecord, WeighTicket } from "../../core/records/money.ts";
import type { ChatMessage, Note } from "../../core/records/notes.ts";
import type { Party } from "../../core/records/party.ts";
import type { PosLogEntry } from "../../core/records/posSale.ts";
import type { ProductionOrder } from "../../core/records/production.ts";
import { hrSample, type PayrollMonth, payrollSample } from "../../core/records/staff.ts";
import type { StockItem } from "../../core/records/stock.ts";
import type { StoredRecord } from "../../core/records/stored.ts";
import type { Logo, PrintDesign, ProductCard } from "../../core/records/studio.ts";
import type { Assignment, Shipment } from "../../core/records/trade.ts";
import { boundWorkbook, type Workbook, workbookSample } from "../../core/records/worksheet.ts";

const line = { id: "", d: "", t: "" };
const goods = { qi: 0, qo: 0 };
const entry = { ...line, ...goods, db: 0, cr: 0, p: 0, "ts?": 0, "br?": "" };
const cur = "EGP";
const cost = { id: "", t: "", cur, amt: 0 };
const productData = { f: { "*": "" }, x: [{ l: "", v: "" }], lg: "ar" } as const;

// Programs of years ago wrote fewer fields. A name ending in "?" may be absent.
const samples = {
  customers: {
    id: "",
    name: "",
    cur,
    e: [entry],
    "ph?": "",
    "biz?": "",
    "nt?": "",
    "bk?": "",
    "bank?": "",
    "swift?": "",
    "warn?": "",
    "wlv?": "",
    "wsrc?": "",
    "wdt?": "",
    "inc?": [{ id: "", k: "oth", d: "", s: "", n: "", "a?": 0 }],
    "k?": "s",
    "blk?": false,
    "trust?": "",
    "gm?": "",
  },
  plans: capitalPlanSample,
  pay: payrollSample,
  sht: workbookSample,
  inv: {
    id: "",
    name: "",
    unit: "",
    m: [{ ...line, ...goods, "ts?": 0, "c?": 0, "cc?": "", "w?": "" }],
    "sec?": "",
    "sp?": 0,
    "bc?": "",
    "min?": 0,
    "ts?": 0,
    "blk?": false,
    "wt?": false,
    "nt?": "",
  },
  cash: {
    id: "",
    name: "",
    cur,
    e: [{ ...line, inn: 0, out: 0, "cat?": "", "hl?": false }],
    "br?": "",
    "ty?": "cash",
  },
  docs: {
    id: "",
    kind: "inv",
    no: "",
    d: "",
    pid: "",
    pn: "",
    cur,
    lines: [{ n: "", q: 0, p: 0, "id?": "" }],
    disc: 0,
    vr: 0,
    paid: 0,
    note: "",
    total: 0,
    eids: [""],
    bb: 0,
    ba: 0,
    "wh?": "",
    "ph?": "",
    "box?": "",
    "ceid?": "",
    "by?": "",
    "nit?": [""],
  },
  chq: {
    id: "",
    no: "",
    dir: "in",
    party: "",
    bank: "",
    amt: 0,
    cur,
    due: "",
    st: "p",
    note: "",
    d: "",
    "box?": "",
  },
  due: {
    id: "",
    party: "",
    dir: "in",
    amt: 0,
    cur,
    due: "",
    note: "",
    st: "p",
    ts: 0,
    "tm?": "",
    "pre?": 0,
    "wa?": 0,
    "plan?": "",
    "posted?": false,
    "ref?": "",
    "log?": [{ t: 0, k: "", "x?": "" }],
  },
  ship: {
    id: "",
    no: "",
    d: "",
    eta: "",
    st: "",
    costs: [cost],
    note: "",
    "due?": "",
    "paid?": false,
  },
  wgh: {
    id: "",
    no: "",
    d: "",
    tm: "",
    st: "open",
    veh: "",
    drv: "",
    pid: "",
    pn: "",
    cur,
    dir: "in",
    item: "",
    w1: 0,
    unit: "t",
    price: 0,
    note: "",
    "iid?": "",
    "amt?": 0,
    "by?": "",
    "w2?": 0,
    "net?": 0,
    "eid?": "",
    "nit?": [""],
    "sp?": 0,
  },
  asg: {
    id: "",
    no: "",
    d: "",
    st: "new",
    kind: "company",
    name: "",
    desc: "",
    val: 0,
    cur,
    pays: [{ id: "", d: "", amt: 0, note: "", "bid?": "" }],
    "pid?": "",
  },
  prod: {
    id: "",
    no: 0,
    at: 0,
    fin: "",
    qty: "",
    cur,
    raws: [{ id: "", q: "", c: "" }],
    ex: [{ l: "", a: "" }],
    done: false,
    note: "",
    "dd?": "",
    "und?": 0,
  },
  ord: { id: "", at: 0, who: "", what: "", cur, st: "جديد", "amt?": 0, "due?": "", "rep?": "" },
  csg: { id: "", at: 0, who: "", item: "", qty: 0, st: "عنده" },
  lost: { id: "", at: 0, item: "", qty: 1, why: "سبب تاني", "note?": "" },
  dir: {
    id: "",
    name: "",
    country: "",
    cats: "",
    kind: "",
    site: "",
    ph: "",
    em: "",
    nt: "",
    "seed?": false,
  },
  notes: { id: "", t: "", b: "", c: "", pin: false, ts: 0 },
  chat: { id: "", t: 0, by: "", n: "", x: "" },
  urs: {
    id: "",
    name: "",
    u: "",
    s: "",
    h: "",
    role: "staff",
    perms: [""],
    "r?": "",
    "off?": false,
    "g?": "",
    "gm?": "",
  },
  act: { id: "", t: 0, uid: "", a: "", un: "", "p?": "", "h?": "" },
  aud: { id: "", at: 0, kind: "", what: "", why: "", by: "" },
  bin: { id: "", at: 0, kind: "", label: "", why: "", p: {} },
  impf: {
    id: "",
    bid: "",
    at: 0,
    file: "",
    sheet: "",
    fmt: "",
    kd: "led",
    read: 0,
    saved: 0,
    dup: 0,
    target: "",
    st: "saved",
    why: "",
    "pid?": "",
    "cbx?": 0,
    "es?": [0],
    "nw?": false,
    "undone?": false,
  },
  fixl: { id: "", at: 0, rows: [{ pid: "", e: entry }] },
  rates: { d: "", EGP: 0, KWD: 0, "x?": { "*": 0 } },
  pos: { no: 0, at: 0, who: "", cur, sub: 0, disc: 0, vat: 0, total: 0, paid: 0, n: 0 },
  prt: { id: "", at: 0, title: "", ...productData, pal: 0, v: "tbl", "demo?": false },
  pd: {
    id: "",
    at: 0,
    name: "",
    cust: "",
    prod: "",
    shape: "flat",
    mw: 200,
    mh: 300,
    bg: "#ffffff",
    ...productData,
    els: [
      {
        id: "",
        k: "text",
        x: 0,
        y: 0,
        w: 10,
        h: 10,
        "hid?": false,
        "lk?": false,
        "op?": 1,
        "t?": "",
        "sz?": 0,
        "b?": false,
        "it?": false,
        "al?": "r",
        "fnt?": 0,
        "ls?": 0,
        "col?": "",
        "cv?": "tbl",
        "pal?": 0,
        "img?": "",
        "bg?": "",
        "bg2?": "",
        "gd?": 0,
        "rd?": 0,
        "bd?": 0,
        "fs?": 0,
      },
    ],
    "tpl?": false,
    "bl?": 0,
    "cm?": false,
  },
  lgo: {
    id: "",
    at: 0,
    name: "",
    tag: "",
    ini: "",
    lay: "stack",
    shp: 1,
    ico: 0,
    fnt: 0,
    inner: "ini",
    c1: "#17345c",
    c2: "#c9a24a",
    c3: "#ffffff",
    bg: "none",
  },
  // A deal without lines is one of the older form: its own reader brings it to today's.
  deals: {
    id: "",
    "no?": "",
    "d?": "",
    "t?": "",
    "cur?": "",
    "cust?": "",
    "sup?": "",
    "ship?": "",
    "lines?": [{ item: "", qty: 0, buy: 0, sell: 0 }],
    "costs?": [cost],
    "qty?": 0,
    "buy?": 0,
    "sell?": 0,
    "exp?": 0,
  },
} satisfies {
  plans: Sample<CapitalPlan>;
  customers: Sample<Party>;
  inv: Sample<StockItem>;
  cash: Sample<CashBox>;
  docs: Sample<Document>;
  chq: Sample<Cheque>;
  due: Sample<Due>;
  ship: Sample<Shipment>;
  wgh: Sample<WeighTicket>;
  asg: Sample<Assignment>;
  prod: Sample<ProductionOrder>;
  ord: Sample<CustomerOrder>;
  csg: Sample<ConsignmentItem>;
  lost: Sample<LostSale>;
  dir: Sample<DirectoryEntry>;
  notes: Sample<Note>;
  chat: Sample<ChatMessage>;
  urs: Sample<UserRecord>;
  act: Sample<ActivityEntry>;
  aud: Sample<AuditRecord>;
  bin: Sample<BinEntry>;
  impf: Sample<ImportedFileRecord>;
  fixl: Sample<HealthFixRecord>;
  rates: Sample<RateRecord>;
  pos: Sample<PosLogEntry>;
  pay: Sample<PayrollMonth>;
  prt: Sample<ProductCard>;
  pd: Sample<PrintDesign>;
  lgo: Sample<Logo>;
  sht: Sample<Workbook>;
  deals: object;
};

const shapes = new Map(Object.entries(samples).map(([field, sample]) => [field, shapeOf(sample)]));

/** A list of an outside text with every field that its records need, each of its type. What is whole stays as it is. */
export function completeRecords(field: string, records: readonly unknown[]): StoredRecord[] {
  const shape = shapes.get(field);
  if (!shape) return records.filter(isRecord);
  const whole = completeList(records, shape, field);
  if (field === "sht") return (whole as unknown as Workbook[]).map(boundWorkbook) as never;
  return field === "bin" ? whole.flatMap(completeBinned) : whole;
}

/** What is one record with lists inside, by its field in the backup text. */
const wholeShapes = {
  hr: shapeOf(hrSample),
  pl: shapeOf({ lists: [{ id: "", name: "" }], px: { "*": { "*": 0 } } }),
  mkc: shapeOf({
    reps: [{ id: "", name: "", ph: "", mode: "pct", rate: 0 }],
    sales: [{ id: "", rep: "", d: "", what: "", amt: 0, cur, comm: 0 }],
    pays: [{ id: "", rep: "", d: "", amt: 0, cur, n: "" }],
  } satisfies MarketingData),
  fav: shapeOf({ f: [""], c: [""] }),
};

export const completeWhole = (field: keyof typeof wholeShapes, value: Record<string, unknown>) =>
  completeRecord(value, wholeShapes[field], field);

/** Where a row of the recycle bin holds the record that went, by kind, and the list that it went from. */
const binned = new Map([
  ["doc", { part: "d", field: "docs" }],
  ["party", { part: "c", field: "customers" }],
  ["item", { part: "it", field: "inv" }],
  ["cash", { part: "b", field: "cash" }],
]);

/** Postings look for accounts in the bin too: a row without its record is none. */
function completeBinned(row: StoredRecord): StoredRecord[] {
  const { kind, p } = row as unknown as BinEntry;
  const place = binned.get(kind);
  if (!place) return [row];
  const [record] = completeRecords(place.field, [p[place.part]]);
  if (!record) return [];
  return record === p[place.part] ? [row] : [{ ...row, p: { ...p, [place.part]: record } }];
}
