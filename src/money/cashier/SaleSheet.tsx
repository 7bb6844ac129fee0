import { appDisplayName } from "../../core/appInfo.ts";
import { companyHeader } from "../../core/forms/company.ts";
import { PaperHead } from "../../core/forms/PaperHead.tsx";
import { WholeNumbers } from "../../core/forms/WholeNumbers.tsx";
import { isEnglishUi } from "../../core/language/language.ts";
import { encodeQr } from "../../core/paper/encodeQr.ts";
import { currencyName, currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney, formatPrice, formatQuantity, round2 } from "../../core/values/numbers.ts";
import { classes } from "../../kit/classes.ts";
import { Sum } from "../../kit/Sum.tsx";
import { cashCustomer, type PosReceipt } from "./sale.ts";
import { restOf } from "./saleText.ts";

/** A4, or the 80 mm roll of a receipt printer. */
export type SheetLayout = "a" | "r";

interface SaleSheetProps {
  d: PosReceipt;
  lay: SheetLayout;
  /** VAT percent. */
  vatRate: number;
  title: string;
}

/** The paper of a sale. Only one with a number is printed. */
export function SaleSheet({ d, lay, vatRate, title }: SaleSheetProps) {
  const { no, who, at, cur, lines, sub, disc, vat, total, paid } = d;
  const unit = currencySymbol(cur);
  const rest = restOf(d);
  const money = (amount: number) => <Sum value={formatMoney(amount)} unit={unit} />;
  return (
    <article
      className={classes("tx-sheet", lay === "r" && "is-roll", no !== undefined && "pay-sheet")}
      aria-label={title}
    >
      <header>
        <PaperHead />
        <div className="tx-sheet-title">
          <span>{title}</span>
          {no !== undefined && <bdi className="tx-n">{`#${no}`}</bdi>}
        </div>
      </header>
      <dl className="tx-facts">
        <div>
          <dt>العميل</dt>
          <dd data-nolang={who === cashCustomer ? undefined : "1"}>
            <bdi>{who}</bdi>
          </dd>
        </div>
        <div>
          <dt>التاريخ</dt>
          <dd>
            <bdi className="tx-n">{at}</bdi>
          </dd>
        </div>
        <div>
          <dt>العملة</dt>
          <dd>{currencyName(cur)}</dd>
        </div>
      </dl>
      <table>
        <thead>
          <tr>
            {lay === "a" && <th data-nolang="1">{isEnglishUi ? "#" : "م"}</th>}
            <th>الصنف</th>
            <th>الكمية</th>
            <th>السعر</th>
            <th>الإجمالي</th>
          </tr>
        </thead>
        <tbody>
          {lines.map(({ name, qty, price }, i) => (
            <tr key={i}>
              {lay === "a" && (
                <td>
                  <Sum value={i + 1} />
                </td>
              )}
              <td data-nolang="1">
                <bdi>{name}</bdi>
              </td>
              <td>
                <Sum value={formatQuantity(qty)} />
              </td>
              <td>
                <Sum value={formatPrice(price)} />
              </td>
              <td>
                <Sum value={formatMoney(round2(qty * price))} />
              </td>
            </tr>
          ))}
        </tbody>
      </table>
      <div className="tx-sheet-end">
        <SaleQr receipt={d} />
        <dl className="tx-sums">
          {(vat > 0 || disc > 0) && (
            <div>
              <dt>المجموع</dt>
              <dd>{money(sub)}</dd>
            </div>
          )}
          {disc > 0 && (
            <div>
              <dt>خصم</dt>
              <dd>
                <Sum value={`-${formatMoney(disc)}`} unit={unit} />
              </dd>
            </div>
          )}
          {vat > 0 && (
            <div>
              <dt>{`ضريبة القيمة المضافة ${vatRate}%`}</dt>
              <dd>{money(vat)}</dd>
            </div>
          )}
          <div className="is-total">
            <dt>الإجمالي</dt>
            <dd>{money(total)}</dd>
          </div>
          <div>
            <dt>المدفوع</dt>
            <dd>{money(paid)}</dd>
          </div>
          {rest > 0 && (
            <div className="tx-is-out">
              <dt>المتبقي على الحساب</dt>
              <dd>{money(rest)}</dd>
            </div>
          )}
        </dl>
      </div>
      {companyHeader.note && (
        <footer data-nolang="1">
          <bdi>
            <WholeNumbers text={companyHeader.note} />
          </bdi>
        </footer>
      )}
    </article>
  );
}

const moduleSize = 3;

function SaleQr({ receipt: { no, at, total, cur } }: { receipt: PosReceipt }) {
  const parts = [
    appDisplayName,
    no !== undefined && `#${no}`,
    at.slice(0, 10),
    `${formatMoney(total)} ${cur}`,
  ];
  const modules = encodeQr(parts.filter(Boolean).join(" | "));
  if (!modules) return null;
  const side = modules.length * moduleSize;
  const path = modules
    .flatMap((row, y) =>
      row.map((isDark, x) =>
        isDark
          ? `M${x * moduleSize} ${y * moduleSize}h${moduleSize}v${moduleSize}h-${moduleSize}z`
          : "",
      ),
    )
    .join("");
  return (
    <svg
      className="tx-qr"
      viewBox={`0 0 ${side} ${side}`}
      width={84}
      height={84}
      aria-hidden="true"
    >
      <path d={path} />
    </svg>
  );
}
