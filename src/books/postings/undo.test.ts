import { describe, expect, test } from "vitest";

import {
  after,
  books,
  cashBox,
  cashEntry,
  documentRecord,
  entry,
  importGroup,
  importRow,
  item,
  moment,
  party,
  productionOrder,
  stockMove,
} from "../../../test/builders.ts";
import { badDrive, Device, randomFrom } from "../../../test/devices.ts";
import { withBin } from "../../../test/randomEvents.ts";
import type { DocumentKind } from "../../core/records/document.ts";
import type { ImportedFile } from "../../core/records/imports.ts";
import type { Party } from "../../core/records/party.ts";
import { exchange } from "../merge/exchange.ts";
import type { Books } from "../storeList.ts";
import { mergeRules } from "../sync/bookSnapshot.ts";
import {
  addAssignment,
  addAssignmentPayment,
  deleteAssignment,
  deleteAssignmentPayment,
} from "./assignmentPosting.ts";
import { restoreFromBin } from "./binPosting.ts";
import { postPhotoInvoice, undoPhotoInvoice } from "./capturePosting.ts";
import { deleteDocument, postDocument } from "./documentPosting.ts";
import { commitImportBatch, undoImportBatch, undoImportedFile } from "./importPosting.ts";
import { addLedgerEntry, deleteLedgerEntry } from "./ledgerPosting.ts";
import { addCustomer, addSupplier, deleteParty } from "./partyPosting.ts";
import { postPayroll, undoPayrollPosting } from "./payrollPosting.ts";
import type { Posting } from "./posting.ts";
import { executeProductionOrder, undoProductionOrder } from "./productionPosting.ts";
import {
  cancelWeighTicket,
  correctWeights,
  recordFirstWeight,
  recordSecondWeight,
} from "./weighPosting.ts";

const at = moment();
const lived = { ph: "0100", e: [entry({ id: "e-old", db: 70 })] };
const shop = books({
  slot1: [party(lived), party({ id: "bystander", ...lived })],
  slot3: [party({ id: "supp", k: "s", ...lived })],
  items: [
    item({ sp: 9, m: [stockMove({ id: "m-old", qi: 50 })] }),
    item({ id: "bystander", name: "زيت", m: [stockMove({ qi: 5 })] }),
  ],
  cash: [cashBox({ br: "b-1", e: [cashEntry({ inn: 500 })] }), cashBox({ id: "bystander" })],
  documents: [documentRecord({ id: "doc-old" })],
  production: [
    productionOrder({ id: "pr-1", fin: "i-1", qty: "4", raws: [{ id: "i-1", q: "9", c: "2" }] }),
    productionOrder({ id: "bystander" }),
  ],
  staff: { emps: [{ id: "em-1", name: "منى", cur: "EGP", salary: 900 }], att: {} },
  settings: { ...books().settings, wh: [{ id: "w-2", name: "فرع", br: "b-2" }] },
});
const due = { d: "20/3", tm: "", pre: 0, amt: 30, ph: "0111" };

interface Undoing {
  name: string;
  post: ((now: Books) => Posting)[];
  undo: (now: Books) => Posting;
  /** What is meant to outlive the undoing. */
  stays?: (posted: Books) => Partial<Books>;
}

const undoLedgerEntry = (now: Books) => deleteLedgerEntry(now, { partyId: "c-1", entryId: "e-7" });
const ledgerSale = (goods: string): Undoing => ({
  name: `a ledger entry that moves ${goods}`,
  post: [
    (now) =>
      addLedgerEntry(
        now,
        {
          partyId: "c-1",
          entry: entry({ id: "e-7", db: 30, qo: 3 }),
          boxId: "k-1",
          item: { name: goods },
          due,
        },
        at,
      ),
  ],
  undo: undoLedgerEntry,
  stays: ({ dues, cash, items }) => ({
    dues,
    cash,
    items: [...shop.items, ...items.slice(2).map((made) => ({ ...made, m: [] }))],
  }),
});

const paper = (kind: DocumentKind, pid = "c-1"): Undoing => {
  const lines = [
    { id: "i-1", n: "سكر", q: 2, p: 10 },
    { n: "صنف جديد", q: 1, p: 5 },
  ];
  const isVoucher = kind === "rcpt" || kind === "pay";
  const document = documentRecord({
    kind,
    pid,
    wh: "w-2",
    paid: 15,
    lines: isVoucher ? [] : lines,
    total: 25,
  });
  return {
    name: `${kind} for "${pid}"`,
    post: [(now) => postDocument(now, { document, boxId: "k-1", due }, at)],
    undo: (now) => deleteDocument(now, "doc-1"),
    stays: ({ dues }) => ({ dues }),
  };
};

const draft = {
  veh: "ن ط",
  drv: "",
  pn: "أحمد",
  cur: "EGP",
  w1: 900,
  unit: "kg",
  price: 2,
  note: "",
} as const;
const weigh = (goods: string, pid: string, dir: "in" | "out") => [
  (now: Books) => recordFirstWeight(now, { ...draft, pid, dir, item: goods }, at),
  (now: Books) => recordSecondWeight(now, { id: now.weighings[0]?.id ?? "", w2: 100 }, at),
];
const ticketId = (now: Books) => now.weighings[0]?.id ?? "";

const work = { kind: "factory", name: "تجهيز", desc: "", val: 100, cur: "EGP" } as const;
const payWork = (now: Books) =>
  addAssignmentPayment(
    now,
    { id: now.assignments[0]?.id ?? "", amount: 40, note: "", boxId: "k-1" },
    at,
  );

const undoings: Undoing[] = [
  ledgerSale("سكر"),
  ledgerSale("صنف جديد"),
  ...(["inv", "sret", "qt", "rcpt", "pay"] as const).map((kind) => paper(kind)),
  ...(["pinv", "pret"] as const).map((kind) => paper(kind, "supp")),
  paper("pay", ""),
  {
    name: "a sale by weight",
    post: weigh("سكر", "c-1", "out"),
    undo: (now) => cancelWeighTicket(now, ticketId(now)),
  },
  {
    name: "new goods by weight",
    post: weigh("رمل", "supp", "in"),
    undo: (now) => cancelWeighTicket(now, ticketId(now)),
  },
  {
    name: "a corrected weighing",
    post: [
      ...weigh("رمل", "c-1", "out"),
      (now) => correctWeights(now, { id: ticketId(now), w1: 700, w2: 100 }, at),
    ],
    undo: (now) => cancelWeighTicket(now, ticketId(now)),
  },
  {
    name: "an open weighing",
    post: weigh("سكر", "c-1", "out").slice(0, 1),
    undo: (now) => cancelWeighTicket(now, ticketId(now)),
  },
  ...["c-1", "supp", undefined].map((pid) => ({
    name: `paid work for ${pid}`,
    post: [(now: Books) => addAssignment(now, { ...work, pid }, at), payWork],
    undo: (now: Books) => deleteAssignment(now, now.assignments[0]?.id ?? ""),
  })),
  {
    name: "a production order",
    post: [(now) => executeProductionOrder(now, "pr-1", at)],
    undo: (now) => undoProductionOrder(now, "pr-1"),
    stays: ({ production: [order] }) => {
      const { dd: _, ...pending } = order!;
      return { production: [{ ...pending, done: false, und: 1 }, shop.production[1]!] };
    },
  },
  {
    name: "a batch of files",
    post: [
      (now) => {
        const groups = [
          importGroup({ pid: "c-1", rows: [importRow({ db: 5, qo: 2 })] }),
          importGroup({ name: "منى", rows: [importRow({ cr: 5 })] }),
          importGroup({ kind: "cash", pid: "k-1", rows: [importRow({ qi: 5 })] }),
          importGroup({ kind: "cash", name: "بنك", rows: [importRow({ qo: -5 })] }),
          importGroup({
            kind: "stk",
            pid: "w-2",
            rows: [importRow({ t: "سكر", qi: 5 }), importRow({ t: "شاي", qi: 1 })],
          }),
        ];
        return commitImportBatch(now, { groups, files: [] }, at);
      },
    ],
    undo: (now) => undoImportBatch(now, now.importBatches[0]?.id ?? ""),
    stays: ({ importBatches: [batch] }) => ({ importBatches: [{ ...batch!, undone: true }] }),
  },
  {
    name: "one file of a batch",
    post: [
      (now) => {
        const group = importGroup({ kind: "cash", pid: "k-1", rows: [importRow({ qi: 5 })] });
        const file = { file: "كشف", group, part: [0, 1] } as unknown as ImportedFile;
        return commitImportBatch(now, { groups: [group], files: [file] }, at);
      },
    ],
    undo: (now) => undoImportedFile(now, now.importedFiles[0]?.id ?? ""),
    stays: ({ importBatches, importedFiles: [file] }) => ({
      importBatches,
      importedFiles: [{ ...file!, undone: true }],
    }),
  },
  ...(["cash", "credit"] as const).map((mode) => ({
    name: `a photographed invoice on ${mode}`,
    post: [
      (now: Books) =>
        postPhotoInvoice(
          now,
          {
            mode,
            pid: "c-1",
            pname: "أحمد",
            d: "",
            no: "7",
            cur: "EGP",
            rows: [{ n: "سكر", q: 2, p: 10, t: 20, iid: "i-1" }],
            total: 20,
            bid: mode === "cash" ? "k-1" : "",
          },
          at,
        ),
    ],
    undo: (now: Books) => undoPhotoInvoice(now, now.directPosts[0]?.id ?? ""),
    stays: ({ directPosts: [record] }: Books) => ({ directPosts: [{ ...record!, undone: true }] }),
  })),
  {
    name: "a salary",
    post: [
      (now) => postPayroll(now, { ym: "2026-02", dept: "__all", boxId: "k-1", total: 900 }, at),
    ],
    undo: (now) => undoPayrollPosting(now, { ym: "2026-02", employeeId: "em-1" }),
    stays: () => ({ payroll: [{ ym: "2026-02", r: { "em-1": {} } }] }),
  },
  {
    name: "a customer",
    post: [(now) => addCustomer(now, { name: "منى", cur: "EGP" }, at)],
    undo: deleteNewest,
  },
  {
    name: "a supplier",
    post: [(now) => addSupplier(now, { name: "منى", cur: "EGP" }, at)],
    undo: deleteNewest,
  },
];

const linesOf = ({ slot1, slot2, slot3, cash, items }: Books) =>
  [...[...slot1, ...slot2, ...slot3, ...cash].map(({ e }) => e), ...items.map(({ m }) => m)]
    .flat()
    .map(({ id }) => id)
    .sort();

function deleteNewest(now: Books): Posting {
  const made = [...now.slot1, ...now.slot2, ...now.slot3].find(({ name }) => name === "منى");
  return deleteParty(now, made?.id ?? "");
}

describe.each(undoings)("$name", ({ post, undo, stays }) => {
  const posted = post.reduce((now, step) => after(now, step(now)), shop);
  const undone = after(posted, undo(posted));

  test("is undone record by record", () => {
    expect(undone).toEqual({ ...shop, ...stays?.(posted) });
  });

  test("touches nobody else's records", () => {
    for (const now of [posted, undone]) {
      expect(now.slot1[1]).toBe(shop.slot1[1]);
      expect(now.items[1]).toBe(shop.items[1]);
      expect(now.cash[1]).toBe(shop.cash[1]);
      expect(now.documents[0]).toBe(shop.documents[0]);
      expect(now.production[1]).toBe(shop.production[1]);
    }
  });
});

// All but what is deleted in the account itself, and so not while that lies in a bin.
const events = undoings.filter(({ undo }) => undo !== undoLedgerEntry && undo !== deleteNewest);

test.each(events)(
  "$name stays undone when another device fetches its account, box and item from the bin",
  async ({ post, undo }) => {
    let time = 1000;
    const drive = badDrive(randomFrom(1));
    drive.isGood = true;
    const devices = [shop, shop].map((start) => new Device(start, () => (time += 10)));
    const [phone, desktop] = devices as [Device, Device];
    const meet = async () => {
      for (const device of [phone, desktop, phone])
        await exchange(device, drive, mergeRules, device.last);
    };
    phone.change(post.reduce((now, step) => after(now, step(now)), shop));
    const undone = after(phone.books, undo(phone.books));
    await meet();
    const { slot1, cash, items } = shop;
    const left = { slot1: slot1.slice(1), slot3: [], cash: cash.slice(1), items: items.slice(1) };
    desktop.change(withBin(desktop.books, { ...desktop.books, ...left }, 1));
    await meet();
    expect(phone.books).toMatchObject(left);
    phone.change(after(phone.books, undo(phone.books)));
    await meet();
    for (const { id } of desktop.books.bin)
      desktop.change(after(desktop.books, restoreFromBin(desktop.books, id)));
    expect(linesOf(desktop.books)).toEqual(linesOf(undone));
  },
);

test("one payment for work is undone by itself", () => {
  const added = after(shop, addAssignment(shop, { ...work, pid: "c-1" }, at));
  const paid = after(added, payWork(added));
  const { id = "", pays } = paid.assignments[0] ?? {};
  expect(after(paid, deleteAssignmentPayment(paid, { id, payId: pays?.[0]?.id ?? "" }))).toEqual(
    added,
  );
});

test("whoever deletes an invoice is told of its due that still waits", () => {
  const posted = after(shop, postDocument(shop, { document: documentRecord(), due }, at));
  const made = posted.dues.at(-1)!;
  const deletionWith = (fields: Partial<typeof made>) =>
    deleteDocument({ ...posted, dues: [{ ...made, ...fields }] }, "doc-1");
  expect(deletionWith({})).toHaveProperty("message", expect.stringContaining("دفتر المواعيد"));
  expect(deletionWith({ st: "d" })).not.toHaveProperty("message");
  expect(deletionWith({ ref: "doc-2" })).not.toHaveProperty("message");
});

test("an item made by a document stays once it moved again", () => {
  const bought = after(
    shop,
    postDocument(
      shop,
      {
        document: documentRecord({ kind: "pinv", pid: "supp", lines: [{ n: "شاي", q: 4, p: 5 }] }),
      },
      at,
    ),
  );
  const sale = documentRecord({ id: "doc-2", lines: [{ n: "شاي", q: 1, p: 8 }] });
  const sold = after(bought, postDocument(bought, { document: sale }, at));
  expect(after(sold, deleteDocument(sold, "doc-1")).items[2]).toMatchObject({
    name: "شاي",
    m: [{ qo: 1 }],
  });
});

describe("an account that is out of reach", () => {
  const sold = after(shop, postDocument(shop, { document: documentRecord({ total: 500 }) }, at));
  const binRow = { id: "bn", at: 0, label: "", why: "" };

  test("in the recycle bin loses the lines there", () => {
    const [account] = sold.slot1;
    const binned = { ...binRow, kind: "party", p: { c: account } };
    const now = { ...after(sold, deleteParty(sold, "c-1")), bin: [binned] };
    const { bin } = after(now, deleteDocument(now, "doc-1"));
    expect(bin.map(({ p }) => (p.c as Party).e)).toEqual([lived.e]);
  });

  test.each([
    { year: 2022, isAllowed: true },
    { year: 2026, isAllowed: false },
    { year: 2026, isLineBinned: true, isAllowed: true },
  ])(
    "in the archive of $year allows the deletion of this year's invoice: $isAllowed",
    ({ year, isLineBinned, isAllowed }) => {
      const id = `doc-${at.now.getTime().toString(36)}abcd`;
      const eids = [`e-${at.now.getTime().toString(36)}abcd`];
      const tot = { db: 0, cr: 0, qi: 0, qo: 0 };
      const now: Books = {
        ...shop,
        slot1: [party({ e: [entry({ id: "e-arch-ar-1-c-1", db: 500 })] })],
        archive: [{ id: "ar-1", from: year, to: year, at: 0, n: 1, accs: 1, bl: 1, tot }],
        documents: [documentRecord({ id, eids })],
        bin: isLineBinned
          ? [{ ...binRow, kind: "ledger", p: { e: entry({ id: eids[0]! }), mv: [] } }]
          : [],
      };
      expect(deleteDocument(now, id).ok).toBe(isAllowed);
    },
  );
});
