import { Glyph } from "../../core/icons/Glyph.tsx";
import type { Due } from "../../core/records/due.ts";
import type { Party } from "../../core/records/party.ts";
import type { CollectionSettings } from "../../core/records/settings.ts";
import { formatDayMonthYear } from "../../core/values/dates.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Tag } from "../../kit/Tag.tsx";
import { Unfold } from "../../kit/Unfold.tsx";
import { collectionAlert, collectionDue } from "../collectionAlerts.ts";
import { collectionStatusText } from "../collectionReminderText.ts";
import { withMute } from "./collectionActions.ts";
import { ReminderCard } from "./ReminderCard.tsx";

export interface PartyCollectionProps {
  c: Party;
  dues: readonly Due[];
  ct: CollectionSettings;
  onCt: (settings: CollectionSettings) => boolean;
  co: string;
}

/** When a customer's balance is to be collected, and the reminder once that day has come. */
export function PartyCollection({ c, dues, ct, onCt, co }: PartyCollectionProps) {
  const date = collectionDue(c, ct, dues);
  if (!date) return null;
  const day = formatDayMonthYear(date.d);
  const alert = collectionAlert(c, ct, dues);
  if (alert) {
    return (
      <details key={c.id} className="tx-group tx-unfold" data-noexp>
        <summary>
          <b>{`موعد التحصيل: ${day}`}</b>
          <Tag tone={alert.late > 0 ? "out" : "wait"}>{collectionStatusText(alert)}</Tag>
          <span className="tx-link">افتح التذكير</span>
          <Glyph n="dn" />
        </summary>
        <ReminderCard c={c} i={alert} ct={ct} onCt={onCt} co={co} />
      </details>
    );
  }
  const isEstimate = date.src === "e";
  const isMuted = ct.no?.[c.id] === true;
  const ahead = date.late < 0 ? ` (بعد ${-date.late} يوم)` : "";
  return (
    <Unfold
      key={c.id}
      data-noexp
      title={
        <>
          {`موعد التحصيل: ${day}${isEstimate ? "" : ahead}`}
          {isEstimate && <span> (تقديري)</span>}
        </>
      }
    >
      <p className="tx-soft">{noteText(isEstimate, isMuted)}</p>
      <PlainButton variant="ghost" compact onClick={() => onCt(withMute(ct, c.id, !isMuted))}>
        {isMuted ? "شغّل التذكير" : "بلاش تذكير للعميل ده"}
      </PlainButton>
    </Unfold>
  );
}

function noteText(isEstimate: boolean, isMuted: boolean): string {
  if (isEstimate)
    return "ده تقدير من مدة افتراضية، مش موعد متفق عليه، فمفيش تنبيه ولا تذكير. سجّل موعد التحصيل أو مدة السداد للعميل عشان التنبيه يشتغل.";
  return isMuted ? "التذكير مقفول للعميل ده." : "هيظهر تنبيه لما الموعد يجي.";
}
