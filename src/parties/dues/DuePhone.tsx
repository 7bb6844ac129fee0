import type { MouseEvent } from "react";

import { callPhone } from "../../core/host/contactLinks.ts";
import { Glyph } from "../../core/icons/Glyph.tsx";
import type { Due } from "../../core/records/due.ts";
import type { Party } from "../../core/records/party.ts";
import { normalizePhone } from "../../core/values/phones.ts";
import { contacted } from "./dueActions.ts";
import { changeDue, type ChangeDues } from "./dueChanges.ts";

interface DuePhoneProps {
  due: Due;
  party: Party | undefined;
  setDues: ChangeDues;
}

/** The party's phone: one touch calls it. */
export function DuePhone({ due, party, setDues }: DuePhoneProps) {
  const number = normalizePhone(party?.ph);
  if (!number)
    return (
      <small className="tx-due-phone tx-soft">
        {party
          ? "مفيش رقم موبايل للعميل ده. ضيفه من صفحة العميل (تعديل بيانات العميل) علشان تتصل بضغطة."
          : "مفيش حساب عميل مربوط بالموعد ده."}
      </small>
    );
  const call = (event: MouseEvent) => {
    event.preventDefault();
    if (due.st === "p") changeDue(setDues, due, (newest) => contacted(newest, "call"));
    callPhone(number);
  };
  return (
    <a className="tx-due-phone" href={`tel:+${number}`} onClick={call}>
      <Glyph n="phone" />
      <bdi className="tx-n">{party?.ph}</bdi>
      <small>اضغط للاتصال</small>
    </a>
  );
}
