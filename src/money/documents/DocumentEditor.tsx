import { hasRight } from "../../core/access/rights.ts";
import { Button } from "../../core/forms/Button.tsx";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import { NoBoxNote } from "../../core/forms/NoBoxNote.tsx";
import type { DocumentKind } from "../../core/records/document.ts";
import { baseCurrency } from "../../core/values/currencies.ts";
import { formatMoney, typedAmount } from "../../core/values/numbers.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { paidNote } from "../paidNote.ts";
import {
  type DocumentDraft,
  type DocumentGround,
  lacksBox,
  readDocumentForm,
} from "./documentDraft.ts";
import type { DocumentForm } from "./documentForm.ts";
import { isItemDocument, wordsOf } from "./documentKinds.ts";
import { DocumentLines } from "./DocumentLines.tsx";
import { DocumentPartySection } from "./DocumentPartySection.tsx";
import { DocumentPaymentSection } from "./DocumentPaymentSection.tsx";
import { symbolOf } from "./documentSums.ts";
import { pricedLine } from "./linePrice.ts";
import { documentPlaces } from "./missingInDocument.ts";
import type { NewPartyDraft } from "./NewPartyDialog.tsx";

interface DocumentEditorProps {
  kind: DocumentKind;
  form: DocumentForm;
  onChange: (fields: Partial<DocumentForm>) => void;
  ground: DocumentGround;
  onSave: (draft: DocumentDraft) => void;
  /** Answers with the new account's id, "" when there is none. */
  onNewParty?: ((party: NewPartyDraft) => string) | undefined;
}

/** Issues one document. Everything can be reached and typed without a mouse. */
export function DocumentEditor({
  kind,
  form,
  onChange,
  ground,
  onSave,
  onNewParty,
}: DocumentEditorProps) {
  const draft = readDocumentForm(kind, form, ground);
  const { party, box, block, total, cur, missing, canSave } = draft;
  const note = paidNote({ ...draft, given: typedAmount(form.paid) });
  const changeParty = (
    pid: string,
    newCur = readDocumentForm(kind, { ...form, pid }, ground).cur,
  ) =>
    onChange({
      pid,
      lines: form.lines.map((line) => pricedLine(line, { kind, cur: newCur }, ground.items)),
      // 700 pounds are no 700 dollars. Without account and box the shop's own currency is meant.
      ...(newCur !== (party || box ? cur : baseCurrency) && { amount: "" }),
    });
  return (
    <>
      {block && form.acknowledged !== block && (
        <BlockPanel text={block} onOverride={() => onChange({ acknowledged: block })} />
      )}
      <div className="tx-cols">
        <div className="tx-stack">
          <DocumentPartySection
            draft={draft}
            form={form}
            onChange={onChange}
            onParty={changeParty}
            parties={ground.parties}
            whs={ground.whs}
            onNewParty={
              onNewParty &&
              ((party) => {
                const pid = onNewParty(party);
                if (pid) changeParty(pid, party.cur);
                return pid !== "";
              })
            }
          />
          {isItemDocument(draft) && (
            <DocumentLines
              lines={form.lines}
              onChange={(lines) => onChange({ lines })}
              draft={draft}
              items={ground.items}
              onDone={() => document.getElementById(documentPlaces.discount)?.focus()}
            />
          )}
        </div>
        <aside className="is-stuck tx-stack">
          <DocumentPaymentSection
            draft={draft}
            form={form}
            onChange={onChange}
            vatRate={ground.vatRate}
          />
          <div className="tx-paybar">
            {missing ? (
              <MissingNote {...missing} />
            ) : note ? (
              <small className="tx-is-wait">{note}</small>
            ) : (
              // The choice of the box is often out of sight.
              lacksBox(draft) && <NoBoxNote />
            )}
            <div>
              <small>الإجمالي</small>
              <b>
                <Sum value={formatMoney(total)} unit={symbolOf(cur)} />
              </b>
            </div>
            <Button disabled={!canSave} onClick={() => onSave(draft)}>
              {wordsOf(draft).save}
            </Button>
          </div>
        </aside>
      </div>
    </>
  );
}

function BlockPanel({ text, onOverride }: { text: string; onOverride: () => void }) {
  const isOwner = hasRight("del");
  return (
    <Callout
      alert
      tone="bad"
      title={text}
      actions={
        isOwner && (
          <Button variant="secondary" compact onClick={onOverride}>
            تجاوز الحظر للفاتورة دي
          </Button>
        )
      }
    >
      {isOwner ? "الفاتورة ممنوعة لحد ما تتجاوز الحظر." : "محتاج صلاحية صاحب النشاط."}
    </Callout>
  );
}
