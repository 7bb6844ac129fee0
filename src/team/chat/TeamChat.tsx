import { type KeyboardEvent, useEffect, useMemo, useRef, useState } from "react";

import { SectionButton } from "../../core/forms/SectionButton.tsx";
import { Glyph } from "../../core/icons/Glyph.tsx";
import type { Change } from "../../core/records/change.ts";
import type { ChatMessage } from "../../core/records/notes.ts";
import { formatClockTime } from "../../core/values/dates.ts";
import { newId } from "../../core/values/ids.ts";
import { Callout } from "../../kit/Callout.tsx";
import { classes } from "../../kit/classes.ts";
import { Group } from "../../kit/Group.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { newMessage, shownMessages } from "./chat.ts";

interface TeamChatProps {
  msgs: readonly ChatMessage[];
  setMsgs: Change<ChatMessage[]>;
  syncOn: boolean;
  /** HH:MM of the last good synchronisation, or "". */
  syncAt: string;
  /** When it began, ms: later messages may not have gone along. */
  syncOkTs: number;
  onSync: () => void;
  me: { id: string; n: string; admin: boolean };
  /** The others will know who writes. */
  named: boolean;
  setName: (name: string) => void;
}

/** A board of messages for those who share the books. They travel with the synchronisation. */
export function TeamChat(props: TeamChatProps) {
  const { msgs, setMsgs, syncOn, syncAt, syncOkTs, onSync, me, named, setName } = props;
  return (
    <div className="tx-chat">
      {syncOn ? (
        <p className="tx-soft">
          <b>لوحة رسائل الفريق</b>{" "}
          <span>
            الرسائل بتوصل للباقيين عن طريق المزامنة خلال حوالي دقيقة (مش لحظية). آخر مزامنة:
          </span>{" "}
          <bdi className="tx-n">{syncAt || "..."}</bdi>
        </p>
      ) : (
        <Callout
          tone="note"
          title="المزامنة مش شغالة"
          actions={
            <SectionButton to="sync" compact>
              فتح المزامنة
            </SectionButton>
          }
        >
          الرسائل هتفضل على الجهاز ده بس. فعّل المزامنة علشان توصل للأجهزة التانية.
        </Callout>
      )}
      {!named && <AskName onName={setName} />}
      <Messages
        messages={msgs}
        me={me}
        sentUntil={syncOn ? syncOkTs : 0}
        onDelete={(id) => setMsgs((messages) => messages.filter((message) => message.id !== id))}
      />
      <Writing
        isOpen={named}
        onSend={(text) => {
          const message = newMessage(text, me, newId);
          if (!message || !setMsgs((messages) => [...messages, message])) return false;
          setTimeout(onSync, 300);
          return true;
        }}
      />
    </div>
  );
}

function AskName({ onName }: { onName: (name: string) => void }) {
  const [name, setName] = useState("");
  return (
    <Group label="اكتب اسمك علشان زمايلك يعرفوك في الدردشة" heading>
      <TextField label="اسمك في الدردشة" placeholder="اسمك" value={name} onChange={setName} />
      <div className="tx-actions">
        <PlainButton disabled={name.trim() === ""} onClick={() => onName(name.trim())}>
          حفظ
        </PlainButton>
      </div>
    </Group>
  );
}

interface MessagesProps {
  messages: readonly ChatMessage[];
  me: TeamChatProps["me"];
  /** Own messages up to this time have reached the cloud. */
  sentUntil: number;
  onDelete: (id: string) => void;
}

function Messages({ messages, me, sentUntil, onDelete }: MessagesProps) {
  const shown = useMemo(() => shownMessages(messages), [messages]);
  const end = useRef<HTMLSpanElement>(null);
  useEffect(() => {
    end.current?.scrollIntoView({ block: "end" });
  }, [shown.length]);
  return (
    <div className="tx-chat-log" role="log" aria-label="الرسائل">
      {shown.length === 0 && <p>لسه ما فيش رسايل. اكتب أول رسالة للفريق.</p>}
      {shown.map(({ id, day, by, n, x, t }) => {
        const isOwn = by === me.id;
        return (
          <div key={id} className="tx-chat-row">
            {day && (
              <small className="tx-chat-day">
                <bdi className="tx-n">{day}</bdi>
              </small>
            )}
            <article className={classes("tx-bubble", isOwn && "is-own")}>
              {!isOwn && <b data-nolang="1">{n}</b>}
              <p data-nolang="1">{x}</p>
              <small>
                <bdi className="tx-n">{formatClockTime(t)}</bdi>
                {isOwn && (sentUntil >= t ? " · ☁ اتحفظت على السحابة" : " · على جهازك")}
              </small>
              {(isOwn || me.admin) && (
                <button
                  type="button"
                  className="tx-link"
                  aria-label="حذف الرسالة"
                  onClick={() => onDelete(id)}
                >
                  حذف
                </button>
              )}
            </article>
          </div>
        );
      })}
      <span ref={end} />
    </div>
  );
}

interface WritingProps {
  /** Nobody writes without a name. */
  isOpen: boolean;
  onSend: (text: string) => boolean;
}

function Writing({ isOpen, onSend }: WritingProps) {
  const [text, setText] = useState("");
  const send = () => {
    if (!isOpen || text.trim() === "") return;
    if (onSend(text)) setText("");
  };
  const onKeyDown = (event: KeyboardEvent) => {
    // The keyboard may still be composing a word.
    if (event.key !== "Enter" || event.shiftKey || event.nativeEvent.isComposing) return;
    event.preventDefault();
    send();
  };
  return (
    <div className="tx-chat-write">
      <textarea
        className="tx-input"
        rows={1}
        aria-label="الرسالة"
        placeholder="اكتب رسالة للفريق..."
        value={text}
        onChange={(event) => setText(event.target.value)}
        onKeyDown={onKeyDown}
      />
      <PlainButton aria-label="إرسال" disabled={!isOpen || text.trim() === ""} onClick={send}>
        <Glyph n="send" />
        إرسال
      </PlainButton>
    </div>
  );
}
