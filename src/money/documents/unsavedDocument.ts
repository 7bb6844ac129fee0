import { useEffect, useRef, useSyncExternalStore } from "react";

import { currentUser } from "../../core/access/currentUser.ts";
import type { DocumentKind } from "../../core/records/document.ts";
import { openStore } from "../../core/storage/storedState.ts";
import { blankLine, type DocumentForm, emptyDocumentForm } from "./documentForm.ts";

/** A document of goods that somebody began and did not save. It stays on this device. */
export interface UnsavedDocument {
  kind: DocumentKind;
  /** What was typed over the empty form: a date left at today's is that of the day on which it goes on. */
  form: BegunForm;
  /** Id of the user who did; nobody else sees it. */
  by: string;
}

type BegunForm = Partial<DocumentForm> & Pick<DocumentForm, "lines">;

const none: UnsavedDocument | null = null;

/**
 * The goods that were typed wait for whoever looks something up elsewhere, or whose phone closes the page. They are
 * offered until others are typed. A voucher has no `kind` here: it keeps nothing and drops nothing.
 */
export function useUnsavedDocument(kind: DocumentKind | undefined, form: Partial<DocumentForm>) {
  const store = openStore("acct.docs.new.v1", none);
  const begun = hasGoods(form) ? form : undefined;
  const kept = useSyncExternalStore(store.subscribe, store.get);
  const by = currentUser()?.id ?? "";
  const offered = kind && !begun && kept?.by === by ? kept : none;
  const wasBegun = useRef(false);
  useEffect(() => {
    if (kind && begun) store.set({ kind, form: begun, by });
    else if (kind && wasBegun.current) store.set(none); // saved, or emptied by hand
    wasBegun.current = kind !== undefined && begun !== undefined;
  }, [store, kind, begun, by]);
  return { offered, drop: () => store.set(none) };
}

const hasGoods = (form: Partial<DocumentForm>): form is BegunForm =>
  form.lines?.some(({ n, q, p }) => n || q || p) ?? false;

/** The form to go on with. Lines are counted anew on each start of the page. */
export const resumedForm = ({ form }: UnsavedDocument): DocumentForm => ({
  ...emptyDocumentForm(),
  ...form,
  lines: form.lines.map((line) => ({ ...line, key: blankLine().key })),
});
