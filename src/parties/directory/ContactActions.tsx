import {
  callPhone,
  openSite,
  openWhatsApp,
  siteAddress,
  writeEmail,
} from "../../core/host/contactLinks.ts";
import { normalizePhone } from "../../core/values/phones.ts";
import { Button } from "../../kit/Button.tsx";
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
      <Button variant="secondary" compact disabled={!hasPhone} onClick={() => callPhone(phone)}>
        اتصال
      </Button>
      <Button
        variant="secondary"
        compact
        disabled={!hasPhone}
        onClick={() => openWhatsApp(phone, message)}
      >
        واتساب
      </Button>
      {email && (
        <Button
          variant="secondary"
          compact
          onClick={() => writeEmail(email, senderName(), message)}
        >
          إيميل
        </Button>
      )}
      {site && (
        <Button
          variant="secondary"
          compact
          disabled={!siteAddress(site)}
          onClick={() => openSite(site)}
        >
          الموقع
        </Button>
      )}
    </>
  );
}

export const greeting = (name: string) => `السلام عليكم ${name}`;
