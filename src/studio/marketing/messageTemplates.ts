/*
 * Holds the ready messages for customers and fills in their placeholders. fillMessagePlaceholders
 * works out a value for each placeholder and then replaces them one after another, wherever they
 * occur in the text. A placeholder that a template does not use has no effect. Where a name, offer
 * or amount is missing, neutral wording or dots take its place.
 */
import { appDisplayName } from "../../core/appInfo.ts";
import type { Party } from "../../core/records/party.ts";
import { partyBalance } from "../../core/values/balances.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney } from "../../core/values/numbers.ts";

export type MessageKind = "offer" | "due" | "hi" | "thx" | "new" | "free";

interface MessageTemplate {
  k: MessageKind;
  n: string;
  t: string;
}

// The words in braces are filled in by themselves.
// No phrases: customers are written to in Arabic.
export const messageTemplates: readonly [MessageTemplate, ...MessageTemplate[]] = [
  {
    k: "offer",
    n: "عرض",
    t: "أهلاً {الاسم}، معاك {الشركة}. عندنا عرض: {العرض}. تحب أبعتلك التفاصيل؟",
  },
  {
    k: "due",
    n: "تذكير بمستحقات",
    t: "أهلاً {الاسم}، تذكير ودي من {الشركة}: المتبقي على حضرتك {المبلغ} {العملة}. ممكن تأكدلنا ميعاد السداد؟ شكراً لتعاملك معانا.",
  },
  {
    k: "hi",
    n: "ترحيب",
    t: "أهلاً بحضرتك يا {الاسم}، يسعدنا التعامل معاك في {الشركة}. أي حاجة محتاجها ابعتلنا في أي وقت.",
  },
  {
    k: "thx",
    n: "شكر بعد التعامل",
    t: "شكراً يا {الاسم} على تعاملك مع {الشركة}. رأيك يهمنا، ولو في أي ملاحظة ابعتهالنا.",
  },
  {
    k: "new",
    n: "منتج أو خدمة جديدة",
    t: "أهلاً {الاسم}، عندنا جديد في {الشركة}: {العرض}. تحب نرتبلك طلب؟",
  },
  { k: "free", n: "رسالة حرة", t: "{الاسم}، " },
];

export interface MessageFields {
  name: string;
  offer: string;
  party: Party | undefined;
}

/**
 * Marks the gap where no offer was typed or nothing is owed.
 */
const unknown = "...";

export function fillMessagePlaceholders(text: string, fields: MessageFields): string {
  const { name, offer, party } = fields;
  // A positive balance is what the party owes. Without a party, or with a balance of 0 or less,
  // the message shows no amount: 1250.5 gives "1,250.5", -5 gives "...".
  const owed = party ? partyBalance(party) : 0;
  // No phrases: they stand in the same messages.
  const values = {
    "{الاسم}": name.trim() || party?.name.trim() || "حضرتك",
    "{الشركة}": appDisplayName,
    "{العرض}": offer.trim() || unknown,
    "{المبلغ}": owed > 0 ? formatMoney(owed) : unknown,
    "{العملة}": party ? currencySymbol(party.cur) : "",
  };
  return Object.entries(values).reduce(
    // A function: "$&" in a name is no order.
    (filled, [placeholder, value]) => filled.replaceAll(placeholder, () => value),
    text,
  );
}
