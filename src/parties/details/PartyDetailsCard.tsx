import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { TypedText } from "../../core/forms/TypedText.tsx";
import { callPhone, openWhatsApp } from "../../core/host/contactLinks.ts";
import { Glyph } from "../../core/icons/Glyph.tsx";
import { useBackClose } from "../../core/navigation/useBackClose.ts";
import { keepsLanguage, type Party, type TrustLevel } from "../../core/records/party.ts";
import { trustLevel } from "../../core/values/balances.ts";
import { currencyName } from "../../core/values/currencies.ts";
import { CopyButton } from "../../kit/CopyButton.tsx";
import { Tag } from "../../kit/Tag.tsx";
import type { PartyDetails } from "./partyDetails.ts";
import { PartyDetailsEditor } from "./PartyDetailsEditor.tsx";

interface PartyDetailsCardProps {
  c: Party;
  onEditParty: (details: PartyDetails) => boolean;
}

const badges = {
  w: { tone: undefined, label: "✓ قائمة بيضاء" },
  r: { tone: "out", label: "⚠ قائمة حمراء" },
  y: { tone: "wait", label: "⚠ مراقبة" },
} as const satisfies Record<Exclude<TrustLevel, "">, object>;

const contactRows = [
  { field: "ph", label: "التليفون" },
  { field: "biz", label: "النشاط" },
  { field: "bk", label: "البنك" },
  { field: "bank", label: "رقم الحساب البنكي", copied: true },
  { field: "swift", label: "سويفت (SWIFT)", copied: true },
] as const;

/** How to reach and pay a party. Its editor opens in the same place; give the card a new key for another party. */
export function PartyDetailsCard({ c, onEditParty }: PartyDetailsCardProps) {
  const [isEditing, setIsEditing] = useState(false);
  useBackClose(isEditing, () => setIsEditing(false));
  if (isEditing) {
    return (
      <PartyDetailsEditor party={c} onSave={onEditParty} onClose={() => setIsEditing(false)} />
    );
  }
  const level = trustLevel(c);
  const badge = level && badges[level];
  return (
    <>
      <p>
        <b data-nolang={keepsLanguage(c)}>{c.name}</b>
        {` — حساب بال${currencyName(c.cur)}`}
        {c.nt && (
          // Nothing for the party, who may get this screen as a paper.
          <span data-noexp>
            {" — "}
            <TypedText text={c.nt} />
          </span>
        )}
      </p>
      <div className="tx-head">
        <h3 className="tx-head-text">خانة الاتصال</h3>
        {badge && (
          <span data-noexp>
            <Tag tone={badge.tone}>{badge.label}</Tag>
          </span>
        )}
      </div>
      <dl className="tx-sums">
        {contactRows.map((row) => (
          <div key={row.field}>
            <dt>{row.label}</dt>
            <dd>{<ContactValue value={c[row.field]} isCopied={"copied" in row} />}</dd>
          </div>
        ))}
      </dl>
      <div className="tx-actions">
        {c.ph && (
          <>
            <Button variant="secondary" onClick={() => callPhone(c.ph ?? "")}>
              <Glyph n="phone" />
              اتصال
            </Button>
            <Button variant="secondary" onClick={() => openWhatsApp(c.ph ?? "")}>
              <Glyph n="chat" />
              واتساب
            </Button>
          </>
        )}
        <Button variant="secondary" onClick={() => setIsEditing(true)}>
          تعديل بيانات الحساب والاتصال
        </Button>
      </div>
    </>
  );
}

function ContactValue({ value, isCopied }: { value: string | undefined; isCopied: boolean }) {
  if (!value) return <span className="tx-soft">غير مسجل</span>;
  return (
    <>
      <bdi data-nolang="1" dir={isCopied ? "ltr" : undefined}>
        {value}
      </bdi>
      {isCopied && <CopyButton text={value}>نسخ</CopyButton>}
    </>
  );
}
