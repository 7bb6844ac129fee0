import { Glyph } from "../../core/icons/Glyph.tsx";
import type { PosLogEntry } from "../../core/records/posSale.ts";
import { currencySymbol } from "../../core/values/currencies.ts";
import { formatClockTime } from "../../core/values/dates.ts";
import { formatMoney } from "../../core/values/numbers.ts";
import { useToday } from "../../core/values/useToday.ts";
import { CopyButton } from "../../kit/CopyButton.tsx";
import { Row } from "../../kit/Row.tsx";
import { Rows } from "../../kit/Rows.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { type CurrencyDay, dayByCurrency, daySummaryText, salesOfDay } from "./daySummary.ts";
import { cashCustomer } from "./sale.ts";

interface PosDaySummaryProps {
  log: readonly PosLogEntry[];
  /** Other devices may sell too, and keep logs of their own. */
  isShared: boolean;
  open: boolean;
  setOpen: (open: boolean) => void;
}

export function PosDaySummary({ log, isShared, open, setOpen }: PosDaySummaryProps) {
  useToday();
  const sales = salesOfDay(log, new Date());
  const title = isShared ? "مبيعات اليوم من الجهاز ده" : "مبيعات اليوم";
  return (
    <section className="tx-group">
      <h2>
        <button
          type="button"
          className="tx-fold"
          aria-expanded={open}
          onClick={() => setOpen(!open)}
        >
          {title}
          <span>{`${sales.length} فاتورة`}</span>
          <Glyph n={open ? "up" : "dn"} />
        </button>
      </h2>
      {open && sales.length === 0 && <p>لسه ما فيش مبيعات كاشير النهارده.</p>}
      {open && sales.length > 0 && <DaySales title={title} sales={sales} />}
    </section>
  );
}

function DaySales({ title, sales }: { title: string; sales: PosLogEntry[] }) {
  return (
    <>
      {dayByCurrency(sales).map((day) => (
        <CurrencySums key={day.cur} day={day} />
      ))}
      <Rows>
        {sales.map(({ no, at, who, total, cur }) => (
          <Row
            key={no}
            title={<span data-nolang={who === cashCustomer ? undefined : "1"}>{who}</span>}
            small={<bdi className="tx-n">{`#${no} · ${formatClockTime(at)}`}</bdi>}
            end={<Sum value={formatMoney(total)} unit={currencySymbol(cur)} />}
          />
        ))}
      </Rows>
      <CopyButton text={() => daySummaryText(title, sales, new Date())}>نسخ ملخص اليوم</CopyButton>
    </>
  );
}

function CurrencySums({ day }: { day: CurrencyDay }) {
  const rows: [string, number][] = [
    ["مبيعات", day.sales],
    ["محصّل", day.collected],
    ["على الحساب", day.owed],
  ];
  if (day.discounts > 0) rows.push(["خصومات", day.discounts]);
  if (day.vat > 0) rows.push(["ضريبة", day.vat]);
  return (
    <div>
      <h3 className="tx-soft">{day.name}</h3>
      <dl className="tx-sums">
        {rows.map(([name, amount]) => (
          <div key={name}>
            <dt>{name}</dt>
            <dd>
              <Sum value={formatMoney(amount)} unit={day.symbol} />
            </dd>
          </div>
        ))}
      </dl>
    </div>
  );
}
