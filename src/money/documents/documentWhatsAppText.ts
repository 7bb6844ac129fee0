import { hasRight } from "../../core/access/rights.ts";
import { paperBrand } from "../../core/appInfo.ts";
import { whatsAppLink } from "../../core/host/contactLinks.ts";
import type { LangPrefs } from "../../core/language/langPrefs.ts";
import { translateFor } from "../../core/language/translate.ts";
import type { Document } from "../../core/records/document.ts";
import { documentKindRule, documentTitle, isItemDocument, wordsOf } from "./documentKinds.ts";
import { amountText, documentSums, sideWord } from "./documentSums.ts";

export function documentWhatsAppText(document: Document, language: LangPrefs["doc"] = "ar") {
  const { no, d, pn, cur, ba } = document;
  const say = (text: string) => translateFor(language, text);
  const text = [
    paperBrand(language),
    `${documentTitle(document, language)} ${say("رقم")} ${no}`,
    `${say("التاريخ")}: ${d}`,
    `${say(documentKindRule(document).paper.messageParty)}: ${pn}`,
    "",
    ...(isItemDocument(document) ? itemTexts(document, say) : voucherTexts(document, say)),
  ];
  if (showsBalance(document))
    text.push(
      "",
      `${say(wordsOf(document).messageAfter)}: ${amountText(ba, cur)} ${say(sideWord(ba))}`,
    );
  return text.join("\n");
}

/** A chat with the document's party in which the message is ready to be sent; without a phone the user picks the chat. */
export const documentWhatsAppLink = (document: Document, language: LangPrefs["doc"]) =>
  whatsAppLink(document.ph ?? "", documentWhatsAppText(document, language));

/** Whoever may not see balances finds none on a document either. */
export const showsBalance = (document: Document) =>
  document.pid !== "" && document.kind !== "qt" && hasRight("parties");

function itemTexts(document: Document, say: (text: string) => string): string[] {
  const { lines, cur } = document;
  const { before, total, after } = documentSums(document, say);
  return [
    ...lines.map(({ n, q, p }, i) => `${i + 1}) ${n}: ${q} × ${p} = ${amountText(q * p, cur)}`),
    "",
    ...[...before, total, ...after].map(
      ({ label, amount }) => `${label}: ${amountText(amount, cur)}`,
    ),
  ];
}

function voucherTexts(document: Document, say: (text: string) => string): string[] {
  const { total, note, cur } = document;
  const amount = `${say(voucherLabel(document))}: ${amountText(total, cur)}`;
  return note ? [amount, `${say("عن:")} ${note}`] : [amount];
}

export const voucherLabel = (document: Pick<Document, "kind">) =>
  documentKindRule(document).paper.amount ?? "";
