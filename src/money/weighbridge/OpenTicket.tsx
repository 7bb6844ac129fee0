import { useState } from "react";

import { hasRight } from "../../core/access/rights.ts";
import { MissingNote } from "../../core/forms/MissingNote.tsx";
import type { WeighTicket } from "../../core/records/money.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { dmyToIsoDate } from "../../core/values/isoDates.ts";
import { formatPrice, formatQuantity, typedAmount } from "../../core/values/numbers.ts";
import { useToday } from "../../core/values/useToday.ts";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { CancelQuestion } from "./CancelQuestion.tsx";
import { LorryHead } from "./LorryHead.tsx";
import type { WeighbridgeScreenProps } from "./WeighbridgeScreen.tsx";
import { dayAndTime, kilograms, perUnit } from "./weighTexts.ts";

interface OpenTicketProps extends Pick<WeighbridgeScreenProps, "onSecond" | "onCancel"> {
  ticket: WeighTicket;
  /** The question is open whether it shall be cancelled. */
  isCancelled: boolean;
  /** Opens that question, or with "" closes it. */
  onChange: (ticketId: string) => void;
}

/** A lorry that was weighed once and will come back over the scale. */
export function OpenTicket(props: OpenTicketProps) {
  const { ticket, isCancelled, onChange, onSecond, onCancel } = props;
  const [text, setText] = useState("");
  const weight = typedAmount(text);
  const isOfToday = dmyToIsoDate(ticket.d) === useToday();
  return (
    <li className="tx-lorry">
      <LorryHead
        ticket={ticket}
        when={isOfToday ? ticket.tm : dayAndTime(ticket, new Date())}
        end={<Tag tone="wait">مفتوحة</Tag>}
      />
      {ticket.price > 0 && (
        <small className="tx-soft">
          <span>السعر</span>{" "}
          <Sum value={formatPrice(ticket.price)} unit={currencySymbol(ticket.cur)} />{" "}
          <span>{perUnit[ticket.unit]}</span>
        </small>
      )}
      <div className="tx-second">
        <div className="tx-field">
          <span>الأولى</span>
          <b>
            <Sum value={formatQuantity(ticket.w1)} unit={kilograms} />
          </b>
        </div>
        <NumberField
          label="الوزنة الثانية (كجم)"
          value={text}
          onChange={setText}
          enterKeyHint="done"
        />
      </div>
      {/* One line for both, so that the button stays where it is while one types. */}
      {weight > 0 ? (
        <small>
          <span>الصافي</span>{" "}
          <b>
            <Sum value={formatQuantity(Math.abs(ticket.w1 - weight))} unit={kilograms} />
          </b>
        </small>
      ) : (
        <MissingNote text="اكتب الوزنة الثانية" />
      )}
      <PlainButton
        wide
        disabled={weight <= 0}
        onClick={() => {
          if (onSecond(ticket.id, weight)) setText("");
        }}
      >
        تسجيل الوزنة الثانية وتحديث المخزن
      </PlainButton>
      {hasRight("wghx") &&
        (isCancelled ? (
          <CancelQuestion
            question="إلغاء الوزنة دي؟"
            onYes={() => onCancel(ticket.id)}
            onClose={() => onChange("")}
          />
        ) : (
          <button type="button" className="tx-link" onClick={() => onChange(ticket.id)}>
            إلغاء الوزنة
          </button>
        ))}
    </li>
  );
}
