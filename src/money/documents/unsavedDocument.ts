import { useEffect, useRef, useSyncExternalStore } from "react";

import { currentUser } from "../../core/access/currentUser.ts";
import type { DocumentKind } from "../../core/records/document.ts";
import { openStore } from "../../core/storage/storedState.ts";
import { blankLine, type DocumentForm, emptyDocumentForm } from "./documentForm.ts";
import { documentKinds, isItemDocument } from "./documentKinds.ts";

/** A document that somebody began and did not save. It stays on this device. */
export interface UnsavedDocument {
  kind: DocumentKind;
  /** What was typed over the empty form: a date left at today's is that of the day on which it goes on. */
  form: Partial<DocumentForm>;
  /** Id of the user who did; nobody else sees it. */
  by: string;
  /** When he typed last: a form may have lain open since the day before. */
  at: number;
}

const none: UnsavedDocument[] = [];
const openUnsaved = () =>
  openStore("acct.docs.begun.v1", none, (kept) =>
    kept.filter((one) => one?.form && one.kind in documentKinds),
  );

/** Of other books than those that come now. */
export const dropUnsavedDocuments = () => openUnsaved().set(none);

const keptMs = 24 * 60 * 60_000;
const isFresh = ({ at }: UnsavedDocument) => Date.now() - Number(at) < keptMs;

const contentOf = ({ kind, form: { pid, amount, lines = [] }, by }: UnsavedDocument) =>
  JSON.stringify([by, kind, pid, amount, lines.map(({ n, q, p }) => [n, q, p])]);

/** Goods and vouchers wait apart: a payment noted meanwhile leaves the invoice alone. */
const isSame = (one: UnsavedDocument, other: UnsavedDocument) =>
  one.form.begunAt === other.form.begunAt && isItemDocument(one) === isItemDocument(other);

/**
 * Who has typed one anew, or makes the same return again, goes on with the first: offered after the save it would be
 * booked twice. While one types, 50 may still become 500.
 */
const beside = (begun: UnsavedDocument, isTyping = false) =>
  openUnsaved()
    .get()
    .filter(
      (one) =>
        isFresh(one) && !isSame(one, begun) && (isTyping || contentOf(one) !== contentOf(begun)),
    );

/**
 * What was typed waits for a day, for whoever looks something up elsewhere, or whose phone closes the page. It is offered
 * above an empty form until it is saved or wiped.
 */
export function useUnsavedDocument(kind: DocumentKind | undefined, form: Partial<DocumentForm>) {
  const hasGoods = kind === undefined || isItemDocument({ kind });
  const store = openUnsaved();
  const isBegun = hasGoods ? form.lines?.some(({ n, q, p }) => n || q || p) : form.amount;
  const by = currentUser()?.id ?? "";
  // While one types, nothing is offered and no letter draws the form twice.
  const kept = useSyncExternalStore(store.subscribe, () => (isBegun ? none : store.get()));
  const offered = kept.filter(
    (one) => kind && one.by === by && isFresh(one) && isItemDocument(one) === hasGoods,
  );
  const written = useRef<UnsavedDocument>(undefined);
  useEffect(() => {
    if (!kind) return;
    const before = written.current;
    const begun = isBegun ? { kind, form: ownPart(form, hasGoods), by, at: Date.now() } : undefined;
    if (begun) store.set([begun, ...beside(begun, before && isSame(before, begun))]);
    // Saved, or emptied by hand.
    else if (before && isItemDocument(before) === hasGoods) store.set(beside(before));
    written.current = begun;
  }, [store, kind, form, hasGoods, isBegun, by]);
  return { offered, drop: (one: UnsavedDocument) => store.set(beside(one)) };
}

const onlyOfGoods: (keyof DocumentForm)[] = [
  "lines",
  "disc",
  "hasVat",
  "paid",
  "wh",
  "due",
  "acknowledged",
  "madeFrom",
];
const onlyOfVouchers: (keyof DocumentForm)[] = ["amount", "recipient"];

/** One form serves both: what was saved of the one must not come back with the other. */
const ownPart = (form: Partial<DocumentForm>, hasGoods: boolean): Partial<DocumentForm> => {
  const left: readonly string[] = hasGoods ? onlyOfVouchers : onlyOfGoods;
  return Object.fromEntries(Object.entries(form).filter(([field]) => !left.includes(field)));
};

/** The form to go on with, apart from what was typed beside it. Lines are counted anew on each start of the page. */
export const resumedForm = ({ form }: UnsavedDocument): DocumentForm => ({
  ...emptyDocumentForm(),
  ...form,
  begunAt: Date.now(),
  lines: (form.lines ?? [blankLine()]).map((line) => ({ ...line, key: blankLine().key })),
});
