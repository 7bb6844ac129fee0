import {
  callPhone,
  openSite,
  openWhatsApp,
  siteAddress,
  writeEmail,
} from "../../core/host/contactLinks.ts";
import { normalizePhone } from "../../core/values/phones.ts";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { senderName } from "./worldDirectory.ts";

interface ContactActionsProps {
  phone: string;
  email?: string;
  site?: string;
  /** Stands ready in the chat and the e-mail; the user sends it himself. */
  message: string;
}

/** The ways to reach somebody. */
export function ContactActions({ phone, email = "", site = "", message }: ContactActionsProps) {
  const hasPhone = normalizePhone(phone) !== "";
  return (
    <>
      <PlainButton
        variant="secondary"
        compact
        disabled={!hasPhone}
        onClick={() => callPhone(phone)}
      >
        اتصال
      </PlainButton>
      <PlainButton
        variant="secondary"
        compact
        disabled={!hasPhone}
        onClick={() => openWhatsApp(phone, message)}
      >
        واتساب
      </PlainButton>
      {email && (
        <PlainButton
          variant="secondary"
          compact
          onClick={() => writeEmail(email, senderName(), message)}
        >
          إيميل
        </PlainButton>
      )}
      {site && (
        <PlainButton
          variant="secondary"
          compact
          disabled={!siteAddress(site)}
          onClick={() => openSite(site)}
        >
          الموقع
        </PlainButton>
      )}
    </>
  );
}

export const greeting = (name: string) => `السلام عليكم ${name}`;
