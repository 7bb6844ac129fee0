import { useState } from "react";

import { callPhone, openWhatsApp } from "../../core/host/contactLinks.ts";
import { keepsLanguage, type Party } from "../../core/records/party.ts";
import type { CollectionSettings } from "../../core/records/settings.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatDayMonthYear } from "../../core/values/dates.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { normalizePhone } from "../../core/values/phones.ts";
import { reminderTones, toneForLateness } from "../../core/values/reminders.ts";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { TextField } from "../../kit/TextField.tsx";
import type { CollectionDate } from "../collectionAlerts.ts";
import { collectionReminderText, collectionStatusText } from "../collectionReminderText.ts";
import { initials } from "../initials.ts";
import { PutOffButtons } from "../PutOffButtons.tsx";
import {
  wasContactedToday,
  withCollected,
  withContact,
  withMute,
  withSnooze,
} from "./collectionActions.ts";
import { SendConfirmation } from "./SendConfirmation.tsx";

export interface ReminderCardProps {
  c: Party;
  i: CollectionDate;
  ct: CollectionSettings;
  /** Saves the whole settings. */
  onCt: (settings: CollectionSettings) => boolean;
  /** The company's name, which signs the message. */
  co: string;
  /** The reminder is done with for now. */
  onSent?: (() => void) | undefined;
}

const sourceTexts = {
  o: "موعد بإيدك",
  r: "موعد مسجل",
  a: "حسب مدة السداد اللي سجلتها",
  e: "حسب مدة السداد اللي سجلتها",
};

/** One balance that is to be collected: the message that reminds of it, and what came of it. */
export function ReminderCard({ c, i, ct, onCt, co, onSent }: ReminderCardProps) {
  const [tone, setTone] = useState(() => toneForLateness(i.late));
  const [edited, setEdited] = useState<string>();
  const [isConfirming, setIsConfirming] = useState(false);
  const phone = normalizePhone(c.ph);
  const text = edited ?? collectionReminderText(tone, c, i, ct, co);
  const date = formatDayMonthYear(i.d);
  const unit = currencySymbol(c.cur);

  const finish = (settings: CollectionSettings) => {
    if (onCt(settings)) onSent?.();
  };
  const call = () => {
    onCt(withContact(ct, c, "call", tone));
    callPhone(phone);
  };
  const send = () => {
    setIsConfirming(false);
    onCt(withContact(ct, c, "wa", tone));
    openWhatsApp(phone, text);
    onSent?.();
  };
  return (
    <Group label="" aria-label={`موعد التحصيل: ${date}`}>
      <div className="tx-remind">
        <span className="tx-dot" data-nolang="1" aria-hidden="true">
          {initials(c.name)}
        </span>
        <span className="tx-body">
          <b data-nolang={keepsLanguage(c)}>{c.name}</b>
          <small>
            <bdi className="tx-n">{date}</bdi>
            {" · "}
            <span className={i.late > 0 ? "tx-is-out" : "tx-is-wait"}>
              {collectionStatusText(i)}
            </span>
            {" · "}
            {sourceTexts[i.src]}
          </small>
          {wasContactedToday(ct, c.id) && <Tag tone="in">اتبعتله تذكير النهاردة ✓</Tag>}
        </span>
        <span className="tx-sum">
          <Sum value={formatMoney(i.b)} unit={unit} />
          <small>لينا</small>
        </span>
      </div>
      <Segments
        label="أسلوب الرسالة"
        value={tone}
        onChange={(next) => {
          setTone(next);
          setEdited(undefined);
        }}
        options={reminderTones}
      />
      <TextField
        label="نص التذكير"
        rows={Math.max(6, text.split("\n").length + 2)}
        value={text}
        onChange={setEdited}
        data-nolang="1"
      />
      <div className="tx-actions">
        <PlainButton disabled={!phone} onClick={() => setIsConfirming(true)}>
          {phone ? "ابعت على واتساب" : "مفيش رقم"}
        </PlainButton>
        <PlainButton variant="secondary" disabled={!phone} onClick={call}>
          اتصال
        </PlainButton>
        <PlainButton variant="secondary" onClick={() => finish(withCollected(ct, c, i.b))}>
          تم التحصيل (اخفي التنبيه)
        </PlainButton>
      </div>
      <div className="tx-later">
        <small className="tx-soft">فكّرني بعد:</small>
        <PutOffButtons onPutOff={(days) => finish(withSnooze(ct, c.id, days))} />
        <PlainButton variant="ghost" compact onClick={() => finish(withMute(ct, c.id, true))}>
          بلاش تذكير للعميل ده
        </PlainButton>
      </div>
      {isConfirming && (
        <SendConfirmation
          name={c.name}
          phone={phone}
          amount={`${formatMoney(i.b)} ${unit}`}
          date={`${date} (${sourceTexts[i.src]})`}
          onSend={send}
          onClose={() => setIsConfirming(false)}
        />
      )}
    </Group>
  );
}
