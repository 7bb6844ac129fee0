import { memo, useState } from "react";

import { hasRight } from "../../core/access/rights.ts";
import { useBackClose } from "../../core/navigation/useBackClose.ts";
import type { WeighTicket } from "../../core/records/money.ts";
import { currencySymbols } from "../../core/values/currencies.ts";
import { formatMoney, formatQuantity, typedAmount } from "../../core/values/numbers.ts";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { CancelQuestion } from "./CancelQuestion.tsx";
import { LorryHead } from "./LorryHead.tsx";
import type { WeighbridgeScreenProps } from "./WeighbridgeScreen.tsx";
import { dayAndTime, kilograms, stockQuantity } from "./weighTexts.ts";

interface DoneTicketProps extends Pick<WeighbridgeScreenProps, "onFix" | "onCancel"> {
  ticket: WeighTicket;
  /** It is being corrected or cancelled; at most one ticket is. */
  isChanged: boolean;
  onChange: (ticketId: string) => void;
  onShow: (ticketId: string) => void;
}

/** A ticket with both weights: what they came to, and where it went. */
export const DoneTicket = memo(function DoneTicket(props: DoneTicketProps) {
  const { ticket, isChanged, onChange, onShow, onFix, onCancel } = props;
  const [step, setStep] = useState<"fix" | "cancel">("fix");
  const { id, dir, w1, w2 = 0, net = 0, amt, cur } = ticket;
  const quantity = stockQuantity(ticket);
  const open = (next: typeof step) => {
    setStep(next);
    onChange(id);
  };
  const close = () => onChange("");
  const isOut = dir === "out";
  const isFixing = isChanged && step === "fix";
  return (
    <li className="tx-lorry">
      <LorryHead
        ticket={ticket}
        when={dayAndTime(ticket, new Date())}
        end={<Tag tone={isOut ? "in" : "info"}>{isOut ? "بيع" : "شراء"}</Tag>}
      />
      <div className="tx-weights">
        <b>
          <span>الصافي</span> <Sum value={formatQuantity(net)} unit={kilograms} />
        </b>
        <span>
          <span>الأولى</span> <bdi className="tx-n">{formatQuantity(w1)}</bdi>
        </span>
        <span>
          <span>الثانية</span> <bdi className="tx-n">{formatQuantity(w2)}</bdi>
        </span>
      </div>
      <small className="tx-soft">
        <span>{isOut ? "اتخصم من المخزن" : "اتضاف للمخزن"}</span>
        {": "}
        <Sum {...quantity} />
        {amt !== undefined && (
          <>
            {" · "}
            <span>القيمة</span> <Sum value={formatMoney(amt)} unit={currencySymbols[cur]} />
          </>
        )}
      </small>
      <div className="tx-actions">
        <PlainButton variant="secondary" compact onClick={() => onShow(id)}>
          تذكرة الوزن
        </PlainButton>
        {hasRight("wghx") && (
          <>
            {!isFixing && (
              <PlainButton variant="ghost" compact onClick={() => open("fix")}>
                تصحيح الأوزان
              </PlainButton>
            )}
            {!(isChanged && step === "cancel") && (
              <PlainButton variant="ghost" compact onClick={() => open("cancel")}>
                إلغاء الوزنة
              </PlainButton>
            )}
          </>
        )}
      </div>
      {isFixing && <Correction ticket={ticket} onFix={onFix} onClose={close} />}
      {isChanged && step === "cancel" && (
        <CancelQuestion
          question="إلغاء الوزنة ويرجع المخزن والحساب زي قبل؟"
          onYes={() => onCancel(id)}
          onClose={close}
        />
      )}
    </li>
  );
});

interface CorrectionProps extends Pick<DoneTicketProps, "ticket" | "onFix"> {
  onClose: () => void;
}

function Correction({ ticket: { id, w1, w2 }, onFix, onClose }: CorrectionProps) {
  useBackClose(true, onClose);
  const [first, setFirst] = useState(String(w1));
  const [second, setSecond] = useState(w2 === undefined ? "" : String(w2));
  const weights = [first, second].map(typedAmount) as [number, number];
  const canSave = weights.every((weight) => weight > 0);
  return (
    <div className="tx-stack">
      <div className="tx-fields is-pair">
        <NumberField label="الوزنة الأولى (كجم)" value={first} onChange={setFirst} />
        <NumberField label="الوزنة الثانية (كجم)" value={second} onChange={setSecond} />
      </div>
      <div className="tx-actions">
        <PlainButton
          disabled={!canSave}
          onClick={() => {
            if (onFix(id, ...weights)) onClose();
          }}
        >
          حفظ التصحيح
        </PlainButton>
        <PlainButton variant="secondary" onClick={onClose}>
          إلغاء
        </PlainButton>
      </div>
    </div>
  );
}
