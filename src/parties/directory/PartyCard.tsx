import { memo, useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import type { Party } from "../../core/records/party.ts";
import { trustLevel } from "../../core/values/balances.ts";
import { copyText } from "../../kit/copyText.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { initials } from "../initials.ts";
import { ContactActions, greeting } from "./ContactActions.tsx";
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
  const copy = async (button: Element) =>
    onMsg((await copyText(ph, button)) ? "اتنسخ الرقم." : "تعذر النسخ.", 1800);
  const shareStatement = async () => {
    onMsg("جاري تجهيز كشف الحساب…");
    onMsg(await sharePartyStatementPdf(party));
  };
  return (
    <li className="tx-contact">
      <div className="tx-row">
        <span
          className="tx-dot is-initials"
          style={{ background: avatarColour(name) }}
          data-nolang="1"
          aria-hidden="true"
        >
          {initials(name)}
        </span>
        <span className="tx-body">
          <b dir="auto" data-nolang="1">
            {trustSigns[trustLevel(party)]}
            {name}
          </b>
          <small>
            {k === "s" ? "مورد" : "عميل"}
            {biz && " · "}
            {biz && <span data-nolang="1">{biz}</span>}
          </small>
        </span>
        {ph ? <bdi className="tx-n">{ph}</bdi> : <small className="tx-soft">بدون رقم</small>}
      </div>
      {isEditing ? (
        <PhoneEditor
          phone={ph}
          onSave={(phone) => {
            if (!update(id, (newest) => ({ ...newest, ph: phone }))) return;
            onEdit("");
            onMsg("تم حفظ الرقم في الحساب.", 2000);
          }}
          onClose={() => onEdit("")}
        />
      ) : (
        <div className="tx-ways">
          {ph && <ContactActions phone={ph} message={greeting(name)} />}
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
