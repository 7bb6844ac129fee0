import type {
  ImportBatch,
  ImportedFile,
  ImportedFileRecord,
  ImportGroup,
  ImportKind,
  ImportPlace,
  ImportRow,
} from "../../core/records/imports.ts";
import { groupBy } from "../../core/values/groupBy.ts";
import { findRecord, replaceRecords } from "../../core/values/recordIndex.ts";
import { addParty, changeParty, findParty } from "../partySlots.ts";
import type { Books } from "../storeList.ts";
import {
  importedAccount,
  importedLine,
  writeCashBoxes,
  writeLedgers,
  writeStock,
} from "./importWrites.ts";
import { accountGoneText, type Moment, type Posting, refuse } from "./posting.ts";
import { type PostedLines, removePostedLines } from "./removePostedLines.ts";

const maxBatches = 60;
const maxAccounts = 300;
const maxFileRecords = 2500;

/** An existing account, or the one to open. */
export type ImportTarget = { id: string } | { name: string; cur: string; sup: boolean };

/** The lines of one statement, for one account. The reply is the id of a new one. */
export function importRows(
  books: Books,
  { target, rows }: { target: ImportTarget; rows: readonly ImportRow[] },
  moment: Moment,
): Posting {
  const entries = rows.map((row) => importedLine(row, moment));
  if ("id" in target) {
    const party = findParty(books, target.id);
    if (!party) return refuse(accountGoneText);
    return {
      ok: true,
      changes: changeParty(books, party.id, () => ({ ...party, e: [...party.e, ...entries] })),
      log: `استيراد ${entries.length} حركة على حساب ${party.name}`,
    };
  }
  if (!target.name.trim()) return refuse("اكتب الاسم الأول.");
  const party = importedAccount(target, entries, moment.newId);
  return {
    ok: true,
    changes: addParty(books, party),
    log: `استيراد حساب جديد ${party.name}: ${entries.length} حركة`,
    reply: party.id,
  };
}

export interface ImportEvent {
  groups: readonly ImportGroup[];
  files: readonly ImportedFile[];
}

/** Writes all groups of a batch, its record and one line a file at once. The batch stands first in its store. */
export function commitImportBatch(
  books: Books,
  { groups, files }: ImportEvent,
  moment: Moment,
): Posting {
  const id = moment.newId("b");
  const byKind = groupBy(groups, ({ kind }) => kind);
  const ofKind = (kind: ImportKind) => byKind.get(kind) ?? [];
  const ledgers = writeLedgers(books, ofKind("led"), moment);
  const boxes = writeCashBoxes(books.cash, ofKind("cash"), moment);
  const pre = `ib${id}_`;
  const stock = writeStock(books.items, ofKind("stk"), pre, moment);
  const places = new Map([...ledgers.places, ...boxes.places, ...stock.places]);

  const written = groups.flatMap((group) => {
    const place = places.get(group);
    return place ? [{ group, place }] : [];
  });
  const n = written.reduce((sum, { group }) => sum + group.rows.length, 0);
  if (n === 0) return refuse(accountGoneText);
  const batch: ImportBatch = {
    id,
    at: moment.now.getTime(),
    made: ledgers.made,
    eids: ledgers.eids,
    n,
    // Several months may go into one account at once.
    accts: new Set(written.map(({ group, place }) => place.pid ?? group.pid)).size,
    files: new Set(written.flatMap(({ group }) => group.fl)).size,
    items: written.slice(0, maxAccounts).map(({ group: { rows, fl, kind }, place }) => ({
      n: place.name,
      f: fl.slice(0, 5),
      k: rows.length,
      nw: place.nw === true,
      kd: kind,
    })),
    ...(boxes.written.length > 0 && { cb: boxes.written }),
    ...(stock.places.size > 0 && { sk: { pre, cr: stock.created } }),
  };
  const records = files.map(({ group, part, ...file }): ImportedFileRecord => {
    const record = { ...file, id: moment.newId("if"), bid: id, at: batch.at };
    const place = group && places.get(group);
    return place ? { ...record, ...placeOfPart(place, part) } : record;
  });
  return {
    ok: true,
    changes: {
      ...ledgers.changes,
      cash: boxes.cash,
      items: stock.items,
      importBatches: [batch, ...books.importBatches].slice(0, maxBatches),
      importedFiles: [...records, ...books.importedFiles].slice(0, maxFileRecords),
    },
    log: `استيراد دفعة: ${n} صف على ${batch.accts} حساب`,
    reply: id,
  };
}

/** Without a part of its own a file can't be taken back by itself: its record only names the account. */
function placeOfPart({ pid, es, cbx, nw }: ImportPlace, part?: [number, number]): ImportPlace {
  const account = pid ? { pid } : {};
  if (!part) return account;
  return {
    ...account,
    ...(es && { es: [es[0] + part[0], es[0] + part[1]] }),
    ...(cbx !== undefined && { cbx }),
    ...(nw && { nw }),
  };
}

const batchGoneText = "الدفعة دي اتراجع عنها أو اتشالت من السجل.";

/** Takes a whole batch back: its lines, and the accounts, boxes and items it made that hold nothing else. */
export function undoImportBatch(books: Books, batchId: string): Posting {
  const batch = findRecord(books.importBatches, batchId);
  if (!batch || batch.undone) return refuse(batchGoneText);
  const files = books.importedFiles.filter(({ bid }) => bid === batchId);
  const done = new Set(
    files.filter(({ undone }) => undone).flatMap((file) => entriesOf(batch, file)),
  );
  const { cb = [], sk } = batch;
  const lines: PostedLines = {
    at: batch.at,
    entries: new Set(batch.eids.filter((id) => !done.has(id))),
    parties: new Set([...batch.made, ...files.flatMap(({ pid = "" }) => pid)]),
    others: new Set(cb.flatMap(({ ids }) => ids)),
    moveStart: sk?.pre,
    made: new Set([
      ...batch.made,
      ...cb.filter(({ mk }) => mk).map(({ id }) => id),
      ...(sk?.cr ?? []),
    ]),
  };
  const removal = removePostedLines(books, lines);
  if (!removal.ok) return removal;
  return {
    ok: true,
    changes: {
      ...removal.changes,
      importBatches: replaceRecords(books.importBatches, [{ ...batch, undone: true }]),
      importedFiles: replaceRecords(
        books.importedFiles,
        files.map((file) => ({ ...file, undone: true })),
      ),
    },
    log: "تراجع عن دفعة استيراد",
    message: "اتراجع عن الدفعة.",
  };
}

/** Takes back one file that had an account or a cash box to itself; the rest of its batch stays. */
export function undoImportedFile(books: Books, fileId: string): Posting {
  const file = findRecord(books.importedFiles, fileId);
  const batch = findRecord(books.importBatches, file?.bid);
  if (!file || file.undone || !batch || batch.undone) return refuse(batchGoneText);
  const box = batch.cb?.[file.cbx ?? -1];
  if (!file.es && !box) return { ok: true, changes: {} };
  const isMade = file.es ? file.nw : box?.mk;
  const removal = removePostedLines(books, {
    at: batch.at,
    entries: new Set(entriesOf(batch, file)),
    parties: new Set(file.pid && file.es ? [file.pid] : []),
    others: new Set(file.es ? [] : box?.ids),
    made: new Set(isMade && file.pid ? [file.pid] : []),
  });
  if (!removal.ok) return removal;
  return {
    ok: true,
    changes: {
      ...removal.changes,
      importedFiles: replaceRecords(books.importedFiles, [{ ...file, undone: true }]),
    },
    log: `تراجع عن ملف مستورد: ${file.file}`,
    message: "اتراجع عن الملف ده.",
  };
}

const entriesOf = ({ eids }: ImportBatch, { es }: ImportPlace) => (es ? eids.slice(...es) : []);

/** The ids of all lines that a batch wrote. */
export function linesOfBatch({ eids, cb = [], sk, n }: ImportBatch): string[] {
  const lines = [...eids, ...cb.flatMap(({ ids }) => ids)];
  // The rows that are left went into the stock.
  const moves = sk ? Array.from({ length: n - lines.length }, (_, i) => sk.pre + i) : [];
  return [...lines, ...moves];
}

/** The ids of the lines of one file that can be taken back by itself. */
export const linesOfFile = (batch: ImportBatch, file: ImportPlace): string[] => [
  ...entriesOf(batch, file),
  ...(batch.cb?.[file.cbx ?? -1]?.ids ?? []),
];
