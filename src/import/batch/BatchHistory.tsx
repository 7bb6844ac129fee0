import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { dateAndTime } from "../../core/language/dayTexts.ts";
import type { ImportBatch, ImportedAccount } from "../../core/records/imports.ts";
import { formatCount } from "../../core/values/numbers.ts";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";

interface BatchHistoryProps {
  /** Newest first. */
  batches: readonly ImportBatch[];
  onUndo: (batchId: string) => void;
}

const undoable = 3;

export function BatchHistory({ batches, onUndo }: BatchHistoryProps) {
  const [openId, setOpenId] = useState("");
  const live = batches.filter(({ undone }) => !undone).slice(0, undoable);
  return (
    <>
      {live.length > 0 && (
        <Group label="تراجع عن دفعة" heading>
          <ul className="tx-rows">
            {live.map(({ id, at, n, accts, made }) => (
              <li key={id} className="tx-row">
                <span className="tx-body">
                  <b>{dateAndTime(at)}</b>
                  <small>
                    {`${formatCount(n)} حركة على ${formatCount(accts)} حساب`}
                    {made.length > 0 && (
                      <span>{` (منهم ${formatCount(made.length)} حساب جديد)`}</span>
                    )}
                  </small>
                </span>
                <Button variant="secondary" compact onClick={() => onUndo(id)}>
                  تراجع عن الدفعة دي
                </Button>
              </li>
            ))}
          </ul>
        </Group>
      )}
      <Group label={`سجل الاستيراد (${formatCount(batches.length)} دفعة)`} heading>
        {batches.length === 0 ? (
          <p>
            لسه ما استوردتش حاجة. كل دفعة هتظهر هنا بعدد ملفاتها والحسابات اللي اتعملت منها.
            الحسابات نفسها بتلاقيها في شاشة العملاء والموردين زي أي حساب.
          </p>
        ) : (
          <ul className="tx-rows">
            {batches.map((batch) => (
              <BatchLine
                key={batch.id}
                batch={batch}
                isOpen={batch.id === openId}
                onOpen={() => setOpenId(batch.id === openId ? "" : batch.id)}
              />
            ))}
          </ul>
        )}
      </Group>
    </>
  );
}

interface BatchLineProps {
  batch: ImportBatch;
  isOpen: boolean;
  onOpen: () => void;
}

function BatchLine({ batch, isOpen, onOpen }: BatchLineProps) {
  const { at, files, accts, made, n, items, undone } = batch;
  return (
    <li>
      <div className="tx-row">
        <span className="tx-body">
          <b>{dateAndTime(at)}</b>
          <small>
            {`${files ? formatCount(files) : "?"} ملف، ${formatCount(accts)} حساب (${formatCount(made.length)} جديد)، ${formatCount(n)} حركة`}
            {undone && <span>{" - اتراجع"}</span>}
          </small>
        </span>
        <PlainButton variant="ghost" compact aria-expanded={isOpen} onClick={onOpen}>
          {isOpen ? "اقفل" : "التفاصيل"}
        </PlainButton>
      </div>
      {isOpen && (
        <ul className="tx-import-items">
          {items.length === 0 && <li>مفيش تفاصيل محفوظة للدفعة دي.</li>}
          {items.map((item, index) => (
            <AccountLine key={index} item={item} />
          ))}
        </ul>
      )}
    </li>
  );
}

const kindWords = { led: "", cash: "خزينة", stk: "مخزن:" };

const AccountLine = ({ item: { n, f, k, nw, kd } }: { item: ImportedAccount }) => (
  <li>
    <span>{kindWords[kd]}</span> <b data-nolang={kd === "stk" ? undefined : "1"}>{n}</b>
    {nw && <span>{" (جديد)"}</span>}
    {": "}
    <span>{kd === "stk" ? `${formatCount(k)} صنف` : `${formatCount(k)} حركة`}</span>
    {f.length > 0 && (
      <>
        {" من "}
        <bdi data-nolang="1">{f.join("، ")}</bdi>
      </>
    )}
  </li>
);
