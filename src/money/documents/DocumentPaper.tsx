import { companyHeader } from "../../core/forms/company.ts";
import { PaperHead } from "../../core/forms/PaperHead.tsx";
import { WholeNumbers } from "../../core/forms/WholeNumbers.tsx";
import type { LangPrefs } from "../../core/language/langPrefs.ts";
import { translateFor } from "../../core/language/translate.ts";
import type { Document } from "../../core/records/document.ts";
import { formatMoney, formatPrice } from "../../core/values/numbers.ts";
import { Sum } from "../../kit/Sum.tsx";
import { documentKindRule, documentTitle, isItemDocument, wordsOf } from "./documentKinds.ts";
import { DocumentSumRows } from "./DocumentSumRows.tsx";
import { documentSums, type Say, sideWord, symbolOf } from "./documentSums.ts";
import type { DocumentTemplate } from "./documentTemplates.ts";
import { showsBalance, voucherLabel } from "./documentWhatsAppText.ts";

interface DocumentPaperProps {
  document: Document;
  language: LangPrefs["doc"];
  template: DocumentTemplate;
}

/** The document as it is printed, in its own language and in the light colours of paper. */
export function DocumentPaper({ document, language, template }: DocumentPaperProps) {
  const say: Say = (text) => translateFor(language, text);
  const { no, d, pn } = document;
  const { party, signers } = documentKindRule(document).paper;
  return (
    <article
      className={`tx-paper is-${template}`}
      data-look="orig"
      data-nolang="1"
      lang={language}
      dir={language === "en" ? "ltr" : "rtl"}
    >
      <header>
        <PaperHead language={language} />
      </header>
      <h2>{documentTitle(document, language)}</h2>
      <p className="tx-paper-meta">
        <span>
          {say("رقم")}: <bdi className="tx-n">{no}</bdi>
        </span>
        <span>
          {say("التاريخ")}: <bdi className="tx-n">{d}</bdi>
        </span>
      </p>
      <p className="tx-paper-party">
        <small>{say(party)}</small>
        <b>
          <bdi>{pn}</bdi>
        </b>
      </p>
      {isItemDocument(document) ? (
        <Items document={document} say={say} />
      ) : (
        <VoucherAmount document={document} say={say} />
      )}
      {showsBalance(document) && <Balances document={document} say={say} />}
      <div className="ac-sign">
        {signers.map((signer) => (
          <div key={signer}>{say(signer)}</div>
        ))}
      </div>
      {companyHeader.note && (
        <footer>
          <bdi>
            <WholeNumbers text={companyHeader.note} />
          </bdi>
        </footer>
      )}
    </article>
  );
}

function Items({ document, say }: { document: Document; say: Say }) {
  const { lines, cur } = document;
  return (
    <>
      <table>
        <thead>
          <tr>
            <th>#</th>
            <th>{say("الصنف")}</th>
            <th>{say("الكمية")}</th>
            <th>{say("السعر")}</th>
            <th>{say("الإجمالي")}</th>
          </tr>
        </thead>
        <tbody>
          {lines.map(({ n, q, p }, index) => (
            <tr key={index}>
              <td>{index + 1}</td>
              <td>
                <bdi>{n}</bdi>
              </td>
              <td>
                <bdi className="tx-n">{q}</bdi>
              </td>
              <td>
                <bdi className="tx-n">{formatPrice(p)}</bdi>
              </td>
              <td>
                <Sum value={formatMoney(q * p)} unit={symbolOf(cur, say)} />
              </td>
            </tr>
          ))}
        </tbody>
      </table>
      <DocumentSumRows sums={documentSums(document, say)} unit={symbolOf(cur, say)} />
    </>
  );
}

function VoucherAmount({ document, say }: { document: Document; say: Say }) {
  const { total, cur, note } = document;
  return (
    <>
      <dl className="tx-sums">
        <div className="is-total">
          <dt>{say(voucherLabel(document))}</dt>
          <dd>
            <Sum value={formatMoney(total)} unit={symbolOf(cur, say)} />
          </dd>
        </div>
      </dl>
      {note && (
        <p>
          {say("عن:")}{" "}
          <bdi>
            <WholeNumbers text={note} />
          </bdi>
        </p>
      )}
    </>
  );
}

function Balances({ document, say }: { document: Document; say: Say }) {
  const { before, after } = wordsOf(document);
  const rows = [
    [before, document.bb],
    [after, document.ba],
  ] as const;
  return (
    <dl className="tx-sums tx-paper-balance">
      {rows.map(([label, balance]) => (
        <div key={label}>
          <dt>{say(label)}</dt>
          <dd>
            <Sum value={formatMoney(balance)} unit={symbolOf(document.cur, say)} />{" "}
            {say(sideWord(balance))}
          </dd>
        </div>
      ))}
    </dl>
  );
}
