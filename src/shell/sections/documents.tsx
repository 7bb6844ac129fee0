import { memo } from "react";

import { stores } from "../../books/books.ts";
import { deleteDocument, postDocument } from "../../books/postings/documentPosting.ts";
import { addCustomer, addSupplier } from "../../books/postings/partyPosting.ts";
import { useSettings } from "../../books/readiness.ts";
import { useParties } from "../../books/useBooks.ts";
import { hasRight } from "../../core/access/rights.ts";
import { useLive } from "../../core/live.ts";
import { showMessage } from "../../core/messages.ts";
import type { Document } from "../../core/records/document.ts";
import type { DueRequest } from "../../core/records/due.ts";
import { warehouseList } from "../../core/values/stock.ts";
import { DocumentReconciliation } from "../../money/documents/DocumentReconciliation.tsx";
import {
  type DocumentMode,
  documentModes,
  DocumentsScreen,
} from "../../money/documents/DocumentsScreen.tsx";
import type { NewPartyDraft } from "../../money/documents/NewPartyDialog.tsx";
import { documentsMode } from "../navigation/navigation.ts";
import { post, runPosting } from "../post.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const Documents = memo(DocumentsScreen);
const Reconciliation = memo(DocumentReconciliation);

const save = (document: Document, boxId?: string, due?: DueRequest) =>
  post(postDocument, { document, boxId, due });
const addParty = ({ isSupplier, ...party }: NewPartyDraft): string => {
  const answer = runPosting(isSupplier ? addSupplier : addCustomer, party);
  if (!answer.ok) showMessage(answer.reason);
  return answer.ok ? (answer.reply ?? "") : "";
};
const remove = (documentId: string, reason: string) =>
  post(deleteDocument, documentId, { why: reason });

/** The documents screen, all of it or only some modes: the treasury shows its vouchers. */
export const documentsElement = (only?: readonly DocumentMode[]) => (
  <DocumentsSection only={only} />
);

function DocumentsSection({ only }: { only?: readonly DocumentMode[] | undefined }) {
  const settings = useSettings();
  const wanted = useLive(documentsMode);
  const modes = only ?? documentModes;
  return (
    <Documents
      only={only}
      docs={useLive(stores.documents)}
      parties={useParties().all}
      cash={useLive(stores.cash)}
      inv={useLive(stores.items)}
      vatRate={settings.vat}
      whs={warehouseList(settings)}
      mode={modes.find((mode) => mode === wanted) ?? modes[0] ?? "list"}
      setMode={documentsMode.set}
      onSave={save}
      onDelete={remove}
      onNewParty={hasRight("parties") ? addParty : undefined}
    />
  );
}

function ReconciliationPanel() {
  return (
    <Reconciliation
      docs={useLive(stores.documents)}
      parties={useParties().all}
      cash={useLive(stores.cash)}
      items={useLive(stores.items)}
    />
  );
}

/** For the treasury: whether accounts, boxes and stock still agree with the documents. */
export const reconciliationElement = <ReconciliationPanel />;

export const documentsSections = { docs: () => <DocumentsSection /> } satisfies SectionScreens;
