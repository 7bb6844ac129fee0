import { useCallback, useLayoutEffect, useRef, useState } from "react";

import { useBackClose } from "../../core/navigation/useBackClose.ts";
import type { CashBox } from "../../core/records/cash.ts";
import type { Document, DocumentKind } from "../../core/records/document.ts";
import type { DueRequest } from "../../core/records/due.ts";
import type { Party } from "../../core/records/party.ts";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { remember } from "../../core/values/remember.ts";
import { Tabs } from "../../kit/Tabs.tsx";
import { buildDocument, type DocumentDraft, requestedDue } from "./documentDraft.ts";
import { DocumentEditor } from "./DocumentEditor.tsx";
import {
  changedForm,
  conversions,
  convertedForm,
  type DocumentForm,
  emptyDocumentForm,
  nextDocumentForm,
} from "./documentForm.ts";
import { documentKinds, isItemDocument } from "./documentKinds.ts";
import { noFilters } from "./documentList.ts";
import { DocumentList } from "./DocumentList.tsx";
import { DocumentView } from "./DocumentView.tsx";
import type { NewPartyDraft } from "./NewPartyDialog.tsx";
import { resumedForm, type UnsavedDocument, useUnsavedDocument } from "./unsavedDocument.ts";
import { UnsavedOffer } from "./UnsavedOffer.tsx";

export type DocumentMode = DocumentKind | "list";

export const documentModes: readonly DocumentMode[] = [
  "inv",
  "pinv",
  "qt",
  "sret",
  "pret",
  "rcpt",
  "pay",
  "list",
];

export interface DocumentsScreenProps {
  /** The modes allowed; all when absent. Without item documents the list holds vouchers alone. */
  only?: readonly DocumentMode[] | undefined;
  /** Oldest first. */
  docs: readonly Document[];
  parties: readonly Party[];
  cash: readonly CashBox[];
  inv: readonly StockItem[];
  vatRate: number;
  whs: readonly Warehouse[];
  mode: DocumentMode;
  setMode: (mode: DocumentMode) => void;
  onSave: (document: Document, boxId?: string, due?: DueRequest) => boolean;
  onDelete: (documentId: string, reason: string) => boolean;
  /** Opens an account for a new name: its id, or "" when it was refused. */
  onNewParty?: ((party: NewPartyDraft) => string) | undefined;
}

/** Issues invoices, quotations, returns and vouchers, lists them and shows each on paper. */
export function DocumentsScreen(props: DocumentsScreenProps) {
  const { only = documentModes, docs, parties, cash, inv, vatRate, whs, mode, setMode } = props;
  const { onSave, onDelete, onNewParty } = props;
  const [form, setForm] = useState(emptyDocumentForm);
  const [filters, setFilters] = useState(noFilters);
  // The id alone: the posting completes the record, and deleting needs what it wrote.
  const [shownId, setShownId] = useState("");
  const shown = findRecord(docs, shownId);
  const close = () => setShownId("");
  useBackClose(shown !== undefined, close);

  const listPlace = useRef(0);
  useLayoutEffect(() => {
    window.scrollTo(0, shown ? 0 : listPlace.current);
  }, [shown]);
  const open = useCallback(({ id }: Document) => {
    listPlace.current = window.scrollY;
    setShownId(id);
  }, []);

  const isGoods = mode !== "list" && isItemDocument({ kind: mode });
  const { offered, drop } = useUnsavedDocument(isGoods ? mode : undefined, form);
  const resume = (document: UnsavedDocument) => {
    setForm(resumedForm(document));
    setMode(document.kind);
  };

  const change = (fields: Partial<DocumentForm>) =>
    setForm((before) => changedForm(before, fields));
  const save = (draft: DocumentDraft) => {
    const document = buildDocument(draft, form, docs);
    if (!onSave(document, draft.box?.id, requestedDue(draft, form))) return;
    listPlace.current = 0;
    setForm(nextDocumentForm(form));
    setShownId(document.id);
  };

  if (shown) {
    const conversion = conversions[shown.kind];
    const convert = (target: DocumentKind) => {
      listPlace.current = 0;
      setForm(convertedForm(form, shown));
      close();
      setMode(target);
    };
    const backToList = () => {
      close();
      setMode("list");
    };
    return (
      <DocumentView
        key={shown.id}
        d={shown}
        conv={conversion && [{ l: conversion.label, go: () => convert(conversion.target) }]}
        onClose={backToList}
        onDelete={(reason) => {
          if (onDelete(shown.id, reason)) backToList();
        }}
      />
    );
  }
  const vouchersOnly = !only.includes("inv");
  const listTitle = vouchersOnly ? "القايمة" : "كل المستندات";
  return (
    <>
      <Tabs
        label="نوع المستند"
        value={mode}
        onChange={setMode}
        tabs={only.map((value) => ({
          value,
          label: value === "list" ? listTitle : documentKinds[value].tab,
        }))}
      />
      {offered && <UnsavedOffer unsaved={offered} onResume={() => resume(offered)} onDrop={drop} />}
      {mode === "list" ? (
        <DocumentList
          documents={vouchersOnly ? vouchersOf(docs) : docs}
          filters={filters}
          onFilter={setFilters}
          vouchersOnly={vouchersOnly}
          onOpen={open}
        />
      ) : (
        <DocumentEditor
          kind={mode}
          form={form}
          onChange={change}
          ground={{ parties, boxes: cash, items: inv, whs, vatRate }}
          onSave={save}
          onNewParty={onNewParty}
        />
      )}
    </>
  );
}

const vouchersOf = remember<readonly Document[], Document[]>((documents) =>
  documents.filter((document) => !isItemDocument(document)),
);
