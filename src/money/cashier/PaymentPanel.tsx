import type { KeyboardEvent } from "react";

import { PartyPicker } from "../../core/pickers/PartyPicker.tsx";
import type { CashBox } from "../../core/records/cash.ts";
import type { Party } from "../../core/records/party.ts";
import { currencyName, currencyOptions, currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney, parseAmount } from "../../core/values/numbers.ts";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { negativeFault } from "../negativeFault.ts";
import type { DiscountType } from "./cart.ts";
import { mostListed, RecordChoice } from "./RecordChoice.tsx";
import { quickAmounts, type SaleTotals } from "./saleTotals.ts";

/** What the cashier chose for this sale. */
export interface PaymentChoice {
  /** Customer id, "" for a cash sale. */
  cust: string;
  /** Currency of a cash sale. */
  cur: string;
  /** Id of the chosen cash box. */
  box: string;
  disc: string;
  dtype: DiscountType;
  vat: "y" | "n";
  paid: string;
}

interface PaymentPanelProps {
  choice: PaymentChoice;
  onChange: (fields: Partial<PaymentChoice>) => void;
  onCustomer: (id: string) => void;
  customers: readonly Party[];
  /** The sale's currency, its boxes, and the one that takes the money. */
  cur: string;
  boxes: readonly CashBox[];
  box: CashBox | undefined;
  totals: SaleTotals;
  vatRate: number;
  isCredit: boolean;
  /** Enter in the paid field. */
  onDone: () => void;
}

const customerLabel = "البيع لمين؟";
const cashLabel = "نقدي (بدون حساب)";

export const paidFieldId = "pos-paid";
export const boxFieldId = "pos-box";

export function PaymentPanel(props: PaymentPanelProps) {
  const { choice, onChange, onCustomer, customers, cur, totals, vatRate, isCredit, onDone } = props;
  const symbol = currencySymbol(cur);
  const onPaidKey = (event: KeyboardEvent) => {
    if (event.key === "Enter" && !event.repeat) onDone();
  };
  return (
    <section className="tx-group">
      <h2>الدفع</h2>
      {customers.length > mostListed ? (
        <PartyPicker
          label={customerLabel}
          noneLabel={cashLabel}
          parties={customers}
          value={isCredit ? choice.cust : ""}
          onChange={onCustomer}
        />
      ) : (
        <RecordChoice
          label={customerLabel}
          none={cashLabel}
          records={customers}
          value={isCredit ? choice.cust : ""}
          onChange={onCustomer}
        />
      )}
      <div className="tx-fields is-pair">
        {!isCredit && (
          <SelectField
            label="العملة"
            value={cur}
            onChange={(value) => onChange({ cur: value, box: "" })}
            options={currencyOptions}
          />
        )}
        <BoxChoice {...props} />
      </div>
      <div className="tx-fields is-pair">
        <NumberField
          label="خصم (اختياري)"
          placeholder="0"
          value={choice.disc}
          onChange={(disc) => onChange({ disc })}
          error={negativeFault(choice.disc)}
        />
        <Segments
          label="نوع الخصم"
          value={choice.dtype}
          onChange={(dtype) => onChange({ dtype })}
          options={discountTypes}
        />
      </div>
      {vatRate > 0 && (
        <Segments
          label="الضريبة"
          value={choice.vat}
          onChange={(vat) => onChange({ vat })}
          options={[
            { value: "y", label: `بضريبة ${vatRate}%` },
            { value: "n", label: "بدون ضريبة" },
          ]}
        />
      )}
      {!isCredit && (
        <QuickAmounts
          total={totals.total}
          paid={choice.paid}
          onPay={(paid) => onChange({ paid })}
        />
      )}
      <NumberField
        id={paidFieldId}
        aria-keyshortcuts="F4"
        label={isCredit ? "المدفوع الآن (الباقي على حساب العميل)" : "المدفوع"}
        placeholder={isCredit ? "0" : formatMoney(totals.total)}
        unit={symbol}
        value={choice.paid}
        onChange={(paid) => onChange({ paid })}
        error={negativeFault(choice.paid)}
        onKeyDown={onPaidKey}
      />
      <Sums totals={totals} vatRate={vatRate} symbol={symbol} />
    </section>
  );
}

const discountTypes = [
  { value: "a", label: "مبلغ" },
  { value: "p", label: "%" },
] as const;

function BoxChoice({ boxes, box, isCredit, onChange, cur }: PaymentPanelProps) {
  if (boxes.length === 0 && !isCredit)
    return (
      <p className="tx-is-wait">
        مفيش حساب خزينة بعملة <span>{currencyName(cur)}</span>. أنشئه من الخزينة والبنوك.
      </p>
    );
  return (
    <RecordChoice
      id={boxFieldId}
      label={isCredit ? "الدفعة تدخل خزينة (اختياري)" : "الفلوس تدخل أنهي خزينة / بنك"}
      none={isCredit ? "بدون" : box ? undefined : "اختار الخزينة"}
      mustChoose={!isCredit}
      records={boxes}
      value={box?.id ?? ""}
      onChange={(id) => onChange({ box: id })}
    />
  );
}

interface QuickAmountsProps {
  total: number;
  paid: string;
  onPay: (paid: string) => void;
}

function QuickAmounts({ total, paid, onPay }: QuickAmountsProps) {
  const chosen = paid.trim() ? parseAmount(paid) : total;
  return (
    <div className="tx-quickpay">
      {quickAmounts(total).map((amount, i) => (
        <PlainButton
          key={amount}
          variant="secondary"
          compact
          selected={amount === chosen}
          onClick={() => onPay(`${amount}`)}
        >
          {i === 0 ? "المبلغ بالضبط" : <bdi className="tx-n">{formatMoney(amount)}</bdi>}
        </PlainButton>
      ))}
    </div>
  );
}

interface SumsProps {
  totals: SaleTotals;
  vatRate: number;
  symbol: string;
}

function Sums({ totals, vatRate, symbol }: SumsProps) {
  const { sub, disc, vat, change } = totals;
  if (disc === 0 && vat === 0 && change === 0) return null;
  return (
    <dl className="tx-sums">
      {(disc > 0 || vat > 0) && (
        <div>
          <dt>المجموع</dt>
          <dd>
            <Sum value={formatMoney(sub)} unit={symbol} />
          </dd>
        </div>
      )}
      {disc > 0 && (
        <div>
          <dt>خصم</dt>
          <dd>
            <Sum value={`-${formatMoney(disc)}`} unit={symbol} />
          </dd>
        </div>
      )}
      {vat > 0 && (
        <div>
          <dt>{`ضريبة القيمة المضافة ${vatRate}%`}</dt>
          <dd>
            <Sum value={formatMoney(vat)} unit={symbol} />
          </dd>
        </div>
      )}
      {change > 0 && (
        <div className="tx-is-in">
          <dt className="tx-is-in">{"الباقي للعميل: "}</dt>
          <dd>
            <Sum value={formatMoney(change)} unit={symbol} />
          </dd>
        </div>
      )}
    </dl>
  );
}
