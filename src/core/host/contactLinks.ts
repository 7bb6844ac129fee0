import { normalizePhone } from "../values/phones.ts";
import { openExternal } from "./openExternal.ts";

/** Opens a chat with the phone's owner and the text ready in it: the user sends it himself. */
export const openWhatsApp = (phone: string, text = "") => openExternal(whatsAppLink(phone, text));

export const whatsAppLink = (phone: string, text = "") =>
  `https://wa.me/${normalizePhone(phone)}${text && `?text=${encodeText(text)}`}`;

export const callPhone = (phone: string) => openExternal(`tel:+${normalizePhone(phone)}`);

export const openSms = (phone: string, text: string) =>
  openExternal(`sms:+${normalizePhone(phone)}?body=${encodeText(text)}`);

export function writeEmail(address: string, subject: string, body: string): void {
  const to = encodeText(address.trim()).replaceAll("%40", "@");
  openExternal(`mailto:${to}?subject=${encodeText(subject)}&body=${encodeText(body)}`);
}

/** For an address. Half an emoji, as a name cut short may end in, would make the whole address impossible. */
const encodeText = (text: string) => encodeURIComponent(text.replace(/\p{Surrogate}/gu, ""));

export function openSite(site: string): void {
  const address = siteAddress(site);
  if (address) openExternal(address);
}

/** The address as typed, with its scheme; "" for anything but a web page: it may come from another device. */
export function siteAddress(site: string): string {
  const typed = site.trim();
  const whole = /^[a-z][a-z\d+.-]*:(?!\d)/i.test(typed) ? typed : `https://${typed}`;
  try {
    const { protocol, href } = new URL(whole);
    return protocol === "https:" || protocol === "http:" ? href : "";
  } catch {
    return ""; // no address at all
  }
}
