import { paperBrand } from "../../core/appInfo.ts";
import type { LangPrefs } from "../../core/language/langPrefs.ts";
import { translateFor } from "../../core/language/translate.ts";
import type { PrintBlock, PrintDocument } from "../../core/paper/printDocument.ts";
import { signatureCaptions } from "../../core/paper/signatureCaptions.ts";
import type { Document } from "../../core/records/document.ts";
import { formatMoney, formatPrice } from "../../core/values/numbers.ts";
import { documentKindRule, documentTitle, isItemDocument, wordsOf } from "./documentKinds.ts";
import { amountText, documentSums, type Say, sideWord } from "./documentSums.ts";
import { showsBalance, voucherLabel } from "./documentWhatsAppText.ts";

/** The document as the A4 renderer takes it. */
export function documentPrint(document: Document, language: LangPrefs["doc"]): PrintDocument {
  const { no, d, pn, cur, total } = document;
  const say: Say = (text) => translateFor(language, text);
  const party = say(documentKindRule(document).paper.pdfParty);
  const [accountant, otherParty] = signatureCaptions;
  return {
    lg: language,
    title: documentTitle(document, language),
    meta: [`${say("رقم")}: ${no}`, `${say("التاريخ")}: ${d}`, pn],
    sign: [say(accountant), say(otherParty)],
    qr: [paperBrand(language), `#${no}`, d, `${formatMoney(total)} ${cur}`, pn]
      .filter(Boolean)
      .join(" | "),
    qrNote:
      language === "en"
        ? "Invoice reference code (from Tabrixo, not the tax authority e-invoice code)"
        : "رمز مراجعة الفاتورة من طبريكسو (مش رمز الفاتورة الإلكترونية الرسمي)",
    blocks: [
      { k: "text", s: `${party}: ${pn || "-"}` },
      ...(isItemDocument(document) ? itemBlocks(document, say) : voucherBlocks(document, say)),
      ...balanceBlocks(document, say),
    ],
  };
}

function itemBlocks(document: Document, say: Say): PrintBlock[] {
  const { lines, cur } = document;
  const { before, total, after } = documentSums(document, say);
  return [
    {
      k: "table",
      head: ["#", ...["الصنف", "الكمية", "السعر", "الإجمالي"].map(say)],
      w: [0.07, 0.43, 0.16, 0.16, 0.18],
      rows: lines.map(({ n, q, p }, i) => [
        String(i + 1),
        n,
        String(q),
        formatPrice(p),
        formatMoney(q * p),
      ]),
    },
    {
      k: "kv",
      strong: true,
      items: [...before, ...after, total].map(
        ({ label, amount, isDiscount }) =>
          [label, (isDiscount ? "- " : "") + amountText(amount, cur, say)] as const,
      ),
    },
  ];
}

function voucherBlocks(document: Document, say: Say): PrintBlock[] {
  const { total, note, cur } = document;
  const amount: PrintBlock = {
    k: "kv",
    strong: true,
    items: [[say(voucherLabel(document)), amountText(total, cur, say)]],
  };
  return note ? [amount, { k: "text", s: `${say("عن:")} ${note}` }] : [amount];
}

function balanceBlocks(document: Document, say: Say): PrintBlock[] {
  if (!showsBalance(document)) return [];
  const { bb, ba, cur } = document;
  const { before, after } = wordsOf(document);
  const balanceAfter = `${amountText(ba, cur, say)} ${say(sideWord(ba))}`.trim();
  return [
    {
      k: "kv",
      items: [
        [say(before), amountText(bb, cur, say)],
        [say(after), balanceAfter],
      ],
    },
  ];
}
