/*
 * Shows for each listed sale a table of its lines with the stock before, the quantity sold and the
 * stock after. SaleMovements cuts the list and draws the heading of a sale; Movements asks
 * lineMovement about each line by its position in the document. A line without a stock movement
 * keeps its row and says so.
 */
import type { Document } from "../../core/records/document.ts";
import type { StockItem } from "../../core/records/stock.ts";
import { formatQuantity } from "../../core/values/numbers.ts";
import { Group } from "../../kit/Group.tsx";
import { lineMovement, type Sale } from "./salesBook.ts";

interface SaleMovementsProps {
  /**
   * Expected newest first, because the cut below keeps the front of the list.
   */
  sales: readonly Sale[];
  inv: readonly StockItem[];
}

/**
 * Later sales are left out without a notice, which bounds the number of tables drawn.
 */
const shownSales = 80;

/** What the newest sales took from the stock, line by line. */
export function SaleMovements({ sales, inv }: SaleMovementsProps) {
  if (sales.length === 0) return <p>مفيش فواتير بيع.</p>;
  return (
    <Group label="حركة المخزن بعد البيع">
      <ul className="tx-rows">
        {sales.slice(0, shownSales).map(({ document }) => (
          <li key={document.id} className="tx-sale-moves">
            <p>
              <b data-nolang="1">{`${document.no} · ${document.pn || "-"}`}</b>{" "}
              <small className="tx-soft">
                <bdi className="tx-n">{document.d}</bdi>
              </small>
            </p>
            <Movements document={document} inv={inv} />
          </li>
        ))}
      </ul>
    </Group>
  );
}

const Movements = ({ document, inv }: { document: Document; inv: readonly StockItem[] }) => (
  <table>
    <thead>
      <tr>
        <th scope="col">الصنف</th>
        <th scope="col">قبل البيع</th>
        <th scope="col">المباع</th>
        <th scope="col">الرصيد</th>
      </tr>
    </thead>
    <tbody>
      {document.lines.map(({ n, q }, line) => {
        // The position is part of the movement's identity, so filtering or reordering the lines
        // before this step would match them to wrong movements. The balance is the one right after
        // this sale, not today's: 12.5 less 4.25 sold gives 8.25, whatever moved later.
        const movement = lineMovement(inv, document, line);
        return (
          <tr key={line}>
            <td data-nolang="1">{n}</td>
            {movement ? (
              <>
                <td>
                  <bdi className="tx-n">{formatQuantity(movement.before)}</bdi>
                </td>
                <td>
                  <bdi className="tx-n">{formatQuantity(q)}</bdi>
                </td>
                <td>
                  <b>
                    <bdi className="tx-n">{formatQuantity(movement.after)}</bdi>
                  </b>
                  {movement.unit && <span data-nolang="1">{` ${movement.unit}`}</span>}
                </td>
              </>
            ) : (
              <td colSpan={3} className="tx-is-out">
                لم تتحرك من المخزن
              </td>
            )}
          </tr>
        );
      })}
    </tbody>
  </table>
);
