import { useState } from "react";

import { Button } from "../../core/forms/Button.tsx";
import { DeleteReasonPrompt } from "../../core/forms/DeleteReasonPrompt.tsx";
import { ZoomBar } from "../../core/forms/ZoomBar.tsx";
import { hasDesktopSave } from "../../core/host/host.ts";
import { openExternal } from "../../core/host/openExternal.ts";
import { Glyph } from "../../core/icons/Glyph.tsx";
import {
  langPrefs,
  type LangPrefs,
  readLangPrefs,
  saveLangPrefs,
} from "../../core/language/language.ts";
import { loadEnglish } from "../../core/language/translate.ts";
import type { Told } from "../../core/messages.ts";
import { pdfFileName, todayDashed } from "../../core/paper/fileNames.ts";
import { printPage } from "../../core/paper/outlets.ts";
import { shareDocumentPdf } from "../../core/paper/shareDocumentPdf.ts";
import type { Document } from "../../core/records/document.ts";
import { useStoredState } from "../../core/storage/storedState.ts";
import { Callout } from "../../kit/Callout.tsx";
import { CopyButton } from "../../kit/CopyButton.tsx";
import { Unfold } from "../../kit/Unfold.tsx";
import { documentTitle } from "./documentKinds.ts";
import { DocumentPaper } from "./DocumentPaper.tsx";
import { documentPrint } from "./documentPrint.ts";
import { documentTemplateKey, knownTemplate } from "./documentTemplates.ts";
import { documentWhatsAppLink, documentWhatsAppText } from "./documentWhatsAppText.ts";
import { PaperChoices } from "./PaperChoices.tsx";

interface DocumentViewProps {
  d: Document;
  onClose: () => void;
  onDelete: (reason: string) => void;
  conv?: readonly { l: string; go: () => void }[] | undefined;
}

/** One stored document on paper: printed, shared, made into another one or deleted from here. */
export function DocumentView({ d: document, onClose, onDelete, conv = [] }: DocumentViewProps) {
  const [language, setLanguage] = useState(langPrefs.doc);
  const [storedTemplate, setTemplate] = useStoredState<string>(documentTemplateKey, "classic");
  const template = knownTemplate(storedTemplate);
  const title = `${documentTitle(document, language)} ${document.no}`;

  const chooseLanguage = async (doc: LangPrefs["doc"]) => {
    if (doc === "en") await loadEnglish();
    setLanguage(doc);
    saveLangPrefs({ app: readLangPrefs().app, doc });
  };
  return (
    <div className="tx-stack tx-document">
      <div className="ac-noprint">
        <Unfold title="شكل الفاتورة" hint={language === "en" ? "English" : "العربية"}>
          <ZoomBar />
          <PaperChoices
            template={template}
            onTemplate={setTemplate}
            language={language}
            onLanguage={(doc) => void chooseLanguage(doc)}
          />
        </Unfold>
      </div>
      <DocumentPaper document={document} language={language} template={template} />
      <div className="tx-group ac-noprint">
        <div className="tx-actions">
          {hasDesktopSave() && <Button onClick={() => printPage(title)}>طباعة / حفظ PDF</Button>}
          {conv.map(({ l, go }) => (
            <Button key={l} variant="secondary" onClick={go}>
              {l}
            </Button>
          ))}
          <CopyButton text={() => documentWhatsAppText(document, language)}>
            نسخ للإرسال على واتساب
          </CopyButton>
          <WhatsAppLink href={documentWhatsAppLink(document, language)} />
          <Button variant="secondary" onClick={onClose}>
            رجوع
          </Button>
        </div>
        <DeleteDocument document={document} onDelete={onDelete} />
      </div>
      <SharePdf document={document} language={language} />
    </div>
  );
}

function SharePdf({ document, language }: { document: Document; language: LangPrefs["doc"] }) {
  const [isBusy, setIsBusy] = useState(false);
  const [answer, setAnswer] = useState("");
  const share = async () => {
    setIsBusy(true);
    setAnswer((await documentToPdf(document, language)).text);
    setIsBusy(false);
  };
  return (
    <div className="tx-paybar ac-noprint">
      {answer && <Callout alert tone="note" title={answer} />}
      <Button wide busy={isBusy} onClick={() => void share()}>
        <Glyph n="send" s={20} />
        مشاركة PDF
      </Button>
    </div>
  );
}

function documentToPdf(document: Document, language: LangPrefs["doc"]): Promise<Told> {
  const { no, pn } = document;
  const title = documentTitle(document, language);
  const name = pdfFileName(title, no, pn, todayDashed());
  const paper = documentPrint(document, language);
  return shareDocumentPdf(paper, name, `${title} ${no}`, "تعذرت المشاركة.");
}

const WhatsAppLink = ({ href }: { href: string }) => (
  <a
    className="tx-btn is-quiet"
    href={href}
    target="_blank"
    rel="noreferrer"
    onClick={(event) => {
      event.preventDefault();
      openExternal(href);
    }}
  >
    <Glyph n="send" s={20} />
    فتح واتساب بالرسالة جاهزة
  </a>
);

function DeleteDocument({
  document,
  onDelete,
}: Pick<DocumentViewProps, "onDelete"> & { document: Document }) {
  const [isAsked, setIsAsked] = useState(false);
  const title = documentTitle(document);
  const isQuotation = document.kind === "qt";
  if (!isAsked)
    return (
      <div className="tx-actions">
        <Button variant="danger" onClick={() => setIsAsked(true)}>
          {`حذف ${title}${isQuotation ? "" : " (يلغي القيد من الحساب)"}`}
        </Button>
      </div>
    );
  return (
    <div className="tx-stack">
      <b>
        {isQuotation
          ? "هيتحذف عرض السعر بس."
          : document.box
            ? "هيتحذف من الحساب والخزينة كمان."
            : "هيتحذف من الحساب كمان."}
      </b>
      <DeleteReasonPrompt onOk={onDelete} onNo={() => setIsAsked(false)} />
    </div>
  );
}
