import { Activity, useCallback, useState } from "react";

import { useFormOfDay } from "../../core/forms/useFormOfDay.ts";
import { backStack } from "../../core/navigation/backStack.ts";
import { useOwnPage } from "../../core/navigation/useOwnPage.ts";
import type { CashBox } from "../../core/records/cash.ts";
import type { Document, DocumentKind } from "../../core/records/document.ts";
import type { DueRequest } from "../../core/records/due.ts";
import type { Party } from "../../core/records/party.ts";
import type { Warehouse } from "../../core/records/settings.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { remember } from "../../core/values/remember.ts";
import { Tabs } from "../../kit/Tabs.tsx";
import {
  buildDocument,
  type DocumentDraft,
  readDocumentForm,
  requestedDue,
} from "./documentDraft.ts";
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
import { pricedLine } from "./linePrice.ts";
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
  const [form, setForm, typed] = useFormOfDay(emptyDocumentForm);
  const [filters, setFilters] = useState(noFilters);
  // The id alone: the posting completes the record, and deleting needs what it wrote.
  const [shownId, setShownId] = useState("");
  const shown = findRecord(docs, shownId);
  const close = () => setShownId("");
  useOwnPage(shown?.id, close);
  const open = useCallback(({ id }: Document) => setShownId(id), []);

  const { offered, drop } = useUnsavedDocument(mode === "list" ? undefined : mode, typed);
  const resume = (document: UnsavedDocument) => {
    drop(document);
    setForm(resumedForm(document));
    setMode(document.kind);
  };

  const ground = { parties, boxes: cash, items: inv, whs, vatRate };
  const change = (fields: Partial<DocumentForm>) =>
    setForm((before) => changedForm({ begunAt: Date.now(), ...before }, fields));
  const save = (draft: DocumentDraft) => {
    const document = buildDocument(draft, form, docs);
    if (!onSave(document, draft.box?.id, requestedDue(draft, form))) return;
    // Before the document stands there: the way back leads to the top of the next form, or of the list.
    scrollTo(0, 0);
    setForm(nextDocumentForm(form));
    setShownId(document.id);
  };

  const turnTo = (next: DocumentMode) => {
    if (next !== "list") {
      const draft = readDocumentForm(next, form, ground);
      setForm({ ...form, lines: form.lines.map((line) => pricedLine(line, draft, inv)) });
    }
    setMode(next);
  };
  const convert = (document: Document, target: DocumentKind) => {
    backStack.goOn();
    scrollTo(0, 0);
    setForm(convertedForm(form, document));
    close();
    setMode(target);
  };
  const backToList = () => {
    close();
    setMode("list");
  };
  const conversion = shown && conversions[shown.kind];
  const vouchersOnly = !only.includes("inv");
  const listTitle = vouchersOnly ? "القايمة" : "كل المستندات";
  return (
    <>
      {shown ? (
        <DocumentView
          key={shown.id}
          d={shown}
          conv={
            conversion && [{ l: conversion.label, go: () => convert(shown, conversion.target) }]
          }
          onClose={backToList}
          onDelete={(reason) => {
            if (onDelete(shown.id, reason)) backToList();
          }}
        />
      ) : (
        <>
          <Tabs
            label="نوع المستند"
            value={mode}
            onChange={turnTo}
            tabs={only.map((value) => ({
              value,
              label: value === "list" ? listTitle : documentKinds[value].tab,
            }))}
          />
          {offered.map((one) => (
            <UnsavedOffer
              key={one.form.begunAt}
              unsaved={one}
              name={findRecord(parties, one.form.pid)?.name}
              onResume={() => resume(one)}
              onDrop={() => drop(one)}
            />
          ))}
        </>
      )}
      {mode === "list" ? (
        // Behind an open document it stays as long as it was, printed or not, and so keeps its place.
        <Activity mode={shown ? "hidden" : "visible"}>
          <div className="tx-flow">
            <DocumentList
              documents={vouchersOnly ? vouchersOf(docs) : docs}
              filters={filters}
              onFilter={setFilters}
              vouchersOnly={vouchersOnly}
              onOpen={open}
            />
          </div>
        </Activity>
      ) : (
        !shown && (
          <DocumentEditor
            kind={mode}
            form={form}
            onChange={change}
            ground={ground}
            onSave={save}
            onNewParty={onNewParty}
          />
        )
      )}
    </>
  );
}

const vouchersOf = remember<readonly Document[], Document[]>((documents) =>
  documents.filter((document) => !isItemDocument(document)),
);
