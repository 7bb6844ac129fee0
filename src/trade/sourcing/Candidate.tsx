import type { ReactNode } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { callPhone, openWhatsApp } from "../../core/host/contactLinks.ts";
import { normalizePhone } from "../../core/values/phones.ts";
import { Tag } from "../../kit/Tag.tsx";

interface CandidateProps {
  name: string;
  badge: string;
  /** From neither the user's books nor his contacts. */
  isOutside?: boolean;
  phone?: string | undefined;
  /** Stands ready in the chat; the user sends it himself. */
  text: string;
  children: ReactNode;
}

/** Somebody who may have the item, and the ways to ask him. */
export function Candidate({ name, badge, isOutside, phone, text, children }: CandidateProps) {
  return (
    <li className="tx-candidate">
      <span className="tx-initial" aria-hidden="true" data-nolang="1">
        {[...name.trim()][0]}
      </span>
      <span className="tx-body">
        <b data-nolang="1">{name}</b>
        <small>{children}</small>
      </span>
      <Tag tone={isOutside ? undefined : "in"}>{badge}</Tag>
      {normalizePhone(phone) ? (
        <div className="tx-actions">
          <Button variant="secondary" compact onClick={() => callPhone(phone ?? "")}>
            اتصال
          </Button>
          <Button variant="secondary" compact onClick={() => openWhatsApp(phone ?? "", text)}>
            واتساب بطلب سعر
          </Button>
        </div>
      ) : (
        <small className="tx-soft">مفيش رقم محفوظ. ضيفه من دليل التواصل.</small>
      )}
    </li>
  );
}
