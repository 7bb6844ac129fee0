import type { KeyboardEvent } from "react";

import { PartyWarning } from "../../core/pickers/PartyWarning.tsx";
import type { Party } from "../../core/records/party.ts";
import { currencyOptions, currencySymbol } from "../../core/values/currencies.ts";
import { formatMoney, typedAmount } from "../../core/values/numbers.ts";
import { Group } from "../../kit/Group.tsx";
import { NumberField } from "../../kit/NumberField.tsx";
import { PlainButton } from "../../kit/PlainButton.tsx";
import { Segments } from "../../kit/Segments.tsx";
import { SelectField } from "../../kit/SelectField.tsx";
import { Sum } from "../../kit/Sum.tsx";
import { negativeFault } from "../negativeFault.ts";
import type { DiscountType } from "./cart.ts";
import { discountFieldId, paidFieldId, vatChoiceId } from "./saleFields.ts";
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
  /** Absent for a cash sale. */
  customer: Party | undefined;
  /** The sale's currency. */
  cur: string;
  totals: SaleTotals;
  vatRate: number;
  /** Enter in the paid field. */
  onDone: () => void;
}

export function PaymentPanel(props: PaymentPanelProps) {
  const { choice, onChange, customer, cur, totals, vatRate, onDone } = props;
  const symbol = currencySymbol(cur);
  const onPaidKey = (event: KeyboardEvent) => {
    if (event.key === "Enter" && !event.repeat) onDone();
  };
  return (
    <Group label="الدفع" heading>
      {customer && <PartyWarning c={customer} />}
      {!customer && (
        <SelectField
          label="العملة"
          value={cur}
          onChange={(value) => onChange({ cur: value, box: "" })}
          options={currencyOptions}
        />
      )}
      <div className="tx-fields is-pair">
        <NumberField
          id={discountFieldId}
          label="خصم (اختياري)"
          placeholder="0"
          unit={choice.dtype === "p" ? "%" : symbol}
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
        <div id={vatChoiceId}>
          <Segments
            label="الضريبة"
            value={choice.vat}
            onChange={(vat) => onChange({ vat })}
            options={[
              { value: "y", label: `بضريبة ${vatRate}%` },
              { value: "n", label: "بدون ضريبة" },
            ]}
          />
        </div>
      )}
      {!customer && totals.total > 0 && (
        <QuickAmounts
          total={totals.total}
          paid={choice.paid}
          onPay={(paid) => onChange({ paid })}
        />
      )}
      <NumberField
        id={paidFieldId}
        aria-keyshortcuts="F4"
        label={customer ? "المدفوع الآن (الباقي على حساب العميل)" : "المدفوع"}
        placeholder={customer ? "0" : formatMoney(totals.total)}
        unit={symbol}
        value={choice.paid}
        onChange={(paid) => onChange({ paid })}
        error={negativeFault(choice.paid)}
        onKeyDown={onPaidKey}
      />
      <Sums totals={totals} vatRate={vatRate} symbol={symbol} />
    </Group>
  );
}

const discountTypes = [
  { value: "a", label: "مبلغ" },
  { value: "p", label: "%" },
] as const;

interface QuickAmountsProps {
  total: number;
  paid: string;
  onPay: (paid: string) => void;
}

function QuickAmounts({ total, paid, onPay }: QuickAmountsProps) {
  const chosen = paid.trim() ? typedAmount(paid) : total;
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
