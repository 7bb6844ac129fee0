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
}

const none = null;
const openUnsaved = (name: "new" | "pay") =>
  openStore<UnsavedDocument | null>(`acct.docs.${name}.v1`, none, (kept) =>
    kept?.form && kept.kind in documentKinds ? kept : none,
  );

/** Of other books than those that come now. */
export function dropUnsavedDocuments(): void {
  openUnsaved("new").set(none);
  openUnsaved("pay").set(none);
}

/**
 * What was typed waits for whoever looks something up elsewhere, or whose phone closes the page. It is offered until
 * another document is begun. Goods and vouchers wait apart: a payment noted meanwhile leaves the invoice alone.
 */
export function useUnsavedDocument(kind: DocumentKind | undefined, form: Partial<DocumentForm>) {
  const hasGoods = kind === undefined || isItemDocument({ kind });
  const store = openUnsaved(hasGoods ? "new" : "pay");
  const isBegun = hasGoods ? form.lines?.some(({ n, q, p }) => n || q || p) : form.amount;
  const by = currentUser()?.id ?? "";
  // While one types, nothing is offered and no letter draws the form twice.
  const kept = useSyncExternalStore(store.subscribe, () => (isBegun ? none : store.get()));
  const offered = kind && kept?.by === by ? kept : none;
  const written = useRef<typeof store>(undefined);
  useEffect(() => {
    if (!kind) return;
    if (isBegun) store.set({ kind, form: ownPart(form, hasGoods), by });
    else if (written.current === store) store.set(none); // saved, or emptied by hand
    written.current = isBegun ? store : undefined;
  }, [store, kind, form, hasGoods, isBegun, by]);
  return { offered, drop: () => store.set(none) };
}

const onlyOfGoods: (keyof DocumentForm)[] = [
  "lines",
  "disc",
  "hasVat",
  "paid",
  "wh",
  "due",
  "acknowledged",
  "returned",
];
const onlyOfVouchers: (keyof DocumentForm)[] = ["amount", "recipient"];

/** One form serves both: what was saved of the one must not come back with the other. */
const ownPart = (form: Partial<DocumentForm>, hasGoods: boolean): Partial<DocumentForm> => {
  const left: readonly string[] = hasGoods ? onlyOfVouchers : onlyOfGoods;
  return Object.fromEntries(Object.entries(form).filter(([field]) => !left.includes(field)));
};

/** The form to go on with. Lines are counted anew on each start of the page. */
export const resumedForm = ({ form }: UnsavedDocument): DocumentForm => ({
  ...emptyDocumentForm(),
  ...form,
  lines: (form.lines ?? [blankLine()]).map((line) => ({ ...line, key: blankLine().key })),
});
