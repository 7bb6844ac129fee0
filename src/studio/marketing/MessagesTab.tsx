/*
 * Builds a marketing message from a template and sends it through WhatsApp or copies it. The text
 * field holds the template with its placeholders; the finished message is worked out anew on every
 * render from that text, the name, the offer and the chosen customer. Choosing a customer fills in
 * name and phone, which can still be changed for this message alone.
 */
import { useState } from "react";

import { openWhatsApp } from "../../core/host/contactLinks.ts";
import { isEnglishUi } from "../../core/language/language.ts";
import { PartyPicker } from "../../core/pickers/PartyPicker.tsx";
import type { Party } from "../../core/records/party.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { moneyText } from "../../core/values/currencies.ts";
import { normalizePhone } from "../../core/values/phones.ts";
import { findRecord } from "../../core/values/recordIndex.ts";
import { Chips } from "../../kit/Chips.tsx";
import { CopyButton } from "../../kit/CopyButton.tsx";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { Part } from "../Part.tsx";
import { fillMessagePlaceholders, type MessageKind, messageTemplates } from "./messageTemplates.ts";

const kinds = messageTemplates.map(({ k, n }) => ({
  value: k,
  // The dictionary knows the same word as "Show".
  label: isEnglishUi && k === "offer" ? "Offer" : n,
}));
/**
 * Falls back to the first template, so there is a text even for a kind that is not in the list.
 */
const textOf = (kind: MessageKind) =>
  (messageTemplates.find(({ k }) => k === kind) ?? messageTemplates[0]).t;

export function MessagesTab({ parties }: { parties: readonly Party[] }) {
  const [kind, setKind] = useState<MessageKind>("offer");
  // useState takes this value on the first render only, so a later change of kind has to set the
  // text itself.
  const [text, setText] = useState(textOf(kind));
  const [partyId, setPartyId] = useState("");
  const [name, setName] = useState("");
  const [phone, setPhone] = useState("");
  const [offer, setOffer] = useState("");
  // Only the id is kept in state, so the balance shown follows changes in the customer's record.
  const party = findRecord(parties, partyId);
  // The name comes from the field, not from the customer's record. Preview, WhatsApp and copy all
  // use this one result.
  const message = fillMessagePlaceholders(text, { name, offer, party });
  // An empty result means there is no usable number. It blocks WhatsApp only; copying stays
  // possible.
  const canSend = normalizePhone(phone) !== "";
  return (
    <Group label="رسالة تسويقية" heading>
      <Part title="نوع الرسالة">
        <Chips
          label="نوع الرسالة"
          value={kind}
          onChange={(next) => {
            setKind(next);
            // Replaces the text, including anything the user edited in it.
            setText(textOf(next));
          }}
          options={kinds}
        />
      </Part>
      <PartyPicker
        label="اختار عميل (اختياري)"
        parties={parties}
        value={partyId}
        onChange={(id) => {
          setPartyId(id);
          const chosen = findRecord(parties, id);
          // When the choice is cleared, the name and phone already in the fields stay.
          if (!chosen) return;
          setName(chosen.name);
          // A customer without a number empties the field; otherwise the message could go to the
          // phone of the one chosen before.
          setPhone(chosen.ph ?? "");
        }}
      />
      <div className="tx-fields">
        <TextField label="الاسم في الرسالة" value={name} onChange={setName} />
        <TextField
          label="رقم الواتساب (مثال 01012345678)"
          type="tel"
          inputMode="tel"
          value={phone}
          onChange={setPhone}
        />
        {(kind === "offer" || kind === "new") && (
          <TextField label="العرض أو المنتج (اكتبه بنفسك)" value={offer} onChange={setOffer} />
        )}
      </div>
      {kind === "due" && <DueNote party={party} />}
      <TextField
        label="نص الرسالة (تقدر تعدّل). الكلمات بين الأقواس بتتبدل لوحدها."
        rows={5}
        value={text}
        onChange={setText}
      />
      <p className="tx-letter" dir="auto" data-nolang="1">
        {message}
      </p>
      <div className="tx-actions">
        <PlainButton disabled={!canSend} onClick={() => openWhatsApp(phone, message)}>
          إرسال واتساب
        </PlainButton>
        <CopyButton text={message}>نسخ</CopyButton>
      </div>
      {!canSend && <p className="tx-soft">اكتب رقم الواتساب أو اختار عميل ليه رقم.</p>}
    </Group>
  );
}

/**
 * Tells where the amount in a payment reminder comes from. There are three answers: no customer
 * chosen, a balance above zero, and a balance of zero or below, which counts as nothing owed.
 */
function DueNote({ party }: { party: Party | undefined }) {
  const owed = party ? partyBalance(party) : 0;
  if (!party) return <p className="tx-soft">اختار عميل علشان المبلغ يتحط من رصيده.</p>;
  return (
    <p className="tx-soft">
      {owed > 0
        ? `المبلغ بياخده من رصيد العميل: ${moneyText(owed, party.cur)}.`
        : "العميل ده مفيش عليه رصيد مستحق دلوقتي."}
    </p>
  );
}
