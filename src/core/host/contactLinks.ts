import { normalizePhone } from "../values/phones.ts";
import { openExternal } from "./openExternal.ts";

/** Opens a chat with the phone's owner and the text ready in it: the user sends it himself. */
export const openWhatsApp = (phone: string, text = "") => openExternal(whatsAppLink(phone, text));

export const whatsAppLink = (phone: string, text = "") =>
  `https://wa.me/${normalizePhone(phone)}${text && `?text=${encodeURIComponent(text)}`}`;

export const callPhone = (phone: string) => openExternal(`tel:+${normalizePhone(phone)}`);

export const openSms = (phone: string, text: string) =>
  openExternal(`sms:+${normalizePhone(phone)}?body=${encodeURIComponent(text)}`);
