import { memo, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { WholeNumbers } from "../../core/forms/WholeNumbers.tsx";
import { callPhone, openWhatsApp } from "../../core/host/contactLinks.ts";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { good, refused, underWay } from "../../core/messages.ts";
import { keepsLanguage, type Party } from "../../core/records/party.ts";
import { trustLevel } from "../../core/values/balances.ts";
import { normalizePhone } from "../../core/values/phones.ts";
import { copyText } from "../../kit/copyText.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { initials } from "../initials.ts";
import { greeting } from "./ContactActions.tsx";
import type { DirectoryCallbacks } from "./directoryCallbacks.ts";
import { sharePartyStatementPdf } from "./directoryPapers.ts";
import { avatarColour } from "./partyDirectory.ts";

interface PartyCardProps extends Pick<DirectoryCallbacks, "update" | "onMsg" | "onOpen"> {
  party: Party;
  isEditing: boolean;
  /** Opens the number's editor of a party, or closes it with "". */
  onEdit: (partyId: string) => void;
}

const trustSigns = { r: "⚠ ", y: "⚠ ", w: "✓ ", "": "" };
export const phoneLabel = "رقم التليفون (بكود الدولة للأرقام الدولية)";

/** One entry of the phone book, with all that is done from it. */
export const PartyCard = memo(function PartyCard(props: PartyCardProps) {
  const { party, isEditing, onEdit, update, onMsg, onOpen } = props;
  const { id, name, k, biz, ph = "" } = party;
  const [isOpen, setIsOpen] = useState(false);
  const hasPhone = normalizePhone(ph) !== "";
  const copy = async (button: Element) =>
    onMsg((await copyText(ph, button)) ? good("اتنسخ الرقم.", 1800) : refused("تعذر النسخ.", 1800));
  const shareStatement = async () => {
    onMsg(underWay("جاري تجهيز كشف الحساب…"));
    onMsg(await sharePartyStatementPdf(party));
  };
  return (
    <li className="tx-contact">
      <div className="tx-row">
        <button type="button" aria-expanded={isOpen} onClick={() => setIsOpen(!isOpen)}>
          <span
            className="tx-dot is-initials"
            style={{ background: avatarColour(name) }}
            aria-hidden="true"
          >
            {initials(name)}
          </span>
          <span className="tx-body">
            <b dir="auto" data-nolang={keepsLanguage(party)}>
              {trustSigns[trustLevel(party)]}
              {name}
            </b>
            <small>
              {k === "s" ? "مورد" : "عميل"}
              {biz && " · "}
              {biz && <span data-nolang="1">{biz}</span>}
              {" · "}
              {ph ? (
                <bdi className="tx-n">
                  <WholeNumbers text={ph} />
                </bdi>
              ) : (
                <span>بدون رقم</span>
              )}
            </small>
          </span>
        </button>
        {hasPhone && (
          <>
            <button
              type="button"
              className="tx-iconbtn"
              aria-label={`اتصال ${name}`}
              title="اتصال"
              onClick={() => callPhone(ph)}
            >
              <Glyph n="phone" s={20} />
            </button>
            <button
              type="button"
              className="tx-iconbtn"
              aria-label={`واتساب ${name}`}
              title="واتساب"
              onClick={() => openWhatsApp(ph, greeting(name))}
            >
              <Glyph n="chat" s={20} />
            </button>
          </>
        )}
      </div>
      {isEditing ? (
        <PhoneEditor
          phone={ph}
          onSave={(phone) => {
            const along = { done: "تم حفظ الرقم في الحساب.", forMs: 2000 };
            if (update(id, (newest) => ({ ...newest, ph: phone }), along)) onEdit("");
          }}
          onClose={() => onEdit("")}
        />
      ) : (
        isOpen && (
          <div className="tx-ways">
            <Button variant="ghost" compact onClick={() => onEdit(id)}>
              {ph ? "تعديل الرقم" : "ضيف رقم التليفون"}
            </Button>
            {ph && (
              <PlainButton
                variant="ghost"
                compact
                onClick={({ currentTarget }) => void copy(currentTarget)}
              >
                نسخ الرقم
              </PlainButton>
            )}
            <PlainButton variant="ghost" compact onClick={() => void shareStatement()}>
              كشف حساب PDF
            </PlainButton>
            <PlainButton variant="ghost" compact onClick={() => onOpen(id)}>
              فتح الحساب
            </PlainButton>
          </div>
        )
      )}
    </li>
  );
});

interface PhoneEditorProps {
  phone: string;
  onSave: (phone: string) => void;
  onClose: () => void;
}

function PhoneEditor({ phone, onSave, onClose }: PhoneEditorProps) {
  const [text, setText] = useState(phone);
  return (
    <div className="tx-inset tx-stack">
      <TextField label={phoneLabel} inputMode="tel" value={text} onChange={setText} autoFocus />
      <div className="tx-actions">
        <PlainButton onClick={() => onSave(text.trim())}>حفظ الرقم</PlainButton>
        <PlainButton variant="secondary" onClick={onClose}>
          إلغاء
        </PlainButton>
      </div>
    </div>
  );
}
