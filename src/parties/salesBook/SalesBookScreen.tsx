/*
 * Shows the sale invoices either as two books, credit and cash, or as the stock movements they
 * caused, with a search over both views. The documents are first prepared through saleOf and
 * saleSearchKey; until the former is done a loading text stands in place of the list. findSales
 * then gives one list, which the chosen view receives. The warning about sales without stock
 * movements is worked out from all documents, so neither the search nor the view changes it.
 */
import { memo, useDeferredValue, useMemo, useState } from "react";

import { PaperHead } from "../../core/forms/PaperHead.tsx";
import { SectionButton } from "../../core/forms/SectionButton.tsx";
import { printPage } from "../../core/paper/outlets.ts";
import type { Document } from "../../core/records/document.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { currencySymbols } from "../../core/values/currencies.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { usePrepared } from "../../core/values/usePrepared.ts";
import { type OtherSales, otherSalesNotes } from "../../core/values/vocabulary.ts";
import { Callout } from "../../kit/Callout.tsx";
import { Group } from "../../kit/Group.tsx";
import { LongList } from "../../kit/LongList.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Row } from "../../kit/Row.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { TextField } from "../../kit/TextField.tsx";
import { salesWithoutStockMoves } from "../../money/documents/salesWithoutStockMoves.ts";
import { EachSum } from "../EachSum.tsx";
import { SaleMovements } from "./SaleMovements.tsx";
import { findSales, isCredit, type Sale, saleOf, saleSearchKey, salesText } from "./salesBook.ts";

export interface SalesBookScreenProps {
  /** All documents, the oldest first. */
  docs: readonly Document[];
  /**
   * Used for the warning and the movements view; the cash and credit books don't need it.
   */
  inv: readonly StockItem[];
  /** They are not here. */
  otherSales: OtherSales;
}

/**
 * Serves both as the heading on paper and as the title given to printPage.
 */
const title = "دفتر المبيعات والمخزن";
/**
 * Being constant, the values keep their literal types and fit the state of the view.
 */
const views = [
  { value: "led", label: "دفتر كاش وآجل" },
  { value: "mov", label: "حركة المخزن بعد البيع" },
] as const;
/**
 * Limits the list in the warning; its title still counts all the invoices found.
 */
const shownAlerts = 8;

/** Which sales were paid at once and which were not, and what each took from the stock. Only to read. */
export function SalesBookScreen({ docs, inv, otherSales }: SalesBookScreenProps) {
  const [view, setView] = useState<"led" | "mov">("led");
  // The field shows this value at once, while the list follows the deferred one. It also sets the
  // class of the row of controls, which carries ac-noprint as long as the search is empty.
  const [search, setSearch] = useState("");
  // Lets React draw the typed letter first and the filtered list afterwards, so a long list
  // doesn't hold up typing.
  const searched = useDeferredValue(search);
  // Readiness comes in two parts: the sales alone are enough to show the list, and the search keys
  // may follow later.
  const areRead = usePrepared(docs, saleOf);
  const areKeysRead = usePrepared(docs, saleSearchKey);
  // Until the keys are ready the search counts as empty, so the whole list stays visible and
  // findSales needn't build all the keys while rendering.
  const key = areKeysRead ? searched : "";
  // Keeps the array's identity while its inputs are unchanged; CashAndCredit is memoised on that
  // array and would otherwise redo its sums at each keystroke.
  const sales = useMemo(() => (areRead ? findSales(docs, key) : []), [areRead, docs, key]);
  // Takes the documents and not the found sales, so the warning remains during a search.
  const unmoved = salesWithoutStockMoves(docs, inv);
  return (
    <>
      <div className="tx-only-print">
        <PaperHead />
      </div>
      <h2 className="tx-only-print">{title}</h2>
      {unmoved.length > 0 && (
        <Callout alert title={`تنبيه: ${unmoved.length} فاتورة بيع مفيهاش حركة مخزن`}>
          <p>
            الأصناف دي ما اتخصمتش من المخزن (فواتير قديمة أو اتسجل لها بند بدون صنف). راجعها ثم اعمل
            حركة من «المخزن».
          </p>
          <ul>
            {unmoved.slice(0, shownAlerts).map(({ d, miss }) => (
              <li key={d.id} data-nolang="1">
                {`${d.no} · ${d.pn || "-"}: ${miss.map(({ l }) => l.n).join("، ")}`}
              </li>
            ))}
          </ul>
        </Callout>
      )}
      <div className={search ? "tx-stack" : "tx-stack ac-noprint"}>
        <Segments label="العرض" value={view} onChange={setView} options={views} />
        <TextField label="بحث بالعميل أو رقم الفاتورة" value={search} onChange={setSearch} />
      </div>
      {!areRead ? (
        <output>جاري التحميل…</output>
      ) : view === "led" ? (
        <CashAndCredit sales={sales} />
      ) : (
        <SaleMovements sales={sales} inv={inv} />
      )}
      {otherSales && <p className="tx-soft">{otherSalesNotes[otherSales]}</p>}
      <small className="tx-soft">
        عرض فقط من فواتيرك وأصنافك، ومفيش أي تعديل في البيانات. المتبقي هنا هو اللي ما اتدفعش وقت
        إصدار الفاتورة؛ الرصيد الحالي للعميل في كشف حسابه.
      </small>
      <div className="tx-actions">
        <PlainButton variant="secondary" onClick={() => printPage(title)}>
          طباعة / حفظ PDF
        </PlainButton>
        <SectionButton to="inv" variant="ghost">
          فتح المخزن
        </SectionButton>
      </div>
    </>
  );
}

/** Its sums are made of all sales: not again when only the search has read its names. */
const CashAndCredit = memo(({ sales }: { sales: readonly Sale[] }) => {
  // Both books split by isCredit, so a sale is in exactly one of them, and filtering keeps the
  // newest first. They follow the search, and so do the sums and counts above them.
  const credit = useMemo(() => sales.filter(isCredit), [sales]);
  const cash = useMemo(() => sales.filter((sale) => !isCredit(sale)), [sales]);
  return (
    <>
      <section className="tx-hero is-low" aria-label="متبقي آجل">
        <div>
          <small>متبقي آجل</small>
          <strong className="tx-hero-fig">
            <EachSum text={salesText(credit, "rest")} />
          </strong>
          <small>وقت الفاتورة</small>
        </div>
        <dl className="tx-parts">
          <Part label="مبيعات كاش" sales={cash} />
          <Part label="مبيعات آجل" sales={credit} />
        </dl>
      </section>
      <div className="tx-halves">
        <Group label="دفتر الآجل" heading>
          {credit.length > 0 ? (
            <LongList waits items={credit} render={saleRow} />
          ) : (
            <p>مفيش فواتير آجل.</p>
          )}
        </Group>
        <Group label="دفتر الكاش" heading>
          {cash.length > 0 ? (
            <LongList waits items={cash} render={saleRow} />
          ) : (
            <p>مفيش فواتير كاش.</p>
          )}
        </Group>
      </div>
    </>
  );
});

/**
 * The sum is the full total of the invoices, for credit sales too; what remains unpaid stands
 * apart in the large figure. With several currencies the text holds a sum for each, as in 200 ج +
 * 100 $.
 */
const Part = ({ label, sales }: { label: string; sales: readonly Sale[] }) => (
  <div>
    <dt>{label}</dt>
    <dd>
      <EachSum text={salesText(sales, "total")} />
      <small>{`${sales.length} فاتورة`}</small>
    </dd>
  </div>
);

/**
 * Stands outside the component, so LongList gets the same function at every render. The key is on
 * the row itself and comes from the document's id, since a number may not be unique.
 */
function saleRow(sale: Sale) {
  // The name document means the invoice here and hides the browser's global. The rest is fixed at
  // issue: 100 with 40 paid shows 60 left, even if the customer has paid since, while 99.996 paid
  // rounds to no rest and shows as paid.
  const { document, total, rest } = sale;
  // One symbol serves both the total and the rest, as an invoice has a single currency.
  const unit = currencySymbols[document.cur];
  return (
    <Row
      key={document.id}
      title={<span data-nolang="1">{`${document.no} · ${document.pn || "-"}`}</span>}
      small={
        <span className="tx-briefs">
          <bdi className="tx-n">{document.d}</bdi>
          <span>
            {"الإجمالي "}
            <Sum value={formatMoney(total)} unit={unit} />
          </span>
        </span>
      }
      end={
        isCredit(sale) ? (
          <span className="tx-is-out">
            <Sum value={formatMoney(rest)} unit={unit} />
          </span>
        ) : (
          <span className="tx-is-in">مدفوعة</span>
        )
      }
      endSmall={isCredit(sale) ? "متبقي وقت الفاتورة" : undefined}
    />
  );
}
