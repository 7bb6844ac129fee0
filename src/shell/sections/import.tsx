import { memo, useCallback, useMemo } from "react";

import { stores } from "../../books/books.ts";
import {
  postEntriesToParty,
  postPhotoInvoice,
  undoPhotoInvoice,
} from "../../books/postings/capturePosting.ts";
import {
  commitImportBatch,
  type ImportEvent,
  importRows,
  undoImportBatch,
  undoImportedFile,
} from "../../books/postings/importPosting.ts";
import { useSettings } from "../../books/readiness.ts";
import { useParties } from "../../books/useBooks.ts";
import { useLive } from "../../core/live.ts";
import { showMessage } from "../../core/messages.ts";
import type { Along } from "../../core/records/change.ts";
import type { CapturePlan, ImportRow } from "../../core/records/imports.ts";
import { warehouseList } from "../../core/values/stock.ts";
import {
  BatchImportScreen,
  type ImportCommitResult,
} from "../../import/batch/BatchImportScreen.tsx";
import { captureEntries, type PostedPaper } from "../../import/capture/captureEntries.ts";
import type { CaptureTarget } from "../../import/capture/CaptureReview.tsx";
import { CaptureScreen, type DirectAnswer } from "../../import/capture/CaptureScreen.tsx";
import { ImportedFilesScreen } from "../../import/log/ImportedFilesScreen.tsx";
import { ImportScreen } from "../../import/statement/ImportScreen.tsx";
import type { StatementTarget } from "../../import/statement/StatementReview.tsx";
import { openPartyLedger } from "../navigation/navigation.ts";
import { post, runPosting } from "../post.ts";
import type { SectionScreens } from "./sectionScreens.ts";

const Import = memo(ImportScreen);
const Batch = memo(BatchImportScreen);
const Capture = memo(CaptureScreen);
const Files = memo(ImportedFilesScreen);

/** These screens tell a refusal beside their own button. */
const addStatement = (target: StatementTarget, rows: readonly ImportRow[]) =>
  runPosting(importRows, { target, rows });

function saveBatch(event: ImportEvent): ImportCommitResult {
  const answer = runPosting(commitImportBatch, event);
  if (!answer.ok) return answer;
  const [batch] = answer.changes.importBatches ?? [];
  return batch ? { ok: true, batch } : { ok: false, reason: "" };
}
const undoFile = (fileId: string) => void post(undoImportedFile, fileId);
const undoBatch = (batchId: string) => void post(undoImportBatch, batchId);

const postPaper = (target: CaptureTarget, paper: PostedPaper, along: Along) =>
  runPosting(postEntriesToParty, { target, entries: captureEntries(paper) }, along);
function postDirectly(plan: CapturePlan): DirectAnswer {
  const answer = runPosting(postPhotoInvoice, plan);
  return answer.ok ? { ok: true, id: answer.reply ?? "" } : answer;
}
const undoDirect = (recordId: string) => post(undoPhotoInvoice, recordId);

export const importSections = {
  impb: function BatchSection() {
    const settings = useSettings();
    const whs = useMemo(() => warehouseList(settings), [settings]);
    return (
      <Batch
        parties={useParties().all}
        boxes={useLive(stores.cash)}
        items={useLive(stores.items)}
        whs={whs}
        gem={useLive(stores.geminiKey)}
        business={settings.co.name}
        batches={useLive(stores.importBatches)}
        files={useLive(stores.importedFiles)}
        onCommit={saveBatch}
        onUndo={undoBatch}
      />
    );
  },
  cap: function CaptureSection() {
    const { dp } = useSettings();
    return (
      <Capture
        parties={useParties().all}
        gem={useLive(stores.geminiKey)}
        setGem={stores.geminiKey.set}
        onMsg={showMessage}
        onPost={postPaper}
        direct={dp}
        inv={useLive(stores.items)}
        cash={useLive(stores.cash)}
        dlog={useLive(stores.directPosts)}
        onDirect={postDirectly}
        onUndo={undoDirect}
      />
    );
  },
  impf: function ImportedFilesSection() {
    const { byId } = useParties();
    const exists = useCallback((partyId: string) => byId.get(partyId) !== undefined, [byId]);
    return (
      <Files
        recs={useLive(stores.importedFiles)}
        batches={useLive(stores.importBatches)}
        exists={exists}
        onOpen={openPartyLedger}
        onUndo={undoFile}
      />
    );
  },
  import: function ImportSection() {
    return (
      <Import
        parties={useParties().all}
        gem={useLive(stores.geminiKey)}
        business={useSettings().co.name}
        onImport={addStatement}
      />
    );
  },
} satisfies SectionScreens;
