import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { confirmQuestion } from "../../core/forms/confirmQuestion.ts";
import { DeleteReasonPrompt } from "../../core/forms/DeleteReasonPrompt.tsx";
import { NoBoxNote } from "../../core/forms/NoBoxNote.tsx";
import { TypedText } from "../../core/forms/TypedText.tsx";
import { useRowInSight } from "../../core/forms/useRowInSight.ts";
import type { Cheque } from "../../core/records/money.ts";
import { currencySymbol, moneyText } from "../../core/values/currencies.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { changeRecord, findRecord } from "../../core/values/recordIndex.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { chequeNote } from "../paidNote.ts";
import { BoxChoice } from "../treasury/BoxChoice.tsx";
import type { ChequeRowProps } from "./ChequeRow.tsx";
import { chequeStateLabels } from "./cheques.ts";

interface ChequePanelProps extends ChequeRowProps {
  /** Of the party; "" when it was deleted. */
  name: string;
}

const textsOf = {
  in: {
    box: "تم تحصيله في حساب (اختياري)",
    clear: "تم التحصيل (يُسجَّل في حساب العميل)",
  },
  out: { box: "تم صرفه من حساب (اختياري)", clear: "تم الصرف (يُسجَّل في الحساب)" },
};

const bounceQuestion = "الشيك رجع من البنك؟ هيتقفل كمرتجع ومش هينفع يرجع معلّق تاني.";

/** What can be done about a cheque: it was paid, it came back, or it should not be there. */
export function ChequePanel(props: ChequePanelProps) {
  const { cheque, cheques, name, parties, boxes, onToggle, onChange, onClear, onMsg } = props;
  const { id, no, dir, amt, cur, st, note } = cheque;
  const panel = useRowInSight<HTMLElement>();
  const [boxId, setBoxId] = useState("");
  const [isDeleting, setIsDeleting] = useState(false);
  const fitting = boxes.filter((box) => box.cur === cur);
  const party = findRecord(parties, cheque.party);
  const paidNote = chequeNote(cheque, cheques, party, findRecord(fitting, boxId));
  const close = () => onToggle(id);

  const bounce = () => {
    if (!confirmQuestion(bounceQuestion)) return;
    // Cleared on another device meanwhile, it stays so.
    const bounced = (newest: Cheque): Cheque =>
      newest.st === "p" ? { ...newest, st: "b" } : newest;
    const done = `الشيك رجع: ${moneyText(amt, cur)}.`;
    if (onChange((cheques) => changeRecord(cheques, id, bounced), { done })) close();
  };
  const askWhy = () => {
    if (st === "c") onMsg("الشيك اتسجل في الحساب، عدّل الحركة من كشف الحساب لو محتاج");
    else setIsDeleting(true);
  };
  const remove = (why: string) => {
    const what = `حذف شيك ${no} - ${name} ${moneyText(amt, cur)}`;
    const isStored = onChange(
      (cheques) => {
        const left = cheques.filter((cheque) => cheque.id !== id || cheque.st === "c");
        return left.length < cheques.length ? left : cheques;
      },
      { what, why },
    );
    if (isStored) close();
  };
  return (
    <section ref={panel} className="tx-cheque-panel">
      <h3>
        {"شيك "}
        <bdi data-nolang="1">{no}</bdi>
        {" - "}
        <span data-nolang="1">{name}</span>
      </h3>
      <p>
        <span>{dir === "in" ? "وارد" : "صادر"}</span>
        {" - "}
        <Sum value={formatMoney(amt)} unit={currencySymbol(cur)} />
        {" - "}
        <span>{chequeStateLabels[st]}</span>
        {note && (
          <>
            {" - "}
            <TypedText text={note} />
          </>
        )}
      </p>
      {st === "p" && !isDeleting && (
        <>
          <BoxChoice
            label={textsOf[dir].box}
            boxes={fitting}
            noneLabel="بدون خزينة"
            value={boxId}
            onChange={setBoxId}
          />
          {/* Its place stays when it goes: else "returned" would come under the finger meant for the button above. */}
          <div style={{ visibility: boxId && !paidNote ? "hidden" : undefined }}>
            {paidNote ? <small className="tx-is-wait">{paidNote}</small> : <NoBoxNote />}
          </div>
          <div className="tx-actions">
            <PlainButton
              onClick={() => {
                if (onClear(id, boxId)) close();
              }}
            >
              {textsOf[dir].clear}
            </PlainButton>
            <PlainButton variant="secondary" onClick={bounce}>
              شيك مرتجع
            </PlainButton>
          </div>
        </>
      )}
      {isDeleting ? (
        <DeleteReasonPrompt onOk={remove} onNo={() => setIsDeleting(false)} />
      ) : (
        <div className="tx-actions">
          <Button variant="danger" onClick={askWhy}>
            حذف الشيك
          </Button>
          <PlainButton variant="ghost" onClick={close}>
            إغلاق
          </PlainButton>
        </div>
      )}
    </section>
  );
}
