import { useMemo, useState } from "react";

import { AiRewriteBar } from "../../core/ai/AiRewriteBar.tsx";
import type { AiAccess } from "../../core/ai/geminiRequest.ts";
import { BalanceText } from "../../core/forms/BalanceText.tsx";
import { Button } from "../../core/forms/Button.tsx";
import { useRowInSight } from "../../core/forms/useRowInSight.ts";
import { callPhone, openSms, openWhatsApp } from "../../core/host/contactLinks.ts";
import { useBackClose } from "../../core/navigation/useBackClose.ts";
import { EarlyReminderChoice } from "../../core/pickers/EarlyReminderChoice.tsx";
import type { Along } from "../../core/records/change.ts";
import type { Due } from "../../core/records/due.ts";
import type { Party } from "../../core/records/party.ts";
import { isClockTime, timeAgoText } from "../../core/values/dues.ts";
import { normalizePhone } from "../../core/values/phones.ts";
import { contactLogKinds, reminderTones } from "../../core/values/reminders.ts";
import { Segments } from "../../kit/Segments.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { PutOffButtons } from "../PutOffButtons.tsx";
import { alreadyPaidOn, asksTooMuch, type DueNow } from "./alreadyPaid.ts";
import { type ContactKind, dueReminderText, firstTone, snoozed, contacted } from "./dueActions.ts";
import { isPaid } from "./dueBook.ts";
import { changeDue, type ChangeDues } from "./dueChanges.ts";
import { DueClosing } from "./DueClosing.tsx";
import { PaymentDateEstimate } from "./PaymentDateEstimate.tsx";

export interface DueRowProps {
  due: Due;
  parties: readonly Party[];
  /** Until its day; null without a readable date. */
  days: number | null;
  isOpen: boolean;
  onToggle: (dueId: string) => void;
  setDues: ChangeDues;
  onCollect: (due: Due, isPosted: boolean) => boolean;
  ai: AiAccess;
}

interface DuePanelProps extends DueRowProps {
  party: Party | undefined;
  name: string;
}

const shownContacts = 6;

/** What can be done about a pending due: remind, call, put off, note, close. */
export function DuePanel(props: DuePanelProps) {
  const { due, party, name, onToggle, setDues, ai } = props;
  useBackClose(true, () => onToggle(due.id));
  const panel = useRowInSight<HTMLDivElement>();
  const [tone, setTone] = useState(() => firstTone(due));
  const [edited, setEdited] = useState<string>();
  const text = edited ?? dueReminderText(due, name, tone);
  const phone = normalizePhone(party?.ph);
  const paidHint = useMemo(() => party && hintOfPaid(due, party), [due, party]);

  const change = (next: (due: Due) => Due, along?: Along) => changeDue(setDues, due, next, along);
  const contact = (kind: ContactKind, open: () => void) => {
    change((newest) => contacted(newest, kind));
    open();
  };
  const putOff = (days: number) => {
    const done = `تم تأجيل الموعد إلى ${snoozed(due, days).due}`;
    change((newest) => snoozed(newest, days), { done, forMs: 2500 });
  };
  const closing = (
    <div className="tx-form-end">
      <DueClosing {...props} />
    </div>
  );
  if (isPaid(due)) {
    return (
      <div ref={panel} className="tx-due-panel">
        {closing}
      </div>
    );
  }
  return (
    <div ref={panel} className="tx-due-panel">
      {party && <PaymentDateEstimate x={due} c={party} ai={ai} />}
      <div className="tx-fields">
        <TextField
          label="ساعة تنبيه الموعد ده"
          aria-label="ساعة تنبيه الموعد"
          type="time"
          dir="ltr"
          value={isClockTime(due.tm) ? due.tm!.padStart(5, "0") : ""}
          onChange={(tm) => change((newest) => withOptional(newest, "tm", tm))}
        />
        <EarlyReminderChoice
          label="تذكير قبل الموعد"
          value={due.pre ?? 0}
          onChange={(pre) => change((newest) => withOptional(newest, "pre", pre))}
        />
      </div>
      {due.dir === "in" && (
        <Segments
          label="أسلوب الرسالة"
          value={tone}
          onChange={(next) => {
            setTone(next);
            setEdited(undefined);
          }}
          options={reminderTones}
        />
      )}
      <TextField
        label="نص الرسالة"
        rows={5}
        value={text}
        onChange={setEdited}
        hint={paidHint}
        data-nolang="1"
      />
      <AiRewriteBar
        ai={ai}
        text={text}
        onText={setEdited}
        hint="It is a payment reminder to a customer."
      />
      <div className="tx-actions">
        <Button
          variant="secondary"
          disabled={!phone}
          onClick={() => contact("call", () => callPhone(phone))}
        >
          اتصال
        </Button>
        <Button
          variant="secondary"
          disabled={!phone}
          onClick={() => contact("wa", () => openWhatsApp(phone, text))}
        >
          واتساب
        </Button>
        <Button
          variant="secondary"
          disabled={!phone}
          onClick={() => contact("sms", () => openSms(phone, text))}
        >
          SMS
        </Button>
      </div>
      <div className="tx-later">
        <small className="tx-soft">تأجيل الموعد:</small>
        <PutOffButtons onPutOff={putOff} />
      </div>
      <ContactNote onSave={(note) => change((newest) => contacted(newest, "note", note))} />
      <Contacts log={due.log ?? []} />
      {closing}
    </div>
  );
}

/** What a voucher has paid, the message may ask for all the same. */
function hintOfPaid(due: DueNow, party: Party) {
  const day = due.asked ? "" : alreadyPaidOn(due, party);
  if (!day && !asksTooMuch(due, party)) return;
  return (
    <span className="tx-is-wait">
      {day ? (
        `فيه دفعة متسجلة يوم ${day}.`
      ) : (
        <>
          {"رصيد الحساب دلوقتي: "}
          <BalanceText party={party} />
        </>
      )}
    </span>
  );
}

function withOptional<Key extends "tm" | "pre">(due: Due, key: Key, value: Due[Key]): Due {
  const { [key]: _before, ...rest } = due;
  return (value ? { ...rest, [key]: value } : rest) as Due;
}

function ContactNote({ onSave }: { onSave: (note: string) => boolean }) {
  const [note, setNote] = useState("");
  const trimmed = note.trim();
  return (
    <div className="tx-due-note">
      <TextField
        label="ملاحظة تواصل"
        placeholder="سجّل نتيجة المكالمة (مثلاً: وعد بالسداد الخميس)"
        value={note}
        onChange={setNote}
      />
      <Button
        variant="secondary"
        disabled={!trimmed}
        onClick={() => {
          if (onSave(trimmed)) setNote("");
        }}
      >
        حفظ
      </Button>
    </div>
  );
}

function Contacts({ log }: { log: NonNullable<Due["log"]> }) {
  if (log.length === 0) return null;
  return (
    <ul className="tx-due-log">
      {log
        .slice(-shownContacts)
        .reverse()
        .map(({ t, k, x }, place) => (
          <li key={`${t} ${place}`}>
            <span>
              <b>{contactLogKinds[k] ?? k}</b>
              {x && (
                <>
                  {" · "}
                  <span data-nolang={k === "note" ? "1" : undefined}>{x}</span>
                </>
              )}
            </span>
            <small className="tx-soft">{timeAgoText(t)}</small>
          </li>
        ))}
    </ul>
  );
}
