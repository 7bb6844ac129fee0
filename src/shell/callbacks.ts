import { type Slots, slotNames } from "../books/partySlots.ts";
import { applyPosting } from "../books/postings/applyPosting.ts";
import * as assignments from "../books/postings/assignmentPosting.ts";
import * as bin from "../books/postings/binPosting.ts";
import * as deals from "../books/postings/dealPosting.ts";
import * as documents from "../books/postings/documentPosting.ts";
import * as dues from "../books/postings/duePosting.ts";
import * as health from "../books/postings/healthPosting.ts";
import * as ledger from "../books/postings/ledgerPosting.ts";
import * as parties from "../books/postings/partyPosting.ts";
import type { Moment, Posting } from "../books/postings/posting.ts";
import * as sales from "../books/postings/salePosting.ts";
import * as settle from "../books/postings/settlePosting.ts";
import * as stock from "../books/postings/stockItemsPosting.ts";
import * as treasury from "../books/postings/treasuryPosting.ts";
import * as weighing from "../books/postings/weighPosting.ts";
import type { Books } from "../books/storeList.ts";
import { adoptBooks } from "../books/sync/changeTracking.ts";
import { recordAudit } from "../core/access/auditLog.ts";
import { showMessage, showPassing } from "../core/messages.ts";
import type { ArchiveBlock } from "../core/records/backup.ts";
import type { Document } from "../core/records/document.ts";
import type { Due, DueRequest } from "../core/records/due.ts";
import type { HealthFixRecord } from "../core/records/health.ts";
import type { Cheque, RateRecord, WeighTicket } from "../core/records/money.ts";
import type { LedgerEntry, Party } from "../core/records/party.ts";
import type { PosLogEntry, PosSale } from "../core/records/posSale.ts";
import type { Assignment, Deal } from "../core/records/trade.ts";
import { storageFullText } from "../core/storage/storedSize.ts";
import type { PartyDetails } from "../parties/details/partyDetails.ts";
import { goToSection, openPartyLedger, selectedPartyId } from "./navigation/navigation.ts";

// What the sections hand to their screens. Each answers "" when the event is in the books, else the sentence why
// it is not: the form then keeps its text. `updateParty`, `mapParties`, `saveSlots` and `applyArchive` answer yes or no.

type Post<Event> = (books: Books, event: Event, moment: Moment) => Posting;

/** For screens that show the answer themselves. */
function run<Event>(post: Post<Event>, event: Event): Posting {
  const posting = applyPosting((books, moment) => post(books, event, moment));
  if (posting.ok) {
    if (slotNames.some((name) => posting.changes[name])) showMessage("");
    if (posting.message) showPassing(posting.message);
  }
  return posting;
}

const answerOf = (posting: Posting) => (posting.ok ? "" : posting.reason);

/** Also tells the user a refusal. */
function tell<Event>(post: Post<Event>, event: Event): string {
  const answer = answerOf(run(post, event));
  if (answer) showMessage(answer);
  return answer;
}

// Accounts

export const updateParty = (partyId: string, change: (party: Party) => Party) =>
  tell(parties.updateParty, { partyId, change }) === "";
export const mapParties = (change: (party: Party) => Party) =>
  tell(parties.mapParties, change) === "";
export const saveSlots = (slots: Slots) => tell(parties.saveSlots, slots) === "";
export function applyArchive(changed: readonly Party[], archive: ArchiveBlock[]): boolean {
  const isDone = tell(parties.applyArchive, { parties: changed, archive }) === "";
  // The moved lines are no deletions: nothing for the recycle bin or the other devices.
  if (isDone) adoptBooks();
  return isDone;
}

export const addCustomer = (form: parties.NewParty) => openNew(parties.addCustomer, form);
export const addSupplier = (form: parties.NewParty) => openNew(parties.addSupplier, form);

function openNew(post: Post<parties.NewParty>, form: parties.NewParty): string {
  const posting = run(post, form);
  if (posting.ok) openPartyLedger(posting.reply ?? "");
  else showMessage(posting.reason);
  return answerOf(posting);
}

export function deleteParty(partyId: string): string {
  const answer = tell(parties.deleteParty, partyId);
  if (answer) return answer;
  selectedPartyId.set("");
  goToSection("home");
  return "";
}

const updateSelected = (change: (party: Party) => Party) =>
  tell(parties.updateParty, { partyId: selectedPartyId.get(), change });

export const editParty = (details: PartyDetails) =>
  updateSelected((party) => parties.withDetails(party, details));
export const flagParty = (fields: Partial<Party>) =>
  updateSelected((party) => ({ ...party, ...fields }));
export const setPartyPhone = (partyId: string, ph: string) =>
  tell(parties.updateParty, { partyId, change: (party) => ({ ...party, ph }) });

// Lines of the selected account

export const addLedgerEntry = (
  entry: LedgerEntry,
  boxId?: string,
  item?: ledger.LedgerEvent["item"],
  appointment?: DueRequest,
) =>
  tell(ledger.addLedgerEntry, { partyId: selectedPartyId.get(), entry, boxId, item, appointment });
export const editLedgerEntry = (entry: LedgerEntry) =>
  tell(ledger.editLedgerEntry, { partyId: selectedPartyId.get(), entry });
export const deleteLedgerEntry = (entryId: string) =>
  tell(ledger.deleteLedgerEntry, { partyId: selectedPartyId.get(), entryId });

// Documents, cashier, cheques and appointments

export const postDocument = (document: Document, boxId?: string, appointment?: DueRequest) =>
  tell(documents.postDocument, { document, boxId, appointment });
export const deleteDocument = ({ id }: Pick<Document, "id">) => tell(documents.deleteDocument, id);

export const postPosSale = (sale: PosSale) => tell(sales.postPosSale, sale);
export const logPosSale = (sale: PosLogEntry) => tell(sales.logPosSale, sale);
export const linkItemBarcode = (itemId: string, code: string) =>
  tell(sales.linkItemBarcode, { itemId, code });

export const clearCheque = ({ id }: Pick<Cheque, "id">, boxId?: string) =>
  tell(settle.clearCheque, { chequeId: id, boxId });
export const completeDue = ({ id }: Pick<Due, "id">, isPosted: boolean) =>
  tell(settle.completeDue, { dueId: id, isPosted });
export const changeDues = (change: (list: Due[]) => Due[]) => tell(dues.changeDues, change);

// Treasury

export const changeBoxes = (change: treasury.BoxesEvent["change"], log: string) =>
  tell(treasury.changeBoxes, { change, log });
export const addRate = (record: RateRecord) => tell(treasury.addRate, record);

// Stock

export const changeItems = (change: stock.ItemsEvent["change"], log: string) =>
  tell(stock.changeItems, { change, log });

// Deals

export const postDealSale = (deal: Deal) =>
  answerOf(run(deals.postDealToParty, { deal, side: "sale" }));
export const postDealPurchase = (deal: Deal) =>
  answerOf(run(deals.postDealToParty, { deal, side: "buy" }));
export const postDealToStock = (deal: Deal, direction: "in" | "out") =>
  answerOf(run(deals.postDealToStock, { deal, direction }));

// Weighbridge

export const recordFirstWeight = (draft: weighing.WeighDraft) =>
  tell(weighing.recordFirstWeight, draft);
export const recordSecondWeight = ({ id }: Pick<WeighTicket, "id">, w2: number) =>
  answerOf(run(weighing.recordSecondWeight, { id, w2 }));
export const correctWeights = ({ id }: Pick<WeighTicket, "id">, w1: number, w2: number) =>
  answerOf(run(weighing.correctWeights, { id, w1, w2 }));
export const cancelWeighTicket = ({ id }: Pick<WeighTicket, "id">) =>
  tell(weighing.cancelWeighTicket, id);

// Assignments

export const addAssignment = (draft: assignments.AssignmentDraft) =>
  tell(assignments.addAssignment, draft);
export const setAssignmentStatus = ({ id }: Pick<Assignment, "id">, st: Assignment["st"]) =>
  tell(assignments.setAssignmentStatus, { id, st });
export const setAssignmentValue = ({ id }: Pick<Assignment, "id">, val: number) =>
  tell(assignments.setAssignmentValue, { id, val });
export const addAssignmentPayment = (
  { id }: Pick<Assignment, "id">,
  amount: number,
  note: string,
  boxId?: string,
) => answerOf(run(assignments.addAssignmentPayment, { id, amount, note, boxId }));
export const deleteAssignmentPayment = ({ id }: Pick<Assignment, "id">, payId: string) =>
  tell(assignments.deleteAssignmentPayment, { id, payId });
export const deleteAssignment = ({ id }: Pick<Assignment, "id">) =>
  tell(assignments.deleteAssignment, id);

// Health centre

export const applyHealthFix = () => tell(health.removeEmptyLines, undefined);
export const undoHealthFix = ({ id }: Pick<HealthFixRecord, "id">) =>
  tell(health.undoHealthFix, { id });

// Recycle bin

export function restoreFromBin(entryId: string): string {
  const posting = run(bin.restoreFromBin, entryId);
  if (posting.ok) recordAudit("restore", `استرجاع: ${posting.reply ?? ""}`, "استرجاع من السلة");
  const answer = answerOf(posting);
  return answer === storageFullText ? "مساحة التخزين ممتلئة. اعمل نسخة احتياطية الأول." : answer;
}
