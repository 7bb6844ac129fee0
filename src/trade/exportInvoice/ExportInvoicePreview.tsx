/*
 * Draws one export invoice on screen as an English, left-to-right sheet. It keeps no state and
 * works out no figures of its own: texts and totals come from the helpers that the message and the
 * print document also use, so a change of wording or rounding there shows in all three. Blank
 * parties, bank details, terms and note are left out, while the table and its TOTAL row are drawn
 * even for an invoice without lines.
 */
import { WholeNumbers } from "../../core/forms/WholeNumbers.tsx";
import type { ExportInvoice } from "../../core/records/exportInvoice.ts";
import {
  invoiceLogo,
  invoiceParties,
  invoiceTerms,
  moneyTotal,
  quantityTotal,
} from "./exportInvoicePaper.ts";
import { bagsText, bankRows, exportLineTotals, exportMoney, linePrice } from "./exportInvoices.ts";

/** The invoice as the buyer gets it. */
export function ExportInvoicePreview({ invoice }: { invoice: ExportInvoice }) {
  const { ref, d, bank, lines, cur, note } = invoice;
  const logo = invoiceLogo(invoice);
  // An address typed before its name already shows here, whereas the message skips a party without
  // a name. A blank Notify has neither name nor lines and drops out.
  const parties = invoiceParties(invoice).filter(
    ({ name, lines: own }) => name.trim() || own.length > 0,
  );
  // A null bank gives an empty list, which hides the whole cell. The labels also serve as React
  // keys, so they must stay distinct within a list.
  const bankLines = bankRows(bank);
  const terms = invoiceTerms(invoice);
  return (
    <article className="tx-export-paper" dir="ltr" lang="en" data-nolang="1">
      <header>
        {logo && <img src={logo} alt="" />}
        <h2>INVOICE</h2>
        <p>
          {ref && `Invoice: ${ref}`}
          {ref && <br />}
          {d && `Date: ${d}`}
        </p>
      </header>
      <div className="tx-export-cells">
        {parties.map(({ label, name, lines: own }) => (
          <div key={label}>
            <small>{label}</small>
            {name && <b>{name}</b>}
            <span>
              <WholeNumbers text={own.join("\n")} />
            </span>
          </div>
        ))}
        {bankLines.length > 0 && (
          <div>
            <small>Bank Account</small>
            {bankLines.map((row) => (
              <Pair key={row[0]} row={row} />
            ))}
          </div>
        )}
      </div>
      {terms.map((row) => (
        <Pair key={row[0]} row={row} />
      ))}
      <table>
        <thead>
          <tr>
            <th>Qty.</th>
            <th>Item Description</th>
            <th>Price</th>
            <th>Total</th>
          </tr>
        </thead>
        <tbody>
          {lines.map((line, index) => (
            <tr key={index}>
              <td>{bagsText(line)}</td>
              <td>
                <WholeNumbers text={line.d} />
              </td>
              <td>{linePrice(line, cur)}</td>
              <td>{exportMoney(exportLineTotals(line).tot, cur)}</td>
            </tr>
          ))}
        </tbody>
        <tfoot>
          <tr>
            <td>{quantityTotal(invoice)}</td>
            <td colSpan={2}>TOTAL</td>
            <td>{moneyTotal(invoice)}</td>
          </tr>
        </tfoot>
      </table>
      {note && (
        <p className="tx-lines-kept">
          <WholeNumbers text={note} />
        </p>
      )}
    </article>
  );
}

/**
 * Takes the label and value tuples of bankRows and invoiceTerms, which have already dropped blank
 * values, so no label stands here without its text.
 */
const Pair = ({ row: [label, value] }: { row: readonly [string, string] }) => (
  <span>
    <b>{label}:</b> <WholeNumbers text={value} />
  </span>
);
