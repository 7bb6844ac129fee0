import type {
  ActivityEntry,
  AuditRecord,
  BinEntry,
  UserRecord,
} from "../../core/records/access.ts";
import type { CashBox } from "../../core/records/cash.ts";
import type { DirectoryEntry } from "../../core/records/directory.ts";
import type { Document } from "../../core/records/document.ts";
import type { Due } from "../../core/records/due.ts";
import type { ConsignmentItem, CustomerOrder, LostSale } from "../../core/records/followUp.ts";
import type { HealthFixRecord } from "../../core/records/health.ts";
import type { Cheque, RateRecord, WeighTicket } from "../../core/records/money.ts";
import type { Party } from "../../core/records/party.ts";
import type { PosLogEntry } from "../../core/records/posSale.ts";
import type { ProductionOrder } from "../../core/records/production.ts";
import type { StockItem } from "../../core/records/stock.ts";
import type { StoredRecord } from "../../core/records/stored.ts";
import type { Assignment, Shipment } from "../../core/records/trade.ts";

/** Every field that a record can't be without, with its empty value; a list of records shows one of them. */
type Empty<Item> = {
  [
    Field in keyof Item as object extends Pick<Item, Field> ? never : Field
  ]: Item[Field] extends object[] ? [Empty<Item[Field][number]>] : Item[Field];
};

const line = { id: "", d: "", t: "" };
const goods = { qi: 0, qo: 0 };
const entry = { ...line, ...goods, db: 0, cr: 0, p: 0 };
const cur = "EGP";
const cost = { id: "", t: "", cur, amt: 0 };

// Programs of years ago wrote fewer fields, and a screen that misses one shows nothing at all.
const emptyRecords = {
  customers: { id: "", name: "", cur, e: [entry] },
  inv: { id: "", name: "", unit: "", m: [{ ...line, ...goods }] },
  cash: { id: "", name: "", cur, e: [{ ...line, inn: 0, out: 0 }] },
  docs: {
    id: "",
    kind: "inv",
    no: "",
    d: "",
    pid: "",
    pn: "",
    cur,
    lines: [{ n: "", q: 0, p: 0 }],
    disc: 0,
    vr: 0,
    paid: 0,
    note: "",
    total: 0,
    eids: [],
    bb: 0,
    ba: 0,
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
  },
  due: { id: "", party: "", dir: "in", amt: 0, cur, due: "", note: "", st: "p", ts: 0 },
  ship: { id: "", no: "", d: "", eta: "", st: "", costs: [cost], note: "" },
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
    pays: [{ id: "", d: "", amt: 0, note: "" }],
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
  },
  ord: { id: "", at: 0, who: "", what: "", cur, st: "جديد" },
  csg: { id: "", at: 0, who: "", item: "", qty: 0, st: "عنده" },
  lost: { id: "", at: 0, item: "", qty: 1, why: "سبب تاني" },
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
  },
  urs: { id: "", name: "", u: "", s: "", h: "", role: "staff", perms: [] },
  act: { id: "", t: 0, uid: "", a: "", un: "" },
  aud: { id: "", at: 0, kind: "", what: "", why: "", by: "" },
  bin: { id: "", at: 0, kind: "", label: "", why: "", p: {} },
  fixl: { id: "", at: 0, rows: [{ pid: "", e: entry }] },
  rates: { d: "", EGP: 0, KWD: 0 },
  pos: { no: 0, at: 0, who: "", cur, sub: 0, disc: 0, vat: 0, total: 0, paid: 0, n: 0 },
} satisfies {
  customers: Empty<Party>;
  inv: Empty<StockItem>;
  cash: Empty<CashBox>;
  docs: Empty<Document>;
  chq: Empty<Cheque>;
  due: Empty<Due>;
  ship: Empty<Shipment>;
  wgh: Empty<WeighTicket>;
  asg: Empty<Assignment>;
  prod: Empty<ProductionOrder>;
  ord: Empty<CustomerOrder>;
  csg: Empty<ConsignmentItem>;
  lost: Empty<LostSale>;
  dir: Empty<DirectoryEntry>;
  urs: Empty<UserRecord>;
  act: Empty<ActivityEntry>;
  aud: Empty<AuditRecord>;
  bin: Empty<BinEntry>;
  fixl: Empty<HealthFixRecord>;
  rates: Empty<RateRecord>;
  pos: Empty<PosLogEntry>;
};

/**
 * A list of an outside text with the fields that its records lack. What is whole stays the same object. Throws when
 * something in it is no record.
 */
export function completeRecords(field: string, records: StoredRecord[]): StoredRecord[] {
  const empty = (emptyRecords as Partial<Record<string, StoredRecord>>)[field];
  return empty ? completeList(records, empty, field) : records;
}

function completeList(records: StoredRecord[], empty: StoredRecord, owner: string): StoredRecord[] {
  let list = records;
  for (let place = 0; place < records.length; place++) {
    const record = complete(records[place]!, empty, owner, place);
    if (record === records[place]) continue;
    if (list === records) list = [...records];
    list[place] = record;
  }
  return list;
}

function complete(
  record: StoredRecord,
  empty: StoredRecord,
  owner: string,
  place: number,
): StoredRecord {
  let whole = record;
  for (const field in empty) {
    const [is, value] = [record[field], empty[field]];
    let next = is ?? value;
    // Every device has to give it the same id.
    if (field === "id") next = is ?? `${owner}-${place}`;
    else if (Array.isArray(value)) {
      const list = Array.isArray(is) ? (is as StoredRecord[]) : [];
      const inner = value[0] as StoredRecord | undefined;
      next = inner ? completeList(list, inner, record.id ?? `${owner}-${place}`) : list;
    }
    if (next !== is) whole = { ...whole, [field]: next };
  }
  return whole;
}
